/*
 * Checks how texts are prepared for editing and turned back into changes, above all for a
 * description that merely repeats the title.
 */
import { expect, test } from 'vitest';
import { type MyWorkItem, needsSaving, textsToEdit, workChanges } from './myWork.ts';

test.each([
  ['takes the place of the description that was only the title', '断线的片子', '', '接上线的片子'],
  ["leaves the author's own description", '河边拍的', '河边拍的', '河边拍的'],
])('a new title %s', (_, desc, shown, sent) => {
  // The cast allows a work with just the fields these functions read.
  const film = { title: '断线的片子', desc, location: '从江' } as MyWorkItem;
  const texts = textsToEdit(film);
  expect(texts.desc).toBe(shown);
  expect(workChanges(film, { ...texts, title: '接上线的片子' }).desc).toBe(sent);
});

test('takes a description away by leaving the title as the only text', () => {
  const film = { title: '河边', desc: '加微信，有好货', location: '从江', status: 'ACTIVE' } as MyWorkItem;
  // The blank description is sent as the title, 河边. Read back, a description equal to the title
  // counts as none, so the editor shows an empty field.
  const emptied = { ...textsToEdit(film), desc: ' ' };
  expect(needsSaving(film, emptied)).toBe(true);
  expect(textsToEdit({ ...film, ...workChanges(film, emptied) }).desc).toBe('');
});
