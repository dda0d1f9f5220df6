/*
 * Holds the state of the booking page and places its order. It reads the route first and asks for
 * the schedule only once there is one, then derives package, date and price from both. Contact
 * data typed by the visitor lies over that of the account, while the guest count lives with the
 * schedule choice. Opening the notes from the bar and agreeing to them pass the same checks; only
 * agreeing sends the order, and its success leads on to payment.
 */
import { useMemo, useState } from 'react';
import { useNavigate } from 'react-router';
import { useOrderForm } from '#access/useOrderForm.ts';
import { routeKey } from '#catalogue/travel/page/useRouteSelection.ts';
import { useScheduleChoice } from '#catalogue/travel/page/useScheduleChoice.ts';
import { useTierLabels } from '#catalogue/travel/page/useTierLabels.ts';
import { loadRoute } from '#catalogue/travel/route/routeApi.ts';
import { buildRouteDetail } from '#catalogue/travel/route/routeDetail.ts';
import { isRefused } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { multiplyMoney } from '#core/money.ts';
import { leaveOrder, noteOrder } from '#core/orders/offerMemory.ts';
import { useOrder } from '#core/orders/useOrder.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { firstCleanText } from '#core/texts.ts';
import { goToPayment, ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useTold } from '#ui/browser/useTold.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { guestCountOf, placeRouteBooking, type Travellers } from './routeBooking.ts';

/**
 * Derived from the hook, so the sections know a field as soon as it is returned below.
 */
export type TourBookingState = ReturnType<typeof useTourBooking>;

/** What was left empty is the account's to fill. */
const filledIn = (travellers: Partial<Travellers>): Partial<Travellers> =>
  Object.fromEntries(Object.entries(travellers).filter(([, text]) => text.trim()));

export function useTourBooking(id: string, scope: StorefrontScope) {
  const { copy } = useI18n();
  const words = copy.tourBooking;
  const { nameOf } = useTierLabels();
  const navigate = useNavigate();
  // One key for route and seller's scope. The remembered form and the noted order both hang on it,
  // so the same route under another scope has its own.
  const offer = routeKey(id, scope);
  const { isSignedIn, kept, remember, goToLogin } = useOrderForm<{ contact: Partial<Travellers> }>(offer);
  const user = useAuthStore((session) => session.user);
  // Holds only what was typed, not the account's data. A user who becomes known later can
  // therefore still fill the untouched fields.
  const [typed, setTyped] = useState<Partial<Travellers>>(kept?.contact ?? {});
  const [areNotesOpen, setNotesOpen] = useState(false);

  const route = useServerData([id, storefrontScopeQuery(scope)], () => loadRoute(id, scope), {
    failure: words.loadFailed,
    isPublic: true,
  });
  const model = useMemo(() => buildRouteDetail(route.data, copy.modules.travel), [route.data, copy]);
  const hasRoute = Boolean(route.data?.route);

  const { schedule, shown, packageCode, selectedDate, departure, ...choice } = useScheduleChoice(id, scope, {
    // At the end of a month, the next one has most of the dates.
    windowOf: (month) => ({ month, windowMonths: 2 }),
    failure: words.loadFailed,
    enabled: hasRoute,
  });
  // The order of the spread matters. A typed '' wins over the account's name, so a field can be
  // emptied and stays empty while the page is open. `filledIn` drops such blanks from what is
  // remembered, so the account fills them on the next visit. The guest count comes last, as
  // `typed` never receives it.
  const travellers: Travellers = {
    contactName: firstCleanText(user?.realName, user?.nickname),
    contactPhone: firstCleanText(user?.phone),
    specialRequests: '',
    ...typed,
    guestCount: choice.guestCount,
  };
  const canBook = Boolean(departure?.isBookable);
  // Joins the months of the window into one list, so that the strip of at most eight bookable days
  // can run over the end of a month.
  const departures = shown?.months.flatMap(({ calendar }) => calendar) ?? [];

  const packages = shown?.packages ?? model.packages;
  // The list may lack the chosen code; the package named by the schedule is taken then.
  const selectedPackage = packages.find(({ code }) => code === packageCode) ?? schedule?.package;
  const packageName = (selectedPackage && nameOf(selectedPackage)) || words.packageLabel;
  const packagePrice = selectedPackage?.priceValue ?? 0;
  // For one person. A departure priced at 2,180 beats its package's 1,980; a departure with no
  // price, or 0, falls back to 1,980.
  const price = departure?.priceValue || packagePrice;

  const order = useOrder(placeRouteBooking, {
    group: 'TRAVEL',
    failure: words.submitFailed,
    // The order is noted before the page is left for payment. The agreed total is price times
    // guests, so 2,180 for 3 people gives 6,540; a total of 0 is passed as null, not as a sum to
    // be paid.
    onSuccess({ id: orderId, order }) {
      noteOrder(orderId, [offer], storefrontScopeQuery(scope));
      goToPayment(navigate, {
        orderId,
        order,
        paymentOrder: order?.payment,
        title: `${model.title} · ${packageName}`,
        returnPath: ORDERS_PATH,
        agreedTotal: multiplyMoney(price, guestCountOf(travellers.guestCount)) || null,
      });
    },
  });

  const { told, tell, forgetTold } = useTold();
  // Runs at every render, so the last key typed is already kept when the visitor is sent to sign
  // in.
  remember({ contact: filledIn(typed) });
  // Stops at the first thing missing and tells only that. Signing in comes first; with a date
  // chosen, no guests and no phone, the visitor reads about the guests and about the contact at
  // the next press.
  function whenComplete(action: () => void) {
    if (!isSignedIn) goToLogin();
    else if (!packageCode || !canBook) tell(words.pickDateFirst);
    else if (!guestCountOf(travellers.guestCount)) tell(words.guestCountRequired);
    else if (!travellers.contactName.trim() || !travellers.contactPhone.trim()) tell(words.contactRequired);
    else action();
  }

  // The sheet closes before anything is sent, so progress and failure show on the page beneath it.
  async function submit() {
    setNotesOpen(false);
    forgetTold();
    // Agreed to, also where it was only proposed: if it turns out to be sold out, no other may take its place.
    choice.selectDate(selectedDate);
    const booking = { routeId: id, scope, packageCode, startDate: selectedDate, travellers };
    const { failure } = await order.submit(booking, words.paymentContextMissing);
    // The departure may have sold out meanwhile: what is on offer is read again.
    if (isRefused(failure?.error)) void choice.reload();
    // The reload above isn't waited for, so the message doesn't hang on the new dates. It appears
    // for every failure, refused or not.
    if (failure) browserFeedback.alert(failure.message);
  }

  // `selectedDate` and `missingDate` split one value. If 31 July can't be booked once the schedule
  // is there, the first is '' and the second '2026-07-31'. While the schedule is still due, the
  // date stays selected and isn't called missing.
  return {
    isLoading: route.status === 'loading',
    error: route.message,
    tryAgain: route.reload,
    hasRoute,
    model,
    cooperation: route.data?.cooperation,
    packages,
    packageCode,
    packageName,
    packagePrice,
    selectPackage: choice.selectPackage,
    isScheduleDue: !schedule,
    scheduleError: choice.error,
    reloadSchedule: choice.reload,
    dateStrip: departures.filter(({ isBookable }) => isBookable).slice(0, 8),
    selectedDate: schedule && !canBook ? '' : selectedDate,
    /** The visitor's own date, which this package doesn't have. */
    missingDate: schedule && !canBook ? selectedDate : '',
    selectDate: choice.selectDate,
    price,
    travellers,
    // An edit takes back the last notice. The guest count is split off for the schedule choice,
    // and compared with undefined because '' is a valid edit: the emptied field.
    editTravellers({ guestCount, ...contact }: Partial<Travellers>) {
      forgetTold();
      leaveOrder(offer);
      if (guestCount !== undefined) choice.chooseGuests(guestCount);
      setTyped((before) => ({ ...before, ...contact }));
    },
    areNotesOpen,
    setNotesOpen,
    order,
    /** What is still missing. */
    told,
    canPress: !order.isPending && canBook,
    review: () => whenComplete(() => setNotesOpen(true)),
    // Checks again, since the notes can also be opened from their own section, where nothing was
    // checked.
    agree: () => whenComplete(submit),
  };
}
