import { todayInChina } from '#core/calendarDay.ts';
import { amountOf } from '#core/money.ts';
import { keepChosen, readChosen } from '#core/orders/offerMemory.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import type { StorefrontScope } from '#records/storefront/storefrontScope.ts';

/** What a visitor has chosen of a stay. */
export interface StaySelection {
  checkInDate: string;
  checkOutDate: string;
  selectedHabitatId: string;
  guestCount: number;
  /** The total that they last saw, in yuan. */
  total: number | null;
}

const USUAL_GUESTS = 2;

export const staySelectionKey = (id: string, { principalId, hostUserId, disableSellerFallback }: StorefrontScope) =>
  `brisel:stay:${id}:${principalId}:${hostUserId}:${disableSellerFallback}`;

/** What is stored goes before what the page before has handed over. Nights that have passed are no choice any more. */
export function readStaySelection(key: string, handed?: ServerRecord): StaySelection {
  const chosen = { ...handed, ...recordOf(readChosen(key)) };
  const guests = Number(chosen.guestCount);
  const checkInDate = cleanText(chosen.checkInDate);
  const hasPassed = checkInDate !== '' && checkInDate < todayInChina();
  return {
    checkInDate: hasPassed ? '' : checkInDate,
    checkOutDate: hasPassed ? '' : cleanText(chosen.checkOutDate),
    selectedHabitatId: cleanText(chosen.selectedHabitatId),
    guestCount: Number.isInteger(guests) && guests > 0 ? guests : USUAL_GUESTS,
    total: hasPassed ? null : amountOf(chosen.total),
  };
}

export function writeStaySelection(key: string, selection: StaySelection): void {
  const { checkInDate, checkOutDate, selectedHabitatId, guestCount, total } = selection;
  keepChosen(key, { checkInDate, checkOutDate, selectedHabitatId, guestCount, total });
}
