/*
 * Builds what a client receives for one stay out of the stored record, the people behind it and
 * its room calendars. stayView gets a calendar for each room and folds them into one with
 * bestNights. It then shapes both the rooms and the whole stay through the same calendarView. A
 * night counts as free solely in the state OPEN, and prices are worked in cents until they are
 * turned into display values. Hotels get the descriptive fields but no price or calendar.
 */
import { daysFrom, todayInChina } from '#core/calendarDay.ts';
import { formatMoney, fromCents } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { countsFor } from '../orders/orders.ts';
import { type Person, personOf } from '../people/people.ts';
import { basePriceOf, type CalendarNight, roomCalendar } from './calendar.ts';
import { IMAGE_SLOTS, type ImageSlot, isHotel, type Stay, sellerIdOf } from './stays.ts';

/**
 * LOCKED, BOOKED and KEPT_FOR_ROUTE share the client status LOCKED and differ by label and extra
 * flag. The Record type makes a new calendar state fail type checking until it has an entry here.
 */
const NIGHT_STATES: Record<CalendarNight['state'], Fields> = {
  OPEN: { status: 'AVAILABLE', statusLabel: '可订' },
  CLOSED: { status: 'UNAVAILABLE', statusLabel: '未开放' },
  LOCKED: { status: 'LOCKED', statusLabel: '已锁房' },
  OCCUPIED: { status: 'OCCUPIED', statusLabel: '已入住', travelHoldLocked: true },
  BOOKED: { status: 'LOCKED', statusLabel: '已被预订', travelHoldLocked: true },
  KEPT_FOR_ROUTE: { status: 'LOCKED', statusLabel: '已留给旅行', routePriorityLocked: true },
};

const isOpen = ({ state }: CalendarNight) => state === 'OPEN';

function calendarView(nights: CalendarNight[]): Fields {
  // The next available date is the first open night in the order given, so the nights must arrive
  // by ascending date. With no open night, or no nights at all, it is null.
  return {
    calendarWindow: nights.map(({ date, state, priceCents }) => ({
      date,
      ...NIGHT_STATES[state],
      priceValue: fromCents(priceCents),
      price: formatMoney(fromCents(priceCents)),
    })),
    nextAvailableDate: nights.find(isOpen)?.date ?? null,
  };
}

/** Each night as the cheapest room that is free then offers it. */
function bestNights(calendars: CalendarNight[][]): CalendarNight[] {
  // The fold has no initial value and would throw on an empty list, so a stay needs at least one
  // room. That goes for hotels too, because stayView works out tonight before it looks at the
  // type.
  return calendars.reduce((best, nights) =>
    best.map((night, index) => {
      // Nights are paired by position, not by date, so the calendars must have been made for the
      // same days in the same order.
      const other = nights[index] as CalendarNight;
      // With room A closed, B open at 30000 cents and C open at 25000, B replaces A and C then
      // replaces B. A tie keeps the earlier room. If no room is open, the first room's night
      // stays, with its state and price.
      return isOpen(other) && (!isOpen(night) || other.priceCents < night.priceCents) ? other : night;
    }),
  );
}

/** A stay as travellers see it, in lists, on its page and inside routes. */
export function stayView(world: World, stay: Stay, days = daysFrom(todayInChina(), 30), viewer?: Person): Fields {
  const { id, facts, images, rooms, tags } = stay;
  const host = personOf(world, stay.hostId);
  // Without a principalId the seller is the host, so the principal block below then describes the
  // host.
  const seller = personOf(world, sellerIdOf(stay));
  // A slot without a picture yields an empty list and drops out, so the result has no gaps and
  // keeps the order of the slots.
  const picturesIn = (slots: readonly ImageSlot[]) => slots.flatMap((slot) => images[slot] ?? []);
  const calendars = rooms.map((room) => roomCalendar(world, stay, room, days, countsFor(id, viewer)));
  // Tonight is calculated separately because the caller chooses the days, which may not start
  // today or include it.
  const [tonight] = bestNights(
    rooms.map((room) => roomCalendar(world, stay, room, [todayInChina()], countsFor(id, viewer))),
  );
  const roomViews = rooms.map((room, index) => ({
    id: room.id,
    propertyId: id,
    name: room.name,
    summary: room.summary,
    coverImage: room.coverImage,
    basePriceValue: fromCents(basePriceOf(stay, room)),
    ...calendarView(calendars[index] ?? []),
  }));

  // The facts go out whole as intakeTemplate, so whatever is added to StayFacts reaches
  // travellers, while the host's notes are left out. For a hotel the last spread is of false and
  // adds nothing.
  return {
    id,
    habitatPropertyId: id,
    sourceType: stay.sourceType,
    isDisplayOnlyHotel: isHotel(stay),
    supplierName: stay.supplierName,
    name: facts.name,
    summary: facts.summary,
    capacityLabel: facts.capacityLabel,
    maxGuests: stay.maxGuests,
    bookingNotice: facts.bookingNotice,
    intakeTemplate: facts,
    effectiveCopySlots: stay.copySlots,
    coverImage: images.coverHero,
    gallery: picturesIn(IMAGE_SLOTS.slice(1)),
    tags,
    village: { name: facts.villageName, location: facts.locationLabel },
    hostUserId: host.id,
    principal: {
      id: seller.id,
      nickname: seller.profile.nickname,
      avatar: seller.profile.avatar,
      bio: seller.profile.bio,
      principalProfile: {
        experienceProofs: [host.profile.backgroundImage, ...picturesIn(['courtyardOrArrival'])].filter(Boolean),
        localSceneryMediaUrls: picturesIn(['windowOrLandscape', 'surroundingEnvironment', 'nightAtmosphere']),
      },
    },
    ...(!isHotel(stay) && {
      basePriceValue: fromCents(stay.basePriceCents),
      todayStatusLabel: tonight && isOpen(tonight) ? '今夜可订' : '今夜不可订',
      bookableHabitats: rooms.length > 1 ? roomViews : [],
      availableHabitatCount: calendars.filter((nights) => nights.some(isOpen)).length,
      ...calendarView(bestNights(calendars)),
    }),
  };
}
