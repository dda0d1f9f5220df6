/*
 * Turns a short table of bookings into full orders for one host's two rooms. Every date is counted
 * from today in China, so the past stays remain past and the coming ones ahead whenever the seed
 * is built. A row's stage decides whether payment and settlement exist, and its position gives the
 * order its id and number.
 */
import { addDays, dayInChina, daysFrom, todayInChina } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { pictureOf } from '../../pictures/addresses.ts';
import type { Order, Stage } from '../../records/orders/orders.ts';
import { daysAgo } from '../daysAgo.ts';

/**
 * Prices are in yuan a night. The ids have the form that `roomsOf` in the stays seed gives to the
 * rooms of a stay, and they go into the night holds.
 */
const ROOMS = {
  pomegranate: { id: 'stay-duan-ruoxi-1', title: '六缸小院 · 石榴屋', price: 368, cover: pictureOf('bedroom', 'dawn') },
  lakeView: { id: 'stay-duan-ruoxi-2', title: '六缸小院 · 望海阁', price: 468, cover: pictureOf('bedroom', 'indigo') },
};

type Booking = [
  buyerId: string,
  guest: string,
  room: keyof typeof ROOMS,
  arrivesInDays: number,
  nights: number,
  /** Without one it is unpaid. */
  stage?: Stage,
];

/**
 * A negative arrival lies in the past. Those rows must also have ended by today, since they count
 * as delivered: -5 with 3 nights ended two days ago.
 */
const BOOKINGS: Booking[] = [
  ['user-xiaoman', '何小满', 'pomegranate', 24, 2],
  ['user-mumian', '林木棉', 'lakeView', 27, 2, 'READY_FOR_FULFILLMENT'],
  ['user-banben-shu', '周书言', 'pomegranate', -5, 3, 'OBSERVATION_PERIOD'],
  ['user-zhoumo-kanhai', '陈海宁', 'lakeView', -19, 2, 'SETTLED'],
  ['user-shanli-laixin', '吴一山', 'pomegranate', -33, 4, 'SETTLED'],
];

function bookingOf([buyerId, guest, roomName, arrivesInDays, nights, stage]: Booking, index: number): Order {
  const room = ROOMS[roomName];
  const startDate = addDays(todayInChina(), arrivesInDays);
  const isOver = arrivesInDays < 0;
  // A past stay was booked a week before arrival: arriving at -5 gives 7 + 5 = 12 days ago. Coming
  // ones are recent, 0 and 0.2 days for the first two rows.
  const createdAt = daysAgo(isOver ? 7 - arrivesInDays : index / 5);
  const id = `guest-${index + 1}`;
  // A coming booking is TO_SHIP if it has a stage and PENDING_PAY if not, and the time to pay ends
  // 24 hours after creation. Two nights at 368 yuan come to 736 yuan, held in cents.
  return {
    id: `order-${id}`,
    orderNo: `QT${dayInChina(createdAt).replaceAll('-', '')}${8801 + index}`,
    orderType: 'TRAVEL_HABITAT',
    buyerId,
    sellerId: 'duan-ruoxi',
    productId: 'stay-duan-ruoxi',
    title: room.title,
    cover: room.cover,
    spec: `${nights} 晚 · 2 人`,
    quantity: 1,
    totalCents: toCents(room.price) * nights,
    holds: Object.fromEntries(daysFrom(startDate, nights).map((day) => [`night:${room.id}:${day}`, 1])),
    recipient: { name: guest, phone: `1390000810${index}` },
    metadata: { startDate, endDate: addDays(startDate, nights), nights, guestCount: 2, roomId: room.id },
    createdAt,
    status: isOver ? 'DELIVERED' : stage ? 'TO_SHIP' : 'PENDING_PAY',
    payBy: new Date(Date.parse(createdAt) + 86_400_000).toISOString(),
    stage,
    payments: stage ? [{ id: `pay-${id}`, status: 'SUCCEEDED', paidAt: createdAt }] : [],
    settlement: stage && { status: stage === 'SETTLED' ? 'SETTLED' : 'FROZEN', updatedAt: createdAt },
    shipments: [],
    afterSales: [],
  };
}

/** The guests of the demo host: two parties to come, three that have been. */
export const guestBookings = (): Order[] => BOOKINGS.map(bookingOf);
