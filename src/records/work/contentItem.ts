import { isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';

/** A video or a picture story, as the feed, its cards and the detail views read it. */

const TEXT_FIELDS = [
  'videoId',
  'storyId',
  'contentId',
  'mediaId',
  'contentKind',
  'feedContentType',
  'videoType',
  'createdAt',
  'title',
  'caption',
  'deck',
  'body',
  'description',
  'lyricSummary',
  'poster',
  'coverUrl',
  'coverImage',
  'image',
  'previewImageUrl',
  'thumbnailUrl',
  'feedFirstFrameUrl',
  'firstFrameUrl',
  'feedPreviewUrl',
  'mobilePreviewUrl',
  'previewMediaUrl',
  'previewUrl',
  'vid',
  'streamUrl',
  'mediaUrl',
  'sourceMediaUrl',
  'hlsUrl',
  'dashUrl',
  'authorId',
  'authorProfileId',
  'artistId',
  'userId',
  'author',
  'authorName',
  'avatar',
  'authorEthnicityLabel',
  'ethnicityLabel',
  'authorEthnicCommunityLabel',
  'ethnicCommunityLabel',
  'workLocationLabel',
  'narrativeTerritoryAlias',
  'location',
  'region',
] as const;

const NUMBER_FIELDS = [
  'mediaAspectRatio',
  'mediaWidth',
  'mediaHeight',
  'collectionCount',
  'commentCount',
  'feedOrder',
] as const;

const FLAG_FIELDS = ['isVertical', 'isCollected', 'isArtist'] as const;

type TextFields = { [name in (typeof TEXT_FIELDS)[number]]?: string };
type NumberFields = { [name in (typeof NUMBER_FIELDS)[number]]?: number };
type FlagFields = { [name in (typeof FLAG_FIELDS)[number]]?: boolean };

export interface ContentItem extends TextFields, NumberFields, FlagFields, OpenedFromCard {
  id?: string | number;
  /** The pages of a picture story; an unreadable one keeps its place as "", so that captions still match. */
  images?: string[];
  imageCaptions?: string[];
  culturalTags?: string[];
  relatedPeople?: string[];
  annotations?: { title: string; body: string }[];
  /** As sent; the story readers judge which of them may be opened. */
  contentReferences?: ServerRecord[];
}

type FeedSlotType = 'story' | 'portrait' | 'landscape';

/** What the feed adds to its copy of an item when a card opens it; never sent to the server. */
interface OpenedFromCard {
  feedSlotType?: FeedSlotType;
  __feedPreviewTime?: number;
  __feedPreviewReadyState?: number;
  __feedPreviewSource?: string;
  __feedPlaybackSources?: string[];
  __usesPromotedFeedVideo?: boolean;
}

export interface ContentComment {
  id?: string | number;
  author?: string;
  content?: string;
  createdAt?: string;
  replies: ContentComment[];
}

export interface FeedLists {
  blockbusters: ContentItem[];
  vlogs: ContentItem[];
  stories: ContentItem[];
}

export interface FeedSlotVariant {
  key: string;
  cardClassName: string;
  mediaClassName: string;
}

export interface FeedSlot {
  video: ContentItem;
  slotType: FeedSlotType;
  variant: FeedSlotVariant;
}

// Reading what the server sends

const imageAddress = (value: unknown): string => textOf(value) || textOf(recordOf(value).url);

/** Reads only the members that are there: an item read from a partial answer can be laid over a full one. */
export function readContentItem(value: unknown): ContentItem {
  const sent = recordOf(value);
  const item: ContentItem = {};
  if (typeof sent.id === 'string' || typeof sent.id === 'number') item.id = sent.id;
  for (const name of TEXT_FIELDS) if (sent[name] !== undefined) item[name] = textOf(sent[name]);
  for (const name of NUMBER_FIELDS) {
    const number = Number(sent[name]);
    // An unreadable ratio is kept: it makes a landscape video, a missing one a portrait video.
    if (sent[name] !== undefined && (!Number.isNaN(number) || name === 'mediaAspectRatio')) item[name] = number;
  }
  for (const name of FLAG_FIELDS) if (sent[name] !== undefined) item[name] = sent[name] === true;
  if (Array.isArray(sent.images)) item.images = sent.images.map(imageAddress);
  for (const name of ['imageCaptions', 'culturalTags', 'relatedPeople'] as const) {
    if (Array.isArray(sent[name])) item[name] = sent[name].map(textOf);
  }
  if (Array.isArray(sent.annotations)) {
    item.annotations = sent.annotations
      .map(recordOf)
      .map(({ title, body }) => ({ title: textOf(title), body: textOf(body) }));
  }
  if (Array.isArray(sent.contentReferences)) item.contentReferences = sent.contentReferences.map(recordOf);
  return item;
}

export const readContentItems = (value: unknown): ContentItem[] => listOf(value).filter(isRecord).map(readContentItem);

export function readComments(value: unknown): ContentComment[] {
  return listOf(value)
    .map(recordOf)
    .map(({ id, author, content, createdAt, replies }) => ({
      id: typeof id === 'number' ? id : textOf(id),
      author: textOf(author),
      content: textOf(content),
      createdAt: textOf(createdAt),
      replies: readComments(replies),
    }));
}

// Kinds and identity

export const isImageStory = (item: ContentItem | null | undefined): boolean =>
  (item?.contentKind || item?.feedContentType || '').toUpperCase() === 'IMAGE_STORY';

const idText = (id: unknown): string => String(id ?? '');

export const sameId = (a: unknown, b: unknown): boolean => idText(a) === idText(b);

/** Two items that share one of these show the same content, whatever their ids say. */
export function contentIdentityKeys(item: ContentItem): string[] {
  const id = idText(item.id) || item.videoId || item.storyId || item.contentId || item.mediaId;
  const media = isImageStory(item) ? item.coverUrl || item.poster || item.images?.[0] : firstPlayableUrl(item);
  return uniqueTrimmed([id, media]);
}

export function dedupeContentItems(items: readonly ContentItem[]): ContentItem[] {
  const taken = new Set<string>();
  return items.filter((item) => {
    const keys = contentIdentityKeys(item);
    if (keys.some((key) => taken.has(key))) return false;
    for (const key of keys) taken.add(key);
    return true;
  });
}

export function appendUnique(previous: readonly ContentItem[], next: readonly ContentItem[]): ContentItem[] {
  const present = new Set(previous.map((item) => idText(item.id)));
  const added = next.filter((item) => {
    const id = idText(item.id);
    if (!id || present.has(id)) return false;
    present.add(id);
    return true;
  });
  return [...previous, ...added];
}

// Media addresses

/** The trimmed texts of a list without empty ones and repeats. */
export function uniqueTrimmed(values: unknown): string[] {
  return uniqueValues(listOf(values).map((value) => textOf(value).trim()));
}

/** The full videos, whatever the kind of the item. */
export const directVideoUrls = (item: ContentItem | null | undefined): string[] =>
  uniqueTrimmed([item?.vid, item?.streamUrl, item?.mediaUrl, item?.hlsUrl, item?.dashUrl]);

/** One preview clip, then the full videos; a picture story has nothing to play. */
export function playableUrls(item: ContentItem | null | undefined): string[] {
  if (!item || isImageStory(item)) return [];
  const previews = uniqueTrimmed([item.feedPreviewUrl, item.mobilePreviewUrl, item.previewMediaUrl, item.previewUrl]);
  return uniqueTrimmed([...previews.slice(0, 1), ...directVideoUrls(item)]);
}

export const firstPlayableUrl = (item: ContentItem | null | undefined): string => playableUrls(item)[0] ?? '';

/** Reads the source list that a card carries in its attributes. */
export function parsePlaybackSources(text: string): string[] {
  try {
    return uniqueTrimmed(JSON.parse(text || '[]'));
  } catch {
    return uniqueTrimmed(text.split(/\s+/));
  }
}

// Comments

/** Oldest first, at every level. */
export function sortComments(comments: readonly ContentComment[]): ContentComment[] {
  const time = ({ createdAt }: ContentComment) => Date.parse(createdAt ?? '') || 0;
  return comments
    .map((comment) => ({ ...comment, replies: sortComments(comment.replies) }))
    .sort((a, b) => time(a) - time(b));
}

export const countComments = (comments: readonly ContentComment[]): number =>
  comments.reduce((count, { replies }) => count + 1 + countComments(replies), 0);
