import { expect, test } from 'vitest';
import { type MyWorkItem, withTitle, workChanges } from './myWork.ts';

test.each([
  ['takes the place of the text that was only the title', '断线的片子', '断线的片子', '接上线的片子'],
  ["leaves the author's own text", '断线的片子', '河边拍的', '河边拍的'],
  ['writes no text into a draft', '', '', ''],
])('a new title %s', (_, title, desc, expected) => {
  const initial = { title, desc, location: '从江' };
  const emptied = withTitle(initial, '', initial);
  expect(withTitle(emptied, '接上线的片子', initial)).toEqual({
    title: '接上线的片子',
    desc: expected,
    location: '从江',
  });
});

test('an emptied text that was only the title brings the old one back no more', () => {
  const film = { title: '断线的片子', desc: '断线的片子', location: '从江' } as MyWorkItem;
  const typed = { title: '接上线的片子', desc: '', location: '从江' };
  expect(workChanges(film, typed)).toMatchObject({ title: '接上线的片子', desc: '接上线的片子' });
  expect(workChanges({ ...film, desc: '河边拍的' }, typed)).toMatchObject({ desc: '河边拍的' });
});
