/*
 * Frames a show's detail page with the tools bar and hands the same page data to either the phone
 * or the web layout.
 */
import { DetailToolsBar } from '#catalogue/detailKit/DetailToolsBar.tsx';
import type { PerformancePage } from '#catalogue/performances/detail/usePerformancePage.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { isMobileLayout } from '#platform/surface.ts';
import { MobilePerformanceDetail } from './MobilePerformanceDetail.tsx';

/**
 * The import sits inside a function, so the phone layout can render without the web layout's code.
 */
const WebPerformanceDetail = lazyScreen(
  () => import('#catalogue/performances/unrouted/WebPerformanceDetail.tsx'),
  'WebPerformanceDetail',
);

export function PerformanceDetailPresentation(page: PerformancePage) {
  return (
    <article className="paper-page performance-detail">
      <DetailToolsBar {...page} />
      {isMobileLayout() ? <MobilePerformanceDetail {...page} /> : <WebPerformanceDetail {...page} />}
    </article>
  );
}
