/*
 * Defines the nine picture slots of a listing and reads the server's list of them. The constant
 * doubles as the fallback list and as the fixed order of the prompt's picture lines.
 */
import { firstText, recordOf, textOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';

/**
 * The keys must match those the server uses: the prompt finds an uploaded picture by comparing
 * them.
 */
export const HABITAT_IMAGE_SLOTS = [
  { key: 'coverHero', label: '门面主图', required: true },
  { key: 'exteriorOverview', label: '外部环境', required: true },
  { key: 'courtyardOrArrival', label: '院落 / 抵达', required: false },
  { key: 'roomInteriorMain', label: '房间主景', required: true },
  { key: 'roomInteriorDetail', label: '房间细节', required: false },
  { key: 'bathroomOrUtility', label: '卫浴 / 配套', required: false },
  { key: 'windowOrLandscape', label: '窗景 / 远景', required: false },
  { key: 'surroundingEnvironment', label: '周边环境', required: false },
  { key: 'nightAtmosphere', label: '夜间气氛', required: false },
] as const;

export interface HabitatImageSlot {
  slotKey: string;
  label: string;
  required: boolean;
  status: string;
  /** The picture of the listing, else the one that was uploaded. */
  url: string;
  note: string;
}

/**
 * Accepts `slotKey` or `key`, because the constants above pass through here too when there is no
 * list. An empty array from the server is still a list and stays empty.
 */
function readImageSlot(value: unknown): HabitatImageSlot {
  const slot = recordOf(value);
  return {
    slotKey: firstText(slot.slotKey, slot.key) ?? '',
    label: textOf(slot.label),
    required: Boolean(slot.required),
    status: textOf(slot.status) || 'EMPTY',
    url: firstCleanText(slot.finalUrl, slot.sourceUrl),
    note: textOf(slot.note),
  };
}

/** Without a list of the server's, every slot is there and empty. */
export const readImageSlotList = (list: unknown): HabitatImageSlot[] =>
  (Array.isArray(list) ? list : HABITAT_IMAGE_SLOTS).map(readImageSlot);

/**
 * Goes by the address, not by `status`, so a slot marked otherwise but without a picture counts as
 * empty.
 */
export const isEmptyImageSlot = ({ url }: HabitatImageSlot) => url === '';
