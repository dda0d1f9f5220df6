import { unlessRefused } from '#core/api/types.ts';
import type { PlaceOrder } from '#core/orders/useOrder.ts';
import { recordOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import { type Order, readOrder } from '#records/order/order.ts';
import { changeShippingAddress, loadOrders, payOrder } from '#records/order/orderApi.ts';
import { isPayable } from '#records/order/orderKinds.ts';
import type { OrderAgreementConsentPayload } from '#records/order/useOrderAgreementConsent.ts';
import type { OrderSpec } from './checkout.ts';

const NO_ORDER_ID = '未取得订单编号，请先到我的订单核对，避免重复下单。';

export interface OrderCreateRequest {
  productId: string;
  quantity: number;
  spec: OrderSpec;
  sellerId: string | null;
  storefrontHostUserId: string | null;
  addressId: string | null;
  mode: 'BUY';
  orderAgreement: OrderAgreementConsentPayload | null;
}

/** An order from the bag exists already, so paying it may be repeated. */
async function payFromBag({ id }: Order, { addressId, orderAgreement }: OrderCreateRequest): Promise<Order> {
  if (!id) throw new WordedError('请一次选择一个有效订单付款。');
  // Another tab may have paid it: its parcel must not follow the address that was chosen here.
  const isOpen = (await loadOrders()).some((order) => order.id === id && isPayable(order));
  if (!isOpen) throw new WordedError('这笔订单已付款或已取消，请到“我的订单”查看。');
  if (addressId) unlessRefused(await changeShippingAddress(id, { addressId }));
  const { order } = await payOrder(id, { orderAgreement });
  return order?.id ? order : readOrder({ id });
}

/** Gives the order that is to be paid next. */
export async function createOrPayCheckoutOrder(place: PlaceOrder, payload: OrderCreateRequest, cartOrder?: Order) {
  if (cartOrder) return payFromBag(cartOrder, payload);
  if (!payload.productId) throw new WordedError('请重新选择商品与有效数量。');
  return place('/orders', payload, (data) => readOrder(recordOf(data).order), NO_ORDER_ID);
}
