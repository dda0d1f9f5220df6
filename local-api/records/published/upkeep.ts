/*
 * Applies a supplier's changes of sales state, price, schedule, places and session status directly
 * to the records, with no new version. `changeAvailability` picks the change from the body: a
 * price is written at once, while a session change is checked by its own function, which returns
 * the fields to write. Prices, stock and session fields go to the given version and to those newer
 * than it. Checks come before writes, so a refused change leaves the records as they were.
 */
import { validateSessionTimes } from '#catalogue/published/product/bookingRules.ts';
import { toCents } from '#core/money.ts';
import { conflict, type Fields, invalid, notFound } from '../../replies.ts';
import type { World } from '../../world.ts';
import { heldCount } from '../orders/orders.ts';
import { recordsIn, requireCount, timeOf } from './content.ts';
import {
  type Publication,
  placesLeft,
  type Session,
  type Sku,
  sessionKey,
  skuKey,
  stockLeft,
  unfinishedOrdersOf,
} from './products.ts';

/** What a supplier changes on the published version itself. Those since follow, lest one of them undo the change. */

function isOnOffer(world: World, { product, version }: Publication, session?: Session): boolean {
  // Without a session, `session?.id` is undefined and matches the SKUs that belong to no session.
  const hasStock = version.skus.some((sku) => sku.sessionId === session?.id && stockLeft(world, product, sku) > 0);
  if (!session) return hasStock;
  // Bookings close at the start when no deadline is set. A time that can't be parsed gives NaN,
  // which fails the comparison below, so the session is not on offer.
  const closesAt = Date.parse(session.bookingDeadlineAt ?? session.startsAt);
  return hasStock && closesAt > Date.now() && placesLeft(world, product, session) > 0;
}

export function changeSalesState(world: World, publication: Publication, action: unknown): void {
  if (action !== 'PAUSE' && action !== 'RESUME') throw invalid('action', '销售操作不正确');
  const open = publication.version.sessions.filter(({ status }) => status === 'ACTIVE');
  // The leading undefined stands for SKUs without a session. One thing on offer is enough to
  // resume; pausing needs none.
  if (action === 'RESUME' && ![undefined, ...open].some((session) => isOnOffer(world, publication, session))) {
    throw conflict('NOTHING_TO_SELL', '没有有效的班期、名额或库存，暂时不能恢复销售');
  }
  publication.product.salesState = action === 'PAUSE' ? 'PAUSED' : 'OPEN';
}

/** A refused one, too, may be taken up again. */
const versionsSince = ({ product: { versions }, version }: Publication) =>
  versions.slice(0, versions.indexOf(version) + 1);

function requireSku({ version }: Publication, id: unknown) {
  const sku = version.skus.find((candidate) => candidate.id === id);
  if (!sku) throw notFound('该规格不在当前发布版本中');
  return sku;
}

/**
 * Versions are kept latest first, so with 5 a draft, 4 published and 3 superseded, a change to 4
 * reaches 5 and 4 but not 3. Pieces are matched by `stockId`, which stays the same between
 * versions.
 */
const sameSkus = (publication: Publication, { stockId }: Sku) =>
  versionsSince(publication).flatMap(({ skus }) => skus.filter((sku) => sku.stockId === stockId));

function changePrice(publication: Publication, body: Fields): void {
  const cents = toCents(body.settlementBasePrice);
  if (cents < 1) throw invalid('settlementBasePrice', '结算底价至少为 0.01 元');
  // `requireSku` runs before the first write, so an unknown SKU changes no price.
  for (const sku of sameSkus(publication, requireSku(publication, body.skuId))) sku.settlementBaseCents = cents;
}

/**
 * Returns the session fields to overwrite, or throws. The caller copies them into the same session
 * of each version concerned.
 */
type SessionChange = (world: World, publication: Publication, session: Session, body: Fields) => Partial<Session>;

const changeSchedule: SessionChange = (world, { product }, session, body) => {
  const [startsAt, endsAt, bookingDeadlineAt] = ['startsAt', 'endsAt', 'bookingDeadlineAt'].map((name) =>
    timeOf(body, name),
  );
  if (!startsAt || !bookingDeadlineAt) throw invalid('startsAt', '请填写出发时间和预约截止时间');
  const [fault] = Object.values(validateSessionTimes({ startsAt, endsAt, bookingDeadlineAt }, product.categoryCode));
  if (fault) throw invalid('startsAt', fault);
  // One order not yet delivered is enough to keep the times fixed, since its buyer booked for that
  // date.
  if (unfinishedOrdersOf(world, product, session).length > 0) {
    throw conflict('SESSION_HAS_OPEN_ORDERS', '该班期还有未结束的订单，不能直接修改时间');
  }
  // All three keys are returned even if `endsAt` is undefined, so that `Object.assign` clears an
  // earlier end time.
  return { startsAt, endsAt, bookingDeadlineAt };
};

/** The supplier names what is left; the records hold what is sold as well. */
const changePlaces: SessionChange = (world, publication, session, body) => {
  const { product } = publication;
  const places = requireCount(body, 'remainingCapacity');
  // All entries are checked before the loop below writes any. Each SKU is held against the places
  // by itself, not their sum: with 8 places, two SKUs of 8 each are accepted.
  const stocks = recordsIn(body.skuInventories).map((sent) => {
    const [sku, left] = [requireSku(publication, sent.skuId), requireCount(sent, 'inventory')];
    if (sku.sessionId !== session.id || left > places) throw invalid('skuInventories', '方案库存与班期名额不符');
    return { sku, inventory: left + heldCount(world, skuKey(product, sku)) };
  });
  for (const { sku, inventory } of stocks) for (const same of sameSkus(publication, sku)) same.inventory = inventory;
  // Held places are added back, so 8 left with 12 held makes a capacity of 20, and `placesLeft`
  // gives 8 again.
  return { capacity: places + heldCount(world, sessionKey(product, session)) };
};

const changeStatus: SessionChange = (world, publication, session, { status }) => {
  if (status !== 'ACTIVE' && status !== 'SUSPENDED') throw invalid('status', '班期状态不正确');
  // `isOnOffer` ignores the session's own status, so a suspended session can pass. Suspending has
  // no condition.
  if (status === 'ACTIVE' && !isOnOffer(world, publication, session)) {
    throw conflict('NOTHING_TO_SELL', '该班期的日期、名额或库存已经无效，不能恢复预约');
  }
  return { status };
};

const SESSION_CHANGES = new Map<unknown, SessionChange>([
  ['SESSION_SCHEDULE_UPDATE', changeSchedule],
  ['SESSION_AVAILABILITY_UPDATE', changePlaces],
  ['SESSION_STATUS_UPDATE', changeStatus],
]);

export function changeAvailability(world: World, publication: Publication, body: Fields): void {
  // A body without a change type is a price change.
  if (body.changeType === undefined) {
    changePrice(publication, body);
    return;
  }
  const change = SESSION_CHANGES.get(body.changeType);
  if (!change) throw invalid('changeType', '不支持这种修改');
  const session = publication.version.sessions.find(({ id }) => id === body.sessionId);
  if (!session) throw notFound('该班期不在当前发布版本中');
  const changed = change(world, publication, session, body);
  // A newer version that has dropped the session is simply passed over.
  for (const same of versionsSince(publication).flatMap(({ sessions }) => sessions)) {
    if (same.id === session.id) Object.assign(same, changed);
  }
}
