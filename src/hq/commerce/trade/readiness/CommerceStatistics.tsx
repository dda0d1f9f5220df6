/*
 * Shows eight commerce counts as tiles in a section that starts collapsed. The table of labels,
 * field names and icons drives the tiles, so their order on screen is the order of the table.
 */
import { FileClock, FileSignature, Gavel, MessagesSquare, Package, PackageCheck, Scale, Share2 } from 'lucide-react';
import type { ServerData } from '#core/data/useServerData.ts';
import type { CommerceOverview } from '#hq/commerce/overview.ts';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';

/**
 * The constant assertion keeps each field name as a literal type, which lets the compiler check it
 * against CommerceOverview. A plain string array would lose that.
 */
const FIGURES = [
  ['待审核商品', 'pendingProducts', PackageCheck],
  ['标准品池', 'activeProducts', Package],
  ['有效分发授权', 'activeDistributionGrants', Share2],
  ['供应商协议', 'activeSupplierAgreements', FileSignature],
  ['历史经营协议', 'activeSellerAgreements', FileClock],
  ['待平台介入', 'pendingAfterSales', Scale],
  ['开放工单', 'openCommerceTickets', MessagesSquare],
  ['升级仲裁', 'escalatedCommerceTickets', Gavel],
] as const;

export function CommerceStatistics({ source }: { source: ServerData<CommerceOverview | null> }) {
  // ReadBlock may hand over a null overview, as the type of source allows. Every tile then shows
  // 0, just as it does for a field without a value.
  return (
    <ConsoleSection
      title="其他电商统计"
      subtitle="与当前易宝进件无关，默认隐藏。"
      summaryLabel="按需查看"
      collapsible
      defaultOpen={false}
    >
      <ReadBlock source={source} label="电商总览" onlyFresh>
        {(overview) => (
          <StatTileGrid
            minWidth={210}
            items={FIGURES.map(([label, name, icon]) => ({ label, icon, value: overview?.[name] ?? 0 }))}
          />
        )}
      </ReadBlock>
    </ConsoleSection>
  );
}
