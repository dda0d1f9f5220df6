/*
 * Builds the handlers that lead from a person's page back, home, to a work or to a story. The
 * mobile presentation, the official web mode and the public pages switch choose the path between
 * them. A step to a work or story takes along a state from `returnToChapter`, made for the
 * creations chapter.
 */
import { useLocation, useNavigate } from 'react-router';
import { address, addressOrNull } from '#core/address.ts';
import { goBackOrFallback, returnTargetOf } from '#core/navigation.ts';
import { GUEST_FEED_PATH, isMobilePresentation, mobileFeedUrl, SHOP_PATH } from '#platform/surface.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { resolveReturnTarget, restoreStateOf } from '#records/work/returnTarget.ts';
import { guestContentPath, publicStoryPath } from '#records/work/workPaths.ts';
import { returnToChapter } from './chapters/chapters.ts';

/** The ways that lead out of a person's page, apart from those to their offers. */
export function useWaysOut(officialWebMode: boolean) {
  const location = useLocation();
  const navigate = useNavigate();
  const opensPublicPages = usePublicPages();

  /** For a page that was opened by its address. */
  function backTarget() {
    // Asked first, so a mobile presentation outranks the official web mode.
    if (isMobilePresentation()) return resolveReturnTarget(location.state, true);
    const { returnTo, returnState } = returnTargetOf(location);
    if (officialWebMode) return { path: returnTo ?? SHOP_PATH, state: returnState };
    return { path: returnTo ?? GUEST_FEED_PATH, state: restoreStateOf(location.state, ['theater', 'reel', 'story']) };
  }

  function goHome() {
    // Replacing the history entry keeps the back button from returning to this page.
    if (isMobilePresentation()) navigate(mobileFeedUrl(''), { replace: true });
    else if (officialWebMode) navigate(SHOP_PATH);
    else goBackOrFallback(navigate, GUEST_FEED_PATH);
  }

  function openWork(work: ContentItem) {
    // Without a path the next line doesn't navigate, and the click has no effect.
    const path = opensPublicPages ? publicStoryPath(work) : addressOrNull(() => guestContentPath(work.id ?? ''));
    if (path) navigate(path, { state: returnToChapter(location, 'creations') });
  }

  function openStory(story: ContentItem) {
    // A story then follows the rule for works, so it can open on its public page.
    if (officialWebMode) return openWork(story);
    const path = addressOrNull(() => address`/guest/story/${story.id ?? ''}`);
    if (path) navigate(path, { state: returnToChapter(location, 'creations') });
  }

  // `backTarget` runs at the click, so it asks for the presentation as it is then.
  return { goBack: () => goBackOrFallback(navigate, backTarget()), goHome, openWork, openStory };
}
