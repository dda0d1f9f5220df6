import {
  type ContentItem,
  directVideoUrls,
  type FeedSlot,
  parsePlaybackSources,
  playableUrls,
  uniqueTrimmed,
} from '#records/work/contentItem.ts';
import type { OpenWork } from './useOpenWork.ts';

/** The video as its card leaves it: where its preview stood and what it played. */
export function prepareTheaterItem(
  { video: item, slotType }: FeedSlot,
  card: HTMLElement,
  isManaged: boolean,
): OpenWork {
  const preview = card.querySelector<HTMLVideoElement>('video[data-feed-main-player="true"]');
  const source = (preview?.currentSrc || preview?.src || '').trim();
  const [fullVideo] = directVideoUrls(item);
  // A preview clip is no stand-in for the full film.
  const isPromoted = !isManaged && source !== '' && (!fullVideo || source === fullVideo);
  return {
    item: {
      ...item,
      feedSlotType: slotType,
      __feedPreviewTime: preview?.currentTime ?? 0,
      __feedPreviewReadyState: preview?.readyState ?? 0,
      __feedPreviewSource: source,
      __feedPlaybackSources: uniqueTrimmed([
        ...parsePlaybackSources(card.dataset.feedPlaybackSources ?? ''),
        ...playableUrls(item),
      ]),
      __usesPromotedFeedVideo: isPromoted,
    },
    comments: null,
    cardVideo: isPromoted ? preview : null,
  };
}

/** The addresses to play, in the order of trying: full films before preview clips. */
export function detailSources(item: ContentItem): string[] {
  const direct = directVideoUrls(item);
  if (direct.length > 0) return direct;
  return uniqueTrimmed([...(item.__feedPlaybackSources ?? []), ...playableUrls(item)]);
}
