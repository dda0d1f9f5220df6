import { useMemo, useState } from 'react';
import { useNavigate } from 'react-router';
import { useLoginDetour } from '#access/useLoginDetour.ts';
import { useScheduleChoice } from '#catalogue/travel/page/useScheduleChoice.ts';
import { loadRoute } from '#catalogue/travel/route/routeApi.ts';
import { buildRouteDetail } from '#catalogue/travel/route/routeDetail.ts';
import { departureOn, firstBookableDate } from '#catalogue/travel/route/routeSchedule.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useOrder } from '#core/orders/useOrder.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { firstCleanText } from '#core/texts.ts';
import { goToPayment, ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { placeRouteBooking, type Travellers } from './routeBooking.ts';

export type TourBookingState = ReturnType<typeof useTourBooking>;

function travellersAtFirst(): Travellers {
  const { user } = useAuthStore.getState();
  return {
    guestCount: '2',
    contactName: firstCleanText(user?.realName, user?.nickname),
    contactPhone: firstCleanText(user?.phone),
    specialRequests: '',
  };
}

interface KeptBooking {
  packageCode: string;
  selectedDate: string;
  typed: Partial<Travellers>;
}

/** What was left empty is the account's to fill. */
const filledIn = (travellers: Travellers): Partial<Travellers> =>
  Object.fromEntries(Object.entries(travellers).filter(([, text]) => text.trim()));

export function useTourBooking(id: string, scope: StorefrontScope) {
  const { copy } = useI18n();
  const words = copy.tourBooking;
  const navigate = useNavigate();
  const { isSignedIn, kept, remember, goToLogin } = useLoginDetour<KeptBooking>();
  const [travellers, setTravellers] = useState(() => ({ ...travellersAtFirst(), ...kept?.typed }));
  const [areNotesOpen, setNotesOpen] = useState(false);

  const route = useServerData([id, storefrontScopeQuery(scope)], () => loadRoute(id, scope), {
    failure: words.loadFailed,
    isPublic: true,
  });
  const model = useMemo(() => buildRouteDetail(route.data, copy.modules.travel), [route.data, copy]);
  const hasRoute = Boolean(route.data?.route);

  const { schedule, shown, packageCode, selectedDate, selectDate, ...choice } = useScheduleChoice(id, scope, {
    windowOf: (month) => ({ month }),
    failure: words.loadFailed,
    enabled: hasRoute,
    kept,
  });
  // Only the chosen package's own calendar says what can be booked, and at what price.
  const calendar = schedule?.calendar ?? [];
  const departure = departureOn(calendar, selectedDate);
  const firstDate = firstBookableDate(calendar);
  if (!departure?.isBookable && firstDate && firstDate !== selectedDate) selectDate(firstDate);

  const selectedPackage = shown?.packages.find(({ code }) => code === packageCode) ?? schedule?.package;
  const packageName = selectedPackage?.name || words.packageLabel;

  const order = useOrder(placeRouteBooking, {
    group: 'TRAVEL',
    failure: words.submitFailed,
    onSuccess: ({ id: orderId, order }) =>
      goToPayment(navigate, {
        orderId,
        order,
        paymentOrder: order?.payment,
        title: `${model.title} · ${packageName}`,
        returnPath: ORDERS_PATH,
      }),
  });

  remember({ packageCode, selectedDate, typed: filledIn(travellers) });
  function whenComplete(action: () => void) {
    if (!isSignedIn) goToLogin();
    else if (!packageCode || !departure?.isBookable) browserFeedback.alert(words.pickDateFirst);
    else if (!travellers.contactName.trim() || !travellers.contactPhone.trim())
      browserFeedback.alert(words.contactRequired);
    else action();
  }

  async function submit() {
    setNotesOpen(false);
    const booking = { routeId: id, scope, packageCode, startDate: selectedDate, travellers };
    const { failure } = await order.submit(booking, words.paymentContextMissing);
    if (failure) browserFeedback.alert(failure.message);
  }

  return {
    isLoading: route.status === 'loading',
    error: route.message || choice.error,
    tryAgain: route.message ? route.reload : choice.reload,
    hasRoute,
    model,
    cooperation: route.data?.cooperation,
    packages: shown?.packages ?? [],
    packageCode,
    packageName,
    selectPackage: choice.selectPackage,
    isScheduleDue: !schedule,
    dateStrip: (shown?.calendar ?? []).filter(({ isBookable }) => isBookable).slice(0, 8),
    selectedDate,
    selectDate,
    price: departure?.priceValue || selectedPackage?.priceValue || 0,
    travellers,
    editTravellers: (change: Partial<Travellers>) => setTravellers((before) => ({ ...before, ...change })),
    areNotesOpen,
    setNotesOpen,
    order,
    canPress: !order.isPending && Boolean(departure?.isBookable),
    review: () => whenComplete(() => setNotesOpen(true)),
    agree: () => whenComplete(submit),
  };
}
