import { ETHNIC_GROUPS } from './ethnicLabels.ts';

const PEOPLES = ETHNIC_GROUPS.map((group) => group.slice(0, -1)).join('|');
const REGION_OF_PEOPLES = new RegExp(`^(.{2,}?)(?:(?:${PEOPLES})族?)+(?=自治)`);

/** 大理自治州 for 大理白族自治州: cut at its ending, such a name would speak of the people, not of the place. */
export const withoutPeoples = (region: string): string => region.replace(REGION_OF_PEOPLES, '$1');

/** 大理, also for 大理白族自治州. 芒市 is called by its whole name. */
export const withoutRegionEnding = (region: string): string =>
  withoutPeoples(region).replace(/^(.{2,}?)(?:特别行政区|自治[区州县]|地区|盟|市)$/, '$1');
