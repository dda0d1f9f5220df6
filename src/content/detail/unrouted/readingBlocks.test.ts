/*
 * Checks how readingBlocks orders quotation, paragraphs and pictures, and how
 * splitParagraphHeading tells a label from text.
 */
import { expect, it } from 'vitest';
import { readingBlocks, splitParagraphHeading } from './readingBlocks.ts';

// Picture 'a' never turns up, since the first one stands above the text. In the first row the
// quotation doesn't count as a paragraph, so 下 is the second and takes 'b'.
it.each([
  ['【题引摘句】\n引\n\n上\n\n下', ['quote 引', 'paragraph 上', 'image b', 'paragraph 下']],
  ['“引”， 她说。\n\n下', ['quote 引', 'paragraph 她说。', 'image b', 'paragraph 下']],
  ['“引”\n\n上', ['quote 引', 'paragraph 上']],
  ['“来”，她说，“坐。”', ['paragraph “来”，她说，“坐。”']],
])('sets %j', (body, expected) => {
  const blocks = readingBlocks({ body, images: ['a', 'b', 'c'] });
  expect(blocks.map(({ kind, value }) => `${kind} ${value}`)).toEqual(expected);
});

it('leads with the first paragraph and varies the pictures in turn', () => {
  const blocks = readingBlocks({ body: [...'123456'].join('\n\n'), images: [...'abcdef'] });
  // Six paragraphs have five gaps, and the fifth picture starts again at variant 0.
  expect(blocks.flatMap((block) => (block.kind === 'image' ? block.variant : []))).toEqual([0, 1, 2, 3, 0]);
  expect(blocks.filter((block) => block.kind === 'paragraph' && block.isLead)).toMatchObject([{ value: '1' }]);
});

// An undefined value means the piece comes back whole. The long line has 2 + 35 = 37 characters,
// one more than a label may have.
it.each([
  ['【归途】\n上\n 下', '归途', '上\n下'],
  ['第三章 归途\n文', '第三章 归途', '文'],
  ['山——海\n文', '山——海', '文'],
  ['导语\n文', '导语', '文'],
  ['第三天下了雨。\n文', '', undefined],
  [`第三${'长'.repeat(35)}\n文`, '', undefined],
  ['第三章 归途', '', undefined],
  ['记得第一次听见', '第一次聆听', undefined],
])('labels %j', (piece, chapterLabel, value) => {
  expect(splitParagraphHeading(piece)).toEqual({ chapterLabel, value: value ?? piece });
});
