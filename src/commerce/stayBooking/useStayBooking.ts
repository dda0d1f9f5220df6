/*
 * Runs one booking from the handed choice to payment. The choice and the draft are read once at
 * mount; the loaded calendar then yields a quote at each render, and the quote decides whether
 * price, guests and dates still hold. Pressing the bar checks the form and opens the rules,
 * agreeing checks again and submits, and a success goes to payment or, without an order, to the
 * summary. The choice is written back to storage under key, and what was typed is remembered under
 * it too, so both survive leaving the screen.
 */
import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useOrderForm } from '#access/useOrderForm.ts';
import { nightsFrom, quoteStay } from '#catalogue/stays/selection/stayQuote.ts';
import { resolveMaxGuests, stayRuleRows } from '#catalogue/stays/selection/stayRules.ts';
import { readStaySelection, staySelectionKey, writeStaySelection } from '#catalogue/stays/selection/staySelection.ts';
import { habitatPath, habitatSchedulePath } from '#catalogue/stays/stayPaths.ts';
import { clearGetCache } from '#core/api/getCache.ts';
import { todayInChina } from '#core/calendarDay.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { toCents } from '#core/money.ts';
import { goBackToReturnTarget, returnToPage } from '#core/navigation.ts';
import { leaveOrder, noteOrder, ORDER_FORM } from '#core/orders/offerMemory.ts';
import { useHandedChoice } from '#core/orders/useOffer.ts';
import { useOrder } from '#core/orders/useOrder.ts';
import { recordOf } from '#core/serverValues.ts';
import { ownState, withOwner } from '#core/session/ownState.ts';
import { holdsTyped } from '#core/session/useTyped.ts';
import { cleanText } from '#core/texts.ts';
import { goToPayment, ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { type BookingContact, DEFAULT_MAX_GUESTS, validateStayBooking } from './bookingChecks.ts';
import { loadStayDetail, type StayBookingResult, submitTravelBooking } from './stayBookingApi.ts';
import { useBookingContact } from './useBookingContact.ts';

export type StayBooking = ReturnType<typeof useStayBooking>;

/** For one stay, scope and navigation entry: the screen starts anew when one of them changes. */
export function useStayBooking(id: string, scope: StorefrontScope) {
  const { booking: words, modules } = useI18n().copy;
  const location = useLocation();
  const navigate = useNavigate();
  const key = staySelectionKey(id, scope);
  const { isSignedIn, kept, remember, goToLogin } = useOrderForm<{ contact: Partial<BookingContact> }>(key);
  const state = recordOf(location.state);

  const handedChoice = useHandedChoice();
  // The effect below writes to the same key, so the choice is read once and held; edits go to
  // separate state.
  const [handed] = useState(() => readStaySelection(key, handedChoice));
  const [guestCount, setGuestCount] = useState(handed.guestCount);
  /** The total that the buyer has seen and gone on with. */
  const [seenTotal, setSeenTotal] = useState(handed.total);
  const [{ bookingDraft, selectedDate }] = useState(() => ownState(state));
  /** Of the calendar that led here. It may be that of another stay, whose room this is. */
  const calendarKey = staySelectionKey(cleanText(state.calendarStayId) || id, scope);
  // The history outlasts a payment and a sign-out: what a calendar hands on counts while the form still holds it.
  const isHeld = !state.calendarStayId || holdsTyped(ORDER_FORM, calendarKey);
  // What this form remembered wins over a draft from the history, and both win over the account's
  // details.
  const { contact, typed, changeContact } = useBookingContact(kept?.contact ?? (isHeld && bookingDraft));
  remember({ contact: typed });
  const [checkError, setCheckError] = useState('');
  const [isPolicyOpen, setPolicyOpen] = useState(false);
  const [result, setResult] = useState<StayBookingResult | null>(null);

  // A stored day goes before the one picked in the history state. Without a room, the stay's own
  // id stands for it.
  const checkInDate = handed.checkInDate || cleanText(selectedDate);
  const selectedHabitatId = handed.selectedHabitatId || id;
  const { checkOutDate } = handed;
  const selection = { ...handed, checkInDate, selectedHabitatId, guestCount };
  const read = useServerData([], () => loadStayDetail(id, scope, selection), {
    failure: words.loadFailed,
    isPublic: true,
  });
  const stay = read.data;

  const quoteNow = () => quoteStay(nightsFrom(todayInChina(), stay?.calendarWindow ?? []), checkInDate, checkOutDate);
  const quote = quoteNow();
  // ?? lets a limit of 0 stand; the default applies while the stay is loading or when it names no
  // limit.
  const guestLimit = (stay && resolveMaxGuests(stay)) ?? DEFAULT_MAX_GUESTS;
  // Compared in cents, so that rounding in the fractions does not count as a change. If no total
  // was seen, or none can be quoted, there is nothing to compare.
  const isPriceChanged = seenTotal !== null && quote.total !== null && toCents(seenTotal) !== toCents(quote.total);
  // The calendar that offered these nights at that price is out of date, and is where people choose again.
  const isOutdated = Boolean(stay && checkOutDate && (quote.error || isPriceChanged));
  useEffect(() => {
    if (isOutdated) clearGetCache();
  }, [isOutdated]);
  // Quoted anew at each press: the page may have stood open past midnight.
  const findFault = () =>
    validateStayBooking({ quote: quoteNow(), isPriceChanged, guestCount, guestLimit, contact }, words);

  // The seen total goes first, so a changed price is not stored before acceptPrice. On a first
  // visit the quote is stored, and a later opening compares against it.
  const total = seenTotal ?? quote.total;
  useEffect(() => {
    const chosen = { checkInDate, checkOutDate, selectedHabitatId, guestCount, total };
    if (checkInDate) writeStaySelection(key, chosen);
  }, [key, checkInDate, checkOutDate, selectedHabitatId, guestCount, total]);

  const scopeQuery = storefrontScopeQuery(scope);
  function openBookingPayment(booked: StayBookingResult) {
    const { orderId, order, payment: paymentOrder } = booked;
    // Noted before leaving the screen, under both keys, so that the end of the order clears this
    // form and the calendar that led here.
    noteOrder(orderId || booked.id, [key, calendarKey], scopeQuery);
    if (!orderId) return setResult(booked);
    const title = `${booked.stayName || stay?.name || modules.habitat} · ${booked.nights || quote.nights} 晚民宿订单`;
    // Shadows the handed choice above. agreedTotal is the quote the buyer agreed to, not the
    // amount in the answer.
    const handed = { orderId, order, paymentOrder, title, returnPath: ORDERS_PATH, agreedTotal: quote.total };
    goToPayment(navigate, handed, { replace: true });
  }
  const order = useOrder((place) => submitTravelBooking(place, id, scope, selection, contact), {
    group: 'TRAVEL',
    failure: words.submitFailed,
    onSuccess: openBookingPayment,
  });

  function passesChecks() {
    const fault = findFault();
    setCheckError(fault);
    return !fault;
  }

  function editStayDates() {
    const calendar = habitatSchedulePath(id) + scopeQuery;
    // If the way back is this calendar, its earlier state is restored; otherwise the state of this
    // page serves as the base. The draft is spread last, so when signed out its undefined also
    // removes an older bookingDraft.
    const base = ownState(state.returnTo === calendar ? state.returnState : state);
    const draft = { bookingDraft: isSignedIn ? typed : undefined, checkInDate, checkOutDate, selectedHabitatId };
    returnToPage(navigate, calendar, { replace: true, state: withOwner({ ...base, ...draft }) });
  }

  return {
    read,
    result,
    selection,
    quote,
    guestLimit,
    contact,
    rules: stay ? stayRuleRows(stay) : [],
    order,
    checkError,
    isSignedIn,
    isPriceChanged,
    isPolicyOpen,
    isReady: !quote.error && guestCount <= guestLimit && !isPriceChanged,
    hasFault: Boolean(findFault()),
    setGuestCount,
    setPolicyOpen,
    changeContact(change: Partial<BookingContact>) {
      // Calls the function from useBookingContact, not itself: a method in an object literal does
      // not bind its own name.
      changeContact(change);
      leaveOrder(key);
      setCheckError('');
    },
    acceptPrice: () => setSeenTotal(quote.total),
    startStayBooking() {
      if (!isSignedIn) return goToLogin();
      // Clears an earlier failure before the new attempt. The rules open only if the checks pass.
      order.reset();
      setPolicyOpen(passesChecks());
    },
    confirmStayPolicy() {
      setPolicyOpen(false);
      // Checked again because the sheet may have been open past midnight, or opened without any
      // check.
      if (passesChecks()) void order.submit();
    },
    editStayDates,
    leaveStayBooking: () => goBackToReturnTarget(navigate, location, habitatPath(id) + scopeQuery),
  };
}
