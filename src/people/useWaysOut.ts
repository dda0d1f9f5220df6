import { useLocation, useNavigate } from 'react-router';
import { address, addressOrNull } from '#core/address.ts';
import { returnTargetOf } from '#core/navigation.ts';
import { isMobilePresentation, mobileFeedUrl, SHOP_PATH } from '#platform/surface.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { resolveReturnTarget } from '#records/work/returnTarget.ts';
import { guestContentPath, publicStoryPath } from '#records/work/workPaths.ts';
import { returnToChapter } from './chapters/chapters.ts';

/** The ways that lead out of a person's page, apart from those to their offers. */
export function useWaysOut(officialWebMode: boolean) {
  const location = useLocation();
  const navigate = useNavigate();
  const opensPublicPages = usePublicPages();
  const isOnSite = officialWebMode && !isMobilePresentation();

  function goBack() {
    const { returnTo, returnState } = returnTargetOf(location);
    const target = isOnSite
      ? { path: returnTo ?? SHOP_PATH, state: returnState }
      : resolveReturnTarget(location.state, true);
    navigate(target.path, { replace: true, state: target.state });
  }

  function goHome() {
    if (isOnSite) navigate(SHOP_PATH);
    else navigate(mobileFeedUrl(''), { replace: true });
  }

  function openWork(work: ContentItem) {
    const path = opensPublicPages ? publicStoryPath(work) : addressOrNull(() => guestContentPath(work.id ?? ''));
    if (path) navigate(path, { state: returnToChapter(location, 'creations') });
  }

  function openStory(story: ContentItem) {
    if (officialWebMode) return openWork(story);
    const path = addressOrNull(() => address`/guest/story/${story.id ?? ''}`);
    if (path) navigate(path);
  }

  return { goBack, goHome, openWork, openStory };
}
