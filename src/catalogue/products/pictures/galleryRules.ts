/*
 * Decides which pictures and headings the gallery pages show, and how the region of a showcase is
 * named. These are plain functions over a finished product detail or place texts, so the pages
 * hold no rules of their own.
 */
import { type GalleryTile, galleryTiles } from '#catalogue/detailKit/PictureFrame.tsx';
import type { LocalProductDetail } from '#catalogue/products/model/productDetail.ts';
import { stripAdminSuffix } from '#catalogue/products/model/territoryLabel.ts';
import { normalizeKey, uniqueValues } from '#core/texts.ts';

export function galleryPackOf(detail: LocalProductDetail, section: string | null) {
  const { hero, behind, land } = detail.galleryPacks;
  // The section comes from a link, so it is normalized first: " PEOPLE" finds the same pack as
  // "people".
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
  const images = uniqueValues(brandIntroImages.length > 0 ? brandIntroImages : [...heroImages, ...proofImages]);
  // Duplicates go before the cut, so five different pictures remain if there are that many. Their
  // shapes run portrait, wide, square, wide, square.
  return galleryTiles(images.slice(0, MOST_BRAND_IMAGES), (position) => {
    if (position === 0) return 'portrait';
    return position % 2 === 1 ? 'wide' : 'square';
  });
}

/**
 * Takes the last part that isn't blank: "云南 · 大理白族自治州 ·" ends in an empty part, so 大理白族自治州 is used
 * and shortened to 大理.
 */
const narrowestPlace = (place: string) =>
  stripAdminSuffix(place.split(/[·∙]/).findLast((part) => part.trim()) ?? place);

/** Empty when it isn't known: each language has its own words for such a place. */
export const showcaseRegionLabel = (city: string, location: string, firstTerritory = ''): string =>
  stripAdminSuffix(city) || narrowestPlace(location) || narrowestPlace(firstTerritory);
