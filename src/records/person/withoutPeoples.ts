import { ETHNIC_GROUPS } from './ethnicLabels.ts';

const PEOPLES = ETHNIC_GROUPS.map((group) => group.slice(0, -1)).join('|');
const REGION_OF_PEOPLES = new RegExp(`^(.{2,}?)(?:(?:${PEOPLES})族?)+(?=自治)`);

/** 大理自治州 for 大理白族自治州: cut at its ending, such a name would speak of the people, not of the place. */
export const withoutPeoples = (region: string): string => region.replace(REGION_OF_PEOPLES, '$1');
