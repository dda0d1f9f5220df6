/*
 * Draws the supplier's products as groups by status, each with a heading, a count and its cards.
 * The grouping is worked out from `products` at each drawing, and the controls pass unchanged
 * through the group to every card. `memo` compares props shallowly, so the parent must hand over
 * the same list and the same handlers for a drawing to be skipped.
 */
import { memo } from 'react';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote, ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { Rest } from '#ui/list/Rest.tsx';
import { type PoolControls, ProductPoolCard } from './ProductPoolCard.tsx';
import { groupProductsByStatus, type PoolGroup } from './poolGroups.ts';

/**
 * An empty group keeps its heading and a count of 0, with its `emptyText` in place of the list.
 */
function ProductPoolGroup({ group, ...controls }: { group: PoolGroup } & PoolControls) {
  const { title, subtitle, members, tone, emptyText } = group;
  return (
    <section className="pool-group" aria-label={title}>
      <ConsoleSectionHeader
        title={title}
        subtitle={subtitle}
        badge={<TonePill label={`${members.length} 件`} tone={tone} />}
        style={{ flexWrap: 'nowrap' }}
      />
      {members.length === 0 ? (
        <ConsoleNote dashed padding="12px 16px" fontSize="13px">
          {emptyText}
        </ConsoleNote>
      ) : (
        <LongList first={3}>
          {members.map((product) => (
            <ProductPoolCard key={product.id} product={product} {...controls} />
          ))}
        </LongList>
      )}
    </section>
  );
}

/** Not drawn again for a key typed in the form beside it. */
export const ProductPool = memo(({ products, ...controls }: { products: readonly ListingProduct[] } & PoolControls) => {
  const groups = groupProductsByStatus(products);
  // Titles serve as keys, so no two groups may share one. The first group is taken out to be drawn
  // directly, while the others go through `Rest`.
  const [first, ...others] = groups.map((group) => <ProductPoolGroup key={group.title} group={group} {...controls} />);
  return (
    <div className="product-pool">
      {first}
      <Rest after={groups[0]?.members}>{others}</Rest>
    </div>
  );
});
