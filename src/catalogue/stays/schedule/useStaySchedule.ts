/*
 * Holds the state behind the schedule page: the chosen dates and room, the loaded months and the
 * quote made from them. The stored or handed selection seeds that state once; from then on each
 * render derives view, room, calendars and quote anew. Changes flow back into the stored selection
 * through an effect, so the choice outlives the page. Booking stores it once more under the booked
 * id before navigating.
 */
import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { buildHabitatDetail } from '#catalogue/stays/habitat/habitatDetail.ts';
import { nightsFrom, quoteStay } from '#catalogue/stays/selection/stayQuote.ts';
import { readStaySelection, staySelectionKey, writeStaySelection } from '#catalogue/stays/selection/staySelection.ts';
import { habitatPath, stayBookingPath } from '#catalogue/stays/stayPaths.ts';
import { type Day, todayInChina } from '#core/calendarDay.ts';
import { buildReturnState, goBackToReturnTarget, returnToPage } from '#core/navigation.ts';
import { useHandedChoice, useOffer } from '#core/orders/useOffer.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import { ownState, withOwner } from '#core/session/ownState.ts';
import {
  type StorefrontScope,
  storefrontScopeQuery,
  storefrontScopeState,
} from '#records/storefront/storefrontScope.ts';
import { useConsultation } from '#social/useConsultation.ts';
import { calendarOfMonth, mergeCalendars, type StayDates, stayDay } from './stayCalendar.ts';
import { useStayMonths } from './useStayMonths.ts';

/**
 * Taken from what the hook returns, so a field added there reaches the sections without a second
 * declaration.
 */
export type StaySchedule = ReturnType<typeof useStaySchedule>;

/** For one stay and scope: the screen starts anew when either changes. */
export function useStaySchedule(id: string, scope: StorefrontScope) {
  const location = useLocation();
  const navigate = useNavigate();
  const { consult } = useConsultation();
  const key = staySelectionKey(id, scope);
  // Read once, so that the days on offer don't shift under a visitor whose page stays open past
  // midnight.
  const [today] = useState(todayInChina);
  useOffer(key);
  const handed = useHandedChoice();
  const [initial] = useState(() => readStaySelection(key, handed));
  const [{ bookingDraft }] = useState(() => ownState(location.state));
  const [dates, setDates] = useState<StayDates>(initial);
  const [roomId, setRoomId] = useState(initial.selectedHabitatId);
  // Gets the initial selection, not the current dates: it only decides which months are shown
  // first, and later taps must not move them.
  const { months, ...loading } = useStayMonths(id, scope, initial, today);
  const { checkInDate, checkOutDate } = dates;

  // The first month's answer alone describes the stay. If it is null there is no view, whatever
  // the later months hold.
  const stay = months[0]?.detail;
  const view = stay ? buildHabitatDetail(stay, checkInDate) : null;
  // An empty or unknown roomId falls back to the first room. Its id is then stored during this
  // render, and the next one finds the room by that id, so the update doesn't repeat.
  const room = view?.bookableHabitats.find((candidate) => candidate.id === roomId) ?? view?.bookableHabitats[0];
  // The order of the rooms follows the check-in; the one that was first must stay chosen.
  if (room && room.id !== roomId) setRoomId(room.id);

  // Keeps the order of months, since dayAt looks its entries up by the same index. The quote needs
  // the merged list instead, because a stay may cross from one month into the next.
  const calendars = months.map((month) => calendarOfMonth(month, roomId, checkInDate));
  const calendar = nightsFrom(today, mergeCalendars(calendars));
  const quote = quoteStay(calendar, checkInDate, checkOutDate);

  const { guestCount } = initial;
  // A quoted total of 0 is a real total and is kept; only null falls back to the earlier one.
  const total = quote.total ?? initial.total;
  // The dependencies are plain values, so a render that changes none of them writes nothing.
  // Without a check-in nothing is written here, and what was stored before stays.
  useEffect(() => {
    const selection = { checkInDate, checkOutDate, selectedHabitatId: roomId, guestCount, total };
    if (checkInDate) writeStaySelection(key, selection);
  }, [key, checkInDate, checkOutDate, roomId, guestCount, total]);

  const scopeQuery = storefrontScopeQuery(scope);
  const stayPath = habitatPath(id) + scopeQuery;
  const chosen = { checkInDate, checkOutDate, selectedHabitatId: roomId };

  // Doesn't look at isReady itself; the caller must keep the button disabled until then. A room
  // with a propertyId is booked under that id, while calendarStayId still names the stay whose
  // calendar was used. Fields in `extra` win over the others.
  function book(extra: ServerRecord = {}) {
    const target = room?.propertyId || id;
    // The booking page lets what is stored under its own id win, however old that is.
    writeStaySelection(staySelectionKey(target, scope), { ...chosen, guestCount, total });
    const handed = { bookingDraft, ...chosen, guestCount, calendarStayId: id, ...extra };
    const state = buildReturnState(location, storefrontScopeState(scope, withOwner(handed)));
    navigate(stayBookingPath(target) + scopeQuery, { state });
  }

  return {
    ...loading,
    view,
    room,
    dates,
    quote,
    isReady: !loading.isLoading && !quote.error,
    months: months.map(({ month }, index) => ({
      month,
      // The day's own month says whether its night is open; the merged nights decide whether a
      // stay can end on it.
      dayAt(day: Day) {
        const entry = calendars[index]?.find(({ date }) => date === day);
        return stayDay(day, entry, { calendar, dates, today });
      },
    })),
    routeId: stay?.route.id ?? '',
    setDates,
    // Writes at once because the effect skips a selection without a check-in, and a room chosen
    // before any date would be lost. The dates are kept; if the new room isn't free on them, the
    // quote turns to an error.
    chooseRoom(room: string) {
      setRoomId(room);
      writeStaySelection(key, { ...chosen, selectedHabitatId: room, guestCount, total });
    },
    book,
    consult: () => consult('platform'),
    goBack: () => goBackToReturnTarget(navigate, location, stayPath),
    returnToStay: () =>
      returnToPage(navigate, [stayPath, habitatPath(id, true) + scopeQuery], {
        state: storefrontScopeState(scope, { selectedDate: checkInDate, ...chosen }),
      }),
  };
}
