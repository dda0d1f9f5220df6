import type { ServerRecord } from '#core/serverValues.ts';
import { collapseText } from '#core/texts.ts';
import type { Fact, LocalProduct } from './localProduct.ts';

/** The daily batch rule of fresh food, in the supplier's words. */
export interface SaleAvailability {
  mode?: string;
  statusLabel?: string;
  soldOutLabel?: string;
  dispatchLabel?: string;
  rule?: string;
  proof?: string;
  floatLimitRate?: string;
  floatRule?: string;
}

export interface SpecLists {
  size: readonly string[];
  material: readonly string[];
}

/** What is present replaces what the product's record gives. */
export interface ProductEditorialOverlay {
  archetype?: string;
  title?: string;
  sensoryTagline?: string;
  territoryLabel?: string;
  heroImages?: readonly string[];
  rawImages?: readonly string[];
  proofImages?: readonly string[];
  brandPartyLabel?: string;
  brandPartyName?: string;
  brandIntroTitle?: string;
  brandIntroLead?: string;
  brandIntroBody?: readonly string[];
  brandIntroImages?: readonly string[];
  heroLead?: string;
  listLead?: string;
  originNarrative?: string;
  craftNarrative?: string;
  landNarrative?: string;
  quote?: string;
  proofFacts?: readonly Fact[];
  storySections?: readonly ServerRecord[];
  specs?: SpecLists;
  disclosure?: string;
  /** Merged into the supplier's lines by id or name. */
  productLines?: readonly ServerRecord[];
  saleSkus?: readonly ServerRecord[];
  saleAvailability?: SaleAvailability;
}

/** The operator's own words for chosen products, by product id. */
const productEditorialOverlays: ReadonlyMap<string, ProductEditorialOverlay> = new Map();

export const findEditorialOverlay = (product: LocalProduct): ProductEditorialOverlay =>
  productEditorialOverlays.get(collapseText(product.id)) ?? {};
