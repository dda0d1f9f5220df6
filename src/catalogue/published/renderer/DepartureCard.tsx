import { CalendarDays } from 'lucide-react';
import { isSessionOpen } from '#catalogue/published/product/bookingRules.ts';
import { counted, formatDetailPrice, formatSessionRange } from '#catalogue/published/product/formats.ts';
import type { ProductOffer } from '#catalogue/published/product/productSnapshot.ts';
import type { DepartureOption } from '#catalogue/published/product/travelPresentation.ts';
import { dotted } from '#core/texts.ts';
import { Choice } from './blocks.tsx';

interface OfferButtonsProps {
  offers: readonly ProductOffer[];
  selectedOfferId: string;
  /** While no offer is selected, the first of these looks it. */
  leads: boolean;
  disabled?: boolean;
  onChoose: (offer: ProductOffer) => void;
}

export function OfferButtons({ offers, selectedOfferId, leads, disabled, onChoose }: OfferButtonsProps) {
  return offers.map((offer, index) => (
    <Choice
      key={index}
      name={offer.name || `旅行方案 ${index + 1}`}
      line={dotted(`¥${formatDetailPrice(offer.retailPrice)}`, counted('余', offer.inventory))}
      isChosen={selectedOfferId ? offer.id === selectedOfferId : leads && index === 0}
      disabled={disabled}
      onChoose={() => onChoose(offer)}
    />
  ));
}

interface DepartureCardProps {
  option: DepartureOption;
  isCurrent: boolean;
  selectedOfferId: string;
  onChoose: (offer: ProductOffer | undefined) => void;
}

function priceWords({ minimumPrice, offers }: DepartureOption): string {
  return minimumPrice === null ? '价格待公布' : `¥${formatDetailPrice(minimumPrice)}${offers.length > 1 ? '起' : ''}`;
}

export function DepartureCard({ option, isCurrent, selectedOfferId, onChoose }: DepartureCardProps) {
  const { name, offers, minimumOffer, remainingCapacity, capacity, venueName } = option;
  const isOpen = isSessionOpen(option);
  const single = offers.length === 1 ? offers[0] : undefined;
  const places = counted('剩余', remainingCapacity ?? single?.inventory ?? null) || counted('名额', capacity);
  return (
    <div className="product-departure">
      <button
        type="button"
        aria-pressed={isCurrent}
        disabled={!isOpen}
        onClick={() => onChoose(minimumOffer ?? single)}
      >
        <b className="product-icon-line">
          <CalendarDays size={16} strokeWidth={1.6} aria-hidden="true" />
          {name || '旅行班期'}
        </b>
        <strong>{isOpen ? priceWords(option) : '预约已截止'}</strong>
        <span>{dotted(formatSessionRange(option), places, venueName)}</span>
        {single?.name && <span>旅行方案：{single.name}</span>}
      </button>
      {offers.length > 1 && (
        <OfferButtons
          offers={offers}
          selectedOfferId={selectedOfferId}
          leads={isCurrent}
          disabled={!isOpen}
          onChoose={onChoose}
        />
      )}
    </div>
  );
}
