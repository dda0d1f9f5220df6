import { useMemo, useState } from 'react';
import { useLocation } from 'react-router';
import { useLoginDetour } from '#access/useLoginDetour.ts';
import { loadRoute, loadSchedule, peekRoute } from '#catalogue/travel/route/routeApi.ts';
import { buildRouteDetail } from '#catalogue/travel/route/routeDetail.ts';
import type { RouteSku } from '#catalogue/travel/route/routePackages.ts';
import { readRoutePayload } from '#catalogue/travel/route/routePayload.ts';
import { departureOn } from '#catalogue/travel/route/routeSchedule.ts';
import { type Day, monthOf, todayOnDevice } from '#core/calendarDay.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { recordOf } from '#core/serverValues.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { buildSchedulePreview, dateAfterSchedule, firstPreviewDate, withinStrip } from './dateStrip.ts';

interface DateChoice {
  date: Day;
  /**
   * The package whose schedule led to this date, and may not move it again: the answers for two months could
   * otherwise send it back and forth for ever.
   */
  settledFor?: string;
}

function previewPayload(navigationState: unknown) {
  const route = recordOf(recordOf(navigationState).routePreview);
  return route.id || route.title || route.fullTitle ? readRoutePayload({ route }) : undefined;
}

/** The route, at once from the cache or from what the list handed over, then from the server. */
function useRoute(id: string, scope: StorefrontScope, failure: string) {
  const { state } = useLocation();
  const cached = useMemo(() => peekRoute(id, scope), [id, scope]);
  const preview = useMemo(() => previewPayload(state), [state]);
  const answer = useServerData([id, storefrontScopeQuery(scope)], () => loadRoute(id, scope), {
    failure,
    isPublic: true,
  });
  const payload = answer.data ?? cached ?? preview;
  return {
    payload,
    isOnlyPreview: !answer.data && !cached,
    isLoading: answer.status === 'loading',
    error: payload ? '' : answer.message,
    reload: answer.reload,
  };
}

/** A route with the tier and the departure that the visitor has chosen, and what they cost. */
export function useTourOffer(id: string, scope: StorefrontScope) {
  const { copy } = useI18n();
  const failure = copy.tourDetail.loadFailed;
  const route = useRoute(id, scope, failure);
  const model = useMemo(() => buildRouteDetail(route.payload, copy.modules.travel), [route.payload, copy]);

  const { kept, remember } = useLoginDetour<{ chosenCode: string; choice: DateChoice | undefined }>();
  const [chosenCode, selectTier] = useState(kept?.chosenCode ?? '');
  const tiers = [...model.skus.values()] as [RouteSku, ...RouteSku[]];
  const tier = model.skus.get(chosenCode) ?? tiers[0];

  const today = todayOnDevice();
  const [choice, setChoice] = useState(kept?.choice);
  remember({ chosenCode, choice });
  const selectedDate = withinStrip(choice?.date ?? firstPreviewDate(model.schedulePreview, today), today);

  const question = { packageCode: tier.code, month: monthOf(selectedDate) };
  const schedule = useServerData(
    [id, storefrontScopeQuery(scope), question.packageCode, question.month],
    () => loadSchedule(id, scope, question),
    { failure, isPublic: true },
  );
  // Until the route is there, another tier may stand in for the chosen one.
  const isStandIn = route.isOnlyPreview && chosenCode !== '';
  if (schedule.data && !isStandIn && choice?.settledFor !== tier.code) {
    const date = dateAfterSchedule(schedule.data, selectedDate, today);
    if (date !== selectedDate) setChoice({ date, settledFor: tier.code });
  }

  // Another tier's prices never stand beside this one: neither the last schedule's nor the route's own preview's.
  const latest = schedule.status === 'loading' ? schedule.previous : schedule.data;
  const own = latest?.askedCode === tier.code ? latest : undefined;
  const ofRoute = model.schedulePreview.map((entry) => (tier === tiers[0] ? entry : { ...entry, priceValue: 0 }));
  const tierPrice = tier.priceValue || model.basePriceValue;
  const strip = buildSchedulePreview(own?.preview.length ? own.preview : ofRoute, tierPrice, today);
  const departure = departureOn(own?.calendar ?? [], selectedDate) ?? departureOn(strip, selectedDate);

  return {
    payload: route.payload,
    model,
    isLoading: !route.payload && route.isLoading,
    /** What a preview lacks is not known to be missing. */
    isOnlyPreview: route.isOnlyPreview,
    // Until the route is there the package's code is a guess, and may well be refused.
    error: route.error || (route.isOnlyPreview || !route.payload?.route ? '' : schedule.message),
    tryAgain: route.error ? route.reload : schedule.reload,
    tiers,
    tier,
    selectTier,
    strip,
    areDatesKnown: !route.isOnlyPreview || Boolean(own),
    selectedDate,
    selectDate: (date: Day) => setChoice({ date, settledFor: own && tier.code }),
    finalPrice: departure?.priceValue || tierPrice,
  };
}
