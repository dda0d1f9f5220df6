import { useMemo, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { formatBagAmount } from '#commerce/orderWords.ts';
import { formatYuan, multiplyMoney } from '#core/money.ts';
import { isRealNameVerified, locationPath } from '#core/navigation.ts';
import { useOrder } from '#core/orders/useOrder.ts';
import { firstText, recordOf } from '#core/serverValues.ts';
import { buildAddressBook } from '#core/session/addressBook.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { WordedError } from '#core/WordedError.ts';
import { type Order, readOrder } from '#records/order/order.ts';
import { goToPayment, ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { useOrderAgreementConsent } from '#records/order/useOrderAgreementConsent.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { buildOrderSpec, findAddressAgain, isFreshProduct, isRemoteDeliveryRegion } from './checkout.ts';
import type { CheckoutHandoffState } from './checkoutHandoff.ts';
import { createOrPayCheckoutOrder, type OrderCreateRequest } from './createOrPayCheckoutOrder.ts';
import { useProductChoice } from './useProductChoice.ts';

export const SETTINGS_PATH = '/guest/settings';

export function useCheckout(handed: CheckoutHandoffState) {
  const { cartItems, productId, checkoutOrderId } = handed;
  const { copy } = useI18n();
  const navigate = useNavigate();
  const location = useLocation();
  const user = useAuthStore((session) => session.user);
  const consent = useOrderAgreementConsent();
  const choice = useProductChoice(handed);
  const { product, sku } = choice;

  const book = useMemo(() => buildAddressBook(user?.shippingAddresses, user?.defaultShippingAddressId, user), [user]);
  const [chosenAddress, chooseAddress] = useState(book.defaultAddress);
  const address = findAddressAgain(book, chosenAddress);
  const isVerified = isRealNameVerified(user);

  const [cartOrderId, chooseCartOrder] = useState(cartItems[0]?.id ?? '');
  const cartOrder = cartItems.find(({ id }) => id !== '' && id === cartOrderId);
  const isFromBag = cartItems.length > 0;
  const isDirect = !cartOrder && productId !== '';
  const isReady = (isFromBag ? cartOrder !== undefined : choice.isReady) && consent.canSubmit;

  function amountText(): string {
    if (cartOrder) return formatBagAmount([cartOrder]);
    const isPriced = sku && choice.check !== 'unverified';
    return isPriced ? formatYuan(multiplyMoney(choice.unitPrice, choice.quantity)) : '价格待确认';
  }

  function openCheckoutPayment({ id, raw }: Order) {
    const returnPath = isFromBag ? '/cart' : ORDERS_PATH;
    goToPayment(navigate, { orderId: id, order: raw, paymentOrder: raw.payment, returnPath }, { replace: true });
  }

  const order = useOrder(
    async (place) => {
      if (isDirect && product && isFreshProduct(product) && isRemoteDeliveryRegion(address?.shippingAddress ?? '')) {
        throw new WordedError('当前收货地区暂不支持本批次配送，请更换地址。');
      }
      const payload: OrderCreateRequest = {
        productId,
        quantity: choice.quantity,
        spec: buildOrderSpec(sku, choice.line),
        sellerId: firstText(handed.sellerId, recordOf(product?.seller).id),
        storefrontHostUserId: handed.storefrontHostUserId || null,
        addressId: address?.id ?? null,
        mode: 'BUY',
        orderAgreement: consent.payload,
      };
      return createOrPayCheckoutOrder(place, payload, cartOrder);
    },
    {
      group: 'GOODS',
      failure: copy.checkout.payFailed,
      onSuccess(placed) {
        const state = { ...recordOf(location.state), checkoutOrderId: placed.id };
        if (isDirect) navigate(locationPath(location), { replace: true, state });
        openCheckoutPayment(placed);
      },
    },
  );

  function submitCheckout() {
    if (order.isPending) return;
    if (checkoutOrderId) openCheckoutPayment(readOrder({ id: checkoutOrderId }));
    else if (!isVerified || !address) navigate(SETTINGS_PATH);
    else if (isReady) void order.submit();
  }

  return {
    user,
    isVerified,
    addresses: book.addresses,
    address,
    chooseAddress,
    cartOrder,
    chooseCartOrder,
    isDirect,
    choice,
    amountText: amountText(),
    consent,
    order,
    canSubmit: !order.isPending && (isReady || checkoutOrderId !== ''),
    submitCheckout,
  };
}
