import { useState } from 'react';
import { loadSchedule, type ScheduleWindow } from '#catalogue/travel/route/routeApi.ts';
import {
  answeredPackageCode,
  departureOn,
  firstBookableDate,
  monthOfDate,
} from '#catalogue/travel/route/routeSchedule.ts';
import { type Month, todayInChina } from '#core/calendarDay.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { useRouteSelection } from './useRouteSelection.ts';

interface ScheduleChoiceOptions {
  /** The months to ask for, given that of the date chosen before. */
  windowOf: (month: Month) => ScheduleWindow;
  failure: string;
  enabled?: boolean;
}

/** The chosen package's departures, and the one that is chosen: the first while the visitor has chosen none. */
export function useScheduleChoice(id: string, scope: StorefrontScope, { windowOf, ...options }: ScheduleChoiceOptions) {
  const { chosen, choose } = useRouteSelection(id, scope);
  const [months] = useState(() => windowOf(monthOfDate(chosen.selectedDate, todayInChina())));
  const answer = useServerData(
    [id, storefrontScopeQuery(scope), chosen.packageCode],
    () => loadSchedule(id, scope, { ...months, packageCode: chosen.packageCode }),
    { ...options, isPublic: true },
  );
  const schedule = answer.data;
  // Only the chosen package's own calendar says what can be booked, and at what price.
  const departures = schedule?.months.flatMap(({ calendar }) => calendar) ?? [];
  const selectedDate = chosen.selectedDate || firstBookableDate(departures);

  return {
    packageCode: schedule ? answeredPackageCode(schedule, chosen.packageCode) : chosen.packageCode,
    selectPackage: (packageCode: string) => choose({ packageCode }),
    selectedDate,
    selectDate: (date: string) => choose({ selectedDate: date }),
    guestCount: chosen.guestCount,
    chooseGuests: (guestCount: string) => choose({ guestCount }),
    departures,
    departure: departureOn(departures, selectedDate),
    /** The answer for what is chosen now. */
    schedule,
    /** That one or, until it is there, the one before. */
    shown: answer.status === 'loading' ? answer.previous : schedule,
    isLoading: answer.status === 'loading',
    error: schedule ? '' : answer.message,
    reload: answer.reload,
  };
}
