/*
 * Shows products of the newer admission flow as cards that decide nothing themselves. Their one
 * action is a link to the admission page, filtered to the product's category and to published
 * items.
 */
import { Link } from 'react-router';
import type { ProductVersionReviewItem } from '#hq/admission/productVersion.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ListingCard } from './ListingCard.tsx';

export function AdmissionLink({ categoryCode, children }: { categoryCode: string; children: string }) {
  // URLSearchParams escapes the values, so a category code with reserved characters cannot break
  // the query.
  const query = new URLSearchParams({ categoryCode, status: 'PUBLISHED' });
  return (
    <Link className="console-button" to={`/web/platform/products/admission?${query}`}>
      {children}
    </Link>
  );
}

function GovernedProductCard({ item }: { item: ProductVersionReviewItem }) {
  const { snapshot } = item;
  return (
    <ListingCard
      title={item.title || '未命名产品'}
      picture={item.firstPicture || undefined}
      lines={[
        `供应商：${item.supplierName || '--'}`,
        `地域：${snapshot?.governance.territoryName || snapshot?.operator?.territoryName || '--'}`,
        `当前版本：v${item.versionNumber || '--'}`,
      ]}
      actions={
        <>
          <TonePill label="已公开" tone="green" />
          <AdmissionLink categoryCode={item.categoryCode}>查看与处置</AdmissionLink>
        </>
      }
    />
  );
}

/**
 * A plain function, not a component: CatalogPanel counts its children, and a wrapping component
 * would count as one even with no items.
 */
export const governedCards = (items: readonly ProductVersionReviewItem[]) =>
  items.map((item) => <GovernedProductCard key={item.productId || item.id} item={item} />);
