/*
 * Checks how a bio goes between its one stored text and its body and facts, and how it shrinks to
 * a one-line preview.
 */
import { expect, it } from 'vitest';
import { composeBio, parseBio, previewBio, splitBioParagraphs } from './personBio.ts';

// A number goes only when a point follows one or two digits and no digit comes after it: "12、出师"
// becomes "出师", while "2018.03" and "3.5" stay whole. Only the first heading line splits the text,
// so the later "履历注释" is kept as a fact.
it.each([
  [' \n ', '', []],
  ['唱歌。\n- 也种田', '唱歌。\n- 也种田', []],
  ['唱歌。\n履历词条：拜师', '唱歌。\n履历词条：拜师', []],
  ['唱歌。\r\n\r\n人物履历 :\r\n* 1. 拜师\r\n\r\n12、出师\r\n履历注释', '唱歌。', ['拜师', '出师', '履历注释']],
  [
    '履历词条\n- 2018.03 首次登台\n2019、巡演\n3.5 万人到场\n(1) 获奖',
    '',
    ['2018.03 首次登台', '2019、巡演', '3.5 万人到场', '(1) 获奖'],
  ],
])('reads the bio %j', (text, body, facts) => {
  expect(parseBio(text)).toEqual({ body, facts });
});

it.each([
  [{ body: ' 唱歌。\r\n', facts: ['拜师', ' ', '2018.03 登台'] }, '唱歌。\n\n履历词条：\n- 拜师\n- 2018.03 登台'],
  [{ facts: ['拜师'] }, '履历词条：\n- 拜师'],
  [{ body: '唱歌。', facts: [' '] }, '唱歌。'],
])('writes %j, and the same again after reading it', (bio, text) => {
  expect(composeBio(bio)).toBe(text);
  // Reading and writing must settle at once, or each save would change the stored text.
  expect(composeBio(parseBio(text))).toBe(text);
});

it('parts paragraphs at blank lines only', () => {
  expect(splitBioParagraphs('一\n二\n  \n\n三')).toEqual(['一\n二', '三']);
});

// The emoji takes two UTF-16 units, so the last row is 35 long; a cut at 34 would halve it, and it
// is dropped whole.
it.each([
  ['唱歌。\n\n种田。\n履历词条：\n- 拜师', '唱歌。 种田。'],
  ['履历词条：\n- 拜师', '拜师'],
  ['歌'.repeat(34), '歌'.repeat(34)],
  ['歌'.repeat(35), `${'歌'.repeat(34)}...`],
  [`${'歌'.repeat(33)}😀`, `${'歌'.repeat(33)}...`],
])('previews %j', (text, preview) => {
  expect(previewBio(text)).toBe(preview);
});
