/*
 * Assembles what a host sees of their stay: the console with their rights, agreements and
 * settlement, the stay with its facts and images, and a calendar. The calendar joins the nights
 * stored on each room with the orders that hold them, reduces each pair to one state, and then
 * tells a day by the room whose state ranks first. Nothing is stored here, so every view is worked
 * out anew from the world. The console takes its obstacles from the same check that guards handing
 * a stay in, so both give the same reasons.
 */
import { type Day, daysFrom, todayInChina } from '#core/calendarDay.ts';
import { formatYuan, fromCents } from '#core/money.ts';
import { dotted } from '#core/texts.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import {
  bindingAgreementSummary,
  effectiveBindingOf,
  pendingBindingInvitations,
} from '../agreements/bindingInvitations.ts';
import { hasAgreementInForce, hostAgreementSummary } from '../agreements/operatingAgreements.ts';
import { guestsOf } from '../orders/guests.ts';
import { ledgerOf, reconciliationView } from '../orders/ledger.ts';
import { currentOrders, holdsOf, type Order } from '../orders/orders.ts';
import { homeRegionOf, livesIn, type Person, personOf } from '../people/people.ts';
import { basePriceOf, nightKey } from './calendar.ts';
import {
  IMAGE_LABELS,
  missingFactsOf,
  missingImagesOf,
  obstaclesOf,
  REQUIRED_IMAGES,
  rejectionNoteOf,
} from './review.ts';
import { BEFORE_ARRIVAL, hasGuestsAhead } from './roomState.ts';
import { type ImageSlot, isHotel, publicStays, type Room, type Stay, stayOfHost } from './stays.ts';

const COMMERCE_LABELS: Record<Stay['commerceStatus'], string> = {
  DRAFT: '草稿 / 待送审',
  HQ_REVIEWING: '平台审校中',
  REJECTED: '已驳回，待修正',
  PUBLISHED: '已上架',
  OFFLINE: '已下线',
};

const FORBIDDEN_CLAIMS = [
  '不写没有的设施、景观和餐食。',
  '不把民族、民艺、民歌写成一定会有的表演或仪式。',
  '不用“最”“第一”“顶级”这类无法证实的说法。',
];

/** Where the rooms differ, the night is told as the one that stands first here. */
const NIGHT_STATES = {
  OPEN: { status: 'AVAILABLE', statusLabel: '可订' },
  OCCUPIED: { status: 'OCCUPIED', statusLabel: '已入住' },
  PAID: { status: 'LOCKED', statusLabel: '已确认待入住' },
  UNPAID: { status: 'LOCKED', statusLabel: '待支付锁房' },
  LEFT: { status: 'LOCKED', statusLabel: '已提前退房' },
  KEPT_FOR_ROUTE: { status: 'LOCKED', statusLabel: '已留给旅行' },
  LOCKED: { status: 'LOCKED', statusLabel: '已锁房' },
  CLOSED: { status: 'UNAVAILABLE', statusLabel: '未开放' },
};

type NightState = keyof typeof NIGHT_STATES;

/**
 * Relies on the key order of NIGHT_STATES, so moving a row there changes which room a day is told
 * by. With one room OCCUPIED (1) and another LOCKED (6), the day reads as OCCUPIED.
 */
const rankOf = (state: NightState) => Object.keys(NIGHT_STATES).indexOf(state);

/**
 * Combines the night stored on the room with the order that holds it. The checks run from
 * strongest to weakest, so their order matters.
 */
function stateOf(stay: Stay, room: Room, day: Day, booking: Order | undefined): NightState {
  const state = room.nights[day]?.state ?? 'CLOSED';
  // A stored BOOKED counts as paid even when no order holds the night.
  if (state === 'BOOKED') return 'PAID';
  // Without an order the stored state stands. Guests in the house outrank whatever the order says.
  if (!booking || state === 'OCCUPIED') return state;
  // Comes before the product check, so an unpaid journey shows as awaiting payment and not as kept
  // for a route.
  if (booking.status === 'PENDING_PAY') return 'UNPAID';
  if (booking.productId !== stay.id) return 'KEPT_FOR_ROUTE';
  // An order goes on holding the nights it paid for after its guests left early, so past the
  // stages before arrival a night that isn't occupied is told as LEFT.
  return BEFORE_ARRIVAL.includes(booking.stage) ? 'PAID' : 'LEFT';
}

/**
 * The calendar shows at least this many days, even when nothing is open.
 */
const FEWEST_DAYS = 30;
/** As far ahead as a guest's calendar reaches. */
const MOST_DAYS = 365;

/**
 * Works through the whole reach first and cuts it afterwards, because the length of the window
 * depends on the last night that isn't closed.
 */
function calendarView(world: World, stay: Stay): Fields {
  // Those of the stay, and of the journeys that spend a night here.
  const bookings = new Map(
    currentOrders(world).flatMap((order) => Object.keys(holdsOf(order)).map((key) => [key, order])),
  );
  const year = daysFrom(todayInChina(), MOST_DAYS).map((date) => {
    const nights = stay.rooms
      .map((room) => {
        // Orders are indexed by night key, so each room and date needs one lookup instead of a
        // search through all orders. Should two orders hold the same key, the later one in the
        // list is used.
        const booking = bookings.get(nightKey(room, date));
        const state = stateOf(stay, room, date, booking);
        // The name is the part after the last separator, so "A · B" becomes "B". Guests are named
        // only for nights that are paid, occupied or kept for a route; an unpaid order or one
        // whose guests have left shows none.
        return {
          name: room.name?.split(' · ').at(-1) ?? '',
          state,
          priceCents: room.nights[date]?.priceCents ?? basePriceOf(stay, room),
          guests: booking && ['PAID', 'OCCUPIED', 'KEPT_FOR_ROUTE'].includes(state) ? guestsOf(booking) : '',
        };
      })
      .sort((a, b) => rankOf(a.state) - rankOf(b.state) || a.priceCents - b.priceCents);
    // After sorting, the first room speaks for the day, and among rooms of equal rank the cheapest
    // does. The cast relies on the stay having at least one room.
    const [told] = nights as [(typeof nights)[number]];
    return { date, told, nights };
  });
  const lastNight = year.findLastIndex(({ nights }) => nights.some(({ state }) => state !== 'CLOSED'));
  // If the last night that isn't closed has index 44, the window is 45 days; with index 3 it stays
  // 30. When all are closed the index is -1, which also gives 30.
  const days = year.slice(0, Math.max(FEWEST_DAYS, lastNight + 1));
  const tonight = days[0]?.told.state ?? 'CLOSED';
  const isOnSale = stay.status === 'AVAILABLE' && stay.commerceStatus === 'PUBLISHED';
  // Counts nights per room, not days: two rooms awaiting payment on the same date count as 2.
  const count = (wanted: NightState) =>
    days.flatMap(({ nights }) => nights).filter(({ state }) => state === wanted).length;
  // Each day takes its status and price from the room that speaks for it. The label adds rooms in
  // another state or with named guests, so a day on which all rooms are simply open has an empty
  // one.
  return {
    calendarWindow: days.map(({ date, told, nights }) => ({
      date,
      ...NIGHT_STATES[told.state],
      price: formatYuan(fromCents(told.priceCents)),
      lockSourceLabel: nights
        .filter(({ state, guests }) => state !== told.state || guests)
        .map(({ name, state, guests }) => dotted(name && name + NIGHT_STATES[state].statusLabel, guests))
        .join('；'),
    })),
    todayStatusLabel: `今夜${isOnSale ? NIGHT_STATES[tonight].statusLabel : '不可订'}`,
    lockSummary: {
      pendingPaymentLocks: count('UNPAID'),
      confirmedStayLocks: count('PAID'),
      routeLocks: count('KEPT_FOR_ROUTE'),
    },
  };
}

const userOf = ({ id, profile }: Person) => ({ id, nickname: profile.nickname, locationLabel: profile.locationLabel });

function managerOf(world: World, hostId: string) {
  const binding = effectiveBindingOf(world, hostId);
  return {
    managementModeLabel: binding ? '主理人协作' : '独立经营',
    managerUser: binding && userOf(personOf(world, binding.principalId)),
  };
}

function cardView(world: World, { id, hostId, facts, images, basePriceCents }: Stay): Fields {
  return {
    id,
    name: facts.name,
    summary: facts.summary,
    capacityLabel: facts.capacityLabel,
    coverImage: images.coverHero,
    basePrice: formatYuan(fromCents(basePriceCents)),
    village: { name: facts.villageName },
    hostUser: userOf(personOf(world, hostId)),
    ...managerOf(world, hostId),
  };
}

/** A stay as its host sees it. */
export function hostStayView(world: World, stay: Stay): Fields {
  const { status, notes, facts, copySlots, images, commerceStatus } = stay;
  const { submittedAt, publishedAt, unpublishedAt, updatedAt } = stay;
  // Only the required slots decide readiness, while imageReadyCount counts every filled slot, so a
  // stay can have several images and still not be ready.
  const hasRequiredImages = missingImagesOf(stay).length === 0;
  return {
    ...cardView(world, stay),
    status,
    notes,
    basePriceValue: fromCents(stay.basePriceCents),
    intakeTemplate: facts,
    copySlots,
    effectiveCopySlots: copySlots,
    missingFields: missingFactsOf(stay),
    forbiddenClaims: FORBIDDEN_CLAIMS,
    imageSlotList: (Object.keys(IMAGE_LABELS) as ImageSlot[]).map((key) => ({
      key,
      slotKey: key,
      label: IMAGE_LABELS[key],
      required: REQUIRED_IMAGES.includes(key),
      status: images[key] ? 'READY' : 'EMPTY',
      sourceUrl: images[key],
      finalUrl: images[key],
    })),
    imageReadyCount: Object.values(images).filter(Boolean).length,
    requiredImageSlotsReady: hasRequiredImages,
    presentationReady: hasRequiredImages,
    ...calendarView(world, stay),
    commerceStatus,
    commerceStatusLabel: COMMERCE_LABELS[commerceStatus],
    commerceSummary: {
      status: commerceStatus,
      statusLabel: COMMERCE_LABELS[commerceStatus],
      reviewNote: rejectionNoteOf(stay),
    },
    submittedAt,
    publishedAt,
    unpublishedAt,
    updatedAt,
  };
}

/**
 * The stay itself is the host's from their agreement on. A principal they are bound to takes over what is on sale;
 * until it is, only the host can hand it in. Who has paid is received even after the agreement has ended.
 */
export function hostRightsOf(world: World, host: Person) {
  const isInForce = hasAgreementInForce(world, host, 'HOST');
  const stay = stayOfHost(world, host.id);
  // Without a stay, commerceStatus is undefined and so not PUBLISHED, which leaves
  // canManageCommerce true. Guests ahead are looked up only when the agreement isn't in force.
  return {
    canCreate: isInForce && !stay,
    canManageFacts: isInForce,
    canManageImages: isInForce,
    canManageRoomState: isInForce || (stay !== undefined && hasGuestsAhead(world, stay)),
    canManageCommerce: stay?.commerceStatus !== 'PUBLISHED' || !effectiveBindingOf(world, host.id),
  };
}

export function hostConsoleView(world: World, host: Person): Fields {
  const stay = stayOfHost(world, host.id);
  const binding = effectiveBindingOf(world, host.id);
  const { managementModeLabel, managerUser } = managerOf(world, host.id);
  const blockedReasons = obstaclesOf(world, host.id, stay);
  const province = homeRegionOf(host)?.provinceCode;
  // The fields that depend on a binding are spread in only when there is one. The regional list
  // leaves out the host's own stay and hotels.
  return {
    user: {
      ...userOf(host),
      territoryCode: host.profile.territoryCode,
      storefrontMode: binding ? 'PRINCIPAL_MANAGED' : 'SELF_OPERATED',
    },
    myHabitats: stay ? [hostStayView(world, stay)] : [],
    managementState: {
      ...hostRightsOf(world, host),
      managementModeLabel,
      hostStatus: binding ? 'BOUND' : 'WAITING_MATCH',
      ...(binding && {
        managementNotice: '已与主理人完成合作备案，房态与接待仍由你自己打理。',
        transferRule: '上架前由你自己送审，上架后的经营与对账交由主理人；解除绑定后回到独立经营。',
        village: { name: binding.villageName, location: host.profile.locationLabel, chief: managerUser },
      }),
    },
    agreementSummary: hostAgreementSummary(world, host),
    bindingAgreementSummary: bindingAgreementSummary(world, host),
    pendingBindingInvitations: pendingBindingInvitations(world, host),
    submitReadiness: { ready: blockedReasons.length === 0, blockedReasons },
    settlementSummary: reconciliationView(ledgerOf(world, host.id)),
    regionalHabitats: publicStays(world)
      .filter((other) => other !== stay && !isHotel(other) && livesIn(personOf(world, other.hostId), province))
      .map((other) => cardView(world, other)),
  };
}
