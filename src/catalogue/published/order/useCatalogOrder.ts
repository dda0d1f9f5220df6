/*
 * Carries an order from the form to the payment page in one React hook. Each render builds a draft
 * from the product, the selection and the buyer, and derives from it the shipping, the total and
 * the state of the main button. A press stops at the first fault, leads to the login, or submits
 * the request. Success hands over to payment, while a failure returns through the callbacks of the
 * setting. What is kept for a later visit is rewritten on each render, so it follows the state of
 * the order.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { isSessionOpen } from '#catalogue/published/product/bookingRules.ts';
import {
  isGoods,
  isPerformance,
  isTravel,
  type ProductSnapshot,
} from '#catalogue/published/product/productSnapshot.ts';
import { categorySectionTitles } from '#catalogue/published/product/sectionTitles.ts';
import { isRefused } from '#core/api/types.ts';
import { noteOrder } from '#core/orders/offerMemory.ts';
import type { OrderGroupId } from '#core/orders/orderFate.ts';
import { useOrder } from '#core/orders/useOrder.ts';
import type { CommerceSurface } from '#platform/surface.ts';
import { isMobileLayout } from '#platform/surface.ts';
import { goToPayment, ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { storefrontScopeQuery, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import {
  catalogOrderRequest,
  departureFault,
  entryFault,
  type OrderDraft,
  placeCatalogOrder,
  shippingOf,
} from './catalogOrder.ts';
import type { Selection } from './selection.ts';
import type { Buyer } from './useBuyer.ts';

interface OrderSetting {
  product: ProductSnapshot;
  selection: Selection;
  buyer: Buyer;
  surface: CommerceSurface;
  /** Tells the buyer why the order wasn't placed; a new attempt starts with the empty text. */
  onFault: (message: string) => void;
  /** The platform refused the order, so the product isn't as it was shown. */
  onRefusal: () => void;
  /** What the main button does for a product that can't be ordered. */
  onConsultation: () => void;
}

/**
 * The tests run from the outside in: a product that can't be ordered gets its consultation label
 * whatever isReady says. After that, only a journey without an open session can be not ready.
 */
function orderLabelOf({ commerce, categoryCode }: ProductSnapshot, isReady: boolean): string {
  if (!commerce.orderCreationEnabled) return categorySectionTitles(categoryCode).consultation;
  if (!isReady) return '暂无可预约班期';
  return commerce.paymentActionType === 'SUPPLIER_DIRECT_ALIPAY' ? '预订并支付' : '确认下单';
}

function orderGroupOf(product: ProductSnapshot): OrderGroupId {
  if (isGoods(product)) return 'GOODS';
  return isPerformance(product) ? 'PERFORMANCE' : 'TRAVEL';
}

export type CatalogOrder = ReturnType<typeof useCatalogOrder>;

/** The order form of one product, and its main button. */
export function useCatalogOrder(setting: OrderSetting) {
  const { product, selection, buyer, surface, onFault, onRefusal, onConsultation } = setting;
  const { contentHash } = product;
  const navigate = useNavigate();
  const scope = useStorefrontScope();
  const [confirmedVersion, confirmVersion] = useState(buyer.kept?.confirmedVersion);
  // The hash of the confirmed version is kept instead of a plain yes. If 'a' was confirmed and the
  // product now has the hash 'b', the box is empty again and the buyer has to confirm the new
  // terms.
  const isExceptionConfirmed = confirmedVersion === contentHash;
  const order = useOrder(placeCatalogOrder, {
    group: orderGroupOf(product),
    failure: '创建订单失败',
    // Runs once an order has been answered, long after the render has assigned agreedTotal further
    // down, so reading it here is fine although it is declared later.
    onSuccess({ id, order }) {
      noteOrder(id, [buyer.offer], storefrontScopeQuery(scope));
      goToPayment(navigate, { orderId: id, order, agreedTotal, returnPath: ORDERS_PATH });
    },
  });
  // Each order has a consent of its own, and one in doubt may have been placed.
  const isSent = order.isPending || order.isInDoubt;
  // useBuyer has already remembered the accepted contract by the time this runs, as the buyer is
  // passed in. While an order is under way or in doubt, this later call blanks it, so the order of
  // the two matters.
  buyer.remember(isSent ? { acceptedContract: '', confirmedVersion: undefined } : { confirmedVersion });
  const draft: OrderDraft = { product, selection, buyer, isExceptionConfirmed };
  const shipping = shippingOf(draft);
  // Goods with a quote are agreed at price plus shipping. A service, or goods without a quote,
  // falls back to the price of the offer, and without an offer the total is undefined.
  const agreedTotal = shipping?.quote?.totalAmount ?? selection.selectedSku?.retailPrice;

  async function submitCatalogOrder() {
    const fault = departureFault(draft);
    if (fault) return onFault(fault);
    if (!buyer.isSignedIn) return buyer.goToLogin();
    const missing = entryFault(draft);
    // Called with the empty text too, which clears the message of an earlier attempt before the
    // request goes out.
    onFault(missing);
    if (missing) return;
    const { failure } = await order.submit(catalogOrderRequest(draft, surface, scope.hostUserId));
    if (!failure) return;
    onFault(failure.message);
    // A refusal calls both callbacks, the message first. Other failures, such as a broken
    // connection, say nothing about the product, so it isn't reported as changed.
    if (isRefused(failure.error)) onRefusal();
  }

  const isOnSale = product.commerce.orderCreationEnabled;
  const isReady = isOnSale && (!isTravel(product) || isSessionOpen(selection.selectedSession));
  // On a wide layout a visitor who wants goods or a show isn't counted here, so the button waits
  // for their consent first; the press itself still leads them to the login.
  const needsLogin = isOnSale && !buyer.isSignedIn && (isMobileLayout() || isTravel(product));
  // Someone who is about to log in needn't have agreed yet, because entryFault asks for the
  // consent on the next press. An offer is required in either case.
  const isComplete = isReady && selection.selectedSku !== undefined && (needsLogin || buyer.consent.canSubmit);
  return {
    product,
    buyer,
    selection,
    shipping,
    isExceptionConfirmed,
    confirmException: (confirms: boolean) => confirmVersion(confirms ? contentHash : undefined),
    isOnSale,
    isReady,
    needsLogin,
    label: orderLabelOf(product, isReady),
    isSubmitting: order.isPending,
    /** Why the buyer is to look at their orders first; empty when they needn't. */
    doubt: order.isInDoubt ? (order.failure?.message ?? '') : '',
    isDisabled: order.isPending || (isOnSale && !isComplete),
    press: isOnSale ? submitCatalogOrder : onConsultation,
  };
}
