/*
 * Wraps the same product detail and presentation in the site frame for two routes, which differ in
 * the mood of the frame and in whether a surface is named.
 */
import { DetailFrame } from '#site/detail/DetailFrame.tsx';
import { Phase1ProductSnapshotDetail } from './detail/Phase1ProductSnapshotDetail.tsx';
import { PublishedProductPresentation } from './presentation/PublishedProductPresentation.tsx';

const PAGE_CLASS = 'official-published-detail-page';

export const WebCatalogDetailRoute = () => (
  <DetailFrame pageClassName={PAGE_CLASS} mood="TRAVEL">
    <Phase1ProductSnapshotDetail surface="WEB" presentation={PublishedProductPresentation} />
  </DetailFrame>
);

export const GuestCatalogDetailRoute = () => (
  <DetailFrame pageClassName={PAGE_CLASS} mood="GOODS">
    <Phase1ProductSnapshotDetail presentation={PublishedProductPresentation} />
  </DetailFrame>
);
