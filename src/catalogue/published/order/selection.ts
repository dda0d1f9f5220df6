import { bookableOffers, checkDepartureDate, isSessionOpen } from '#catalogue/published/product/bookingRules.ts';
import type { ProductOffer, ProductSession, ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import type { Day } from '#core/calendarDay.ts';
import { recordOf, textOf } from '#core/serverValues.ts';

/** What was asked for. It is kept through the login page. */
export interface TravelSelection {
  sessionId?: string;
  skuId?: string;
  departureDate: Day;
}

/** What that comes to, as the product stands now. */
export interface Selection {
  selectedSession: ProductSession | undefined;
  selectedSku: ProductOffer | undefined;
  availableOffers: ProductOffer[];
  departureDate: Day;
}

/** What no longer holds is dropped, and with it what depends on it: the session, the offer, the day. */
export function restoreSelection({ sessions, offers }: ProductSnapshot, stored: unknown): TravelSelection {
  const { sessionId, skuId, departureDate } = recordOf(stored);
  const open = sessions.filter((session) => isSessionOpen(session));
  const session = open.find(({ id }) => id === sessionId) ?? open[0];
  const offer = offers.find((offer) => offer.id === skuId && (!offer.sessionId || offer.sessionId === session?.id));
  const day = textOf(departureDate);
  return {
    sessionId: session?.id,
    skuId: offer?.id,
    departureDate: checkDepartureDate(session, offer, day) ? '' : day,
  };
}

export function resolveSelection(
  product: ProductSnapshot,
  { sessionId, skuId, departureDate }: TravelSelection,
): Selection {
  const { sessions } = product;
  const selectedSession =
    sessions.find(({ id }) => id === sessionId) ?? sessions.find((session) => isSessionOpen(session)) ?? sessions[0];
  const availableOffers = bookableOffers(product).filter(
    (offer) => !offer.sessionId || offer.sessionId === selectedSession?.id,
  );
  const selectedSku = availableOffers.find(({ id }) => id === skuId) ?? availableOffers[0];
  return { selectedSession, selectedSku, availableOffers, departureDate };
}
