/*
 * Chooses during render between a redirect to the guest page and the feed component, which is
 * given the site's own film and story views and a loader for public content.
 */
import { Navigate, useLocation, useParams } from 'react-router';
import { OfficialStoryReader } from '#content/detail/story/OfficialStoryReader.tsx';
import { OfficialVideoDetail } from '#content/detail/video/OfficialVideoDetail.tsx';
import { Feed } from '#content/feed/Feed.tsx';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { loadPublicContent } from '#records/work/loadPublicContent.ts';
import { guestContentPath } from '#records/work/workPaths.ts';
import { DetailFrame } from '#site/detail/DetailFrame.tsx';

/** A film or a picture story on the web site; where that has no public pages, the guest page shows it. */
export function PublicStoryDetail() {
  const { id = '' } = useParams();
  const { search, state } = useLocation();
  // Query and state travel along. `replace` keeps the redirecting address out of the history,
  // where the Back button would only trigger the redirect again.
  if (!usePublicPages()) return <Navigate to={guestContentPath(id) + search} replace state={state} />;
  return (
    <DetailFrame pageClassName="official-feed-story-detail-page" mood="WORK">
      <Feed
        officialWebMode
        TheaterComponent={OfficialVideoDetail}
        StoryComponent={OfficialStoryReader}
        directContentLoader={loadPublicContent}
      />
    </DetailFrame>
  );
}
