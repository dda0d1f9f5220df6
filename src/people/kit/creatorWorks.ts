import { isUsableImage } from '../../content/detail/isUsableImage.ts';
import type { WorkKind } from '../../content/detail/loadPublicContent.ts';
import type { ContentItem, FeedLists } from '../../content/feed/contentItem.ts';
import { setting } from '../../platform/buildSettings.ts';
import type { ProfilePerson } from '../profile.ts';

export interface CreatorWork {
  kind: WorkKind;
  item: ContentItem;
}

export const workCover = ({ poster, coverImage, coverUrl, image, images }: ContentItem): string =>
  [poster, coverImage, coverUrl, image, images?.[0]].find(isUsableImage) ?? '';

/** The person's own picture; a stock photograph gives way to the cover of one of their works. */
export function heroBackground({ bg }: Pick<ProfilePerson, 'bg'>, works: readonly ContentItem[]): string {
  const stockHost = setting('STOCK_PHOTO_HOST').trim().toLowerCase();
  const isStockPhoto = stockHost !== '' && bg.toLowerCase().includes(stockHost);
  return isUsableImage(bg) && !isStockPhoto ? bg : (works.map(workCover).find(Boolean) ?? '');
}

/** Every work once, the newest first. */
export function mergeWorks({ blockbusters, vlogs, stories }: FeedLists): CreatorWork[] {
  const works = new Map<string, CreatorWork>();
  function add(kind: WorkKind, items: readonly ContentItem[]) {
    for (const item of items) {
      const id = String(item.id ?? '');
      if (id && !works.has(id)) works.set(id, { kind, item });
    }
  }
  add('video', [...blockbusters, ...vlogs]);
  add('story', stories);
  const time = ({ item }: CreatorWork) => Date.parse(item.createdAt ?? '') || 0;
  return [...works.values()].sort((a, b) => time(b) - time(a));
}
