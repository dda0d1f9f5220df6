import { address, addressOrNull } from '#core/address.ts';
import type { ContentItem } from './contentItem.ts';

/** A work in the app. */
export const guestContentPath = (id: string | number): string => address`/guest/content/${id}`;

/** A work on the web site; one without a page of its own leads to the home page. */
export function publicStoryPath(work: Pick<ContentItem, 'id'>): string {
  const id = String(work.id ?? '').trim();
  return addressOrNull(() => address`/stories/${id}`) ?? '/shop';
}
