/*
 * Checks both guards against changes by others: `expectUnchanged`, which reads a record again
 * before a decision, and `mergeEdits`, which lays a typed form over the stored one.
 */
import { expect, test } from 'vitest';
import { expectUnchanged, mergeEdits, OutdatedError } from './expectUnchanged.ts';

const shown = {
  title: '白族窗花',
  price: 35,
  file: '/a.pdf?sig=1',
  scan: '/api/uploads/a?sig=1',
  link: '/a?id=1',
  views: 1,
};

test.each([
  ['unchanged where it matters', async () => ({ ...shown, file: '/a.pdf?sig=2', views: 9 }), undefined],
  ['signed anew for a file without an ending', async () => ({ ...shown, scan: '/api/uploads/a?sig=2' }), undefined],
  ['changed', async () => ({ ...shown, price: 350 }), OutdatedError],
  ['linked to something else', async () => ({ ...shown, link: '/a?id=2' }), OutdatedError],
  ['gone', async () => undefined, OutdatedError],
  ['not readable', () => Promise.reject({ success: false, code: null, message: '服务暂时不可用' }), /^服务暂时不可用$/],
])('a decision on a record that is %s', async (_, load, failure) => {
  // `facts` leaves out `views`, so 9 instead of 1 is no change, while a price of 350 instead of 35
  // is.
  const check = expectUnchanged(shown, { name: shown.title, load, facts: ({ views: _, ...facts }) => facts });
  await (failure ? expect(check).rejects.toThrow(failure) : expect(check).resolves.toBeUndefined());
});

test('a form keeps what was typed, takes over what others changed, and names what both did', () => {
  const opened = { name: '扎染', price: '79', stock: '80', lines: ['一'], note: '' };
  const typed = { ...opened, price: '88', lines: ['一', '二'], note: '手洗' };
  const stored = { ...opened, price: '99', stock: '74', note: '手洗' };
  // The price went from 79 to 88 here and to 99 there, so it clashes and 88 stays. The note became
  // the same on both sides and doesn't clash; the stock, changed only by others, becomes 74.
  expect(mergeEdits(opened, typed, stored)).toEqual({
    merged: { name: '扎染', price: '88', stock: '74', lines: ['一', '二'], note: '手洗' },
    clashes: ['price'],
  });
});
