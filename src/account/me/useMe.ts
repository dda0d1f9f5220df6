import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useEntryChoice } from '#core/useEntryChoice.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { useMyFavorites } from './favorites/useMyFavorites.ts';
import { meViewModel } from './meViewModel.ts';
import { useMyPeople } from './people/useMyPeople.ts';
import {
  ACCOUNT_SECTIONS,
  type MeLayout,
  offeredSections,
  parseSectionQuery,
  type SectionId,
  sectionPath,
} from './sections.ts';
import { useFreshUser } from './useFreshUser.ts';
import { useInboxUnreadCount } from './useInboxUnreadCount.ts';
import { hasSocialLife, type Viewer } from './viewer.ts';
import { useMyWorks } from './works/useMyWorks.ts';

const SECTION_IDS = ACCOUNT_SECTIONS.map(({ id }) => id);

export type Me = ReturnType<typeof useMe>;

/** All that the account page knows and does, in either layout. Each list is read on its own. */
export function useMe(user: UserRecord, layout: MeLayout) {
  const { copy } = useI18n();
  const navigate = useNavigate();
  const { search } = useLocation();
  const isPreview = useAuthStore((session) => isLocalPreviewToken(session.token));
  const viewer: Viewer = { ...meViewModel(user, copy), user, isPreview, noUgcMode: isUgcDisabled() };
  useFreshUser(!isPreview);
  const works = useMyWorks(viewer);

  // On the phone a tab changes no address, and holds until the address does.
  const [activeSocialTab, chooseTab] = useEntryChoice('section', SECTION_IDS, parseSectionQuery(search));
  const hasWorks = viewer.canSubmitPgcContent || viewer.canManageExistingWorks || Boolean(works.list.data?.length);
  const tabs = offeredSections(viewer.noUgcMode, hasWorks);

  // All sections share one mounted page: "back" leaves the list that an open work belongs to.
  const [shownAt, setShownAt] = useState(search);
  if (shownAt !== search) {
    setShownAt(search);
    if (parseSectionQuery(search) !== 'works') works.closeAll();
  }

  return {
    layout,
    viewer,
    isSectionOpen: new URLSearchParams(search).has('section'),
    tabs,
    section: tabs.find(({ id }) => id === activeSocialTab) ?? ACCOUNT_SECTIONS[0],
    onChangeSocialTab: (id: SectionId) => (layout === 'web' ? navigate(sectionPath(id)) : chooseTab(id)),
    favorites: useMyFavorites(viewer),
    people: useMyPeople(viewer),
    works,
    inboxUnreadCount: useInboxUnreadCount(hasSocialLife(viewer)),
  };
}
