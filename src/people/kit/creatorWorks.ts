/*
 * Chooses the cover of a work and the background of a person, and joins separate feed lists into
 * one. The background falls back on the first work that has a cover, so the order of the works
 * passed in decides which it is.
 */
import type { ProfilePerson } from '#people/profile.ts';
import type { ContentItem, FeedLists } from '#records/work/contentItem.ts';
import type { WorkKind } from '#records/work/loadPublicContent.ts';
import { isStockPhoto, isUsableImage } from '#ui/pictures/isUsableImage.ts';

export interface CreatorWork {
  kind: WorkKind;
  item: ContentItem;
}

export const workCover = ({ poster, coverImage, coverUrl, image, images }: ContentItem): string =>
  [poster, coverImage, coverUrl, image, images?.[0]].find(isUsableImage) ?? '';

/** The person's own picture; a stock photograph gives way to the cover of one of their works. */
export function heroBackground({ bg }: Pick<ProfilePerson, 'bg'>, works: readonly ContentItem[]): string {
  return isUsableImage(bg) && !isStockPhoto(bg) ? bg : (works.map(workCover).find(Boolean) ?? '');
}

/** Every work once, the newest first. */
export function mergeWorks({ blockbusters, vlogs, stories }: FeedLists): CreatorWork[] {
  const works = new Map<string, CreatorWork>();
  function add(kind: WorkKind, items: readonly ContentItem[]) {
    for (const item of items) {
      const id = String(item.id ?? '');
      // The first work with an id wins, so an id found among both films and stories stays a video.
      // Items without an id are left out.
      if (id && !works.has(id)) works.set(id, { kind, item });
    }
  }
  add('video', [...blockbusters, ...vlogs]);
  add('story', stories);
  // A missing or unreadable date counts as 0, which puts the work after those dated later than
  // 1970; ties keep the order of adding.
  const time = ({ item }: CreatorWork) => Date.parse(item.createdAt ?? '') || 0;
  return [...works.values()].sort((a, b) => time(b) - time(a));
}
