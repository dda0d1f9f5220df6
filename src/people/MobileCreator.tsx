/*
 * Draws the creator page for the phone. ProfilePage does the work; what differs here is the set of
 * parts handed to it, the shared kit with its hero and summary replaced.
 */
import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import { MobileDetailHeader } from '#site/detail/MobileDetailHeader.tsx';
import { CreatorHero } from './kit/CreatorHero.tsx';
import { CreatorPageKit } from './kit/CreatorPageKit.ts';
import { CreatorSummary } from './kit/CreatorSummary.tsx';
import { ProfilePage } from './ProfilePage.tsx';
import type { ProfileParts } from './profileParts.ts';

/**
 * Built once, outside the component: parts made during a render would be new component types each
 * time, and React would mount them afresh.
 */
const MOBILE_CREATOR_PRESENTATION: ProfileParts = {
  ...CreatorPageKit,
  Hero: (props) => (
    <>
      <MobileDetailHeader onBack={props.onBack} />
      <CreatorHero {...props} />
    </>
  ),
  Summary: (props) => <CreatorSummary {...props} bioPreviewLimit={40} />,
};

export function MobileCreator() {
  return (
    <DetailFrame pageClassName="official-creator-detail-page" mood="CREATOR">
      <ProfilePage officialWebMode presentation={MOBILE_CREATOR_PRESENTATION} />
    </DetailFrame>
  );
}
