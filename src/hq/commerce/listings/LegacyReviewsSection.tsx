/*
 * Lists what still waits from the old entry points, in four blocks: performances, goods, stays and
 * routes. All of it comes from the shared dashboard, and each block names its read so that it can
 * report a failed one. Performances and goods share the reviewQueue and are told apart by one
 * predicate. Stays can also be opened in a dialog, which offers the same verdict as the row and
 * follows the queue when it reloads.
 */
import { useState } from 'react';
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { freshData } from '#ui/console/freshData.ts';
import { LongList } from '#ui/list/LongList.tsx';
import { LegacyGoodsReviewRow } from './goodsRows.tsx';
import { HabitatReviewModal } from './HabitatReviewModal.tsx';
import type { HabitatReviewRecord } from './habitatReview.ts';
import { LegacyHabitatReviewRow } from './habitatRows.tsx';
import { LegacyPerformanceReviewCard } from './LegacyPerformanceReviewCard.tsx';
import { ReviewBlock } from './ListingBlocks.tsx';
import { isPerformanceReviewItem } from './legacyProduct.ts';
import { approveHabitatReview, rejectHabitatReview } from './listingDecisions.ts';
import { LegacyRouteReviewRow } from './routeRows.tsx';

/** The buttons that approve and reject a stay. */
function habitatVerdict(property: HabitatReviewRecord, onAccepted: () => void) {
  // An array with keys, not a fragment, so that the dialog can reverse the order: the row shows
  // approve then reject, the dialog reject then approve. Spreading the shared action adds the
  // callback without changing the action for others.
  return [
    <ActionButton key="approve" action={{ ...approveHabitatReview, onAccepted }} on={property} tone="gold" solid>
      通过并公开
    </ActionButton>,
    <ActionButton key="reject" action={{ ...rejectHabitatReview, onAccepted }} on={property} tone="red">
      驳回修正
    </ActionButton>,
  ];
}

export function LegacyReviewsSection() {
  const dashboard = useDashboard();
  // A queue without fresh data becomes an empty list here, which alone would look like no work.
  // ReviewBlock checks the same read itself, and shows its state and no count in that case.
  const products = freshData(dashboard.reviewQueue) ?? [];
  const habitats = freshData(dashboard.habitatReviewQueue) ?? [];
  const routes = freshData(dashboard.travelRouteReviewQueue) ?? [];

  // The record as clicked, kept as a fallback. While the queue still holds a stay with this id,
  // the dialog shows the queue's newer copy; once it is gone, the old record stays readable but
  // has no buttons.
  const [opened, setOpened] = useState<HabitatReviewRecord | null>(null);
  // The dialog outlasts a reload, which may show that its stay has been rewritten or decided.
  const waiting = habitats.find(({ id }) => id === opened?.id);
  // Closes the dialog only if it still shows the stay that was decided. If A is accepted after the
  // user has moved on to B, B stays open; the updater form is needed to compare with the current
  // state, not the one at render time.
  const verdictOn = (property: HabitatReviewRecord) =>
    habitatVerdict(property, () => setOpened((now) => (now?.id === property.id ? null : now)));

  // Both halves of reviewQueue use isPerformanceReviewItem, one negated, so each product lands in
  // exactly one block. The reverse() further down changes its array in place, which is harmless
  // because verdictOn builds a new one on every call.
  return (
    <>
      <LongList first={1}>
        <ReviewBlock
          title="历史演出审核"
          subtitle="只处理旧入口遗留的演出申请。新的演出申请统一到“产品审核”处理。"
          emptyText="当前没有待处理演出。"
          reads={['reviewQueue']}
          minWidth={720}
        >
          {products.filter(isPerformanceReviewItem).map((product) => (
            <LegacyPerformanceReviewCard key={product.id} product={product} />
          ))}
        </ReviewBlock>
        <ReviewBlock
          title="历史物产审核"
          subtitle="只处理旧入口遗留的物产申请。新的物产申请统一到“产品审核”处理。"
          emptyText="当前没有待处理物产。"
          reads={['reviewQueue']}
        >
          {products
            .filter((product) => !isPerformanceReviewItem(product))
            .map((product) => (
              <LegacyGoodsReviewRow key={product.id} product={product} />
            ))}
        </ReviewBlock>
        <ReviewBlock
          title="历史民宿审核"
          subtitle="只处理旧入口遗留的民宿申请。新的民宿申请统一到“产品审核”处理。"
          emptyText="当前没有待处理民宿。"
          reads={['habitatReviewQueue']}
        >
          {habitats.map((property) => (
            <LegacyHabitatReviewRow
              key={property.id}
              property={property}
              onOpen={setOpened}
              verdict={verdictOn(property)}
            />
          ))}
        </ReviewBlock>
        <ReviewBlock
          title="历史旅行产品审核"
          subtitle="只处理旧入口遗留的旅行申请。新的旅行申请统一到“产品审核”处理。"
          emptyText="当前没有待审旅行线路。"
          reads={['travelRouteReviewQueue']}
        >
          {routes.map((route) => (
            <LegacyRouteReviewRow key={route.id} route={route} />
          ))}
        </ReviewBlock>
      </LongList>
      {opened && (
        <HabitatReviewModal
          property={waiting ?? opened}
          verdict={waiting && verdictOn(waiting).reverse()}
          onClose={() => setOpened(null)}
        />
      )}
    </>
  );
}
