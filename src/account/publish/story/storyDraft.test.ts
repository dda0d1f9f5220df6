/*
 * Sends drafts through the text form in which a story is stored and checks that titles, texts,
 * captions and pictures come out where they went in. The body that storySubmissionOf writes is
 * read twice: by parseStoryBody for display and by readStoredStory for the editor. Other cases
 * feed stored texts, notes and edits straight to the functions that handle them. DRAFT and SUHE
 * are shared by the tests, which works because the change functions leave the given draft as it
 * was.
 */
import { describe, expect, it } from 'vitest';
import { workOrigin } from '#account/publish/submitter.ts';
import { parseStoryBody } from '#content/detail/storyText/parseStoryBody.ts';
import {
  BLANK_SECTION,
  fillSections,
  readAnnotations,
  readStoryBodyForEditing,
  writeAnnotations,
} from './storyBody.ts';
import {
  addImages,
  addReference,
  BLANK_STORY_DRAFT,
  type DraftReference,
  laidOverStory,
  readStoredStory,
  removeImage,
  type StoryDraft,
  storyFinding,
  storySubmissionOf,
  toContentReference,
} from './storyDraft.ts';

const pictures = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ name: '', dataUrl: `/${index}.jpg` }));
const section = (title: string, body: string, caption = '') => ({ title, body, caption });
const textsOf = (sections: StoryDraft['sections']) =>
  sections.filter(({ title, body }) => title || body).map(({ title, body }) => [title, body]);

/**
 * The blanks round the title and a caption, the `\r\n` and the brackets in the first heading must
 * all be gone from what is sent.
 */
const DRAFT: StoryDraft = {
  ...BLANK_STORY_DRAFT,
  images: pictures(2),
  title: ' 吃新节 ',
  quote: '歌是借来的。',
  sections: fillSections([
    section('【摘禾】', '天没亮\r\n就下田。', '糯禾田'),
    section('开席', '老人先尝。', ' 新米 '),
  ]),
};
const SUHE = toContentReference({ type: 'artist', id: ' suhe ', name: '苏和' }) as DraftReference;

it('writes a story that its readers set as it was meant, and that comes back into the editor whole', () => {
  const sent = storySubmissionOf(addReference(DRAFT, SUHE), workOrigin('', '522600'));
  // The mention lands in the last section that has text. It follows a plain blank line there, as a
  // second section with a heading can be told from a paragraph of the first.
  expect(sent).toMatchObject({
    title: '吃新节',
    body: '【题引摘句】\n歌是借来的。\n\n【摘禾】\n天没亮\n就下田。\n\n【开席】\n老人先尝。\n\n@苏和',
    contentReferences: [{ targetType: 'ARTIST', targetId: 'suhe', displayText: '苏和', sortOrder: 0 }],
    locationLabel: '未知旷野',
  });

  const stored = { body: sent.body, images: sent.imageUrls, imageCaptions: sent.imageCaptions };
  expect(parseStoryBody(stored)).toMatchObject({
    quote: '歌是借来的。',
    sections: [{ title: '摘禾' }, { title: '开席', body: '老人先尝。\n\n@苏和', image: '/1.jpg', caption: '新米' }],
  });
  // Read back, the body has three blocks for two pictures: 摘禾, 开席 and the mention. One is too
  // many, and the untitled mention joins 开席, which gives the same body again.
  expect(storySubmissionOf(readStoredStory(stored).draft, workOrigin('', '522600'))).toMatchObject({
    body: sent.body,
    imageUrls: sent.imageUrls,
    imageCaptions: sent.imageCaptions,
  });
});

it.each([
  ['no headings', '', ''],
  ['a heading over the first section alone', '摘禾', ''],
  ['a heading over the second section alone', '', '开席'],
])(
  'a story with %s, a mention and stanzas keeps each picture at its text, for readers and editors',
  (_, first, second) => {
    // With a heading over the second section, four blocks come back for two pictures, and the
    // untitled ones at index 3 and 1 join those before them. Without that heading, guarded lines
    // hold the stanzas together instead.
    const sections = fillSections([section(first, '下田。\n\n歇脚。'), section(second, '先尝。')]);
    const draft = addReference({ ...DRAFT, quote: '饭养身，\n\n歌养心。', sections }, SUHE);
    const { body, imageUrls: images } = storySubmissionOf(draft, workOrigin('', '522600'));
    const read = parseStoryBody({ body, images });
    expect(read.quote).toBe('饭养身，\n歌养心。');
    // Text for display may still hold the zero-width spaces of the stanza breaks; the reading for
    // the editor below takes them out itself.
    expect(read.sections.map(({ title, body, image }) => [title, body.replaceAll('\u200B', ''), image])).toEqual([
      [first, '下田。\n\n歇脚。', ''],
      [second, '先尝。\n\n@苏和', '/1.jpg'],
    ]);
    expect(readStoredStory({ body, images }).draft.sections).toEqual(draft.sections);
  },
);

it.each(['', '晚歌'])('a line in brackets amid the text under the heading %j moves no picture', (title) => {
  // As the second section has no heading, 【歌词】 gets a zero-width space behind it and begins no
  // section. Reading for the editor removes that again, so the sections come back equal.
  const sections = fillSections([section(title, '天黑了。\n【歌词】\n\n月亮出来'), section('', '鼓楼。')]);
  const { body, imageUrls: images } = storySubmissionOf({ ...DRAFT, sections }, workOrigin('', '522600'));
  expect(parseStoryBody({ body, images }).sections).toMatchObject([{ title }, { body: '鼓楼。', image: '/1.jpg' }]);
  expect(readStoredStory({ body, images }).draft.sections).toEqual(sections);
});

describe('reading a stored text back', () => {
  // A heading holds at most 36 characters, so with 37 the bracketed line stays in the body.
  const LONG = `【${'长'.repeat(37)}】\n甲`;
  it.each([
    [
      'untitled blocks join first, from the end',
      '【一】\n甲\n\n乙\n\n丙\n\n丁',
      3,
      [
        ['一', '甲'],
        ['', '乙'],
        ['', '丙\n\n丁'],
      ],
    ],
    [
      'a titled block outlasts an earlier untitled one',
      '甲\n\n乙\n\n【二】\n丙',
      2,
      [
        ['', '甲\n\n乙'],
        ['二', '丙'],
      ],
    ],
    ['then titled ones join, heading and all', '【一】\n甲\n\n【二】\n乙\n\n丙', 0, [['一', '甲\n\n【二】\n乙\n\n丙']]],
    ['a heading that is too long is text', LONG, 1, [['', LONG]]],
  ])('%s', (_, body, pictureCount, sections) => {
    // A picture count of 0 still leaves room for one section, so in the third case both later
    // blocks join the first.
    expect(textsOf(readStoryBodyForEditing(body, pictureCount).sections)).toEqual(sections);
  });

  // The quotation marks must enclose the whole block, with no closing one before its end. The
  // second text has one after 走吧。 and is read as a section.
  it.each([
    ['“歌是借来的。”\n\n甲', '歌是借来的。'],
    ['“走吧。”她说，“天亮了。”\n\n甲', ''],
  ])('%j opens with the quotation %j', (body, quote) => {
    expect(readStoryBodyForEditing(body, 2).quote).toBe(quote);
  });

  it('shows the cover of a story without pictures, and notes under either name', () => {
    const { draft } = readStoredStory({ coverUrl: '/c.jpg', annotations: [{ title: '侗布', content: '靛染' }, {}] });
    expect(draft).toMatchObject({ images: [{ name: '原图 1', dataUrl: '/c.jpg' }], annotations: '侗布：靛染' });
  });
});

it.each([
  ['A:B:C', 'A', 'B:C'],
  ['没有标题', '', '没有标题'],
  ['每周六晚7:30在鼓楼集合', '', '每周六晚7:30在鼓楼集合'],
  ['出处：https://example.com/geshi', '出处', 'https://example.com/geshi'],
  ['https://example.com/geshi', '', 'https://example.com/geshi'],
  ['注1： 1931年', '注1', '1931年'],
])('reads the note %j, and writes it back', (text, title, body) => {
  const notes = readAnnotations(`${text}\n\n\n${text}`);
  expect(notes).toEqual([
    { title, body },
    { title, body },
  ]);
  // The notes are compared, not the text: `A:B:C` is written back with a full-width colon, as
  // `A：B:C`.
  expect(readAnnotations(writeAnnotations(notes))).toEqual(notes);
});

it('holds five pictures, and removes a picture with its section', () => {
  expect(addImages(DRAFT, pictures(4)).images).toHaveLength(5);
  const { images, sections } = removeImage(DRAFT, 0);
  expect(images).toEqual([DRAFT.images[1]]);
  expect(sections).toEqual([DRAFT.sections[1], ...Array(4).fill(BLANK_SECTION)]);
});

it('keeps what two people have changed in different sections, and none of a mixture when one moved them', () => {
  const at = (draft: StoryDraft) => ({ draft, location: '' });
  const typed = { ...DRAFT, sections: DRAFT.sections.with(1, section('开席', '孩子先尝。')) };
  const picture = { name: '', dataUrl: '/new.jpg' };
  const repictured = { ...DRAFT, images: DRAFT.images.with(0, picture) };
  expect(laidOverStory(at(DRAFT), at(typed), at(repictured))).toMatchObject({
    draft: { images: repictured.images, sections: typed.sections },
    clashes: [],
  });
  // One picture goes and one comes, so the count stays 2, but the second pair now differs on both
  // sides. Pictures and text then clash as a whole, and what was typed stands.
  const moved = addImages(removeImage(DRAFT, 0), [picture]);
  expect(laidOverStory(at(DRAFT), at(typed), at(moved))).toMatchObject({ draft: typed, clashes: ['图片与正文'] });
});

it('mentions a reference once, in the first section while all are empty', () => {
  const { references, sections } = addReference(addReference(BLANK_STORY_DRAFT, SUHE), SUHE);
  expect([references, textsOf(sections)]).toEqual([[SUHE], [['', '@苏和']]]);
  // Id and name are given, so it is the type that is refused.
  expect(toContentReference({ type: 'PRODUCT', id: '1', name: '茶' })).toBeNull();
});

// The first case lacks two things and is told of the picture. The last passes although sections
// three to five are blank, as two pictures show two sections.
it.each([
  [{ images: [], title: '' }, '请至少上传一张图文图片。'],
  [{ title: ' ' }, '请填写图文标题。'],
  [{ images: pictures(3) }, '请为第 3 张图填写正文。小标题、导语和图注可以留空。'],
  [{}, ''],
])('a story with %j lacks %j', (changes, finding) => {
  expect(storyFinding({ ...DRAFT, ...changes })).toBe(finding);
});
