import { expect, test } from 'vitest';
import { type MyWorkItem, textsToEdit, workChanges } from './myWork.ts';

test.each([
  ['takes the place of the description that was only the title', '断线的片子', '', '接上线的片子'],
  ["leaves the author's own description", '河边拍的', '河边拍的', '河边拍的'],
])('a new title %s', (_, desc, shown, sent) => {
  const film = { title: '断线的片子', desc, location: '从江' } as MyWorkItem;
  const texts = textsToEdit(film);
  expect(texts.desc).toBe(shown);
  expect(workChanges(film, { ...texts, title: '接上线的片子' }).desc).toBe(sent);
});
