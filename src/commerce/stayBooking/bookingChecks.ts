/*
 * Finds the first reason not to send a booking and returns its text, with an empty string meaning
 * none. The order counts, as one message is shown at a time: price, guests and dates come before
 * the contact.
 */
import type { StayQuote } from '#catalogue/stays/selection/stayQuote.ts';
import { dialledPhone } from '#core/dialledPhone.ts';

export interface BookingContact {
  contactName: string;
  contactPhone: string;
  specialRequests: string;
}

interface BookingForm {
  quote: StayQuote;
  isPriceChanged: boolean;
  guestCount: number;
  guestLimit: number;
  contact: BookingContact;
}

type Words = Record<'dateRangeUnavailable' | 'contactNameRequired' | 'contactPhoneInvalid', string>;

export const DEFAULT_MAX_GUESTS = 6;

/**
 * "+86 139-0000 0000" passes and "12345" does not. The request sends the phone through
 * dialledPhone too, so what is checked is what is sent.
 */
const isMainlandMobile = (phone: string) => /^1\d{10}$/.test(dialledPhone(phone));

/** The first thing that keeps the booking from being sent; empty when there is none. */
export function validateStayBooking(form: BookingForm, words: Words): string {
  if (form.isPriceChanged) return '住宿价格已变化，请核对并确认新的总价。';
  if (form.guestCount > form.guestLimit) return `该房间最多接待${form.guestLimit}人，请修改入住人数。`;
  if (form.quote.error) return words.dateRangeUnavailable;
  if (!form.contact.contactName.trim()) return words.contactNameRequired;
  return isMainlandMobile(form.contact.contactPhone) ? '' : words.contactPhoneInvalid;
}
