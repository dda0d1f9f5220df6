import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { type Day, todayOnDevice } from '#core/calendarDay.ts';
import { recordOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { tabStorage } from '#platform/storage.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';

/** What a visitor has chosen of a route, if anything. */
interface RouteSelection {
  packageCode: string;
  selectedDate: Day;
}

/** What is stored goes before what the navigation state hands over. A day that has passed is no choice any more. */
function readSelection(key: string, navigationState: unknown): RouteSelection {
  const chosen = { ...recordOf(navigationState), ...recordOf(tabStorage.readJson(key)) };
  const date = cleanText(chosen.selectedDate);
  return { packageCode: cleanText(chosen.packageCode), selectedDate: date < todayOnDevice() ? '' : date };
}

/** Kept for the life of the tab and shared by the route's pages, so that a look at another changes nothing. */
export function useRouteSelection(id: string, scope: StorefrontScope) {
  const { state } = useLocation();
  const key = `brisel:tour:${id}${storefrontScopeQuery(scope)}`;
  const [chosen, setChosen] = useState(() => readSelection(key, state));
  // Also what was handed over: the way through the login page loses it.
  useEffect(() => void tabStorage.writeJson(key, chosen), [key, chosen]);
  return {
    chosen,
    choose(change: Partial<RouteSelection>) {
      const next = { ...chosen, ...change };
      setChosen(next);
      // At once: the page may be left with it.
      tabStorage.writeJson(key, next);
    },
    /** Once it is ordered, the date is no longer wished for. */
    clearDate: () => tabStorage.writeJson(key, { ...chosen, selectedDate: '' }),
  };
}
