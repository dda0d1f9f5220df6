/*
 * Works out a person's chapter tabs, the open one, and when to scroll to the bar. The name chosen
 * for the history entry is normalized and then checked against the available tabs, and the result
 * decides whether a fuller record is fetched. A remembered place holds back the anchor scroll
 * until a tab is pressed in the current entry.
 */
import { useEffect, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { recordOf } from '#core/serverValues.ts';
import { useEntryChoice } from '#core/useEntryChoice.ts';
import type { ChapterNavProps } from '#people/profileParts.ts';
import type { Profile } from '#people/useProfile.ts';
import {
  availableChapter,
  CHAPTER_ANCHOR,
  CHAPTER_NAMES,
  type ChapterKey,
  chapterTabsOf,
  normalizeProfileTab,
} from './chapters.ts';
import { usePlaceOnPage } from './usePlaceOnPage.ts';
import { useScrollAnchor } from './useScrollAnchor.ts';

/** Which chapters a person has, and which of them is open. */
export function useChapters(profile: Profile): ChapterNavProps & { isBackAtPlace: boolean } {
  const { target, person, page, pendingPage, showsStatus } = profile;
  const location = useLocation();
  const state = recordOf(location.state);
  // The accepted names include the aliases, so 'shows' can come through here and becomes
  // 'performances' below.
  const [named, choose] = useEntryChoice('activeTab', CHAPTER_NAMES, 'creations');
  const wanted = normalizeProfileTab(named);

  const chapterTabs = chapterTabsOf({
    target,
    roles: person.roles,
    profile: page.data?.profile,
    state,
    hasPerformances: profile.performances.length > 0,
  });
  // Until somebody else's record is there, nobody can say that they lack the chapter.
  const activeTab = pendingPage && !target.isSelf ? wanted : availableChapter(wanted, chapterTabs);

  // Turns false once a record without the lite flag has arrived, which keeps the effect from
  // reloading again.
  const needsFullRecord = activeTab === 'performances' && !target.isSelf && page.data?.isLite === true;
  const { reload } = page;
  useEffect(() => {
    if (needsFullRecord) void reload();
  }, [needsFullRecord, reload]);

  const chapterNavRef = useRef<HTMLDivElement>(null);
  const isBackAtPlace = usePlaceOnPage(profile.key, chapterNavRef, !showsStatus);
  // The count makes each press a new wish: 'k1 1' becomes 'k1 2', so pressing the tab that is
  // already open still scrolls to the bar.
  const [press, setPress] = useState({ entry: '', count: 0 });
  const isAsked = (state.scrollAnchor === CHAPTER_ANCHOR && !isBackAtPlace) || press.entry === location.key;
  useScrollAnchor(chapterNavRef, isAsked && !showsStatus && `${location.key} ${press.count}`);

  function onSelectTab(key: ChapterKey) {
    setPress({ entry: location.key, count: press.count + 1 });
    if (key !== activeTab) void choose(key, { scrollAnchor: CHAPTER_ANCHOR });
  }

  return { chapterNavRef, chapterTabs, activeTab, onSelectTab, isBackAtPlace };
}
