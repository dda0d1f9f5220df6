/*
 * Gathers what a person can do with an open work: collect, report, share, open its author and
 * follow a reference. Actions that need an account pass through whenSignedIn. Those that leave the
 * page first call keepOpen, which notes the open work in the current history entry, so that coming
 * back finds it. The detail state ties this to the feed: collecting writes to it, and a successful
 * block removes the author's works through it.
 */
import { useEffect, useRef } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import type { FeedDetailOptions, FeedDetailState } from '#content/feed/openWorks/useFeedDetail.ts';
import { address, addressOrNull } from '#core/address.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import { profilePath } from '#records/person/personPaths.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { type ContentReference, isLocalReferencePath } from '#records/work/contentReferences.ts';
import { WORK_ORIGINS, type WorkOrigin } from '#records/work/returnTarget.ts';
import { guestContentPath } from '#records/work/workPaths.ts';
import { publicLink, sharePage } from '#social/shareLink.ts';
import { useReport } from '#social/useReport.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { removeAuthorContent } from './removeAuthorContent.ts';
import { useCollecting } from './useCollecting.ts';

/** What a person can do with an open work. */
export function useFeedActions(detail: FeedDetailState, { officialWebMode, managedDetailPlayback }: FeedDetailOptions) {
  const { shareCopied } = useI18n().copy.feed.feedback;
  const location = useLocation();
  const navigate = useNavigate();
  const requireAuth = useRequireAuth();
  const report = useReport();
  const { toggleCollection, isCollecting } = useCollecting(detail);

  const here = location.pathname + location.search;
  const hereState = recordOf(location.state);

  /** Makes this history entry one that finds the work open again, and gives its state. */
  function keepOpen(item: ContentItem, origin: WorkOrigin): ServerRecord {
    // Only the feed's own address needs the note; elsewhere the state is returned as it is and the
    // history is left alone.
    if (location.pathname !== GUEST_FEED_PATH) return hereState;
    // The key depends on the origin, so a video and a story are restored through their own
    // entries, and the other state is kept.
    const state = { ...hereState, [WORK_ORIGINS[origin].restore]: item.id };
    navigate(here, { replace: true, state });
    return state;
  }

  function whenSignedIn(item: ContentItem, origin: WorkOrigin, action: () => void) {
    // Asked at the time of the press. The open work and the place in the feed are recorded before
    // requireAuth takes over, since signing in may leave this page.
    if (!useAuthStore.getState().isAuthenticated) {
      keepOpen(item, origin);
      detail.keepPlace();
    }
    requireAuth(action);
  }

  // By the time a block is answered another work may be open, or the feed gone.
  const shown = useRef<FeedDetailState | null>(null);
  // Without a dependency list this runs after every render, so the ref holds the newest detail.
  // After unmounting only the cleanup has run, and the null left behind makes a late block change
  // nothing.
  useEffect(() => {
    shown.current = detail;
    return () => {
      shown.current = null;
    };
  });

  function reportContent(item: ContentItem, targetType: 'VIDEO' | 'IMAGE_STORY' = 'VIDEO') {
    // An authorId of only spaces trims to an empty string and falls through to userId, then to ''.
    const target = {
      targetType,
      targetId: item.id ?? '',
      targetUserId: item.authorId?.trim() || item.userId?.trim() || '',
    };
    whenSignedIn(item, targetType === 'VIDEO' ? 'theater' : 'story', () =>
      report(target, (authorId) => shown.current && removeAuthorContent(shown.current, authorId)),
    );
  }

  function share({ id = '', title = '' }: ContentItem, text: string | undefined, pathInApp: () => string) {
    // The path is built inside a function so that addressOrNull can turn an id that makes no valid
    // address into null, and then nothing is shared.
    const path = addressOrNull(officialWebMode ? () => address`/stories/${id}` : pathInApp);
    if (path) void sharePage({ title, text: text ?? '', url: publicLink(path) }, shareCopied);
  }

  function openAuthor(item: ContentItem, origin: WorkOrigin) {
    const authorId = item.authorId?.trim() ?? '';
    const path = addressOrNull(() => (officialWebMode ? address`/creators/${authorId}` : profilePath(authorId)));
    if (!path) return;
    // Must come before navigate: it replaces the current entry, while navigate adds the next one.
    keepOpen(item, origin);
    navigate(path, {
      state: {
        authorId,
        author: item.author ?? '',
        avatar: item.avatar ?? '',
        location: item.location || item.region || '',
        ethnicityLabel: item.authorEthnicityLabel ?? '',
        ethnicCommunityLabel: item.authorEthnicCommunityLabel ?? '',
        returnTo: here,
        ...(managedDetailPlayback && { returnState: hereState }),
        [WORK_ORIGINS[origin].from]: item.id,
      },
    });
  }

  function openContentReference(reference: ContentReference, story: ContentItem) {
    const sent = reference.href.trim();
    // A whole address is as good as a path, if it is one of the site's own.
    const site = publicLink('/');
    const href = sent.startsWith(site) ? sent.slice(site.length - 1) : sent;
    // Anything that is not a path within the client is ignored, before the history is touched.
    if (!isLocalReferencePath(href)) return;
    // Only path and query are followed; a fragment in the reference is dropped.
    const { pathname, search } = new URL(href, window.location.origin);
    const returnState = keepOpen(story, 'story');
    navigate(pathname + search, {
      state: { referenceMode: 'CONTENT', referencePayload: reference, returnTo: here, returnState },
    });
  }

  return {
    whenSignedIn,
    isCollecting,
    // The origin passed here decides under which key the work is restored after signing in, so it
    // has to match the kind.
    toggleVideoCollection: (item: ContentItem) => whenSignedIn(item, 'theater', () => toggleCollection('video', item)),
    toggleStoryCollection: (item: ContentItem) => whenSignedIn(item, 'story', () => toggleCollection('story', item)),
    reportContent,
    /** In the app a video is known by its author. */
    shareVideo: (item: ContentItem) =>
      share(item, item.caption, () => (item.authorId ? profilePath(item.authorId) : guestContentPath(item.id ?? ''))),
    // The deck goes along as the text if there is one, otherwise the caption.
    shareStory: (item: ContentItem) =>
      share(item, item.deck || item.caption, () => address`/guest/story/${item.id ?? ''}`),
    openAuthor,
    openContentReference,
  };
}
