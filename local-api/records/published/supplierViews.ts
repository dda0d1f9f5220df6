/*
 * Shapes products and their versions for the supplier who owns them, with the settlement prices
 * that buyers don't get. `versionView` is the core: `supplierProductView` runs it over each shown
 * version and once more for the published one. `previewView` instead wraps the buyers' snapshot of
 * a draft with the issues that bear on handing it in.
 */
import { fromCents } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { findRegion } from '../regions.ts';
import { productIssuesOf, qualificationStandingOf } from './checks.ts';
import {
  type Product,
  type Publication,
  placesLeft,
  publishedVersionOf,
  retailCentsOf,
  stockLeft,
} from './products.ts';
import { snapshotView } from './views.ts';

/** Its supplier reads and types the stock that is left; the record also counts what orders hold. */
export function versionView(world: World, { product, version }: Publication): Fields {
  // Whatever is not named here stays in `head` and goes out unchanged, so a new field on Version
  // reaches the supplier unless it is taken out on this line.
  const { territoryCode, facts, narrative, policies, media, sessions, skus: storedSkus, ...head } = version;
  const isPublished = version.status === 'PUBLISHED';
  const region = findRegion(territoryCode);
  const territory = { territoryCode, territoryProvinceName: region?.provinceName, territoryCityName: region?.cityName };
  // Stock goes out as what is left: an inventory of 10 with 3 held reads 7. Cents are turned into
  // prices, and `stockId` is held back.
  const skus = storedSkus.map((sku) => {
    const { settlementBaseCents, stockId, ...plain } = sku;
    const session = sessions.find(({ id }) => id === sku.sessionId);
    return {
      ...plain,
      settlementBasePrice: fromCents(settlementBaseCents),
      retailPrice: fromCents(retailCentsOf(sku)),
      inventory: stockLeft(world, product, sku),
      ...(isPublished && { session: session && { name: session.name } }),
    };
  });
  // `territory` is spread after `facts`, so the region's values win over facts of the same name. A
  // session's approval is flattened into the session itself. Only a published version gets
  // remaining places and the SKUs nested under their session.
  return {
    ...head,
    productId: product.id,
    categoryCode: product.categoryCode,
    factsPayload: JSON.stringify({ ...facts, ...territory }),
    narrativePayload: JSON.stringify(narrative),
    policiesPayload: JSON.stringify(policies),
    media: media.map(({ metadata, ...picture }) => ({ ...picture, metadataPayload: JSON.stringify(metadata) })),
    sessions: sessions.map(({ approval, ...session }) => ({
      ...session,
      ...approval,
      ...(isPublished && {
        remainingCapacity: placesLeft(world, product, session),
        skus: skus.filter(({ sessionId }) => sessionId === session.id),
      }),
    })),
    skus,
  };
}

/** Those that were given up are counted, and no longer shown. */
export const shownVersionsOf = ({ versions }: Product) => versions.filter(({ status }) => status !== 'CANCELLED');

/**
 * The name comes from the published version, else from the latest shown one, and `||` lets an
 * empty title fall through to the placeholder. With three versions, one of them cancelled,
 * `versions` lists two while `_count.versions` says 3.
 */
export function supplierProductView(world: World, product: Product): Fields {
  const { id, categoryCode, status, salesState, versions } = product;
  const shown = shownVersionsOf(product);
  const published = publishedVersionOf(product);
  return {
    id,
    name: (published ?? shown[0])?.title || '未命名产品',
    categoryCode,
    status,
    salesState,
    versions: shown.map((version) => versionView(world, { product, version })),
    currentPublishedVersion: published && versionView(world, { product, version: published }),
    _count: {
      versions: versions.length,
      publishedSnapshots: versions.filter((version) => ['PUBLISHED', 'SUPERSEDED'].includes(version.status)).length,
    },
  };
}

/**
 * `confirmed` rests on the content hash, which `confirmVersion` sets and an edit clears.
 */
export const previewView = (world: World, draft: Publication): Fields => ({
  snapshot: { ...snapshotView(world, draft), preview: { status: draft.version.status } },
  confirmed: Boolean(draft.version.contentHash),
  productIssues: productIssuesOf(world, draft),
  ...qualificationStandingOf(world, draft.product),
});
