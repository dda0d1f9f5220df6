/*
 * Gathers what a layout of a stay's page needs: the view data, the room on show, and the handlers
 * for dates, rooms, help and booking. The room on show is worked out on each render from the room
 * id in state and the rooms that buildHabitatDetail returns for the preferred date. A chosen room
 * is also written to the stay selection, under a key made from id and scope. What booking does
 * depends on whether a route led here and on whether the stay can be booked at all.
 */
import { useMemo, useState } from 'react';
import { type Habitat, hostIdOf } from '#catalogue/stays/habitat/habitat.ts';
import { buildHabitatDetail } from '#catalogue/stays/habitat/habitatDetail.ts';
import { stayRuleRows } from '#catalogue/stays/selection/stayRules.ts';
import { readStaySelection, staySelectionKey, writeStaySelection } from '#catalogue/stays/selection/staySelection.ts';
import { habitatPath, habitatSchedulePath, stayBookingPath } from '#catalogue/stays/stayPaths.ts';
import { useOffer } from '#core/orders/useOffer.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { isCommerceDisabled, isUgcDisabled } from '#platform/surface.ts';
import { storefrontScopeQuery, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useConsultation } from '#social/useConsultation.ts';
import { useFavorite } from '#social/useFavorite.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { useStayWays } from './useStayWays.ts';

/** What a layout of the stay's page is given. */
export type StayPage = ReturnType<typeof useStayPage>;

export interface StayPageInputs {
  id: string;
  stay: Habitat;
  selectedDate: string;
  selectedHabitatId: string;
}

export function useStayPage({ id, stay, selectedDate, selectedHabitatId }: StayPageInputs) {
  const words = useI18n().copy.habitatDetail;
  const scope = useStorefrontScope();
  const ways = useStayWays(id);
  const viewerId = useAuthStore((session) => session.user?.id);
  // The prop gives just the starting value; a later change of selectedDate doesn't reach this
  // state.
  const [preferredDate, onDate] = useState(selectedDate);
  const key = staySelectionKey(id, scope);
  useOffer(key);
  const staySelection = readStaySelection(key);
  // A room already in the stored selection goes before the one handed in by the previous page.
  const [roomId, setRoomId] = useState(staySelection.selectedHabitatId || selectedHabitatId);

  const data = useMemo(() => buildHabitatDetail(stay, preferredDate), [stay, preferredDate]);
  const rooms = data.bookableHabitats;
  // An id that matches no room falls back to the first. The code below reads activeHabitat
  // unchecked and so relies on at least one room; habitat.test.ts shows that a stay listing none
  // still gets one.
  const activeHabitat = rooms.find((room) => room.id === roomId) ?? rooms[0];

  const { favorite, toggle } = useFavorite({
    targetType: 'HABITAT',
    targetId: id,
    url: habitatPath(id) + storefrontScopeQuery(scope),
    title: data.name,
    desc: data.location,
    img: data.heroImages[0],
  });

  const { consult } = useConsultation(words.consultUnavailable);
  function onSupport() {
    const otherUserId = hostIdOf(stay);
    if (isUgcDisabled()) consult('platform');
    else if (otherUserId && otherUserId !== viewerId) consult({ otherUserId });
    else browserFeedback.alert(words.consultUnavailable);
  }

  // A route id means that the stay is seen as part of a route, and onBooking then leads back there
  // before it looks at anything else.
  const reference = Boolean(ways.routeId);
  const displayOnly = data.isDisplayOnlyHotel;
  const noCommerceMode = isCommerceDisabled();
  function onRoom(room: string) {
    setRoomId(room);
    // The calendar and the booking page read it before what this page hands over.
    writeStaySelection(key, { ...staySelection, selectedHabitatId: room });
  }
  // The room's own start date goes before the wished one. If 2025-06-01 is wished but the room is
  // first free on 2025-05-01, the next page is handed 2025-05-01.
  const chosen = {
    selectedDate: activeHabitat.selectedStartDate || preferredDate,
    selectedHabitatId: activeHabitat.id,
  };

  // A stay that can't be booked here turns the action into a request for help. A bookable room
  // without a start date does nothing.
  function onBooking() {
    if (reference) ways.returnToRoute();
    else if (displayOnly || noCommerceMode) onSupport();
    else if (activeHabitat.selectedStartDate) {
      ways.visit(stayBookingPath(id), { routeId: stay.route.id, routeTitle: data.routeTitle, ...chosen });
    }
  }

  return {
    stay,
    data,
    rooms,
    activeHabitat,
    preferredDate,
    reference,
    displayOnly,
    noCommerceMode,
    favorite,
    staySelection,
    stayRules: stayRuleRows(stay),
    roomFacts: stay.intakeTemplate.roomFacts,
    stayLocation: stay.intakeTemplate.locationLabel,
    onDate(date: string) {
      // The date orders the rooms anew; the one on show stays chosen.
      setRoomId(activeHabitat.id);
      // This calls the state setter from above, not the method around it: a method's name isn't in
      // scope in its own body.
      onDate(date);
    },
    onRoom,
    onBack: ways.goBack,
    onFavorite: toggle,
    onSupport,
    onGallery: ways.openGallery,
    onSchedule: () => ways.visit(habitatSchedulePath(id), chosen),
    onBooking,
  };
}
