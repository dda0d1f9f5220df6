/*
 * Decides which offers can be ordered at a given moment, at what price, and with which words the
 * page says so. `bookableOffers` is the core: it joins an offer to its session and applies the
 * checks of price, status, stock and time, and the next session, the lowest bookable price and the
 * booking state are derived from its result. The moment `now` is in milliseconds and is handed
 * down through the calls, so that one answer rests on one instant. Nothing is stored, and the
 * product passed in is not changed.
 */
import { type Day, dayInChina } from '#core/calendarDay.ts';
import {
  isPerformance,
  isTradeClosed,
  isTravel,
  type ProductOffer,
  type ProductSession,
  type ProductSnapshot,
} from './productSnapshot.ts';

type TimeField = 'startsAt' | 'endsAt' | 'bookingDeadlineAt';
type SessionTimes = { [Field in TimeField]?: string | null };
type Bookable = Pick<ProductSnapshot, 'categoryCode' | 'sessions' | 'offers'>;

/** Null when there is none, NaN when it is no time. */
export const sessionTimeValue = (time: string | null | undefined): number | null =>
  time?.trim() ? Date.parse(time) : null;

/**
 * Categories that are not listed here get the general word for a start.
 */
const START_WORDS: Record<string, string> = { TRAVEL_DOMESTIC: '出发时间', PERFORMANCE_LIVE: '演出开始时间' };

/** What is wrong with each time of a session; a time that is left out is not wrong. */
export function validateSessionTimes(session: SessionTimes, categoryCode = ''): { [Field in TimeField]?: string } {
  const start = sessionTimeValue(session.startsAt);
  const end = sessionTimeValue(session.endsAt);
  const deadline = sessionTimeValue(session.bookingDeadlineAt);
  const startWord = START_WORDS[categoryCode] ?? '开始时间';
  // Spreading `false` adds nothing, so only the faults become keys. A comparison with NaN is
  // false, so an unreadable time gets its own message and no second one about order: with a start
  // of "x", the end is not compared.
  return {
    ...(Number.isNaN(start) && { startsAt: `请选择有效的${startWord}。` }),
    ...(Number.isNaN(end) && { endsAt: '请选择有效的结束时间。' }),
    ...(Number.isNaN(deadline) && { bookingDeadlineAt: '请选择有效的预约截止时间。' }),
    ...(start !== null && end !== null && end <= start && { endsAt: `结束时间必须晚于${startWord}。` }),
    ...(start !== null &&
      deadline !== null &&
      deadline >= start && { bookingDeadlineAt: `预约截止必须早于${startWord}，不能晚于或等于${startWord}。` }),
  };
}

export const hasSessionTimeErrors = (session: SessionTimes, categoryCode = '') =>
  Object.keys(validateSessionTimes(session, categoryCode)).length > 0;

export function isSessionOpen(session: ProductSession | null | undefined, now = Date.now()): boolean {
  // Without the check of `now`, a value of -Infinity would leave every dated session open.
  if (session?.status.toUpperCase() !== 'ACTIVE' || !Number.isFinite(now)) return false;
  const start = sessionTimeValue(session.startsAt);
  const deadline = sessionTimeValue(session.bookingDeadlineAt);
  // An unreadable deadline is NaN and does not count as past here; `bookableOffers` rejects it
  // through `hasSessionTimeErrors`.
  const isPastDeadline = deadline !== null && deadline <= now;
  // A missing or unreadable start fails, as does one equal to `now`. Null places mean no limit, so
  // they are counted as 1.
  return start !== null && start > now && !isPastDeadline && (session.remainingCapacity ?? 1) > 0;
}

/** Those that haven't begun. */
export const comingSessions = ({ sessions }: Pick<ProductSnapshot, 'sessions'>, now = Date.now()) =>
  sessions.filter(({ startsAt }) => !(Date.parse(startsAt) <= now));

export const isInStock = ({ inventory }: ProductOffer) => inventory === null || inventory > 0;

/**
 * A price of 0 counts as not yet set, not as free.
 */
const isPriced = ({ retailPrice }: ProductOffer) => retailPrice !== null && retailPrice > 0;

export function bookableOffers(product: Bookable, now = Date.now()): ProductOffer[] {
  // Other categories need a session only when the offer names one; then that session has to be
  // open for them too.
  const needsSession = isTravel(product) || isPerformance(product);
  function hasOpenSession({ sessionId }: ProductOffer) {
    // An offer that names an unknown session, or none where one is needed, finds nothing here and
    // can't be booked.
    const session = product.sessions.find(({ id }) => id === sessionId);
    return session !== undefined && isSessionOpen(session, now) && !hasSessionTimeErrors(session, product.categoryCode);
  }
  return product.offers.filter(
    (offer) =>
      isPriced(offer) &&
      ['', 'ACTIVE'].includes(offer.status.toUpperCase()) &&
      isInStock(offer) &&
      (needsSession || offer.sessionId ? hasOpenSession(offer) : true),
  );
}

export function nextBookableSession(product: Bookable, now = Date.now()): ProductSession | null {
  // An offer without a session puts the empty text into the set; it matches no session, because
  // `readSession` gives each one an id.
  const offered = new Set(bookableOffers(product, now).map(({ sessionId }) => sessionId));
  const sessions = product.sessions.filter(({ id }) => offered.has(id));
  // `filter` has made a new array, so sorting it in place leaves the order in the product alone.
  return sessions.sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt))[0] ?? null;
}

/** Offers without a price are passed over; of equals, the earlier. */
export function cheapestOffer(offers: readonly ProductOffer[]): ProductOffer | null {
  // A null price has to go before the sort: `Number(null)` is 0 and would come out as the
  // cheapest.
  const priced = offers.filter(({ retailPrice }) => retailPrice !== null);
  return priced.sort((a, b) => Number(a.retailPrice) - Number(b.retailPrice))[0] ?? null;
}

export const lowestPrice = (offers: readonly ProductOffer[]) => cheapestOffer(offers)?.retailPrice ?? null;

export const lowestBookablePrice = (product: Bookable, now = Date.now()) => lowestPrice(bookableOffers(product, now));

export interface BookingState {
  canBook: boolean;
  /** The lowest that can be booked, else the lowest as a reference. */
  price: number | null;
  /**
   * Those that pass `bookableOffers`. The list can be filled even when `canBook` is false, because
   * ordering may be switched off as a whole.
   */
  offers: ProductOffer[];
  label: string;
  priceLabel: string;
  /** Why it can't be booked. */
  message: string;
}

const OPEN = { canBook: true, label: '可预订', priceLabel: '起价', message: '' };
/**
 * For a product that is on sale but has no offer that can be booked at this moment.
 */
const NO_SESSION = {
  canBook: false,
  label: '暂无开放班期',
  priceLabel: '参考价格',
  message: '当前班期报名已截止、名额已满或尚未公布，可咨询后续安排。',
};
const NOT_ON_SALE = {
  canBook: false,
  label: '预订未开放',
  priceLabel: '参考价格',
  message: '当前未开放在线预订，可咨询行程；所示价格仅供参考。',
};

/** No price is named then. */
const NOT_SOLD = { ...NOT_ON_SALE, message: '当前未开放在线预订，可咨询行程。' };

export function resolveBookingState(
  product: Bookable & Pick<ProductSnapshot, 'commerce'>,
  now = Date.now(),
): BookingState {
  const offers = bookableOffers(product, now);
  // This comes before the check of `orderCreationEnabled`, which `readProductSnapshot` also sets
  // to false for closed trade; in the other order a price would be shown.
  if (isTradeClosed(product)) return { ...NOT_SOLD, offers, price: null };
  // With nothing bookable, all offers supply the reference price: an offer of 128 whose session
  // has begun still gives 128, under the label 参考价格.
  const candidates = offers.length > 0 ? offers : product.offers;
  const price = lowestPrice(candidates.filter((offer) => ['', 'ACTIVE'].includes(offer.status) && isPriced(offer)));
  if (!product.commerce.orderCreationEnabled) return { ...NOT_ON_SALE, offers, price };
  return { ...(offers.length > 0 ? OPEN : NO_SESSION), offers, price };
}

/**
 * The day can differ from the one in UTC: 2025-05-31T20:00:00Z gives 1 June. A moment of 0 counts
 * as missing.
 */
export const shanghaiDate = (moment: Date | string | number | null | undefined): Day =>
  moment ? dayInChina(moment) : '';

/** Why the day doesn't fit, or the empty text. A session has one day of departure: that of its start, in China. */
export function checkDepartureDate(
  session: ProductSession | null | undefined,
  offer: ProductOffer | null | undefined,
  departureDate: Day,
): string {
  if (!departureDate) return '请明确选择出发日期。';
  // A missing offer has no session id, so it ends here as well.
  if (!session || offer?.sessionId !== session.id) return '所选日期与旅行规格不一致，请重新选择。';
  // Catches a session that was moved to another day after the buyer had chosen.
  return departureDate === shanghaiDate(session.startsAt) ? '' : '该班期的出发日期已变化，请重新选择。';
}
