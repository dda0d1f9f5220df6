/*
 * Builds the snapshot of a version that buyers get and that a supplier previews. `snapshotView`
 * combines the version's content with stock and places counted at the time of the call, and adds
 * the business from `operatorView`. It works out the licence once, for both the verification
 * status and whether orders can be placed.
 */
import { fromCents } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { personOf } from '../people/people.ts';
import { findRegion } from '../regions.ts';
import { approvedTypesOf } from '../suppliers/qualifications.ts';
import { isOnSale, type Shopper, takesOrders } from '../trade/admission.ts';
import { isLicensed } from './checks.ts';
import { operatorsOf } from './operators.ts';
import { type CategoryCode, type Product, type Publication, placesLeft, retailCentsOf, stockLeft } from './products.ts';

/** Where a product shows besides the catalogue and its own page. */
const SURFACES: Record<CategoryCode, string[]> = {
  TRAVEL_DOMESTIC: ['TRAVEL_LIST', 'TRAVEL_HOME', 'PROFILE_TRAVEL'],
  PERFORMANCE_LIVE: ['PROFILE_PERFORMANCE'],
  HABITAT_STAY: ['HABITAT_LIST'],
  GOODS_PREPACKAGED_FOOD: ['PROFILE_GOODS'],
  GOODS_CULTURAL_CREATIVE: ['PROFILE_GOODS'],
};

/**
 * The Set drops a repeated name, so a unit whose province and city are called the same shows it
 * once. An unknown code gives undefined.
 */
function territoryNameOf(code = '') {
  const region = findRegion(code);
  return region && [...new Set([region.provinceName, region.cityName])].join(' · ');
}

/**
 * Without a business on record, the person's nickname stands in as the display name.
 * Qualifications carry the territory of the business, which may differ from that of the product.
 */
function operatorView(world: World, { supplierId, categoryCode }: Product, isVerified: boolean): Fields {
  const operator = operatorsOf(world).get(supplierId);
  const territoryName = territoryNameOf(operator?.territoryCode);
  const approved = approvedTypesOf(world, supplierId, categoryCode);
  return {
    displayName: operator?.companyName ?? personOf(world, supplierId).profile.nickname,
    companyName: operator?.companyName,
    verificationStatus: isVerified ? 'VERIFIED' : 'PENDING',
    qualifications: approved.map((qualificationType) => ({ qualificationType, territoryName })),
  };
}

/** A version as buyers see it, or will: without what the supplier is paid. */
export function snapshotView(
  world: World,
  { product, version }: Publication,
  shopper: Shopper = { surface: 'WEB' },
): Fields {
  // Orders need all four conditions below: open sales, a licence, a shopper from whom orders are
  // taken, and this offer being on sale.
  const offer = { sellerId: product.supplierId, productId: product.id, categoryCode: product.categoryCode };
  const { title, subtitle, facts, narrative, media, policies, contentHash, territoryCode } = version;
  const isVerified = isLicensed(world, product);
  // Offers are listed field by field, which keeps `settlementBaseCents` from buyers; a new SKU
  // field stays hidden until it is added. Sessions are spread instead, so a new private field
  // there has to be taken out beside `approval`. Suspended SKUs are included, with their status.
  return {
    productId: product.id,
    versionId: version.id,
    categoryCode: product.categoryCode,
    contentHash,
    title,
    subtitle,
    facts,
    narrative,
    media,
    policies,
    sessions: version.sessions.map(({ approval, ...session }) => ({
      ...session,
      remainingCapacity: placesLeft(world, product, session),
    })),
    offers: version.skus.map((sku) => ({
      id: sku.id,
      sessionId: sku.sessionId,
      name: sku.name,
      status: sku.status,
      retailPrice: fromCents(retailCentsOf(sku)),
      inventory: stockLeft(world, product, sku),
    })),
    commerce: {
      orderCreationEnabled:
        product.salesState === 'OPEN' && isVerified && takesOrders(world, shopper) && isOnSale(world, offer),
      paymentActionType: 'PLATFORM_CASHIER',
    },
    operator: operatorView(world, product, isVerified),
    governance: {
      territory: { territoryName: territoryNameOf(territoryCode), primaryTerritoryCode: territoryCode },
      distribution: { publicSurfaces: ['CATALOG', ...SURFACES[product.categoryCode], 'DETAIL'] },
    },
  };
}
