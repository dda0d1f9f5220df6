import { useState } from 'react';
import type { Habitat } from '#catalogue/stays/habitat/habitat.ts';
import { loadHabitat } from '#catalogue/stays/habitat/habitatApi.ts';
import { addMonths, type Day, isDay, type Month, monthOf } from '#core/calendarDay.ts';
import { useServerData } from '#core/data/useServerData.ts';
import type { StorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { firstMonthCount, type LoadedMonth, MOST_MONTHS, type StayDates } from './stayCalendar.ts';

const MONTH_DAYS = 35;
const STEP = 2;

/** The months on show, of one stay and scope. They stay while more are loaded; a failure takes them all away. */
export function useStayMonths(id: string, scope: StorefrontScope, chosen: StayDates, today: Day) {
  const { copy } = useI18n();
  const thisMonth = monthOf(today);
  const [first, setFirst] = useState(isDay(chosen.checkInDate) ? monthOf(chosen.checkInDate) : thisMonth);
  const [count, setCount] = useState(firstMonthCount(chosen));
  const [known] = useState(() => new Map<Month, Habitat | null>());

  async function loadMonth(month: Month): Promise<LoadedMonth> {
    if (!known.has(month))
      known.set(month, await loadHabitat(id, scope, { startDate: `${month}-01`, days: MONTH_DAYS }));
    return { month, detail: known.get(month) ?? null };
  }
  const read = useServerData(
    [first, count],
    () => Promise.all(Array.from({ length: count }, (_, index) => loadMonth(addMonths(first, index)))),
    { failure: copy.habitatSchedule.loadFailed, isPublic: true },
  );

  const grow = (months: number) => setCount(Math.min(MOST_MONTHS, count + months));
  function showEarlier() {
    const step = addMonths(first, -STEP) < thisMonth ? 1 : STEP;
    setFirst(addMonths(first, -step));
    grow(step);
  }

  return {
    months: (read.status === 'loading' ? read.previous : read.data) ?? [],
    isLoading: read.status === 'loading',
    error: read.message,
    reload: read.reload,
    showLater: count < MOST_MONTHS ? () => grow(STEP) : null,
    // The calendar opens at the month chosen before; without this, the months up to it would be lost for the whole visit.
    showEarlier: first > thisMonth ? showEarlier : null,
  };
}
