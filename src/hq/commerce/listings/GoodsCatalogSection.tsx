/*
 * Lays out the goods catalogue as four panels: on the shelf, published through the newer admission
 * flow, taken down, and archived. useCatalogues supplies the split lists together with the count
 * that guards the totals in the summary. Each panel names the reads its cards depend on, so a list
 * that could not be read is reported there and does not pass for an empty one.
 */
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { governedCards } from './GovernedProductCard.tsx';
import { ActiveGoodsRow, ArchivedGoodsRow, InactiveGoodsRow } from './goodsRows.tsx';
import { CatalogPanel, useCatalogues } from './ListingBlocks.tsx';

/**
 * Shared by the three panels whose cards come from catalogProducts. The governed panel leaves it
 * out because it has another source, and it has no emptyText either, so it disappears once its
 * list is read and found empty.
 */
const LEGACY = { reads: ['catalogProducts'], unit: '件', minWidth: 320, firstRows: 1 } as const;

export function GoodsCatalogSection() {
  const {
    activeCatalogProducts: active,
    inactiveCatalogProducts: inactive,
    archivedCatalogProducts: archived,
    governedGoodsProducts: governed,
    count,
  } = useCatalogues();
  // The shelf total spans two lists, so both must have been read: 3 active and 2 governed give 5,
  // but '--' if either is unread.
  const onShelf = count(active.length + governed.length, 'catalogProducts', 'governedPublishedProducts');
  return (
    <ConsoleSection
      title="物产商品管理"
      subtitle="物产通过总部审核后不会再从商务中台消失；这里汇总全部已发布和历史留档记录。"
      summaryLabel={`上架 ${onShelf} 件 · 留档 ${count(inactive.length, 'catalogProducts')} 件 · 归档 ${count(archived.length, 'catalogProducts')} 件`}
    >
      <LongList first={1} className="hq-stack">
        <CatalogPanel
          {...LEGACY}
          title="当前上架物产"
          subtitle="已通过审核、正在标准品池里承接地域自动挂载的物产商品。"
          emptyText="当前标准品池里还没有可管理的已生效物产。"
        >
          {active.map((product) => (
            <ActiveGoodsRow key={product.id} product={product} />
          ))}
        </CatalogPanel>
        <CatalogPanel
          reads={['governedPublishedProducts']}
          unit="件"
          minWidth={320}
          title="已发布物产"
          subtitle="这里显示已经发布的物产；下架和归档统一到“产品”中处理。"
        >
          {governedCards(governed)}
        </CatalogPanel>
        <CatalogPanel
          {...LEGACY}
          folded
          title="已下架留档"
          subtitle="已经从标准品池撤下，但仍然保留平台留档和恢复上架入口。"
          emptyText="当前没有已下架但保留留档的物产商品。"
        >
          {inactive.map((product) => (
            <InactiveGoodsRow key={product.id} product={product} />
          ))}
        </CatalogPanel>
        <CatalogPanel
          {...LEGACY}
          folded
          title="已归档物产"
          subtitle="已经通过平台归档审核的商品，只做内部留档，不再前台展示，也不再进入前台经营入口。"
          emptyText="当前没有已归档的物产商品。"
        >
          {archived.map((product) => (
            <ArchivedGoodsRow key={product.id} product={product} />
          ))}
        </CatalogPanel>
      </LongList>
    </ConsoleSection>
  );
}
