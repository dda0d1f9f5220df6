/*
 * Feeds whole stories to parseStoryBody and checks how it splits them into quotation, chapters and
 * pictures, and what it falls back to when parts are missing.
 */
import { expect, it } from 'vitest';
import { parseStoryBody } from './parseStoryBody.ts';

/**
 * One caption fewer than pictures, so the third chapter's caption must come out empty.
 */
const PICTURES = { images: ['a', 'b', 'c'], imageCaptions: ['甲', '乙'] };

// Each expected string reads title|body|image|caption. Pictures are handed out only when there are
// as many chapters as pictures, here three, and the first chapter still gets none because the
// gallery shows that picture.
it.each([
  [
    'headings after an opening',
    '开头\r\n【一】 \r\n上\r\n\r\n下\r【二】\n末',
    ['|开头||', '一|上\n\n下|b|乙', '二|末|c|'],
  ],
  ['fewer headings than pictures', '【一】\n上\n【二】\n下', ['一|上||', '二|下||']],
  ['a paragraph for each picture', '上\n\n中\n \n下', ['|上||', '|中|b|乙', '|下|c|']],
  ['more paragraphs than pictures', '1\n\n2\n\n3\n\n4', ['|1\n\n2\n\n3\n\n4||']],
  ['brackets inside a line', '【一】不是标题', ['|【一】不是标题||']],
  ['no text', ' ', []],
])('reads %s', (_name, body, expected) => {
  const { sections } = parseStoryBody({ ...PICTURES, body });
  expect(sections.map(({ title, body, image, caption }) => [title, body, image, caption].join('|'))).toEqual(expected);
});

// Quotation marks count only if the closing one ends the paragraph, as the last case shows. Where
// the quotation is the whole text, no section remains.
it.each([
  ['【题引摘句】\n上句\n下句\n\n正文', '上句\n下句', '正文'],
  ['【题引摘句】\n只有一句', '只有一句', undefined],
  ['“一句”\n\n正文', '一句', '正文'],
  ['“一句”，她说。', '', '“一句”，她说。'],
])('takes the opening quotation of %j', (body, quote, text) => {
  const story = parseStoryBody({ body });
  expect([story.quote, story.sections[0]?.body]).toEqual([quote, text]);
});

it('keeps each caption with its picture when one has no address', () => {
  expect(parseStoryBody({ images: ['a', ' ', 'c'], imageCaptions: ['甲', '乙', '丙'] })).toMatchObject({
    images: ['a', 'c'],
    captions: ['甲', '丙'],
  });
});

// One chapter meets one picture here, yet its image is empty, since the first picture stays with
// the gallery.
it('falls back to the cover and the caption', () => {
  expect(parseStoryBody({ images: [], poster: 'p', caption: '一句话' })).toMatchObject({
    images: ['p'],
    sections: [{ body: '一句话', image: '' }],
  });
});
