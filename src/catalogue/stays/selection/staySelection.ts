import { amountOf } from '#core/money.ts';
import { recordOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { tabStorage } from '#platform/storage.ts';
import type { StorefrontScope } from '#records/storefront/storefrontScope.ts';

/** What a visitor has chosen of a stay. Kept for the life of the tab, between the calendar and the booking page. */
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

/** What is stored goes before what the navigation state hands over. */
export function readStaySelection(key: string, navigationState?: unknown): StaySelection {
  const chosen = { ...recordOf(navigationState), ...recordOf(tabStorage.readJson(key)) };
  const guests = Number(chosen.guestCount);
  return {
    checkInDate: cleanText(chosen.checkInDate),
    checkOutDate: cleanText(chosen.checkOutDate),
    selectedHabitatId: cleanText(chosen.selectedHabitatId),
    guestCount: Number.isInteger(guests) && guests > 0 ? guests : USUAL_GUESTS,
    total: amountOf(chosen.total),
  };
}

/** Once they are ordered, the nights are taken: to ask for them again would only fail. */
export function clearStayDates(key: string): void {
  writeStaySelection(key, { ...readStaySelection(key), checkInDate: '', checkOutDate: '', total: null });
}

export function writeStaySelection(key: string, selection: StaySelection): void {
  const { checkInDate, checkOutDate, selectedHabitatId, guestCount, total } = selection;
  tabStorage.writeJson(key, { checkInDate, checkOutDate, selectedHabitatId, guestCount, total });
}
