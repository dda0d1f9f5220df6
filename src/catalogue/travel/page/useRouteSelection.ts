import { useState } from 'react';
import type { Day } from '#core/calendarDay.ts';
import { keepChosen, readChosen } from '#core/orders/offerMemory.ts';
import { useHandedChoice, useOffer } from '#core/orders/useOffer.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { type StorefrontScope, storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';

/** What a visitor has chosen of a route, if anything. */
interface RouteSelection {
  packageCode: string;
  selectedDate: Day;
  /** How many people, as typed. */
  guestCount: string;
}

const USUAL_GUESTS = '2';

/** What is stored goes before what the page before has handed over. */
function readSelection(key: string, handed: ServerRecord): RouteSelection {
  const chosen = { ...handed, ...recordOf(readChosen(key)) };
  return {
    packageCode: cleanText(chosen.packageCode),
    selectedDate: cleanText(chosen.selectedDate),
    guestCount: cleanText(chosen.guestCount) || USUAL_GUESTS,
  };
}

export const routeKey = (id: string, scope: StorefrontScope) => `brisel:tour:${id}${storefrontScopeQuery(scope)}`;

/** Shared by the route's pages, so that a look at another changes nothing. */
export function useRouteSelection(id: string, scope: StorefrontScope) {
  const handed = useHandedChoice();
  const key = routeKey(id, scope);
  useOffer(key);
  const [chosen, setChosen] = useState(() => readSelection(key, handed));
  return {
    chosen,
    choose(change: Partial<RouteSelection>) {
      const next = { ...chosen, ...change };
      setChosen(next);
      // At once: the page may be left with it.
      keepChosen(key, next);
    },
  };
}
