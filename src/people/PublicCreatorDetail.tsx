import { Navigate, useLocation, useParams } from 'react-router';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { profilePath } from '#records/person/personPaths.ts';
import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import { CreatorPageKit } from './kit/CreatorPageKit.ts';
import { ProfilePage } from './ProfilePage.tsx';

/** A creator on the web site; where that has no public pages, the guest page shows them. */
export function PublicCreatorDetail() {
  const { id = '' } = useParams();
  const { search, state } = useLocation();
  if (!usePublicPages()) return <Navigate to={profilePath(id) + search} replace state={state} />;
  return (
    <DetailFrame pageClassName="official-creator-detail-page" mood="CREATOR">
      <ProfilePage officialWebMode presentation={CreatorPageKit} />
    </DetailFrame>
  );
}
