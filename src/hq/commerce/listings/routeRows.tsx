/*
 * Draws a travel route as a listing card in four states: waiting for review, public, offline and
 * archived. The rows share headOf for the title, supplier and region lines, and differ in pills,
 * pictures, remarks and actions. The waiting row alone unfolds the full route page and offers
 * approval or rejection. The offline row can offer a verdict on an archive request.
 */
import { statusTone } from '#hq/commerce/formats.ts';
import { Unfold } from '#hq/kit/Unfold.tsx';
import { ActionButton } from '#ui/console/actions.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { ArchiveVerdict } from './goodsRows.tsx';
import { ListingCard, MediaStrip, orPlaceholder, Remark } from './ListingCard.tsx';
import { approveTravelRoute, rejectTravelRoute } from './listingDecisions.ts';
import type { RouteReading } from './routeReading.ts';
import { soldAs, type TravelRouteReviewItem, type WaitingRoute } from './travelRouteReview.ts';

interface RowProps {
  route: TravelRouteReviewItem;
}

/**
 * Blank region parts become '--' instead of vanishing, so each part keeps its position: '云南', ''
 * and '3天' read 云南 · -- · 3天. Further lines follow the supplier and region lines.
 */
const headOf = (route: TravelRouteReviewItem, region: string[], ...lines: string[]) => ({
  title: route.title || '未命名线路',
  lines: [`供应商：${route.supplierName || '--'}`, `地域：${region.map((part) => part || '--').join(' · ')}`, ...lines],
});

const updateLine = ({ updatedAt }: TravelRouteReviewItem) => `最近更新：${formatDateTime(updatedAt)}`;

/**
 * Sections and lines are keyed by position, because two days or packages may carry the same title.
 * A package without terms still shows its three labels, with nothing after them.
 */
function RoutePage({ page: { days, packages } }: { page: RouteReading }) {
  return (
    <Unfold title="展开每日行程、价格与条款">
      {days.map(({ title, lines }, index) => (
        <section key={index}>
          <h4>{title}</h4>
          {lines.map((line, position) => (
            <p key={position}>{line}</p>
          ))}
        </section>
      ))}
      {packages.map(({ title, terms }, index) => (
        <section key={index}>
          <h4>{title}</h4>
          <p>费用：{terms?.feeDetails}</p>
          <p>须知：{terms?.noticeDetails}</p>
          <p>预订与退改：{terms?.bookingPolicy}</p>
        </section>
      ))}
    </Unfold>
  );
}

/**
 * Takes a WaitingRoute rather than RowProps, since the page to unfold exists only on routes read
 * for the queue.
 */
export function LegacyRouteReviewRow({ route }: { route: WaitingRoute }) {
  const { product } = route;
  // The pill counts the previews after this cut, so a route with five hero images reads 3 张预览图.
  // With none, the pill turns gold.
  const previews = route.heroImages.slice(0, 3);
  return (
    <ListingCard
      {...headOf(route, [route.regionLabel || product.shippingOrigin, route.durationLabel, route.price])}
      pills={[
        [product.statusLabel || '待审', 'gold'],
        [`${route.dayCount} 天行程`],
        [`${previews.length} 张预览图`, previews.length > 0 ? 'green' : 'gold'],
        [product.distributionStatusLabel],
      ]}
      text={route.intro || '当前尚未填写线路简介。'}
      actions={
        <>
          <ActionButton action={approveTravelRoute} on={route} tone="gold" solid>
            通过并公开
          </ActionButton>
          <ActionButton action={rejectTravelRoute} on={route} tone="red">
            驳回修正
          </ActionButton>
        </>
      }
    >
      <MediaStrip urls={previews} />
      <RoutePage page={route.page} />
    </ListingCard>
  );
}

/**
 * The picture is the cover image, or the first hero image when the cover is empty. orPlaceholder
 * receives undefined if both are lacking.
 */
export function PublicRouteRow({ route }: RowProps) {
  const { product } = route;
  const terms = `价格：${route.price || '--'} · 更新时间：${formatDateTime(route.updatedAt)}`;
  return (
    <ListingCard
      {...headOf(route, [route.regionLabel, route.durationLabel], terms)}
      picture={orPlaceholder(route.coverImage || route.heroImages[0])}
      pills={[
        [product.statusLabel || '已公开', statusTone(product.status)],
        [route.forgeStatusLabel],
        [product.curationStatusLabel],
      ]}
      text={route.intro || '当前尚未写入线路引子。'}
    >
      <Remark label="最近审核备注：" text={product.reviewNote} />
    </ListingCard>
  );
}

/**
 * The verdict appears while a supplier's archive request is pending. It acts on the product, so
 * soldAs passes on the product's id in place of the route's.
 */
export function OfflineRouteRow({ route }: RowProps) {
  const { product } = route;
  return (
    <ListingCard
      {...headOf(route, [route.regionLabel, route.durationLabel, route.price], updateLine(route))}
      actions={product.isArchivePending && <ArchiveVerdict product={soldAs(route)} />}
    >
      <Remark label="留档备注：" text={product.reviewNote} />
    </ListingCard>
  );
}

export function ArchivedRouteRow({ route }: RowProps) {
  return (
    <ListingCard {...headOf(route, [route.regionLabel, route.durationLabel], updateLine(route))}>
      <Remark label="归档备注：" text={route.product.reviewNote} />
    </ListingCard>
  );
}
