/** Where an identity is at home, as both profile dialogs hold it. */
export const PLACE_TEXTS = ['territoryCode', 'provinceCode', 'provinceName', 'cityName'] as const;

export type Place = Record<(typeof PLACE_TEXTS)[number], string>;

export const provinceCodeOf = (regionCode: string) =>
  /^\d{6}$/.test(regionCode) ? `${regionCode.slice(0, 2)}0000` : '';
