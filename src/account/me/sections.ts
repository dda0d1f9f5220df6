/** What the account page shows under `?section=`. */

export const ACCOUNT_SECTIONS = [
  { id: 'favorites', label: '收藏', title: '我的收藏' },
  { id: 'works', label: '专题', title: '我的专题' },
  { id: 'follows', label: '关注', title: '我的关注' },
  { id: 'followers', label: '粉丝', title: '我的粉丝' },
] as const;

export type AccountSection = (typeof ACCOUNT_SECTIONS)[number];
/**
 * Derived from the table above, so a section added there is accepted here without a second edit.
 */
export type SectionId = AccountSection['id'];

/** The phone's menu, or the web site's pages. */
export type MeLayout = 'mobile' | 'web';

export const sectionPath = (id: SectionId) => `/guest/me?section=${id}`;

/**
 * A missing or unknown name falls back to favourites: '' and '?section=abc' both give 'favorites'.
 */
export function parseSectionQuery(search: string): SectionId {
  const asked = new URLSearchParams(search).get('section');
  return ACCOUNT_SECTIONS.find(({ id }) => id === asked)?.id ?? 'favorites';
}

/**
 * Favourites are offered in every case, and with noUgcMode they are the only ones. Otherwise only
 * works depend on a condition: (false, false) gives favourites, follows and followers, in the
 * table's order.
 */
export const offeredSections = (noUgcMode: boolean, hasWorks: boolean): AccountSection[] =>
  ACCOUNT_SECTIONS.filter(({ id }) => id === 'favorites' || (!noUgcMode && (id !== 'works' || hasWorks)));
