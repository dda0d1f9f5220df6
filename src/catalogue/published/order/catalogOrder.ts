/*
 * Holds the rules of an order as functions over one OrderDraft, apart from any screen. The draft
 * is asked for its faults first, by departureFault and then by entryFault, where the empty text
 * means that nothing is wrong. Only then does catalogOrderRequest turn it into the body to send,
 * and placeCatalogOrder posts that after settling the address id. Apart from that last step the
 * functions are synchronous and keep no state between calls.
 */
import { checkDepartureDate, isSessionOpen } from '#catalogue/published/product/bookingRules.ts';
import {
  hasReturnException,
  quoteShipping,
  type ShippingQuote,
} from '#catalogue/published/product/physicalTradePolicy.ts';
import { isGoods, isService, isTravel, type ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { failureMessage } from '#core/api/types.ts';
import { dialledPhone } from '#core/dialledPhone.ts';
import type { PlaceOrder } from '#core/orders/useOrder.ts';
import { storeAddressId } from '#core/session/storeAddressId.ts';
import type { CommerceSurface } from '#platform/surface.ts';
import { orderIdOf } from '#records/order/orderId.ts';
import type { Selection } from './selection.ts';
import type { Buyer } from './useBuyer.ts';

/** An order is for one piece of one offer. */
export interface OrderDraft {
  product: ProductSnapshot;
  selection: Selection;
  /**
   * Narrowed to the parts that the rules read, so a draft can be made of plain objects without
   * running the hooks behind a buyer.
   */
  buyer: Pick<Buyer, 'contact' | 'address' | 'addresses'> & {
    consent: Pick<Buyer['consent'], 'canSubmit' | 'error' | 'payload'>;
  };
  isExceptionConfirmed: boolean;
}

export interface Shipping {
  quote?: ShippingQuote;
  /** Why there is no quote. */
  error?: string;
}

/** Null for what isn't sent anywhere, or can't be ordered; empty until an address and an offer are chosen. */
export function shippingOf({ product, selection, buyer }: OrderDraft): Shipping | null {
  if (!isGoods(product) || !product.commerce.orderCreationEnabled) return null;
  const { selectedSku } = selection;
  if (!buyer.address || !selectedSku) return {};
  try {
    return { quote: quoteShipping(product.policies.physicalCommerce, buyer.address, selectedSku.retailPrice) };
  } catch (error) {
    // quoteShipping may throw, for instance for a province that the product isn't delivered to.
    // The message becomes a value here, because shippingOf runs during rendering, where a throw
    // would take the page down.
    return { error: failureMessage(error, '请核对配送信息') };
  }
}

/** What is wrong with the day of a journey, or the empty text. Told before the login, which would be in vain. */
export function departureFault({ product, selection }: OrderDraft): string {
  if (!isTravel(product)) return '';
  // Tested before the date, so checkDepartureDate below only has to judge a day against a session
  // that is still open.
  if (!isSessionOpen(selection.selectedSession)) {
    return '当前没有可预约班期。请选择仍在预约期内的班期，或稍后等待供应商更新日期。';
  }
  return checkDepartureDate(selection.selectedSession, selection.selectedSku, selection.departureDate);
}

/**
 * Eleven digits with no prefix or spaces, which is why the input goes through dialledPhone first:
 * ' +86 138-0000 0001 ' becomes 13800000001 and passes, while 12800000001 fails at its second
 * digit.
 */
const MAINLAND_MOBILE = /^1[3-9]\d{9}$/;

/** The first thing that the buyer still has to enter or confirm, or the empty text. */
export function entryFault(draft: OrderDraft): string {
  const { product, isExceptionConfirmed } = draft;
  const { consent, contact, address, addresses } = draft.buyer;
  // The order of the checks decides which message the buyer sees when several things are missing:
  // the agreement, then the contact, the traveler, the address, and last the shipping and the
  // return exception.
  if (!consent.canSubmit) return consent.error || '请先阅读并同意交易规则与消费者订单合同。';
  if (isService(product) && !(contact.contactName.trim() && MAINLAND_MOBILE.test(dialledPhone(contact.contactPhone)))) {
    return '请填写联系人及有效的中国大陆手机号。';
  }
  if (isTravel(product) && !contact.travelerName.trim()) return '请填写出行人姓名。';
  if (!isGoods(product)) return '';
  if (!address) return addresses.length > 0 ? '请选择收货地址。' : '请先在账号设置中保存完整收货地址。';
  const lacksConfirmation = hasReturnException(product.policies.physicalCommerce) && !isExceptionConfirmed;
  // A shipping error goes before a missing confirmation, since ticking the box wouldn't help an
  // address that can't be served. An offer that isn't chosen gives no fault here; useCatalogOrder
  // keeps the button disabled for that.
  return shippingOf(draft)?.error ?? (lacksConfirmation ? '请阅读并主动确认此商品的退货例外说明' : '');
}

/** It names no price: what is owed is the server's to say. */
export function catalogOrderRequest(draft: OrderDraft, surface: CommerceSurface, hostUserId: string) {
  const { product, selection, buyer } = draft;
  const { contactName, contactPhone, travelerName, specialRequests } = buyer.contact;
  // Fields that don't apply to the kind of product are sent as null, but departureDate and
  // physicalPolicyAcceptance are left out altogether, because spreading false adds no key. An
  // optional field left blank by a service buyer is sent as '', not null.
  const forService = (text: string) => (isService(product) ? text.trim() : null);
  return {
    surface,
    productId: product.productId,
    skuId: selection.selectedSku?.id,
    sessionId: selection.selectedSession?.id ?? null,
    ...(isTravel(product) && { departureDate: selection.departureDate }),
    quantity: 1,
    storefrontHostUserId: hostUserId || null,
    contactName: forService(contactName),
    contactPhone: forService(dialledPhone(contactPhone)),
    travelerName: isTravel(product) ? travelerName.trim() : null,
    specialRequests: forService(specialRequests),
    addressId: (isGoods(product) && buyer.address?.id) || null,
    orderAgreement: buyer.consent.payload,
    ...(isGoods(product) && {
      physicalPolicyAcceptance: { confirmed: draft.isExceptionConfirmed, contentHash: product.contentHash },
    }),
  };
}

export type CatalogOrderRequest = ReturnType<typeof catalogOrderRequest>;

export async function placeCatalogOrder(place: PlaceOrder, request: CatalogOrderRequest) {
  // Awaited before anything is posted, so if it fails no order has been sent. Its result replaces
  // the addressId of the request, which is why it comes after the spread below.
  const addressId = await storeAddressId(request.addressId);
  return place(
    '/v2/orders',
    { ...request, addressId },
    (order) => ({ id: orderIdOf(order), order }),
    '订单已创建，但未返回订单编号',
  );
}
