/*
 * Takes an order for one published product. The route checks the buyer, the sales state and the
 * licence; lineOf then checks the chosen sku and its session and has either delivery or service
 * work out the recipient and the total. The finished line goes to placeOrder, so a refusal on the
 * way leaves no order behind. Amounts are held in cents throughout, except around the delivery
 * quote.
 */
import type { Hono } from 'hono';
import { dayInChina } from '#core/calendarDay.ts';
import { fromCents, toCents } from '#core/money.ts';
import { quoteDelivery } from '../../records/orders/delivery.ts';
import type { OrderLine } from '../../records/orders/orders.ts';
import { addressOf, placeOrder } from '../../records/orders/placeOrder.ts';
import { orderView } from '../../records/orders/views.ts';
import type { Person } from '../../records/people/people.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { isLicensed } from '../../records/published/checks.ts';
import {
  type Product,
  type Publication,
  placesLeft,
  requirePublication,
  retailCentsOf,
  type Session,
  sessionKey,
  skuKey,
  stockLeft,
  type Version,
} from '../../records/published/products.ts';
import { snapshotView } from '../../records/published/views.ts';
import { conflict, type Fields, invalid, isFields, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * The part of an order line that differs between goods that are sent and services that are
 * attended.
 */
type Fulfilment = Pick<OrderLine, 'recipient' | 'totalCents' | 'metadata'>;

function requireOpen(world: World, product: Product, session: Session): void {
  // A session without a deadline of its own can be booked until it starts. The closing moment
  // itself is already too late.
  const closesAt = Date.parse(session.bookingDeadlineAt ?? session.startsAt);
  if (session.status !== 'ACTIVE' || closesAt <= Date.now()) throw conflict('SESSION_CLOSED', '所选日期已停止预约');
  if (placesLeft(world, product, session) < 1) throw conflict('SESSION_FULL', '所选日期的名额已满');
}

function delivery(buyer: Person, version: Version, priceCents: number, body: Fields): Fulfilment {
  const recipient = addressOf(buyer, textOf(body, 'addressId'));
  // A missing or malformed acceptance becomes an empty one, so the checks below read undefined
  // from it instead of failing on the access.
  const acceptance = isFields(body.physicalPolicyAcceptance) ? body.physicalPolicyAcceptance : {};
  // The hash ties the buyer's acceptance to the content they were shown; if the version has
  // changed since, they have to look again.
  if (acceptance.contentHash !== version.contentHash)
    throw conflict('PRODUCT_CHANGED', '商品信息已更新，请刷新后重新确认');
  // The quote doesn't work in cents, so the price is converted on the way in and the total on the
  // way back.
  const deliveryQuote = quoteDelivery(version.policies.physicalCommerce, recipient, fromCents(priceCents));
  // Only goods with an exception to the no-reason return need this confirmation, and nothing but a
  // literal true counts.
  if (deliveryQuote.policy.noReasonReturn !== 'APPLICABLE' && acceptance.confirmed !== true) {
    throw conflict('RETURN_EXCEPTION_UNCONFIRMED', '请确认此商品的退货例外说明');
  }
  return { recipient, totalCents: toCents(deliveryQuote.totalAmount), metadata: { deliveryQuote } };
}

function service(product: Product, session: Session | undefined, priceCents: number, body: Fields): Fulfilment {
  const isJourney = product.categoryCode === 'TRAVEL_DOMESTIC';
  // The date is compared as a day in China, not in UTC: a start at 16:30 UTC on 1 May is 00:30 on
  // 2 May there, so the buyer must have sent the second.
  if (isJourney && body.departureDate !== dayInChina(session?.startsAt ?? '')) {
    throw conflict('DEPARTURE_DATE_CHANGED', '该班期的出发日期已变化，请重新选择。');
  }
  const recipient = {
    name: requireText(body, 'contactName', '请填写联系人'),
    phone: requireText(body, 'contactPhone', '请填写联系电话'),
    ...(isJourney && { travelerName: requireText(body, 'travelerName', '请填写出行人姓名') }),
    specialRequests: textOf(body, 'specialRequests'),
  };
  return { recipient, totalCents: priceCents, metadata: { sessionId: session?.id } };
}

function lineOf(world: World, buyer: Person, publication: Publication, body: Fields): OrderLine {
  const { product, version } = publication;
  // The comparison is strict, so the string "1" is refused as well.
  if (body.quantity !== 1) throw invalid('quantity', '每笔订单只能购买一份');
  const sku = version.skus.find(({ id, status }) => id === body.skuId && status === 'ACTIVE');
  if (!sku) throw conflict('OFFER_UNAVAILABLE', '产品刚刚更新，请核对所选规格后再下单');
  // A sku that belongs to no session finds none here; the booking checks, the session's name in
  // the spec and the hold on a place then fall away.
  const session = version.sessions.find(({ id }) => id === sku.sessionId);
  if (session) requireOpen(world, product, session);
  if (stockLeft(world, product, sku) < 1) throw conflict('OUT_OF_STOCK', '所选规格已售罄');

  // metadata is taken out because the line adds its own members to it; left in fulfilment, it
  // would replace them in the last spread.
  const { metadata, ...fulfilment } = product.categoryCode.startsWith('GOODS_')
    ? delivery(buyer, version, retailCentsOf(sku), body)
    : service(product, session, retailCentsOf(sku), body);
  // The seller gets the total less the margin between retail price and settlement base, so what
  // delivery adds goes to the seller: a total of 36000 with retail 35000 and base 25000 leaves
  // 26000. holds claims one unit of the sku and, where there is a session, one of its places,
  // under separate keys.
  return {
    orderType: `PHASE1_${product.categoryCode}`,
    sellerId: product.supplierId,
    productId: product.id,
    title: version.title,
    cover: version.media[0]?.url,
    spec: [session?.name, sku.name].filter(Boolean).join(' · '),
    quantity: 1,
    sellerCents: fulfilment.totalCents - (retailCentsOf(sku) - sku.settlementBaseCents),
    holds: { [skuKey(product, sku)]: 1, ...(session && { [sessionKey(product, session)]: 1 }) },
    metadata: {
      ...metadata,
      skuId: sku.id,
      storefrontHostUserId: textOf(body, 'storefrontHostUserId') || undefined,
      snapshot: snapshotView(world, publication),
    },
    ...fulfilment,
  };
}

export function addCatalogOrderRoutes(api: Hono, world: World) {
  api.post('/v2/orders', async (c) => {
    const buyer = requireUser(c, world);
    const body = await readBody(c);
    const publication = requirePublication(world, textOf(body, 'productId'));
    if (publication.product.salesState !== 'OPEN') throw conflict('SALES_PAUSED', '该产品当前未开放在线预订');
    if (!isLicensed(world, publication.product)) {
      throw conflict('QUALIFICATION_REQUIRED', '经营主体的许可已到期或待核验，该产品暂不接受新订单');
    }
    // lineOf runs before placeOrder, with no await between them, so no other request can take the
    // last place after it was checked.
    return reply(c, orderView(world, placeOrder(world, buyer, lineOf(world, buyer, publication, body), body)));
  });
}
