import { sectionPath } from '#account/me/sections.ts';
import { address, addressOrNull } from '#core/address.ts';
import { firstText, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { isLocalReferencePath } from '#records/work/contentReferences.ts';
import { publicStoryPath } from '#records/work/workPaths.ts';

/** For each kind: the member that names what is kept, the title of one without, and the page of that id. */
const KINDS = {
  videos: { idName: 'videoId', untitled: '无字真经', page: 'guest/content' },
  imageStories: { idName: 'storyId', untitled: '图文', page: 'guest/story' },
  products: { idName: 'productId', untitled: '无字真经', page: 'guest/product' },
  tours: { idName: 'targetId', untitled: '收藏', page: 'guest/tour' },
  habitats: { idName: 'targetId', untitled: '收藏', page: 'guest/habitat' },
  performances: { idName: 'targetId', untitled: '收藏', page: 'guest/performance' },
  profiles: { idName: 'targetId', untitled: '收藏', page: 'profile' },
};

type FavoriteType = keyof typeof KINDS;

export interface FavoriteItem {
  /** Unique only within its type. */
  id: string;
  type: FavoriteType;
  targetType: string;
  /** The video, story, product or other record that is kept. */
  targetId: string;
  /** A film's own address; for other kinds the page that the favourite was made on. */
  url: string;
  isVideo: boolean;
  title: string;
  img: string;
  metadata: ServerRecord;
}

function typeOf(sent: string): FavoriteType {
  if (sent === 'profile') return 'profiles';
  return Object.hasOwn(KINDS, sent) ? (sent as FavoriteType) : 'videos';
}

export function normalizeFavorite(sent: ServerRecord): FavoriteItem {
  const type = typeOf(textOf(sent.type));
  const isFilm = type === 'videos';
  const isVideo = isFilm && sent.isVideo === true;
  const url = firstText(isFilm && sent.vid ? sent.vid : sent.url) ?? '';
  return {
    id: textOf(sent.id),
    type,
    targetType: textOf(sent.targetType),
    targetId: firstText(sent[KINDS[type].idName], sent.targetId, sent.id) ?? '',
    url,
    isVideo,
    title: firstText(sent.title) ?? KINDS[type].untitled,
    img:
      firstText(
        ...(isFilm ? [sent.poster, sent.coverUrl, isVideo ? '' : url] : [sent.img, sent.poster, sent.coverUrl]),
      ) ?? '',
    metadata: recordOf(sent.metadata),
  };
}

export const favoriteKey = ({ type, id }: FavoriteItem) => `${type}:${id}`;

export const FAVORITE_CATEGORIES = [
  { id: 'works', label: '专题', iconKey: 'Images' },
  { id: 'profiles', label: '人物', iconKey: 'UserRound' },
  { id: 'tours', label: '线路', iconKey: 'MapPin' },
  { id: 'habitats', label: '民宿', iconKey: 'Building2' },
  { id: 'performances', label: '演出', iconKey: 'Ticket' },
  { id: 'products', label: '物产', iconKey: 'ShoppingBag' },
] as const;

export type FavoriteCategoryId = (typeof FAVORITE_CATEGORIES)[number]['id'];

export const matchesFavoriteCategory = ({ type }: FavoriteItem, category: FavoriteCategoryId): boolean =>
  category === 'works' ? type === 'videos' || type === 'imageStories' : type === category;

export const favoriteCategoryWord = (category: string): string =>
  FAVORITE_CATEGORIES.find(({ id }) => id === category)?.label ?? '内容';

/** These would be sent on to their public pages anyway, but lose their way back on the road. */
const asPublicPage = (path: string) =>
  path
    .replace(/^\/guest\/product\//, '/products/')
    .replace(/^\/profile\//, '/creators/')
    .replace(/^\/guest\/story\//, '/stories/')
    // Kept on the phone, its address asks for the phone's page.
    .replace(/^\/guest\/(catalog\/[^?#]+)[^#]*/, '/$1');

/** Where a favourite opens; null for one that names nothing. `hasPublicPages`: the web site on a desktop. */
export function favoriteDestination(item: FavoriteItem, hasPublicPages: boolean) {
  const { type, targetId, url } = item;
  // A show's record holds the `returnTo` of the day it was kept, which is the show itself.
  const state = { ...(type === 'performances' && item.metadata), returnTo: sectionPath('favorites') };
  // The web site has no feed that could open it.
  if (type === 'videos' && hasPublicPages) return { path: publicStoryPath({ id: targetId }), state };
  // A person's page may have been opened by its state alone: that address, without it, is the user's own.
  const namesItsPage = type !== 'imageStories' && !item.isVideo && !url.startsWith('/guest/profile');
  const isUrlUsable = namesItsPage && isLocalReferencePath(url);
  const path = isUrlUsable ? url : addressOrNull(() => `/${KINDS[type].page}${address`/${targetId}`}`);
  return path ? { path: hasPublicPages ? asPublicPage(path) : path, state } : null;
}
