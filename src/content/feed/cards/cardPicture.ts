import { lacksRealPoster, posterUrl } from '#records/work/contentDisplay.ts';
import { type ContentItem, firstPlayableUrl, isImageStory, uniqueTrimmed } from '#records/work/contentItem.ts';

/** The picture that stands for the item until it is opened or plays. */
export function cardPicture(item: ContentItem): string {
  if (isImageStory(item)) return uniqueTrimmed([item.coverUrl, item.poster, ...(item.images ?? [])])[0] ?? '';
  if (!firstPlayableUrl(item)) return item.poster?.trim() ?? '';
  return lacksRealPoster(item) ? '' : posterUrl(item);
}
