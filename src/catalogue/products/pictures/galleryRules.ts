import { frameShapeAt } from '#catalogue/detailKit/PictureFrame.tsx';
import type { GalleryTile } from '#catalogue/products/model/productCard.ts';
import type { LocalProductDetail } from '#catalogue/products/model/productDetail.ts';
import { ADMIN_SUFFIX, UNKNOWN_PLACE } from '#catalogue/products/model/territoryLabel.ts';
import { normalizeKey, uniqueValues } from '#core/texts.ts';

const tile = (url: string, index: number, aspect: GalleryTile['aspect']) => ({ id: `${index}-${url}`, url, aspect });

export const productGalleryTiles = (images: readonly string[]): GalleryTile[] =>
  images.filter(Boolean).map((url, index) => tile(url, index, frameShapeAt(index)));

export function galleryPackOf(detail: LocalProductDetail, section: string | null) {
  const { hero, behind, land } = detail.galleryPacks;
  switch (normalizeKey(section)) {
    case 'people':
    case 'behind':
      return { ...behind, title: detail.behindSubject, lines: [] };
    case 'land':
      return { ...land, title: detail.territoryLabel, lines: [] };
    default:
      return { ...hero, title: detail.title, lines: uniqueValues([detail.sensoryTagline, detail.subtitle]) };
  }
}

const MOST_BRAND_IMAGES = 5;

export function pickBrandIntroImages({ brandIntroImages, heroImages, proofImages }: LocalProductDetail): GalleryTile[] {
  return uniqueValues(brandIntroImages.length > 0 ? brandIntroImages : [...heroImages, ...proofImages])
    .slice(0, MOST_BRAND_IMAGES)
    .map((url, index) => {
      if (index === 0) return tile(url, index, 'portrait');
      return tile(url, index, index % 2 === 1 ? 'wide' : 'square');
    });
}

const stripName = (name: string) => name.trim().replace(ADMIN_SUFFIX, '');

const narrowestPlace = (place: string) => stripName(place.split(/[·∙]/).findLast((part) => part.trim()) ?? place);

export const showcaseRegionLabel = (city: string, location: string, firstTerritory = ''): string =>
  stripName(city) || narrowestPlace(location) || narrowestPlace(firstTerritory) || UNKNOWN_PLACE;
