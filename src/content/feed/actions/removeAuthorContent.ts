/*
 * Filters an author's works out of the three feed lists, then closes an open video or story of
 * theirs.
 */
import type { FeedDetailState } from '#content/feed/openWorks/useFeedDetail.ts';
import type { ContentItem } from '#records/work/contentItem.ts';

/** From the feed, and from what is open over it. */
export function removeAuthorContent({ video, story, close, updateLists }: FeedDetailState, authorId: string): void {
  // Only the item's id is trimmed, so authorId must arrive without outer spaces. An item without
  // an author id is kept.
  const isTheirs = (item?: ContentItem) => item?.authorId?.trim() === authorId;
  const others = (items: ContentItem[]) => items.filter((item) => !isTheirs(item));
  updateLists(({ blockbusters, vlogs, stories }) => ({
    blockbusters: others(blockbusters),
    vlogs: others(vlogs),
    stories: others(stories),
  }));
  if (isTheirs(video.work?.item)) close('video');
  if (isTheirs(story.work?.item)) close('story');
}
