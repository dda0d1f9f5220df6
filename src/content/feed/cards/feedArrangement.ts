import { isUgcDisabled } from '#platform/surface.ts';
import {
  type ContentItem,
  dedupeContentItems,
  type FeedLists,
  type FeedSlot,
  type FeedSlotVariant,
  isImageStory,
} from '#records/work/contentItem.ts';

/** The order of the feed's column: the same items with the same seed give the same column on every device. */

const FEED_BUCKETS = ['portraitVideo', 'story', 'landscapeVideo'] as const;
type FeedBucket = (typeof FEED_BUCKETS)[number];

const portraitVariant = (key: string): FeedSlotVariant => ({
  key,
  cardClassName: '',
  mediaClassName: 'feed-ratio-portrait',
});

export const PORTRAIT_SLOT_VARIANTS = [
  portraitVariant('portrait-primary'),
  portraitVariant('portrait-secondary'),
  portraitVariant('portrait-tertiary'),
] as const;

export const LANDSCAPE_FEED_SLOT: FeedSlotVariant = {
  key: 'landscape',
  cardClassName: '',
  mediaClassName: 'feed-ratio-landscape',
};

// Chance that repeats itself

/** FNV-1a over UTF-16 code units. */
export function hashSeed(text = ''): number {
  let hash = 2166136261;
  for (let index = 0; index < text.length; index += 1) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 16777619);
  }
  return hash >>> 0;
}

export function seededRandom(seed: string): () => number {
  let state = hashSeed(seed) || 1;
  return () => {
    state = (Math.imul(1664525, state) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

/** Only an empty seed makes two arrangements differ. */
export const feedSeed = (seed: string): string => seed.trim() || `${Date.now().toString(36)}-feed`;

export function seededShuffle<T extends object>(items: readonly T[], seed: string, bucket: string): T[] {
  const random = seededRandom(`${feedSeed(seed)}:${bucket}`);
  const shuffled = [...items];
  for (let index = shuffled.length - 1; index > 0; index -= 1) {
    const other = Math.floor(random() * (index + 1));
    const [here, there] = [shuffled[index], shuffled[other]];
    if (here && there) [shuffled[index], shuffled[other]] = [there, here];
  }
  return shuffled;
}

// Sorting and spreading

export const authorKey = (item: ContentItem): string =>
  (item.authorId || item.authorProfileId || item.artistId || item.author || '').trim();

/** Keeps one author's items apart: none twice within the window while another author is left. */
export function spreadAuthors(items: readonly ContentItem[], window = 4): ContentItem[] {
  const reach = Math.max(1, window - 1);
  const remaining = [...items];
  const spread: ContentItem[] = [];
  while (remaining.length > 0) {
    const recent = spread.slice(-reach).map(authorKey);
    const firstNotIn = (authors: string[]) =>
      remaining.findIndex((item) => !authorKey(item) || !authors.includes(authorKey(item)));
    const apart = firstNotIn(recent);
    const next = apart >= 0 ? apart : firstNotIn(recent.slice(-1));
    spread.push(...remaining.splice(Math.max(0, next), 1));
  }
  return spread;
}

export function sortByNewest(items: readonly ContentItem[] = []): ContentItem[] {
  const time = ({ createdAt }: ContentItem) => Date.parse(createdAt ?? '') || 0;
  return [...items].sort((a, b) => time(b) - time(a));
}

export const hasFeedOrder = (item: ContentItem): boolean => Number.isFinite(item.feedOrder);

/** Items without a place of their own follow the numbered ones as they came. */
export function sortByFeedOrder(items: readonly ContentItem[] = []): ContentItem[] {
  const place = (item: ContentItem) => (hasFeedOrder(item) ? Number(item.feedOrder) : Number.MAX_VALUE);
  return [...items].sort((a, b) => place(a) - place(b));
}

// Kinds

/** A video is landscape only when its size says so. */
export const isPortrait = (item: ContentItem): boolean =>
  isImageStory(item) ||
  item.isVertical === true ||
  (item.videoType ?? '').toUpperCase().includes('PORTRAIT') ||
  (item.mediaAspectRatio ?? 0) < 1;

export function feedBucketOf(item: ContentItem): FeedBucket {
  if (isImageStory(item)) return 'story';
  return isPortrait(item) ? 'portraitVideo' : 'landscapeVideo';
}

// The column

const SLOT_TYPES = { story: 'story', portraitVideo: 'portrait', landscapeVideo: 'landscape' } as const;

function toSlots(items: readonly ContentItem[]): FeedSlot[] {
  let portraits = 0;
  return items.map((video) => {
    const slotType = SLOT_TYPES[feedBucketOf(video)];
    if (slotType === 'landscape') return { video, slotType, variant: LANDSCAPE_FEED_SLOT };
    const variant = PORTRAIT_SLOT_VARIANTS[portraits % PORTRAIT_SLOT_VARIANTS.length] ?? PORTRAIT_SLOT_VARIANTS[0];
    portraits += 1;
    return { video, slotType, variant };
  });
}

export function arrangeFeed({ blockbusters, vlogs, stories }: FeedLists, seed: string): FeedSlot[] {
  return isUgcDisabled()
    ? feedLayoutInOrder(dedupeContentItems([...blockbusters, ...vlogs, ...stories]))
    : feedLayout(blockbusters, vlogs, stories, seed);
}

export function feedLayoutInOrder(items: readonly ContentItem[]): FeedSlot[] {
  return toSlots(items.some(hasFeedOrder) ? sortByFeedOrder(items) : items);
}

export function feedLayout(
  blockbusters: readonly ContentItem[],
  vlogs: readonly ContentItem[],
  stories: readonly ContentItem[],
  seed: string,
): FeedSlot[] {
  const items = [...blockbusters, ...vlogs, ...stories];
  const keepsOrder = items.some(hasFeedOrder);
  const sorted = keepsOrder ? sortByFeedOrder(items) : sortByNewest(items);
  const ownSeed = seed || sorted.map(({ id }) => id ?? '').join('|');
  return toSlots(interleaveBuckets(sorted, ownSeed, keepsOrder));
}

/** Lets the kinds alternate, the fuller bucket first; the seed settles ties. */
export function interleaveBuckets(items: readonly ContentItem[], seed: string, keepsOrder: boolean): ContentItem[] {
  const random = seededRandom(`${feedSeed(seed)}:pick`);
  const buckets = FEED_BUCKETS.map((bucket) => {
    const own = items.filter((item) => feedBucketOf(item) === bucket);
    return keepsOrder ? own : spreadAuthors(seededShuffle(sortByNewest(own), seed, bucket));
  });

  const column: ContentItem[] = [];
  let previous: ContentItem[] | undefined;
  while (column.length < items.length) {
    const filled = buckets.filter((bucket) => bucket.length > 0);
    const others = filled.filter((bucket) => bucket !== previous);
    const candidates = others.length > 0 ? others : filled;
    let choice = candidates[0] ?? [];
    for (const candidate of candidates) {
      // The first candidate meets itself here: that draw decides nothing, but the sequence counts on it.
      const isChosen = candidate.length === choice.length ? random() < 0.5 : candidate.length > choice.length;
      if (isChosen) choice = candidate;
    }
    column.push(...choice.splice(0, 1));
    previous = choice;
  }
  return column;
}
