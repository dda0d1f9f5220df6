import { useLocation, useNavigate, useParams } from 'react-router';
import { addressOrNull } from '#core/address.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { pathInsideClient } from '#core/navigation.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { isMobilePresentation, mobileFeedUrl, SHOP_PATH } from '#platform/surface.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { resolveReturnTarget } from '#records/work/returnTarget.ts';
import { guestContentPath, publicStoryPath } from '#records/work/workPaths.ts';
import { loadProfilePage, OWN_PROFILE } from './profile.ts';

const WORKS_ANCHOR = 'chapterNav';

/** Whom the page shows, and the ways that lead out of it. */
export function useProfile(officialWebMode: boolean) {
  const { id } = useParams();
  const location = useLocation();
  const navigate = useNavigate();
  const opensPublicPages = usePublicPages() && officialWebMode;
  const state = recordOf(location.state);
  const personId = id || textOf(state.authorId).trim() || OWN_PROFILE;
  const page = useServerData([personId], () => loadProfilePage(personId));

  function goBack() {
    const target = isMobilePresentation()
      ? resolveReturnTarget(state, true)
      : { path: pathInsideClient(textOf(state.returnTo).trim()) ?? SHOP_PATH, state: state.returnState };
    navigate(target.path, { replace: true, state: target.state });
  }

  function goHome() {
    if (isMobilePresentation()) navigate(mobileFeedUrl(''), { replace: true });
    else navigate(SHOP_PATH);
  }

  function openWork(work: ContentItem) {
    const path = opensPublicPages ? publicStoryPath(work) : addressOrNull(() => guestContentPath(work.id ?? ''));
    if (!path) return;
    // The state goes along and comes back, so that "back" still knows where this page was entered from.
    const returnState = { ...state, activeTab: 'creations', scrollAnchor: WORKS_ANCHOR };
    navigate(path, { state: { returnTo: location.pathname + location.search, returnState } });
  }

  return { page, opensAtWorks: state.scrollAnchor === WORKS_ANCHOR, goBack, goHome, openWork };
}
