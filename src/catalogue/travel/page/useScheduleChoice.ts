import { useState } from 'react';
import { useLocation } from 'react-router';
import { loadSchedule, type ScheduleWindow } from '#catalogue/travel/route/routeApi.ts';
import { answeredPackageCode, monthOfDate } from '#catalogue/travel/route/routeSchedule.ts';
import { type Month, todayOnDevice } from '#core/calendarDay.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { recordOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';

interface ScheduleChoiceOptions {
  /** The months to ask for, given that of the selected date. */
  windowOf: (month: Month) => ScheduleWindow;
  failure: string;
  enabled?: boolean;
  /** What was chosen before, in place of what the page before handed over. */
  kept?: { packageCode?: string; selectedDate?: string };
}

/** The package and the date that the page before handed over, as they are changed here, and that package's schedule. */
export function useScheduleChoice(
  id: string,
  scope: StorefrontScope,
  { windowOf, kept, ...options }: ScheduleChoiceOptions,
) {
  const { state } = useLocation();
  const handed = kept ?? recordOf(state);
  const [packageCode, selectPackage] = useState(cleanText(handed.packageCode));
  const [selectedDate, selectDate] = useState(cleanText(handed.selectedDate));

  const months = windowOf(monthOfDate(selectedDate, todayOnDevice()));
  const answer = useServerData(
    [id, storefrontScopeQuery(scope), packageCode, months.month],
    () => loadSchedule(id, scope, { ...months, packageCode }),
    { ...options, isPublic: true },
  );
  const answeredCode = answer.data ? answeredPackageCode(answer.data, packageCode) : packageCode;
  if (answeredCode !== packageCode) selectPackage(answeredCode);

  return {
    packageCode,
    selectPackage,
    selectedDate,
    selectDate,
    /** The answer for what is chosen now. */
    schedule: answer.data,
    /** That one or, until it is there, the one before. */
    shown: answer.status === 'loading' ? answer.previous : answer.data,
    isLoading: answer.status === 'loading',
    error: answer.message,
    reload: answer.reload,
  };
}
