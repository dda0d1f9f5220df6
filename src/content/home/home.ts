import { isRecord, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { setting } from '#platform/buildSettings.ts';
import { formatEthnicLabel } from '#records/person/ethnicLabels.ts';
import type { PersonProfile } from '#records/person/personProfile.ts';
import { authorEthnicLabel } from '#records/work/contentDisplay.ts';
import { type ContentItem, readContentItem, sameId } from '#records/work/contentItem.ts';
import { withoutPlaceholderImage } from '#ui/pictures/isUsableImage.ts';

/** What the home page shows, and in which order. */

/** The home names authors and places by more members than the feed does. */
function readHomeItem(value: unknown): ContentItem {
  const sent = recordOf(value);
  const artist = recordOf(sent.artistProfile);
  const item = readContentItem(value);
  const author = item.author || textOf(sent.nickname) || textOf(sent.realName);
  const avatar = withoutPlaceholderImage(item.avatar) || textOf(recordOf(sent.profile).avatar);
  const location = item.location || textOf(sent.locationLabel) || textOf(sent.commerceRegionLabel);
  const ethnicityLabel = item.ethnicityLabel || textOf(artist.ethnicityLabel);
  const ethnicCommunityLabel = item.ethnicCommunityLabel || textOf(artist.ethnicCommunityLabel);
  const feedOrder = sent.feedOrder === null ? undefined : item.feedOrder;
  return { ...item, author, avatar, location, ethnicityLabel, ethnicCommunityLabel, feedOrder };
}

export const readHomeItems = (value: unknown): ContentItem[] => listOf(value).filter(isRecord).map(readHomeItem);

// Words and pictures

export const homeItemTitle = ({ title, caption, deck }: ContentItem): string =>
  (title || caption || deck || '').trim() || '未命名内容';

export const homeAuthorName = ({ author }: ContentItem): string => author?.trim() || '在地人物';

export const homeItemLocation = ({ location }: ContentItem): string => location?.trim() || '在地';

const VIDEO_ADDRESS = /\.(mp4|mov|m4v|webm|m3u8)([?#]|$)|\/videos\//i;

export const homePosterUrl = ({ coverUrl = '', poster = '', images = [] }: ContentItem): string =>
  [coverUrl, poster, ...images].map((url) => url.trim()).find((url) => url && !VIDEO_ADDRESS.test(url)) ?? '';

export function homePlayableUrl({ mediaUrl, sourceMediaUrl, streamUrl, vid }: ContentItem): string {
  const url = (mediaUrl || sourceMediaUrl || streamUrl || vid || '').trim();
  return /^(https?:\/\/|\/|blob:|data:)/i.test(url) ? url : '';
}

// The pick of the day; `today` is the day in UTC, "YYYY-MM-DD"

/** The same whole number below `modulus` for the same text. */
function textHashModulo(modulus: number, text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index += 1) hash = (hash * 31 + text.charCodeAt(index)) % 2_147_483_647;
  return modulus === 0 ? 0 : hash % modulus;
}

const dailyPickIndex = (count: number, today: string): number => textHashModulo(count, today);

const dailyScore = ({ id }: ContentItem, today: string): number =>
  textHashModulo(2_147_483_646, `${today}:home-content:${id}`);

/** A name that somebody gave, not one like "视频 12" that an upload brought along. */
function hasTellingTitle(item: ContentItem): boolean {
  const title = homeItemTitle(item);
  return title.length >= 4 && !/视频\s*\d/.test(title);
}

/** The editors' choice, else another work every day. */
function pickFeaturedItem(items: readonly ContentItem[], today: string): ContentItem | undefined {
  const contentId = setting('PUBLIC_FEATURED_CONTENT_ID').trim();
  const creatorId = setting('PUBLIC_FEATURED_CREATOR_ID').trim();
  const chosen =
    (contentId && items.find(({ id }) => sameId(id, contentId))) ||
    (creatorId && items.find(({ authorId }) => authorId === creatorId));
  if (chosen) return chosen;
  const telling = items.filter(hasTellingTitle);
  const candidates = telling.length > 0 ? telling : items;
  return candidates[dailyPickIndex(candidates.length, today)];
}

const recommendedIds = (): string[] =>
  setting('PUBLIC_RECOMMENDED_CONTENT_IDS')
    .split(',')
    .map((id) => id.trim())
    .filter(Boolean);

/** The works beside the featured one: those the editors chose, then the others in the order of the day. */
function orderRecommendedItems(rest: readonly ContentItem[], today: string): ContentItem[] {
  const pinned = recommendedIds().flatMap((pinnedId) => rest.find(({ id }) => sameId(id, pinnedId)) ?? []);
  const others = rest.toSorted((a, b) => dailyScore(a, today) - dailyScore(b, today));
  return [...new Set([...pinned, ...others])];
}

/** The filmstrip: every work, the featured one first. What came later follows `shown`, which stays as it is. */
export function buildHomeRail(
  items: readonly ContentItem[],
  today: string,
  shown: readonly ContentItem[] = [],
): ContentItem[] {
  const [featured = pickFeaturedItem(items, today)] = shown;
  if (!featured) return [];
  const start = shown.length > 0 ? shown : [featured];
  const ids = new Set(start.map(({ id }) => id));
  return [
    ...start,
    ...orderRecommendedItems(
      items.filter(({ id }) => !ids.has(id)),
      today,
    ),
  ];
}

/** The rail begins with the editors' choice, and opens on the work that the address names: all of it is waited for. */
export function hasHomeOpening(items: readonly ContentItem[], contentId: string | null): boolean {
  const named = [setting('PUBLIC_FEATURED_CONTENT_ID').trim(), contentId, ...recommendedIds()].filter(Boolean);
  const creatorId = setting('PUBLIC_FEATURED_CREATOR_ID').trim();
  return (
    named.every((namedId) => items.some(({ id }) => sameId(id, namedId))) &&
    (!creatorId || items.some(({ authorId }) => authorId === creatorId))
  );
}

/** The work that the address names; else the third, which has neighbours on both sides in the filmstrip. */
export const selectedHomeItem = (rail: readonly ContentItem[], contentId: string | null): ContentItem | undefined =>
  rail.find(({ id }) => sameId(id, contentId)) ?? rail[2] ?? rail.at(-1);

// People

export interface HomeCreatorCard {
  id: string;
  name: string;
  avatar: string;
  location: string;
  ethnicIdentity: string;
  cover: string;
}

export const HOME_CREATORS = 12;

/** The authors in the order of their works. */
export const homeAuthorIds = (items: readonly ContentItem[]): string[] =>
  [...new Set(items.map(({ authorId }) => authorId?.trim() ?? ''))].filter(Boolean).slice(0, HOME_CREATORS);

/** One card for each author; what their profile doesn't tell is taken from their works. */
export function buildHomeCreatorCards(
  items: readonly ContentItem[],
  profiles: ReadonlyMap<string, PersonProfile>,
): HomeCreatorCard[] {
  return homeAuthorIds(items).flatMap((id) => {
    const works = items.filter(({ authorId }) => authorId?.trim() === id);
    const [work] = works;
    const profile = profiles.get(id);
    if (!work) return [];
    return {
      id,
      name: profile?.name || homeAuthorName(work),
      avatar: withoutPlaceholderImage(profile?.avatar) || withoutPlaceholderImage(work.avatar),
      location: profile?.location || homeItemLocation(work),
      ethnicIdentity: (profile && formatEthnicLabel(profile)) || authorEthnicLabel(work),
      cover: [profile?.background, ...works.map(homePosterUrl)].map(withoutPlaceholderImage).find(Boolean) ?? '',
    };
  });
}
