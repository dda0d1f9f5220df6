/*
 * Draws one route as a card: picture with heading and story, then quote, highlights, price and a
 * button. `cardTexts` first turns the record into finished texts, and the card only decides which
 * of them to show. Empty texts and lists drop their element, and the whole price line goes where
 * commerce is disabled.
 */
import { ArrowRight, Quote } from 'lucide-react';
import type { ServerRecord } from '#core/serverValues.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { PriceFrom } from '#ui/page/PriceFrom.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import '#ui/page/paper.css';
import { cardTexts } from './cardTexts.ts';
import './editorialRouteCard.css';

interface EditorialRouteCardProps {
  /** The server's record or a card model. */
  route: ServerRecord;
  /**
   * Called without the click event, so a handler with parameters of its own doesn't receive one by
   * accident.
   */
  onClick: () => void;
  /**
   * Stands above the title when the route names no place itself.
   */
  fallbackLocation?: string;
  /**
   * Also opens the button's spoken name, as in “进入行程：大歌”, which tells the cards of a list apart.
   */
  ctaLabel?: string;
  narrativeFallback?: string;
}

/** A route in a list. Its one button covers the whole card, for finger and keyboard alike. */
export function EditorialRouteCard({
  route,
  onClick,
  fallbackLocation,
  ctaLabel = '进入行程',
  narrativeFallback,
}: EditorialRouteCardProps) {
  // Props left out arrive as undefined, which lets the defaults of `cardTexts` apply.
  const card = cardTexts(route, fallbackLocation, narrativeFallback);
  // Highlights are keyed by place because they are bare texts, and two may be equal.
  return (
    <article className="route-card">
      <div className="route-card-scene">
        <PlatformMediaImage src={card.picture} seed={card.seed} loading="lazy" />
        <div className="route-card-top" data-photo-copy>
          <span>{card.eyebrow}</span>
          {card.duration && <span className="route-card-duration">{card.duration}</span>}
        </div>
        <div className="route-card-words" data-photo-copy>
          <h3>{card.title}</h3>
          <p>{card.narrative}</p>
        </div>
      </div>
      {card.quote && (
        <blockquote>
          <Quote size={14} strokeWidth={1.6} aria-hidden="true" />
          <p>“{card.quote}”</p>
        </blockquote>
      )}
      {card.highlights.length > 0 && (
        <ul>
          {card.highlights.map((highlight, place) => (
            <li key={place}>{highlight}</li>
          ))}
        </ul>
      )}
      <div className="route-card-foot">
        {!isCommerceDisabled() && (
          <p>
            <small>线路参考价</small>
            {card.isReferencePrice && '参考价 '}
            <PriceFrom text={`${card.price} / 人起`} />
            {card.availabilityLabel && <small>{card.availabilityLabel}</small>}
          </p>
        )}
        <button type="button" aria-label={`${ctaLabel}：${card.title}`} onClick={() => onClick()}>
          {ctaLabel}
          <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />
        </button>
      </div>
    </article>
  );
}
