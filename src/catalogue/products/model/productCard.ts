/*
 * Turns showcase items into cards and cards into gallery tiles. The editorial supplies words and
 * pictures, while the price comes from the first available SKU. Each card keeps the raw product,
 * so a later page can read it again.
 */
import type { GalleryTile } from '#catalogue/detailKit/PictureFrame.tsx';
import { firstText, recordOf } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';
import type { LocalProduct } from './localProduct.ts';
import { buildProductEditorial } from './productEditorial.ts';
import { saleDataOf } from './productLines.ts';
import { entryPriceLabel, firstAvailable } from './saleSkus.ts';

export const UNNAMED_PRODUCT = '未命名物产';

export interface LocalProductCard {
  id: string;
  productId: string;
  /** "PHASE1_CATALOG" for what opens in the published catalogue. */
  detailRouteKind: string;
  sellerId: string | null;
  title: string;
  coverImage: string;
  heroImages: string[];
  listLead: string;
  territoryLabel: string;
  archetype: string;
  /** 0 when nothing can be bought. */
  priceValue: number;
  priceLabel: string;
  product: LocalProduct;
}

/** From an item of a showcase: a product, or a record that holds one. */
export function buildProductCard(showcaseItem: unknown): LocalProductCard {
  const item = recordOf(showcaseItem);
  // For a bare product, item and product have the same content, and the fallbacks below then find
  // the same values twice.
  const product = recordOf(item.product || item);
  const { displayTitle, heroImages, listLead, territoryLabel, archetype } = buildProductEditorial(product);
  // Sold-out SKUs set no price here; if none is available the price is 0 and the label is made
  // without a SKU.
  const leadSku = firstAvailable(saleDataOf(product).saleSkus);
  const priceValue = leadSku?.retailPrice ?? 0;
  return {
    id: firstText(item.id, product.id) ?? '',
    productId: firstText(item.productId, product.id) ?? '',
    detailRouteKind: firstText(item.detailRouteKind, product.detailRouteKind) ?? '',
    sellerId: firstText(item.sellerId, recordOf(product.seller).id),
    title: displayTitle || UNNAMED_PRODUCT,
    coverImage: heroImages[0] ?? '',
    heroImages,
    listLead,
    territoryLabel,
    archetype,
    priceValue,
    priceLabel: entryPriceLabel(priceValue, leadSku),
    product,
  };
}

/**
 * The order is the order of the pictures: the first becomes portrait, the second square, the third
 * wide.
 */
const SHOWCASE_SHAPES = ['portrait', 'square', 'wide'] as const;

export function buildShowcaseImages(cards: readonly LocalProductCard[]): GalleryTile[] {
  return cards.flatMap((card, cardIndex) => {
    // The cover is usually also the first hero image and must not fill two tiles.
    const urls = uniqueValues([card.coverImage, ...card.heroImages]);
    return SHOWCASE_SHAPES.flatMap((shape, index) => {
      // A card with two pictures gives two tiles and no wide one; an empty address gives none.
      const url = urls[index];
      // The card's position stands in for an empty id: the third card's first picture a.jpg gets
      // "2-0-a.jpg".
      return url ? { id: `${card.id || cardIndex}-${index}-${url}`, url, shape } : [];
    });
  });
}
