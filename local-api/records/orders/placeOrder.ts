import { randomUUID } from 'node:crypto';
import { todayInChina } from '#core/calendarDay.ts';
import { type Fields, invalid, isFields, Refusal, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { previewOf } from '../agreements/templates.ts';
import type { Person } from '../people/people.ts';
import { requireAdmitted, requireSurface } from '../trade/admission.ts';
import { capabilitiesOf } from '../trade/configuration.ts';
import {
  cancelOrder,
  currentOrders,
  isBooking,
  isGoods,
  isUnpaidBookingOf,
  type Order,
  type OrderLine,
  ordersOf,
  type Recipient,
} from './orders.ts';

const ORDER_CONTRACT = 'A11_TRANSACTION_ORDER_CONTRACT';
const DEFAULT_MINUTES_TO_PAY = 30;

/**
 * The one way to an order that waits for its payment. The route checks first that its offer is on sale and that enough
 * is left (`heldCount`), and prices it; no `await` may stand between that check and this call. Checked here are
 * that headquarters admits it, the buyer's verified name, their consent in `request` (the body, with its `surface`) and
 * that goods have an address (`addressOf`). Answer with `orderView`.
 */
export function placeOrder(world: World, buyer: Person, line: OrderLine, request: Fields): Order {
  const order = newOrder(world, buyer, line);
  confirmOrder(world, order, buyer, request);
  if (isBooking(order)) replaceUnpaid(world, order);
  ordersOf(world).set(order.id, order);
  return order;
}

function replaceUnpaid(world: World, { productId, buyerId, holds }: Order): void {
  for (const earlier of currentOrders(world)) {
    const takesSame = Object.keys(holds).some((key) => Object.hasOwn(earlier.holds, key));
    if (takesSame && isUnpaidBookingOf(earlier, productId, buyerId)) cancelOrder(earlier, '已由新的预订取代');
  }
}

/** A line in the bag holds nothing and binds nobody until it is confirmed. */
export function putInBag(world: World, buyer: Person, line: OrderLine): Order {
  const order = newOrder(world, buyer, line);
  ordersOf(world).set(order.id, order);
  return order;
}

export function confirmOrder(world: World, order: Order, buyer: Person, request: Fields): void {
  requireAdmitted(world, order, requireSurface(request.surface));
  if (!buyer.isRealNameVerified) throw new Refusal(403, 'REAL_NAME_REQUIRED', '请先完成实名认证');
  if (isGoods(order) && !order.recipient?.shippingAddress) throw invalid('addressId', '请先填写收货地址');
  // The forms of bookings ask for consent to the seller's own rules instead of the order contract.
  order.contract = isBooking(order) ? policyConsentOf(request) : contractConsentOf(request);
  order.status = 'PENDING_PAY';
  const minutes = capabilitiesOf(world).policies.paymentHoldMinutes || DEFAULT_MINUTES_TO_PAY;
  order.payBy = new Date(Date.now() + minutes * 60_000).toISOString();
}

/** One of the buyer's address cards; without an id, their default one. */
export function addressOf({ settings, profile, phone }: Person, addressId: string): Recipient {
  const cards = Array.isArray(settings.shippingAddresses) ? settings.shippingAddresses.filter(isFields) : [];
  const wanted = cards.find(({ id }) => id === (addressId || settings.defaultShippingAddressId));
  const card = addressId ? wanted : (wanted ?? cards[0]);
  if (!card) throw invalid('addressId', addressId ? '收货地址不存在，请重新选择' : '请先填写收货地址');
  return {
    name: textOf(card, 'recipientName') || profile.nickname,
    phone: textOf(card, 'recipientPhone') || (phone ?? ''),
    shippingAddress: textOf(card, 'shippingAddress'),
  };
}

function newOrder(world: World, buyer: Person, line: OrderLine): Order {
  const serial = String(ordersOf(world).size + 1).padStart(4, '0');
  return {
    ...structuredClone(line),
    id: `order-${randomUUID()}`,
    orderNo: `QT${todayInChina().replaceAll('-', '')}${serial}`,
    buyerId: buyer.id,
    createdAt: new Date().toISOString(),
    status: 'CART',
    payments: [],
    shipments: [],
    afterSales: [],
  };
}

function policyConsentOf({ policyConsentAccepted, policyConsentVersion }: Fields): Fields {
  if (policyConsentAccepted !== true) throw new Refusal(400, 'AGREEMENT_REQUIRED', '请先阅读并同意预订规则');
  return { policyConsentVersion };
}

function contractConsentOf({ orderAgreement: consent }: Fields): Fields {
  if (!isFields(consent) || consent.accepted !== true || consent.agreementCode !== ORDER_CONTRACT) {
    throw new Refusal(400, 'AGREEMENT_REQUIRED', '请先阅读并同意交易规则与消费者订单合同');
  }
  const { templateVersion, documentHash } = previewOf(ORDER_CONTRACT);
  if (consent.agreementVersion !== templateVersion || consent.documentHash !== documentHash) {
    throw new Refusal(409, 'AGREEMENT_VERSION_CHANGED', '订单合同已更新，请重新查看后下单');
  }
  return consent;
}
