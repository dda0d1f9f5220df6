import {
  bookableOffers,
  checkDepartureDate,
  isInStock,
  isSessionOpen,
  shanghaiDate,
} from '#catalogue/published/product/bookingRules.ts';
import {
  isPerformance,
  isTravel,
  type ProductOffer,
  type ProductSession,
  type ProductSnapshot,
} from '#catalogue/published/product/productSnapshot.ts';
import type { Day } from '#core/calendarDay.ts';
import { recordOf, textOf } from '#core/serverValues.ts';

/** What was asked for. It is kept through the login page. */
export interface TravelSelection {
  sessionId?: string;
  /** When it began as it was chosen: an evening that was moved since is another. */
  startsAt?: string;
  /** Also one of another session: then its namesake is meant. */
  skuId?: string;
  /** Once a product is published anew, the same is offered under another id. */
  offerName?: string;
  departureDate: Day;
}

/** What that comes to, as the product stands now. */
export interface Selection {
  selectedSession: ProductSession | undefined;
  selectedSku: ProductOffer | undefined;
  availableOffers: ProductOffer[];
  departureDate: Day;
}

/** What no longer holds is asked for again, never replaced. */
export function restoreSelection(product: ProductSnapshot, stored: unknown): TravelSelection {
  const { sessions, offers } = product;
  const { sessionId, startsAt, skuId, offerName, departureDate } = recordOf(stored);
  const chosen = sessions.find(({ id }) => id === sessionId);
  // A journey asks for its day again. Anywhere else the session is the day, and no other takes its place.
  const isAskedAgain = isTravel(product) && !isSessionOpen(chosen);
  const session = isAskedAgain ? sessions.find((session) => isSessionOpen(session)) : chosen;
  const offer = offers.find(({ id }) => id === skuId);
  const day = textOf(departureDate);
  return settleSelection(product, {
    sessionId: session?.id ?? (textOf(sessionId) || undefined),
    startsAt: textOf(startsAt),
    skuId: textOf(skuId) || undefined,
    offerName: textOf(offerName),
    departureDate: checkDepartureDate(session, offer, day) ? '' : day,
  });
}

/** Names what comes of it: what was shown as chosen is never replaced unasked, whatever becomes of the product. */
export function settleSelection(product: ProductSnapshot, wish: TravelSelection): TravelSelection {
  const { selectedSession, selectedSku } = resolveSelection(product, wish);
  return {
    ...wish,
    sessionId: selectedSession?.id ?? wish.sessionId,
    startsAt: selectedSession?.startsAt ?? wish.startsAt,
    skuId: selectedSku?.id ?? wish.skuId,
    offerName: selectedSku?.name ?? wish.offerName,
  };
}

export function resolveSelection(
  product: ProductSnapshot,
  { sessionId, startsAt, skuId, offerName, departureDate }: TravelSelection,
): Selection {
  const { sessions, offers } = product;
  // A journey's day is chosen by itself.
  const isMoved = (session: ProductSession) =>
    isPerformance(product) && Boolean(startsAt) && Date.parse(session.startsAt) !== Date.parse(startsAt ?? '');
  const selectedSession = sessionId
    ? sessions.find((session) => session.id === sessionId && !isMoved(session))
    : (sessions.find((session) => isSessionOpen(session)) ?? sessions[0]);
  const availableOffers = bookableOffers(product).filter(
    (offer) => !offer.sessionId || offer.sessionId === selectedSession?.id,
  );
  const wished = offers.find(({ id }) => id === skuId)?.name ?? offerName;
  const selectedSku = skuId
    ? (availableOffers.find(({ id }) => id === skuId) ?? availableOffers.find(({ name }) => name === wished))
    : availableOffers[0];
  return {
    selectedSession,
    selectedSku,
    availableOffers,
    departureDate: isSessionOpen(selectedSession) ? departureDate : '',
  };
}

/** Its organiser may have moved the departure since: then neither the old day nor the new one is chosen. */
export const chosenDay = ({ selectedSession, departureDate }: Selection): Day =>
  departureDate === shanghaiDate(selectedSession?.startsAt) ? departureDate : '';

/** Stands in place of the price while no offer is chosen. */
export function unchosenLabel({ sessions, offers }: ProductSnapshot, selection: Selection): string {
  const { selectedSession: session, availableOffers } = selection;
  if (availableOffers.length > 0 || (!session && sessions.length > 0)) return '请重新选择';
  const own = offers.filter(({ sessionId }) => !sessionId || sessionId === session?.id);
  if (session?.remainingCapacity === 0 || (own.length > 0 && !own.some(isInStock))) return '已售罄';
  return session && !isSessionOpen(session) ? '已停止预约' : '价格待公布';
}
