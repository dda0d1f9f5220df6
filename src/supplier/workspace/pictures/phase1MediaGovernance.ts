/*
 * Holds the limits and the fixed lists that the picture fields, the batch checks and the optimiser
 * share. The lookups never come back empty: a category or code they don't know falls back to a
 * default entry. The travel slots hold 5 + 20 + 8 + 4 + 2 = 39 pictures, which with the cover
 * makes the 40 of TRAVEL_DOMESTIC, so a change to one number needs the other to follow.
 */
import { MEBIBYTE } from '#ui/files/fileLimits.ts';

/** All pictures of a product, the cover included. */
export const PRODUCT_MEDIA_LIMITS = {
  TRAVEL_DOMESTIC: { maxCount: 40, maxTotalBytes: 32 * MEBIBYTE },
  HABITAT_STAY: { maxCount: 16, maxTotalBytes: 20 * MEBIBYTE },
  DEFAULT: { maxCount: 8, maxTotalBytes: 10 * MEBIBYTE },
} as const;

/**
 * Any other category gets DEFAULT, which means 8 pictures with the cover.
 */
export const mediaLimitsFor = (code: string) =>
  PRODUCT_MEDIA_LIMITS[code === 'TRAVEL_DOMESTIC' || code === 'HABITAT_STAY' ? code : 'DEFAULT'];

export const MAX_SOURCE_IMAGE_BYTES = 10 * MEBIBYTE;
export const MAX_OPTIMIZED_IMAGE_BYTES = 2 * MEBIBYTE;

export const PRODUCT_IMAGE_TYPES: readonly string[] = ['image/jpeg', 'image/png', 'image/webp'];

/** Together they hold a journey's pictures besides the cover. */
export const TRAVEL_IMAGE_SLOTS = [
  { code: 'HIGHLIGHT', label: '快速吸引', maxCount: 5 },
  { code: 'ITINERARY', label: '按日行程', maxCount: 20 },
  { code: 'SERVICE_STANDARD', label: '住宿／餐饮／交通与服务标准', maxCount: 8 },
  { code: 'PLACE_STORY', label: '人与在地', maxCount: 4 },
  { code: 'TRAVEL_FACT', label: '路线／集合／季节事实', maxCount: 2 },
] as const;

/**
 * Unlike the travel slots these have no count of their own; habitatBatchRefusal checks a batch
 * against the product's total only.
 */
export const HABITAT_IMAGE_SECTIONS = [
  { code: 'HABITAT_ROOM', label: '房间／床位' },
  { code: 'HABITAT_ENVIRONMENT', label: '公共环境' },
  { code: 'HABITAT_FACILITY', label: '设施' },
  { code: 'HABITAT_SERVICE', label: '服务' },
  { code: 'HABITAT_LOCATION', label: '位置与周边' },
] as const;

/** An unknown code counts as the first. */
export const travelSlotOf = (code: unknown) =>
  TRAVEL_IMAGE_SLOTS.find((slot) => slot.code === code) ?? TRAVEL_IMAGE_SLOTS[0];

/** An unknown code counts as the first. */
export function habitatSectionOf(code: unknown) {
  const section = HABITAT_IMAGE_SECTIONS.find((candidate) => candidate.code === code) ?? HABITAT_IMAGE_SECTIONS[0];
  return { sectionKey: section.code, sectionLabel: section.label };
}
