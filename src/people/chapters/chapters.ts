import type { Location } from 'react-router';
import { buildReturnState } from '#core/navigation.ts';
import { recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { OFFICIAL_PROFILE_ID, type ProfileTarget } from '#people/person/profileTarget.ts';
import { placeLeft } from '#records/person/personPaths.ts';
import type { PersonProfile } from '#records/person/personProfile.ts';
import type { StorefrontScope } from '#records/storefront/storefrontScope.ts';
import { SURFACE_NAMES } from '#ui/labels.ts';

const CHAPTERS = [
  { key: 'creations', label: '专题' },
  { key: 'tours', label: SURFACE_NAMES.travel },
  { key: 'performances', label: '演出' },
  { key: 'goods', label: SURFACE_NAMES.sellerWindow },
] as const;

export type ChapterTab = (typeof CHAPTERS)[number];
export type ChapterKey = ChapterTab['key'];

/** Other names under which links and older entries ask for a chapter. */
const ALIASES = new Map<string, ChapterKey>([
  ['showcase', 'goods'],
  ['performance', 'performances'],
  ['show', 'performances'],
  ['shows', 'performances'],
  ['events', 'performances'],
]);

export const CHAPTER_NAMES: readonly string[] = [...CHAPTERS.map(({ key }) => key), ...ALIASES.keys()];

export function normalizeProfileTab(value: unknown): ChapterKey {
  return ALIASES.get(textOf(value)) ?? CHAPTERS.find(({ key }) => key === value)?.key ?? 'creations';
}

const hasAnyRole = (roles: readonly string[], ...wanted: string[]) =>
  roles.some((role) => wanted.includes(role.toLowerCase()));

interface ChapterSources {
  target: ProfileTarget;
  roles: readonly string[];
  profile?: Pick<PersonProfile, 'hasTravelChapter' | 'hasGoodsChapter'>;
  /** The navigation state, which speaks for a profile that hasn't come. */
  state: ServerRecord;
  hasPerformances: boolean;
}

export function chapterTabsOf({ target, roles, profile, state, hasPerformances }: ChapterSources): ChapterTab[] {
  const isCreator =
    target.id === OFFICIAL_PROFILE_ID || hasAnyRole(roles, 'artist_basic', 'artist_host', 'principal', 'supplier');
  function has(flag: 'hasTravelChapter' | 'hasGoodsChapter') {
    if (profile) return profile[flag] || isCreator;
    return target.isSelf ? isCreator : state[flag] === true;
  }
  const isShown = {
    creations: true,
    tours: has('hasTravelChapter'),
    performances: isCreator || hasPerformances,
    goods: has('hasGoodsChapter'),
  };
  return CHAPTERS.filter(({ key }) => isShown[key]);
}

/** Whoever asked for offers that the person doesn't have gets the first offers that they do have. */
export function availableChapter(wanted: ChapterKey, tabs: readonly ChapterTab[]): ChapterKey {
  return tabs.some(({ key }) => key === wanted) ? wanted : (tabs[1]?.key ?? 'creations');
}

/** Who sells what is booked from this page: the head of the village, the person as a host, or as a principal. */
export function sellerScope(profileId: string, roles: readonly string[], chiefId: string): StorefrontScope {
  if (profileId && chiefId && chiefId !== profileId) {
    return { principalId: chiefId, hostUserId: profileId, disableSellerFallback: true };
  }
  const isHostOnly = hasAnyRole(roles, 'artist_basic', 'artist_host') && !hasAnyRole(roles, 'principal');
  return {
    principalId: isHostOnly ? '' : profileId,
    hostUserId: isHostOnly ? profileId : '',
    disableSellerFallback: false,
  };
}

export const CHAPTER_ANCHOR = 'chapterNav';

/** The page's navigation state with a chapter open. The rest stays, so that "back" still knows where it leads. */
const chapterState = (location: Location, activeTab: ChapterKey, extra?: ServerRecord): ServerRecord => ({
  ...recordOf(location.state),
  activeTab,
  scrollAnchor: CHAPTER_ANCHOR,
  ...extra,
});

/** The navigation state for a page that is opened from a chapter, and leads back to it. */
export const returnToChapter = (location: Location, chapter: ChapterKey, extra?: ServerRecord): ServerRecord =>
  buildReturnState(location, { returnState: chapterState(location, chapter, { ...extra, ...placeLeft(location) }) });
