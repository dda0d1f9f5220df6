import type { SelectionControls } from '#catalogue/published/order/useSelection.ts';
import { counted } from '#catalogue/published/product/formats.ts';
import { formatShortYuan } from '#core/money.ts';
import './choices.css';

export function OfferChoices({ availableOffers, selectedSku, onSku }: SelectionControls) {
  if (availableOffers.length === 0) return <p className="published-small">当前没有可选规格。</p>;
  return (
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
          <strong>{formatShortYuan(retailPrice)}</strong>
          {inventory !== null && <span>{counted('余', inventory)}</span>}
        </button>
      ))}
    </fieldset>
  );
}
