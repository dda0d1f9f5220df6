/*
 * Translates between the booking form and the server. Loading joins the calendar windows of the
 * chosen room into one stay, which the hook then prices. Submitting builds the request and hands
 * it to the place function of useOrder together with readBookingResult, which turns the answer
 * into flat fields with fallbacks.
 */
import type { Habitat } from '#catalogue/stays/habitat/habitat.ts';
import { loadHabitat } from '#catalogue/stays/habitat/habitatApi.ts';
import { calendarOfRoom, roomIdOf } from '#catalogue/stays/habitat/roomEntries.ts';
import { stayFetchWindows } from '#catalogue/stays/selection/stayQuote.ts';
import type { StaySelection } from '#catalogue/stays/selection/staySelection.ts';
import { dialledPhone } from '#core/dialledPhone.ts';
import { amountOf } from '#core/money.ts';
import type { PlaceOrder } from '#core/orders/useOrder.ts';
import { countOf, recordOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import type { StorefrontScope } from '#records/storefront/storefrontScope.ts';
import type { BookingContact } from './bookingChecks.ts';

export type StayBookingResult = ReturnType<typeof readBookingResult>;

/** The stay with the nights of the chosen room as its calendar: those are the ones that were priced and are booked. */
export async function loadStayDetail(id: string, scope: StorefrontScope, chosen: StaySelection) {
  // A long stay may need several windows. They are fetched together, and Promise.all keeps their
  // order, so the joined calendar follows the order of the windows.
  const windows = stayFetchWindows(chosen.checkInDate, chosen.checkOutDate);
  const answers = await Promise.all(windows.map((window) => loadHabitat(id, scope, window)));
  // Everything but the calendar comes from the first answer, so without it there is no stay. A
  // later answer that is missing just leaves its nights out.
  const [stay] = answers;
  if (!stay) return null;
  // Each answer carries its own copy of the room with the nights of its window, so the room is
  // looked up again in each one.
  const roomIn = (answer: Habitat) =>
    answer.bookableHabitats.find((room) => roomIdOf(room, answer) === chosen.selectedHabitatId);
  const calendarWindow = answers.flatMap((answer) => (answer ? calendarOfRoom(roomIn(answer), answer) : []));
  return { ...stay, calendarWindow, roomName: roomIn(stay)?.name ?? '' };
}

/**
 * Accepts data of any shape. The order's own id goes before the orderId of the booking, and an
 * empty orderId later leads to the summary instead of payment.
 */
function readBookingResult(data: unknown) {
  const booking = recordOf(data);
  const order = recordOf(booking.order);
  const orderId = firstCleanText(order.id, booking.orderId);
  return {
    // A booking may come without an order. An answer that tells of neither has no id, and so counts as lost.
    id: firstCleanText(orderId, booking.bookingNo, booking.propertyId),
    orderId,
    order: booking.order,
    payment: order.payment,
    stayName: cleanText(recordOf(booking.property).name),
    bookingNo: cleanText(booking.bookingNo),
    propertyId: cleanText(booking.propertyId),
    totalAmount: amountOf(recordOf(booking.priceSnapshot).totalAmount),
    checkInDate: cleanText(booking.checkInDate),
    checkOutDate: cleanText(booking.checkOutDate),
    nights: countOf(booking.nights),
    guestCount: countOf(booking.guestCount),
    holdExpiresAt: cleanText(booking.holdExpiresAt),
  };
}

export function submitTravelBooking(
  place: PlaceOrder,
  propertyId: string,
  { hostUserId }: StorefrontScope,
  { selectedHabitatId, checkInDate, checkOutDate, guestCount }: StaySelection,
  contact: BookingContact,
) {
  // The total is not sent. Guests are all counted as adults, and consent is fixed to true, so this
  // must run only after the buyer has agreed to the rules.
  const request = {
    propertyId,
    selectedHabitatId,
    ...(hostUserId && { hostUserId }),
    checkInDate,
    checkOutDate,
    guestCount,
    roomCount: 1,
    contactName: contact.contactName.trim(),
    contactPhone: dialledPhone(contact.contactPhone),
    guestComposition: { adults: guestCount, children: 0 },
    specialRequests: contact.specialRequests.trim(),
    travelerSnapshot: [],
    policyConsentAccepted: true,
    policyConsentVersion: 'TRAVEL_HABITAT_POLICY_V1',
  };
  return place('/travel-bookings', request, readBookingResult);
}
