/*
 * Sets a stay's detail page inside the public travel frame and gives HabitatDetail the component
 * that lays it out, a mobile or a wide one.
 */
import { lazyScreen } from '#core/lazyScreen.tsx';
import { isMobileLayout } from '#platform/surface.ts';
import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import { HabitatDetail } from './HabitatDetail.tsx';
import { MobileHabitatDetail } from './MobileHabitatDetail.tsx';
import type { StayPage } from './useStayPage.ts';

const WideHabitatDetail = lazyScreen(
  () => import('#catalogue/stays/unrouted/WideHabitatDetail.tsx'),
  'WideHabitatDetail',
);

/**
 * Both layouts get the whole StayPage spread as props, so a field that useStayPage adds reaches
 * either. The wide one comes through a dynamic import, the mobile one with this module.
 */
function HabitatDetailPresentation(page: StayPage) {
  return isMobileLayout() ? <MobileHabitatDetail {...page} /> : <WideHabitatDetail {...page} />;
}

export function PublicHabitatDetail() {
  return (
    <DetailFrame active="travel" pageClassName="official-habitat-detail-page" mood="HABITAT" atmosphere="HABITAT">
      <HabitatDetail presentation={HabitatDetailPresentation} />
    </DetailFrame>
  );
}
