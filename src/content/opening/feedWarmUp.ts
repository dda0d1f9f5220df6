import { listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { getFeedHome } from '#records/feed/feedHome.ts';
import { readContentItem, uniqueTrimmed } from '#records/work/contentItem.ts';

const PICTURE_FIELDS = ['coverUrl', 'poster', 'posterUrl', 'thumbnailUrl', 'image', 'img'];
const VIDEO_FIELDS = [
  'playbackUrl',
  'videoUrl',
  'feedPreviewUrl',
  'mobilePreviewUrl',
  'previewMediaUrl',
  'previewUrl',
  'mediaUrl',
  'hlsUrl',
  'dashUrl',
];
const MAX_PICTURES = 10;
const URGENT_PICTURES = 2;

const fieldsOf = (item: ServerRecord, names: readonly string[]) => names.map((name) => textOf(item[name]));

export function feedPictures(items: readonly ServerRecord[]): string[] {
  const addresses = items.flatMap((item) => [...fieldsOf(item, PICTURE_FIELDS), readContentItem(item).images?.[0]]);
  return uniqueTrimmed(addresses).slice(0, MAX_PICTURES);
}

export const firstFeedVideo = (items: readonly ServerRecord[]): string | undefined =>
  uniqueTrimmed(items.flatMap((item) => fieldsOf(item, VIDEO_FIELDS)))[0];

function loadPicture(address: string, index: number): HTMLImageElement {
  const picture = new Image();
  picture.decoding = 'async';
  picture.fetchPriority = index < URGENT_PICTURES ? 'high' : 'low';
  picture.src = address;
  return picture;
}

function loadVideoStart(address: string): HTMLVideoElement {
  const video = document.createElement('video');
  video.muted = true;
  video.playsInline = true;
  video.preload = 'metadata';
  video.src = address;
  video.load();
  return video;
}

/** Fetches what the feed will show first while the opening is still up. Returns what ends it. */
export function warmUpFeed(): () => void {
  let hasEnded = false;
  // Held until the end: the browser may drop an element that nobody refers to, and its download with it.
  const held: (HTMLImageElement | HTMLVideoElement)[] = [];

  async function load() {
    const reply = await getFeedHome({}, { cacheTtlMs: 300_000 });
    if (hasEnded || reply.success === false) return;
    const { blockbusters, vlogs, stories } = recordOf(reply.data);
    const items = [blockbusters, vlogs, stories].flatMap(listOf).map(recordOf);
    held.push(...feedPictures(items).map(loadPicture));
    const video = firstFeedVideo(items);
    if (video) held.push(loadVideoStart(video));
  }

  // What fails here the feed asks for again, and tells what went wrong.
  load().catch(() => undefined);

  return () => {
    hasEnded = true;
    for (const element of held.splice(0)) {
      if (!(element instanceof HTMLVideoElement)) continue;
      // Without an address the element gives its connection back.
      element.removeAttribute('src');
      element.load();
    }
  };
}
