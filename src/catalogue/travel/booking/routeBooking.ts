/*
 * Turns the state of the booking form into the request for a route booking and reads the new order
 * out of the answer. The form keeps raw typing, and it is made fit for the server only here. The
 * sending itself is left to the `place` function passed in, which receives the path, the body and
 * the reader.
 */
import { TRAVEL_ROUTE_POLICY_V1 } from '#catalogue/travel/route/policyDefaults.ts';
import type { Day } from '#core/calendarDay.ts';
import { dialledPhone } from '#core/dialledPhone.ts';
import type { PlaceOrder } from '#core/orders/useOrder.ts';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';
import { type StorefrontScope, storefrontScopeParams } from '#records/storefront/storefrontScope.ts';

/** As typed. */
export interface Travellers {
  /**
   * Text and not a number, so that the field can be empty while someone is typing.
   */
  guestCount: string;
  contactName: string;
  contactPhone: string;
  specialRequests: string;
}

export interface RouteBooking {
  routeId: string;
  scope: StorefrontScope;
  packageCode: string;
  startDate: Day;
  travellers: Travellers;
}

/** Whole people; 0 for what is no number of them. */
export const guestCountOf = (typed: string): number => Math.max(Math.floor(Number(typed)) || 0, 0);

/**
 * The order's own id comes before a separate `orderId`. An answer with only the latter still gives
 * an id, with `order` undefined.
 */
function readPlaced(data: unknown) {
  const answer = recordOf(data);
  const order = isRecord(answer.order) ? answer.order : undefined;
  return { id: firstCleanText(order?.id, answer.orderId), order };
}

/** Sent only from the agree button under the booking notes. `withoutId` tells of an answer that names no order. */
export function placeRouteBooking(place: PlaceOrder, booking: RouteBooking, withoutId: string) {
  // `departure` is whatever remains, here `packageCode` and `startDate`. A field added to
  // `RouteBooking` would thus go out with the request unless it is taken out here.
  const { routeId, scope, travellers, ...departure } = booking;
  const request = {
    routeId,
    ...storefrontScopeParams(scope),
    ...departure,
    guestCount: guestCountOf(travellers.guestCount),
    contactName: travellers.contactName.trim(),
    contactPhone: dialledPhone(travellers.contactPhone),
    specialRequests: travellers.specialRequests.trim(),
    policyConsentAccepted: true,
    policyConsentVersion: TRAVEL_ROUTE_POLICY_V1,
  };
  return place('/travel-route-bookings', request, readPlaced, withoutId);
}
