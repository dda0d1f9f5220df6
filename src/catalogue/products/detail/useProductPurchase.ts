/*
 * Decides what pressing buy or bag does for the current offer: open the checkout, add to the bag,
 * reserve the next batch, turn to support, or explain why nothing is possible.
 * startProductPurchase is the single entry and picks the path. Bag and reservation are writes
 * whose results are told on the page, whereas the checkout only navigates, carrying the order in
 * the navigation state.
 */
import { useLocation, useNavigate } from 'react-router';
import { addToBag } from '#catalogue/products/model/productApi.ts';
import type { LocalProductDetail } from '#catalogue/products/model/productDetail.ts';
import { useSellerScope } from '#catalogue/products/useProduct.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { buildReturnState, IDENTITY_PATH } from '#core/navigation.ts';
import { withOwner } from '#core/session/ownState.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { isRealNameVerified } from '#core/session/userRecord.ts';
import { areGoodsClosed } from '#platform/surface.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useTold } from '#ui/browser/useTold.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { reserveNextBatch } from './freshReservations.ts';
import { checkoutHandoffOf, orderLineOf, type ProductOffer } from './productChoice.ts';

/** Buying, reserving and the bag, for somebody who is signed in. `onSupport` takes their place while trade is off. */
export function useProductPurchase(detail: LocalProductDetail, offer: ProductOffer, onSupport: () => void) {
  const navigate = useNavigate();
  const location = useLocation();
  const words = useI18n().copy.productDetail;
  const user = useAuthStore((session) => session.user);
  const host = useSellerScope().storefrontHostUserId;
  const bag = useWrite(addToBag, { failure: words.addToBagFailed, subject: () => detail.title });
  const reservation = useWrite(reserveNextBatch, {
    failure: '下一批预约暂时失败，请稍后再试。',
    subject: () => detail.title,
  });
  // The hook is given the id of the offered SKU, which is undefined when none matches.
  const { told, tell, forgetTold } = useTold(offer.sku?.id);
  // One flag covers both writes, so a bag request in flight also holds back a reservation and the
  // checkout.
  const busy = bag.isPending || reservation.isPending;

  async function reserve() {
    const { status, failure } = await reservation.submit(detail, offer.sku);
    // A result that is neither done nor has a failure is passed over without a message.
    if (status === 'done') tell('预约成功。到货后会通知你。但不做保留。', 'success');
    else if (failure) tell(failure.message);
  }

  async function putInBag(onAdded?: () => void) {
    const { status, failure } = await bag.submit(orderLineOf(detail, offer, host));
    if (status === 'done') {
      // The caller's callback comes before the message, and neither runs if the write failed.
      onAdded?.();
      tell(words.addToBagSuccess, 'success');
    } else if (failure) tell(failure.message);
  }

  function checkOut() {
    // Without a verified real name no order is handed over; the user gets an alert and is sent to
    // the identity page instead.
    if (isRealNameVerified(user)) {
      // The handoff travels with its owner and with the state for returning to this page.
      const state = buildReturnState(location, withOwner(checkoutHandoffOf(detail, offer, host)));
      navigate('/guest/checkout', { state });
    } else {
      browserFeedback.alert(words.identityRequired);
      navigate(IDENTITY_PATH);
    }
  }

  function startProductPurchase(mode: 'BUY' | 'CART', onAdded?: () => void) {
    // The order of these checks matters. A press during a write leaves the told message alone, and
    // closed goods go to support before the offer is looked at, so nothing is bought or reserved
    // then.
    if (busy) return;
    forgetTold();
    if (areGoodsClosed()) return onSupport();
    if (offer.canPurchase) return mode === 'BUY' ? checkOut() : putInBag(onAdded);
    // Reserving belongs to the buy button; the bag button on a sold-out SKU ends in the message
    // below.
    if (mode === 'BUY' && offer.canReserve) return reserve();
    // With a SKU the advice is to pick another specification or reserve; without one, to wait for
    // the next batch.
    tell(offer.sku ? '本批规格暂不可拍，请选择其它可拍规格或预约下一批。' : '本批暂不可拍，请等待下一批。');
  }

  return { busy, told, startProductPurchase };
}
