import { address, addressOrNull } from '../../core/address.ts';
import type { ContentItem } from '../feed/contentItem.ts';

/** The public pages of works and people; what has no page of its own leads to its place on the home page. */

export function publicStoryPath(work: Pick<ContentItem, 'id'>): string {
  const id = String(work.id ?? '').trim();
  return addressOrNull(() => address`/stories/${id}`) ?? '/shop';
}

export function publicCreatorPath(authorId: string | undefined): string {
  return addressOrNull(() => address`/creators/${authorId ?? ''}`) ?? '/shop#creators';
}
