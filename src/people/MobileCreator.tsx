import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import { MobileDetailHeader } from '#site/detail/MobileDetailHeader.tsx';
import { CreatorPageKit } from './kit/CreatorPageKit.ts';
import { ProfilePage } from './ProfilePage.tsx';

const MOBILE_CREATOR_PRESENTATION: CreatorPageKit = {
  ...CreatorPageKit,
  Hero: (props) => (
    <>
      <MobileDetailHeader onBack={props.onBack} />
      <CreatorPageKit.Hero {...props} />
    </>
  ),
  Summary: (props) => <CreatorPageKit.Summary {...props} bioPreviewLimit={40} />,
};

export function MobileCreator() {
  return (
    <DetailFrame pageClassName="official-creator-detail-page" mood="CREATOR">
      <ProfilePage officialWebMode presentation={MOBILE_CREATOR_PRESENTATION} />
    </DetailFrame>
  );
}
