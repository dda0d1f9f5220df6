/*
 * Holds the state of the checkout for both of its ways: paying an order from the bag, or buying
 * one product directly. Choices live in React state and are copied into the history entry, while
 * the address is looked up again in the current address book. From these follows the first part of
 * the page that is still open, which decides whether a press leads to that field or places the
 * order. A placed order goes on to the payment page with the total agreed here.
 */
import { useMemo, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useOrderForm } from '#access/useOrderForm.ts';
import { productKey } from '#catalogue/products/detail/productChoice.ts';
import { formatBagAmount } from '#commerce/orderWords.ts';
import { isRefused } from '#core/api/types.ts';
import { formatYuan, multiplyMoney } from '#core/money.ts';
import { ADDRESSES_PATH, IDENTITY_PATH, locationPath, returnTargetOf } from '#core/navigation.ts';
import { keepChosen, noteOrder } from '#core/orders/offerMemory.ts';
import { useOfferAddress } from '#core/orders/useOffer.ts';
import { useOrder } from '#core/orders/useOrder.ts';
import { firstText, recordOf } from '#core/serverValues.ts';
import { buildAddressBook, type ShippingAddress } from '#core/session/addressBook.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { storeAddressId } from '#core/session/storeAddressId.ts';
import { isRealNameVerified } from '#core/session/userRecord.ts';
import { WordedError } from '#core/WordedError.ts';
import { type Order, readOrder } from '#records/order/order.ts';
import { goToPayment, ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { useOrderAgreementConsent } from '#records/order/useOrderAgreementConsent.ts';
import { storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { leadToField } from '#ui/form/findings.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { buildOrderSpec, findAddressAgain, isFreshProduct, isRemoteDeliveryRegion } from './checkout.ts';
import type { CheckoutChoices, CheckoutHandoffState } from './checkoutHandoff.ts';
import { createOrPayCheckoutOrder, type OrderCreateRequest } from './createOrPayCheckoutOrder.ts';
import { useProductChoice } from './useProductChoice.ts';

/**
 * Names the field that settles each outcome of the price check. With 'checked' the choice is
 * unready only when its SKU is sold out, so that leads to the specification as well.
 */
const PART_OF_CHECK = { unverified: 'item', skuGone: 'spec', priceChanged: 'price', checked: 'spec' };

export function useCheckout(handed: CheckoutHandoffState) {
  const { cartItems, productId, checkoutOrderId } = handed;
  const { copy } = useI18n();
  const navigate = useNavigate();
  const location = useLocation();
  const user = useAuthStore((session) => session.user);
  const consent = useOrderAgreementConsent();
  const [choices, setChoices] = useState(handed.choices);
  // The empty id is ruled out because an empty cartOrderId means that none was chosen; an order
  // without an id would match it.
  const cartOrder = cartItems.find(({ id }) => id !== '' && id === choices.cartOrderId);
  const isDirect = !cartOrder && productId !== '';
  // One key for the login form, the remembered address, the kept choice and the noted order, so
  // they all speak of the same offer.
  const offer = cartOrder ? `brisel:order:${cartOrder.id}` : productKey(productId, handed.storefrontHostUserId);
  const { isSignedIn, goToLogin } = useOrderForm(offer);
  const { addressId, chooseAddress } = useOfferAddress(offer);
  // Merges the change into this render's choices, so a second call from the same render would undo
  // the first: pass what changes together in one call. The entry is replaced, so going back
  // doesn't step through each choice.
  function choose(change: Partial<CheckoutChoices>) {
    const changed = { ...choices, ...change };
    setChoices(changed);
    // For who goes back to the product.
    if (isDirect) keepChosen(offer, { lineId: changed.lineId, spec: changed.spec, quantity: changed.quantity });
    navigate(locationPath(location), { replace: true, state: { ...recordOf(location.state), choices: changed } });
  }
  const choice = useProductChoice(handed, choices, choose);
  const { product, sku } = choice;

  const book = useMemo(() => buildAddressBook(user?.shippingAddresses, user?.defaultShippingAddressId, user), [user]);
  // Taken once, at the first render, so a default address that changes later doesn't redirect the
  // parcel. A remembered id that is no longer in the book gives null, not the default.
  const [firstAddress] = useState(
    (addressId ? book.addresses.find(({ id }) => id === addressId) : book.defaultAddress) ?? null,
  );
  const address = findAddressAgain(book, choices.address ?? firstAddress);
  const isVerified = isRealNameVerified(user);

  const isFromBag = cartItems.length > 0;
  const isFromOrders = returnTargetOf(location).returnTo === ORDERS_PATH;

  /** The part of the page that still has to be seen to: its `data-field`. */
  function openPart(): string | null {
    // The order of the checks is the order in which the buyer is led: item, specification or
    // price, address, consent. Items from the bag with none chosen stop at the first, even if a
    // product id was handed over too.
    if (!cartOrder && (isFromBag || !productId)) return 'item';
    if (!cartOrder && !choice.isReady) return PART_OF_CHECK[choice.check];
    // An empty book is no open part, as there is nothing to pick; submitCheckout sends the buyer
    // to the address page instead.
    if (!address && book.addresses.length > 0) return 'address';
    return consent.canSubmit ? null : 'consent';
  }
  const part = openPart();

  const directTotal = multiplyMoney(choice.unitPrice, choice.quantity);
  function amountText(): string {
    if (cartOrder) return formatBagAmount([cartOrder]);
    return sku && choice.check !== 'unverified' ? formatYuan(directTotal) : '价格待确认';
  }

  function openCheckoutPayment({ id, raw }: Order, agreedTotal?: number | null) {
    const returnPath = isFromBag && !isFromOrders ? '/cart' : ORDERS_PATH;
    const handoff = { orderId: id, order: raw, paymentOrder: raw.payment, agreedTotal, returnPath };
    goToPayment(navigate, handoff, { replace: true });
  }

  const order = useOrder(
    async (place) => {
      // Tested before the address is stored or an order placed. An order from the bag skips it.
      if (isDirect && product && isFreshProduct(product) && isRemoteDeliveryRegion(address?.shippingAddress ?? '')) {
        throw new WordedError('当前收货地区暂不支持本批次配送，请更换地址。');
      }
      // Awaited before the payload is built, because the order names its address by id only.
      const addressId = await storeAddressId(address?.id ?? null);
      // Built for an order from the bag too, of which payFromBag uses only the address id and the
      // agreement.
      const payload: OrderCreateRequest = {
        productId,
        quantity: choice.quantity,
        spec: buildOrderSpec(sku, choice.line),
        sellerId: firstText(handed.sellerId, recordOf(product?.seller).id),
        storefrontHostUserId: handed.storefrontHostUserId || null,
        addressId,
        mode: 'BUY',
        orderAgreement: consent.payload,
      };
      return createOrPayCheckoutOrder(place, payload, cartOrder);
    },
    {
      group: 'GOODS',
      failure: copy.checkout.payFailed,
      // A direct purchase writes its order id into the history entry first, so that coming back to
      // it opens the payment of that order and places no second one.
      onSuccess(placed) {
        const state = { ...recordOf(location.state), checkoutOrderId: placed.id };
        if (isDirect) {
          noteOrder(placed.id, [offer], storefrontScopeQuery({ hostUserId: handed.storefrontHostUserId }));
          navigate(locationPath(location), { replace: true, state });
        }
        openCheckoutPayment(placed, cartOrder ? cartOrder.totalAmount : directTotal);
      },
    },
  );

  async function placeOrder() {
    const { failure } = await order.submit();
    // Refused, so the product isn't as it was shown.
    if (isDirect && failure && isRefused(failure.error)) void choice.reload();
  }

  // An order that exists already goes first, before login or any check, as it only needs paying.
  // Login, identity and a first address lie on other pages and come before the parts of this one.
  function submitCheckout() {
    if (order.isPending) return;
    if (checkoutOrderId) openCheckoutPayment(readOrder({ id: checkoutOrderId }));
    else if (!isSignedIn) goToLogin();
    else if (!isVerified) navigate(IDENTITY_PATH);
    else if (book.addresses.length === 0) navigate(ADDRESSES_PATH);
    else if (part) leadToField(part);
    else void placeOrder();
  }

  return {
    user,
    isSignedIn,
    goToLogin,
    isVerified,
    addresses: book.addresses,
    address,
    // The id is remembered for the offer, the whole address for this history entry.
    chooseAddress(address: ShippingAddress) {
      chooseAddress(address.id);
      choose({ address });
    },
    cartOrder,
    // From the orders comes one alone, and there it goes back.
    hasCartChoice: isFromBag && !isFromOrders,
    chooseCartOrder(cartOrderId: string) {
      // What was refused was the piece before.
      order.reset();
      choose({ cartOrderId });
    },
    isDirect,
    choice,
    amountText: amountText(),
    consent,
    order,
    isReady: part === null || checkoutOrderId !== '',
    submitCheckout,
  };
}
