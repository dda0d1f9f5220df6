/*
 * Shows the travel routes in three panels: public, taken down and archived, under a notice that
 * links to the admission page. Unlike the goods and stays sections, it puts the old routes and the
 * governed products together in one public panel. That panel therefore depends on two reads, and
 * the cards of one still appear when the other fails.
 */
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { AdmissionLink, governedCards } from './GovernedProductCard.tsx';
import { CatalogPanel, useCatalogues } from './ListingBlocks.tsx';
import { ArchivedRouteRow, OfflineRouteRow, PublicRouteRow } from './routeRows.tsx';

export function TravelCatalogSection() {
  const {
    activeTravelRouteCatalog: active,
    inactiveTravelRouteCatalog: inactive,
    archivedTravelRouteCatalog: archived,
    governedTravelProducts: governed,
    count,
  } = useCatalogues();
  // The public figure is there even at zero, or as '--' while either of its lists is unread; the
  // other two appear only above zero. With 3 active, 2 governed, none taken down and 1 archived it
  // reads '公开 5 条 · 已归档 1 条'.
  const summary = [
    `公开 ${count(active.length + governed.length, 'travelRouteCatalog', 'governedPublishedProducts')} 条`,
    inactive.length > 0 ? ` · 下架 ${inactive.length} 条` : '',
    archived.length > 0 ? ` · 已归档 ${archived.length} 条` : '',
  ];
  // The two folded panels have no emptyText, so they vanish when they have no cards, even if the
  // read failed. The failure is still told, because the public panel above names
  // travelRouteCatalog too.
  return (
    <ConsoleSection
      title="旅行线路"
      subtitle="这里汇总全部已发布和历史留档的旅行产品；下架、归档与留档都在“产品”中处理。"
      summaryLabel={summary.join('')}
    >
      <LongList first={2} className="hq-stack">
        <ConsoleNotice action={<AdmissionLink categoryCode="TRAVEL_DOMESTIC">管理旅行产品</AdmissionLink>}>
          旅行产品待审、已发布记录与平台处置都在同一入口，不再到待审队列里查找已发布产品。
        </ConsoleNotice>
        <CatalogPanel
          reads={['travelRouteCatalog', 'governedPublishedProducts']}
          title="当前公开线路"
          subtitle="已经通过平台审核并在前台可见的旅行线路。"
          emptyText="当前还没有已公开的旅行线路。"
        >
          {active.map((route) => (
            <PublicRouteRow key={route.id} route={route} />
          ))}
          {governedCards(governed)}
        </CatalogPanel>
        <CatalogPanel
          reads={['travelRouteCatalog']}
          folded
          title="下线留档线路"
          subtitle="当前已从公开位撤下，但仍保留在平台路线库里的旅行线路。"
        >
          {inactive.map((route) => (
            <OfflineRouteRow key={route.id} route={route} />
          ))}
        </CatalogPanel>
        <CatalogPanel
          reads={['travelRouteCatalog']}
          folded
          title="已归档线路"
          subtitle="已通过总部归档审核，不再公开，但保留产品、审核、订单与历史记录。"
        >
          {archived.map((route) => (
            <ArchivedRouteRow key={route.id} route={route} />
          ))}
        </CatalogPanel>
      </LongList>
    </ConsoleSection>
  );
}
