import { useMemo } from 'react';
import { useRouteSelection } from '#catalogue/travel/page/useRouteSelection.ts';
import { loadSchedule } from '#catalogue/travel/route/routeApi.ts';
import type { RouteDetailModel } from '#catalogue/travel/route/routeDetail.ts';
import type { RouteSku } from '#catalogue/travel/route/routePackages.ts';
import { departureOn, monthOfDate } from '#catalogue/travel/route/routeSchedule.ts';
import { type Day, todayInChina } from '#core/calendarDay.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { buildSchedulePreview, firstPreviewDate, withinStrip } from './dateStrip.ts';

/** The tier and the departure that the visitor has chosen of a route, and what they cost. */
export function useTourOffer(id: string, scope: StorefrontScope, model: RouteDetailModel) {
  const { loadFailed } = useI18n().copy.tourDetail;
  const { chosen, choose } = useRouteSelection(id, scope);
  const tiers = useMemo(() => [...model.skus.values()] as [RouteSku, ...RouteSku[]], [model]);
  const tier = model.skus.get(chosen.packageCode) ?? tiers[0];

  const today = todayInChina();
  const shownDate = chosen.selectedDate || withinStrip(firstPreviewDate(model.schedulePreview, today), today);
  const month = monthOfDate(shownDate, today);
  const schedule = useServerData(
    [id, storefrontScopeQuery(scope), tier.code, month],
    () => loadSchedule(id, scope, { packageCode: tier.code, month }),
    { failure: loadFailed, isPublic: true },
  );

  // Another tier's prices never stand beside this one: neither the last schedule's nor the route's own preview's.
  const latest = schedule.status === 'loading' ? schedule.previous : schedule.data;
  const own = latest?.askedCode === tier.code ? latest : undefined;
  const ofRoute = model.schedulePreview.map((entry) => (tier === tiers[0] ? entry : { ...entry, priceValue: 0 }));
  const tierPrice = tier.priceValue || model.basePriceValue;
  const strip = buildSchedulePreview(own?.preview.length ? own.preview : ofRoute, tierPrice, today);

  const date = chosen.selectedDate || (strip.find(({ isBookable }) => isBookable)?.date ?? today);
  const departure = departureOn(own?.calendar ?? [], date) ?? departureOn(strip, date);
  const isMissing = Boolean(chosen.selectedDate && schedule.data && !departure?.isBookable);

  return {
    tiers,
    tier,
    selectTier: (packageCode: string) => choose({ packageCode }),
    strip,
    /** Why the tier's dates can't be read. */
    scheduleError: schedule.status === 'failed' ? schedule.message : '',
    reloadSchedule: schedule.reload,
    selectedDate: isMissing || schedule.status === 'failed' ? '' : date,
    /** The visitor's own date, which this tier doesn't have. */
    missingDate: isMissing ? date : '',
    selectDate: (selectedDate: Day) => choose({ selectedDate }),
    finalPrice: departure?.priceValue || tierPrice,
    /** Makes what is on show the visitor's choice, for the page that they go on to. */
    settle() {
      const selection = {
        packageCode: tier.code,
        selectedDate: chosen.selectedDate || (departure?.isBookable ? date : ''),
      };
      choose(selection);
      return selection;
    },
  };
}
