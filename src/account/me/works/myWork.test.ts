import { expect, test } from 'vitest';
import { withTitle } from './myWork.ts';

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
