/*
 * Holds what is typed for an image story and carries it to the server's form and back.
 * readStoredStory makes a draft of a stored record, the change functions answer with a draft and
 * leave the given one alone, and storySubmissionOf builds what is sent. Images and sections are
 * tied by index, so whatever removes or merges one has to treat its partner alike. isStoredAs
 * tells whether an attempt arrived, and laidOverStory joins typed changes with those stored
 * meanwhile.
 */
import type { WorkOrigin } from '#account/publish/submitter.ts';
import { mergeEdits } from '#core/data/expectUnchanged.ts';
import { isSameAnswer } from '#core/isSame.ts';
import { codeOf, firstText, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import { readContentItem } from '#records/work/contentItem.ts';
import { REFERENCE_TARGET_TYPES } from '#records/work/contentReferences.ts';
import { storyPictures } from '#records/work/storyContent.ts';
import {
  fillSections,
  MOST_PICTURES,
  normalizeSection,
  readAnnotations,
  readStoryBodyForEditing,
  type StorySection,
  sectionCountFor,
  writeAnnotations,
  writeStoryBody,
} from './storyBody.ts';

export interface StoryImage {
  name: string;
  /** A picked file's content, or the address of a stored picture. */
  dataUrl: string;
}

export interface DraftReference {
  targetType: string;
  targetId: string;
  displayText: string;
  subtitle: string;
  coverUrl: string;
  referenceMode: 'CONTENT';
  href: string | null;
}

export interface StoryDraft {
  images: StoryImage[];
  title: string;
  deck: string;
  quote: string;
  /** Always five; those without a picture are neither shown nor sent. */
  sections: StorySection[];
  annotations: string;
  culturalTags: string;
  relatedPeople: string;
  references: DraftReference[];
}

/**
 * usePublish tells an untouched new story by identity with this object, so it must not be changed
 * in place.
 */
export const BLANK_STORY_DRAFT: StoryDraft = {
  images: [],
  title: '',
  deck: '',
  quote: '',
  sections: fillSections([]),
  annotations: '',
  culturalTags: '',
  relatedPeople: '',
  references: [],
};

/**
 * Three pictures show the first three sections, and none still shows one. Text beyond that stays
 * in the draft and shows again once a picture is added.
 */
export const shownSections = ({ images, sections }: StoryDraft) => sections.slice(0, sectionCountFor(images.length));

// References

export function toContentReference(sent: unknown): DraftReference | null {
  const record = recordOf(sent);
  const targetType = codeOf(record.targetType || record.type);
  const targetId = firstCleanText(record.targetId, record.id);
  const displayText = firstCleanText(record.displayText, record.label, record.name);
  if (!REFERENCE_TARGET_TYPES.includes(targetType) || !targetId || !displayText) return null;
  return {
    targetType,
    targetId,
    displayText,
    subtitle: cleanText(record.subtitle),
    coverUrl: cleanText(record.coverUrl),
    referenceMode: 'CONTENT',
    href: firstText(record.href),
  };
}

/**
 * What can't be read is left out; the order of the rest later gives each its `sortOrder`.
 */
export const toContentReferences = (sent: unknown) => listOf(sent).flatMap((one) => toContentReference(one) ?? []);

/**
 * The displayed text is no part of the key: two names for one target are one reference.
 */
export const referenceKey = ({ targetType, targetId }: DraftReference) => `${targetType}:${targetId}`;

// Changes

export const addImages = (draft: StoryDraft, images: readonly StoryImage[]): StoryDraft => ({
  ...draft,
  images: [...draft.images, ...images].slice(0, MOST_PICTURES),
});

/** The section stays as it is. */
export const replaceImage = (draft: StoryDraft, index: number, image: StoryImage): StoryDraft => ({
  ...draft,
  images: draft.images.with(index, image),
});

/**
 * Picture and section go from the same index, so the later pairs move up together, and a blank
 * section refills the five.
 */
export const removeImage = (draft: StoryDraft, index: number): StoryDraft => ({
  ...draft,
  images: draft.images.toSpliced(index, 1),
  sections: fillSections(draft.sections.toSpliced(index, 1)),
});

export const changeSection = (draft: StoryDraft, index: number, changes: Partial<StorySection>): StoryDraft => ({
  ...draft,
  sections: draft.sections.map((section, place) => (place === index ? { ...section, ...changes } : section)),
});

/** Also mentions it at the end of the text, unless that does already. */
export function addReference(draft: StoryDraft, reference: DraftReference): StoryDraft {
  const isChosen = draft.references.map(referenceKey).includes(referenceKey(reference));
  const chosen = isChosen ? draft : { ...draft, references: [...draft.references, reference] };
  const mention = `@${reference.displayText}`;
  // Trimmed first, so that a section of mere spaces counts as empty below.
  const sections = draft.sections.map(normalizeSection);
  if (sections.some(({ body }) => body.includes(mention))) return chosen;
  // With all sections empty the index found is -1, and the mention goes into the first. A caption
  // alone doesn't count as text.
  const last = Math.max(
    0,
    sections.findLastIndex(({ title, body }) => title || body),
  );
  const body = [sections[last]?.body, mention].filter(Boolean).join('\n\n');
  return changeSection({ ...chosen, sections }, last, { body });
}

/**
 * The mention in the text stays.
 */
export const removeReference = (draft: StoryDraft, reference: DraftReference): StoryDraft => ({
  ...draft,
  references: draft.references.filter((other) => referenceKey(other) !== referenceKey(reference)),
});

// To the server and back

/** The first thing that a story still lacks; "" when it is whole. */
export function storyFinding(draft: StoryDraft): string {
  if (draft.images.length === 0) return '请至少上传一张图文图片。';
  if (!draft.title.trim()) return '请填写图文标题。';
  // With three pictures and a blank third text the index is 2, and the message says 3. There is at
  // least one picture by now, so the number names a real one.
  const blank = shownSections(draft).findIndex(({ body }) => !body.trim());
  return blank < 0 ? '' : `请为第 ${blank + 1} 张图填写正文。小标题、导语和图注可以留空。`;
}

/**
 * Both the submission and isStoredAs take their fields from here, so a stored draft is compared in
 * the trimmed form in which it would be sent.
 */
function storyFieldsOf(draft: StoryDraft) {
  const sections = shownSections(draft);
  return {
    title: draft.title.trim(),
    deck: draft.deck.trim(),
    body: writeStoryBody(draft.quote, sections),
    coverData: draft.images[0]?.dataUrl,
    imageUrls: draft.images.map(({ dataUrl }) => dataUrl),
    imageCaptions: sections.map(({ caption }) => caption.trim()),
    annotations: readAnnotations(draft.annotations),
    culturalTags: draft.culturalTags,
    relatedPeople: draft.relatedPeople,
    contentReferences: draft.references.map(({ targetType, targetId, displayText, referenceMode }, sortOrder) => ({
      targetType,
      targetId,
      displayText,
      referenceMode,
      sortOrder,
    })),
  };
}

export const storySubmissionOf = (draft: StoryDraft, origin: WorkOrigin) => ({ ...storyFieldsOf(draft), ...origin });

export type ImageStorySubmission = ReturnType<typeof storySubmissionOf>;

export interface StoredStory {
  draft: StoryDraft;
  location: string;
  authorId: string;
  /** May be more than the editor holds. */
  pictureCount: number;
}

export function readStoredStory(sent: ServerRecord): StoredStory {
  const story = readContentItem(sent);
  const { images, captions } = storyPictures(story);
  // The full count is given, and sectionCountFor limits it to five. Blocks beyond that join
  // earlier ones and are not lost.
  const { quote, sections } = readStoryBodyForEditing(story.body ?? '', images.length);
  const annotations = listOf(sent.annotations)
    .map(recordOf)
    .map(({ title, body, content }) => ({ title: textOf(title), body: textOf(body || content) }));
  return {
    draft: {
      images: images.slice(0, MOST_PICTURES).map((dataUrl, index) => ({ name: `原图 ${index + 1}`, dataUrl })),
      title: story.title ?? '',
      deck: story.deck ?? '',
      quote,
      sections: sections.map((section, index) => ({ ...section, caption: cleanText(captions[index]) })),
      annotations: writeAnnotations(annotations),
      culturalTags: story.culturalTags?.join('、') ?? '',
      relatedPeople: story.relatedPeople?.join('、') ?? '',
      references: toContentReferences(sent.contentReferences),
    },
    location: firstText(sent.location, sent.narrativeTerritoryAlias, sent.locationLabel) ?? '',
    authorId: story.authorId ?? '',
    pictureCount: images.length,
  };
}

/** Whether the stored story is what was sent. Its new pictures have got addresses of their own. */
export function isStoredAs(sent: ImageStorySubmission, { draft, location }: StoredStory): boolean {
  // Starting from `sent`, whatever a StoredStory doesn't hold, such as the territory code, counts
  // as equal. Of the origin, the location label alone is compared.
  const stored = { ...sent, ...storyFieldsOf(draft), locationLabel: location };
  // A new picture was sent as `data:` and takes whatever address is stored at its place, while one
  // that had an address must still have the same.
  const pictures = sent.imageUrls.map((url, index) => (url.startsWith('data:') ? stored.imageUrls[index] : url));
  const wished = { ...sent, imageUrls: pictures, coverData: pictures[0] };
  // If two new pictures were sent and one is stored, the second takes `undefined`; the counts 2
  // and 1 tell the difference.
  return stored.imageUrls.length === pictures.length && isSameAnswer(stored, wished);
}

/** A section stands beside its picture, so they are merged together. */
const PART_LABELS = {
  text: '图片与正文',
  title: '图文标题',
  deck: '导语',
  quote: '题引摘句',
  annotations: '注解',
  culturalTags: '文化标签',
  relatedPeople: '相关人物',
  references: '站内引用',
  location: '展示位置',
};

export type TypedStory = Pick<StoredStory, 'draft' | 'location'>;

/**
 * The keys are those of PART_LABELS, by which a clash is named. Images and sections form one part,
 * so neither is merged without the other.
 */
const partsOf = ({ draft: { images, sections, ...others }, location }: TypedStory) => ({
  ...others,
  location,
  text: { images, sections },
});

/**
 * One pair for each of the five sections; beyond the last picture `image` is undefined.
 */
const pairsOf = ({ images, sections }: StoryDraft) =>
  sections.map((section, index) => ({ section, image: images[index] }));

/** The pictures and texts of both, where each side changed other sections and none came or went; else null. */
function laidOverSections(opened: StoryDraft, typed: StoryDraft, stored: StoryDraft) {
  // With differing counts an index may no longer mean the same pair in all three, so the merge by
  // pairs is given up.
  const counts = new Set([opened, typed, stored].map(({ images }) => images.length));
  const { merged, clashes } = mergeEdits(pairsOf(opened), pairsOf(typed), pairsOf(stored));
  if (counts.size > 1 || clashes.length > 0) return null;
  const pairs = Object.values(merged);
  return { images: pairs.flatMap(({ image }) => image ?? []), sections: pairs.map(({ section }) => section) };
}

/** As it was typed, laid over what is stored by now. `clashes` names what was changed on both sides. */
export function laidOverStory(opened: TypedStory, typed: TypedStory, stored: TypedStory) {
  // Pairs come first: a text typed in the second section and a picture stored anew at the first
  // are both kept.
  const both = laidOverSections(opened.draft, typed.draft, stored.draft);
  const { merged, clashes } = mergeEdits(partsOf(opened), partsOf(typed), partsOf(stored));
  const { location, text, ...others } = merged;
  // Where the pairs could be merged they replace the whole part, and its clash is dropped, since
  // the same edits taken as one part would clash.
  return {
    draft: { ...others, ...(both ?? text) },
    location,
    clashes: clashes.filter((part) => part !== 'text' || !both).map((part) => PART_LABELS[part]),
  };
}
