/*
 * Shows the stays in three panels: public, published through the newer admission flow, and
 * offline. Rows of the first and last hand their record to one shared state, which opens the
 * review dialog over the section. The governed cards take no part in that, as they link to the
 * admission page instead.
 */
import { useState } from 'react';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { governedCards } from './GovernedProductCard.tsx';
import { HabitatReviewModal } from './HabitatReviewModal.tsx';
import type { HabitatReviewRecord } from './habitatReview.ts';
import { OfflineHabitatRow, PublishedHabitatRow } from './habitatRows.tsx';
import { CatalogPanel, useCatalogues } from './ListingBlocks.tsx';

export function HabitatCatalogSection() {
  const {
    publishedHabitatCatalog: published,
    offlineHabitatCatalog: offline,
    governedHabitatProducts: governed,
    count,
  } = useCatalogues();
  // Adds stays from two separate reads, so it shows '--' until both are there. The offline figure
  // needs habitatCatalog alone and can be known while this one is not.
  const publicCount = count(published.length + governed.length, 'habitatCatalog', 'governedPublishedProducts');
  // Holds the record itself, so the dialog keeps showing the stay as it was when clicked. It gets
  // no verdict here, which makes it a view without approve or reject buttons; closing sets null
  // and unmounts it.
  const [opened, setOpened] = useState<HabitatReviewRecord | null>(null);
  return (
    <ConsoleSection
      title="民宿产品管理"
      subtitle="民宿通过总部审核后会持续留在这里；公开数汇总全部可用记录。"
      summaryLabel={`公开 ${publicCount} 条 · 下线 ${count(offline.length, 'habitatCatalog')} 条`}
    >
      <LongList first={1} className="hq-stack">
        <CatalogPanel
          reads={['habitatCatalog']}
          title="当前公开民宿"
          subtitle="已经通过平台审核并正在前台公开经营的民宿。"
          emptyText="当前还没有已公开的民宿产品。"
        >
          {published.map((property) => (
            <PublishedHabitatRow key={property.id} property={property} onOpen={setOpened} />
          ))}
        </CatalogPanel>
        <CatalogPanel
          reads={['governedPublishedProducts']}
          title="已发布民宿"
          subtitle="这里显示已经发布的民宿；下架和归档统一到“产品”中处理。"
        >
          {governedCards(governed)}
        </CatalogPanel>
        <CatalogPanel
          reads={['habitatCatalog']}
          folded
          title="下线留档民宿"
          subtitle="暂时从公开位撤下，但仍保留房态、文案、图片与经营快照的民宿。"
          emptyText="当前没有下线留档中的民宿产品。"
        >
          {offline.map((property) => (
            <OfflineHabitatRow key={property.id} property={property} onOpen={setOpened} />
          ))}
        </CatalogPanel>
      </LongList>
      {opened && <HabitatReviewModal property={opened} onClose={() => setOpened(null)} />}
    </ConsoleSection>
  );
}
