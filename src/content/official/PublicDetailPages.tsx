import { Navigate, useLocation, useParams } from 'react-router';
import { usePublicPages } from '../../platform/useDesktopViewport.ts';
import { loadPublicContent } from '../detail/loadPublicContent.ts';
import { OfficialStoryReader } from '../detail/OfficialStoryReader.tsx';
import { OfficialVideoDetail } from '../detail/OfficialVideoDetail.tsx';
import { guestContentPath } from '../detail/returnTarget.ts';
import { Feed } from '../feed/Feed.tsx';
import { DetailFrame } from './DetailFrame.tsx';

/** A film or a picture story on the web site; where that has no public pages, the guest page shows it. */
export function PublicStoryDetail() {
  const { id = '' } = useParams();
  const { search, state } = useLocation();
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
