/*
 * Draws the offers that can be had for the chosen session as a group of toggle buttons, or a line
 * that explains why there are none to press. It keeps no state: the offers and the current choice
 * arrive in the input, and a press goes back out through onSku as the offer's id.
 */
import type { PublishedPresentationInput } from '#catalogue/published/detail/presentationInput.ts';
import { bookableOffers } from '#catalogue/published/product/bookingRules.ts';
import { counted } from '#catalogue/published/product/formats.ts';
import { isTradeClosed } from '#catalogue/published/product/productSnapshot.ts';
import { formatYuan } from '#core/money.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import './choices.css';

export function OfferChoices(input: PublishedPresentationInput) {
  const { product, selectedSession, availableOffers, selectedSku, onSku } = input;
  // A product without sessions passes this test, as its offers need no session to be chosen first.
  if (!selectedSession && product.sessions.length > 0) {
    return <PageNotice tone="info">所选场次已变化，请重新选择。</PageNotice>;
  }
  if (availableOffers.length === 0) {
    // Bookable offers elsewhere in the product mean that another session may still help; without
    // them there is nothing to suggest.
    return bookableOffers(product).length > 0 ? (
      <PageNotice tone="info">所选场次已停止预订，请选择其他场次。</PageNotice>
    ) : (
      <p className="published-small">当前没有可选规格。</p>
    );
  }
  return (
    <>
      {!selectedSku && <PageNotice tone="info">所选规格已不可订，请重新选择。</PageNotice>}
      <fieldset className="published-choices" aria-label="规格">
        {availableOffers.map(({ id, name, retailPrice, inventory }) => (
          <button
            key={id}
            type="button"
            className="paper-choice"
            aria-pressed={id === selectedSku?.id}
            onClick={() => onSku(id)}
          >
            <b>{name}</b>
            {!isTradeClosed(product) && <strong>{formatYuan(retailPrice)}</strong>}
            {inventory !== null && <span>{counted('余', inventory)}</span>}
          </button>
        ))}
      </fieldset>
    </>
  );
}
