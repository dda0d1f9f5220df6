/*
 * Gathers the words and pictures of a product, taking each from the editorial overlay first, then
 * from the product record, then from default texts. Place and archetype are settled first, because
 * defaultProse builds its texts from them. The brand comes before the pictures, since its images
 * open the "behind" gallery pack. Whether an empty overlay value counts differs by field: empty
 * text falls through to the next source, while an empty list does so only for the hero pictures.
 */
import { firstText, listOf, recordOf } from '#core/serverValues.ts';
import { collapseText } from '#core/texts.ts';
import { defaultProse } from './defaultProse.ts';
import { findEditorialOverlay, type ProductEditorialOverlay } from './editorialOverlays.ts';
import {
  firstCollapsed,
  type LocalProduct,
  normalizeStorySections,
  styleCategoryOf,
  uniqueImageList,
} from './localProduct.ts';
import { resolveTerritoryLabel } from './territoryLabel.ts';

export const CRAFT_CATEGORIES = ['CRAFT_METAL', 'CRAFT_WOOD', 'TEXTILE', 'NONSTANDARD_ARTISAN', 'RITUAL_GIFT'];

/**
 * A single one of these characters anywhere in the words is enough for a match.
 */
const DRINK_WORD = /[酒酿水泉饮露]/;
const FOOD_WORD = /[肉干酥酱茶食菌奶粉蜜糕]/;

/**
 * The first rule that fits decides. A craft category beats the words, so 酒杯 in CRAFT_WOOD is an
 * ARTISAN_OBJECT in spite of its 酒. Drink words are tried before the food category, so 米酒 in
 * FOOD_WIND is a DRINK_SOURCE. What matches nothing is an ARTISAN_OBJECT.
 */
function resolveArchetype(product: LocalProduct, overlay: ProductEditorialOverlay): string {
  if (overlay.archetype) return overlay.archetype;
  const category = styleCategoryOf(product).toUpperCase();
  if (CRAFT_CATEGORIES.includes(category)) return 'ARTISAN_OBJECT';
  // Not the places: a lacquer box from 泉州 is no drink.
  const words = [product.title, product.name, product.subtitle, product.description].map(collapseText).join(' ');
  if (DRINK_WORD.test(words)) return 'DRINK_SOURCE';
  return category === 'FOOD_WIND' || FOOD_WORD.test(words) ? 'FOOD_PROVISION' : 'ARTISAN_OBJECT';
}

/**
 * The intro in the publishAdapter slots replaces the one directly on the presentation as a whole;
 * their fields aren't mixed. The name is worked out before the rest because it is also the last
 * choice for the intro's title.
 */
function brandParty(product: LocalProduct, overlay: ProductEditorialOverlay) {
  const presentation = recordOf(product.aiPresentation);
  const intro = recordOf(recordOf(recordOf(presentation.publishAdapter).slots).brandIntro || presentation.brandIntro);
  const brandPartyName = firstCollapsed(
    overlay.brandPartyName,
    intro.brandName,
    product.frontBrandName,
    'QuenloTavrin',
  );
  return {
    brandPartyLabel: firstCollapsed(overlay.brandPartyLabel, intro.label, '品牌方'),
    brandPartyName,
    brandIntroTitle: firstCollapsed(overlay.brandIntroTitle, intro.title, brandPartyName),
    brandIntroLead: firstCollapsed(
      overlay.brandIntroLead,
      intro.lead,
      '品牌资料暂未补齐，当前仅展示已提交的主体、产地与证明信息。',
    ),
    brandIntroBody: (overlay.brandIntroBody ?? listOf(intro.body)).map(collapseText).filter(Boolean),
    brandIntroImages: uniqueImageList(overlay.brandIntroImages ?? intro.imageUrls),
  };
}

function pictures(product: LocalProduct, overlay: ProductEditorialOverlay, brandImages: string[]) {
  const { images, mediaUrls, rawMediaUrls, proofMediaUrls } = product;
  const chosen = uniqueImageList(overlay.heroImages);
  // Tested by length and not with ??, so an empty overlay list still falls back on the product's
  // pictures. The two lists below use ??, where an empty overlay list stays empty.
  const heroImages = chosen.length
    ? chosen
    : uniqueImageList(recordOf(product.aiPresentation).heroImages, images, mediaUrls, rawMediaUrls, proofMediaUrls);
  const rawImages = uniqueImageList(overlay.rawImages ?? rawMediaUrls);
  const proofImages = uniqueImageList(overlay.proofImages ?? proofMediaUrls);
  // The hero pack follows the overlay's choices through the three lists above. The other two read
  // the product's own lists, so an overlay's rawImages or proofImages don't change them.
  const galleryPacks = {
    hero: { images: uniqueImageList(heroImages, rawImages, proofImages) },
    behind: { images: uniqueImageList(brandImages, images, rawMediaUrls) },
    land: { images: uniqueImageList(proofMediaUrls, images) },
  };
  return { heroImages, rawImages, proofImages, galleryPacks };
}

/** Every text and picture of a product's pages: the operator's, else the supplier's, else the house's own. */
export function buildProductEditorial(product: LocalProduct, overlay = findEditorialOverlay(product)) {
  const territoryLabel = collapseText(overlay.territoryLabel) || resolveTerritoryLabel(product);
  const archetype = resolveArchetype(product, overlay);
  // The product's own title, without the overlay's: the fallback heroLead below uses this one even
  // where displayTitle shows another.
  const ownTitle = firstText(product.title) ?? collapseText(product.name);
  const brand = brandParty(product, overlay);
  const prose = defaultProse(product, archetype, territoryLabel);
  // Its keys are those of defaultProse, so each text asked for here has a default to end on.
  const told = (text: keyof typeof prose) => collapseText(overlay[text]) || prose[text];
  return {
    archetype,
    territoryLabel,
    displayTitle: collapseText(overlay.title) || ownTitle,
    sensoryTagline: collapseText(overlay.sensoryTagline),
    ...brand,
    heroLead:
      firstCollapsed(overlay.heroLead, recordOf(product.aiPresentation).facadeLead) ||
      `${territoryLabel} · ${ownTitle || '物产'}`,
    listLead: told('listLead'),
    originNarrative: told('originNarrative'),
    craftNarrative: told('craftNarrative'),
    landNarrative: told('landNarrative'),
    quote: told('quote'),
    ...pictures(product, overlay, brand.brandIntroImages),
    proofFacts: overlay.proofFacts,
    storySections: normalizeStorySections(overlay.storySections),
    specs: overlay.specs,
    disclosure: collapseText(overlay.disclosure),
  };
}
