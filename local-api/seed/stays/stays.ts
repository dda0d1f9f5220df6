/*
 * Turns written-down lodgings into stays with rooms, pictures and a calendar of nights, and
 * appends the unlisted ones. `stayOf` builds the stay, `roomsOf` its rooms, and `nightsOf` each
 * room's calendar with `stateOf` choosing the state of a night. A lodging's position in the joined
 * list of homestays and hotels shifts its calendar and its dates, so inserting one changes those
 * that follow.
 */
import { addDays, todayInChina, weekdayOf } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { pictureOf } from '../../pictures/addresses.ts';
import type { ImageSlot, Night, Room, Stay } from '../../records/stays/stays.ts';
import { daysAgo } from '../daysAgo.ts';
import { HOMESTAYS } from './homestays.ts';
import { HOTELS } from './hotels.ts';
import type { Lodging } from './lodging.ts';
import { unlistedStays } from './unlisted.ts';

/**
 * The length of each calendar, counted from the first open night and not from today.
 */
const OPEN_NIGHTS = 180;

/**
 * Goes to homestays; a stay with a hotel gets an empty policy text.
 */
const CANCELLATION =
  '入住前 7 天（含）取消，全额退款；入住前 3 至 6 天取消，退还房款的一半；此后取消不退款。\n改期请提前 3 天联系主人，有空房即可免费改一次。因天气或道路中断无法抵达的，全额退款。';

/** The slots in which a lodging lists its pictures. */
const SLOTS: ImageSlot[] = [
  'coverHero',
  'roomInteriorMain',
  'courtyardOrArrival',
  'roomInteriorDetail',
  'windowOrLandscape',
  'surroundingEnvironment',
  'nightAtmosphere',
];

/**
 * A night is named after the day on which it begins, so Friday and Saturday count.
 */
const isWeekendNight = (day: string) => [5, 6].includes(weekdayOf(day));

/** Every three weeks other guests have two nights, a route has two and the host keeps one; the first days are free. */
function stateOf(night: number, shift: number): Night['state'] {
  // The -1 matches no case below and leaves the first five nights open. With shift 0, nights 7 and
  // 8 are booked and again 28 and 29; with shift 2 the booking falls on nights 5 and 6.
  const turn = night < 5 ? -1 : (night + shift) % 21;
  if (turn === 7 || turn === 8) return 'BOOKED';
  if (turn === 15 || turn === 16) return 'KEPT_FOR_ROUTE';
  return turn === 20 ? 'LOCKED' : 'OPEN';
}

function nightsOf({ opensIn = 0, weekendExtra = 0 }: Lodging, price: number, shift: number): Room['nights'] {
  // Night 0 is the first open night, so the free days at the start also move with `opensIn`.
  const firstNight = addDays(todayInChina(), opensIn);
  const nights = Array.from({ length: OPEN_NIGHTS }, (_, night) => {
    const day = addDays(firstNight, night);
    const extra = isWeekendNight(day) ? weekendExtra : 0;
    // Only a weekend night with a surcharge is marked as having its own price; the rest carry the
    // room's usual one.
    return [day, { state: stateOf(night, shift), priceCents: toCents(price + extra), hasOwnPrice: extra > 0 }];
  });
  return Object.fromEntries(nights);
}

function roomsOf(id: string, lodging: Lodging, position: number): Room[] {
  const { price, rooms } = lodging;
  // A lodging without separate rooms is its own single room under the stay's id. Without a price
  // its calendar stays empty.
  if (!rooms) return [{ id, nights: price ? nightsOf(lodging, price, position * 2) : {} }];
  // The shift staggers the calendars: the second room of the stay at position 3 gets 6 + 4 = 10,
  // so its first booking is on nights 18 and 19. A room without its own price takes the lodging's
  // and has no extra; one at 468 in a lodging at 368 has an extra of 100 yuan.
  return rooms.map((room, index) => ({
    id: `${id}-${index + 1}`,
    name: `${lodging.name} · ${room.name}`,
    summary: room.summary,
    coverImage: pictureOf(...room.picture),
    extraCents: room.price && toCents(room.price) - toCents(price ?? 0),
    nights: nightsOf(lodging, room.price ?? price ?? 0, position * 2 + index * 4),
  }));
}

function stayOf(lodging: Lodging, position: number): Stay {
  const { hostId, hotel, name, summary, guests, arrival, boundary, notice, copy } = lodging;
  const id = hotel?.id ?? `stay-${hostId}`;
  // Pictures are matched to slots by order alone. There are seven slots, and an eighth picture
  // would land under the key "undefined".
  const images = Object.fromEntries(lodging.pictures.map((picture, index) => [SLOTS[index], pictureOf(...picture)]));
  return {
    id,
    sourceType: hotel ? 'LOCAL_HOTEL_SUPPLIER' : 'HOST_HABITAT',
    hostId,
    supplierName: hotel?.supplierName,
    commerceStatus: 'PUBLISHED',
    publishedAt: daysAgo(position * 7 + 60),
    updatedAt: daysAgo(position + 2),
    status: 'AVAILABLE',
    basePriceCents: toCents(lodging.price ?? 0),
    maxGuests: guests,
    facts: {
      name,
      summary,
      spaceType: lodging.space,
      capacityLabel: `每间可住 ${guests} 人`,
      roomFacts: lodging.inside,
      environmentFacts: lodging.outside,
      locationLabel: lodging.place,
      villageName: lodging.village,
      checkInTime: '14:00 以后',
      checkOutTime: '12:00 以前',
      arrivalNote: arrival,
      hostingBoundary: boundary,
      bookingNotice: notice,
      cancellationPolicy: hotel ? '' : CANCELLATION,
    },
    copySlots: {
      hero: { habitatTitle: name, habitatSubtitle: copy.subtitle, heroIntro: copy.intro },
      stay: { stayAtmosphere: copy.quote, spaceNarrative: copy.space },
      host: { hostStory: copy.host, hostingBoundary: boundary },
      place: { regionContext: copy.where, landscapeCue: copy.around },
    },
    images: { ...images, exteriorOverview: images.coverHero },
    tags: lodging.tags,
    rooms: roomsOf(id, lodging, position),
  };
}

/** Their calendars start today, whenever that is. */
export const seedStays = (): Stay[] => [...[...HOMESTAYS, ...HOTELS].map(stayOf), ...unlistedStays()];
