import { isRecord, listOf, recordOf, textListOf, textOf } from '#core/serverValues.ts';
import { type ContentItem, readContentItem } from '#records/work/contentItem.ts';

/** What a person's page reads of a work beyond what the feed does. */
const MORE_TEXTS = [
  'desc',
  'type',
  'updatedAt',
  'accessTier',
  'mediaAspectRatioCss',
  'playbackUrl',
  'url',
  'locationLabel',
  'narrativeTerritoryName',
  'status',
] as const;

export type ProfileWork = ContentItem & { [name in (typeof MORE_TEXTS)[number]]?: string } & { authorRoles?: string[] };

export interface ProfileWorks {
  blockbusters: readonly ProfileWork[];
  vlogs: readonly ProfileWork[];
  stories: readonly ProfileWork[];
}

export const NO_WORKS: ProfileWorks = { blockbusters: [], vlogs: [], stories: [] };

export const allWorks = ({ blockbusters, vlogs, stories }: ProfileWorks) => [...blockbusters, ...vlogs, ...stories];

export function readProfileWorks(value: unknown): ProfileWork[] {
  return listOf(value)
    .filter(isRecord)
    .map((sent) => {
      const work: ProfileWork = readContentItem(sent);
      for (const name of MORE_TEXTS) if (sent[name] !== undefined) work[name] = textOf(sent[name]);
      if (sent.authorRoles) work.authorRoles = textListOf(sent.authorRoles);
      return work;
    });
}

/**
 * A person's films among their uploads, which also hold what they have handed in for others. Only one that says it is
 * not vertical counts as a landscape film.
 */
export function readOwnVideos(uploads: readonly unknown[], personId: string): Omit<ProfileWorks, 'stories'> {
  const videos = readProfileWorks(uploads.filter((upload) => !recordOf(upload).isImageStory))
    .filter(({ authorId }) => !authorId || authorId === personId)
    .map((upload) => ({
      ...upload,
      vid: upload.url,
      title: upload.title || upload.desc || '无题',
      isVertical: upload.isVertical !== false,
    }));
  return {
    blockbusters: videos.filter(({ isVertical }) => !isVertical),
    vlogs: videos.filter(({ isVertical }) => isVertical),
  };
}

/** In milliseconds; a work without a readable date counts as the oldest. */
export function workTimestamp({ createdAt, updatedAt }: ProfileWork): number {
  const time = createdAt || updatedAt || '';
  return (/^\d{5,}$/.test(time) ? Number(time) : Date.parse(time)) || 0;
}
