/*
 * Draws one trip, a route or a stay, as a card with picture, texts, tags and a price line. It
 * reads only the common Trip shape; what differs between the two kinds comes from a small table of
 * words. Opening hands the trip's target back through onOpen untouched, and a trip that isn't
 * navigable gets a disabled button.
 */
import { ArrowRight, ImageOff } from 'lucide-react';
import { PriceFrom } from '#ui/page/PriceFrom.tsx';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import type { Trip } from './trips.ts';

/**
 * Each unit starts with a space because it is joined straight to the amount: 1,280 on a route
 * gives ¥ 1,280 / 人起. A reference price goes without the unit.
 */
const KINDS = {
  route: { name: '线路', section: '旅行', unit: ' / 人起' },
  stay: { name: '民宿', section: '民宿', unit: ' 起' },
};

interface TripCardProps<Target> {
  card: Trip<Target>;
  kind: keyof typeof KINDS;
  onOpen: (target: Target) => void;
  noCommerceMode: boolean;
}

/** Its one button covers the whole card. */
export function TripCard<Target>({ card, kind, onOpen, noCommerceMode }: TripCardProps<Target>) {
  const { name, section, unit } = KINDS[kind];
  // Holds the words that replace the price, or false when there is a price to show. The
  // arrangement text wins over a known price. Prices are strings, so a price of 0 counts as known
  // and shows as ¥ 0 起 on a stay; only the empty string means unannounced.
  const unpriced = noCommerceMode || card.displayOnly ? '由主理人统筹安排' : !card.price && '价格待公布';
  return (
    <article className="creator-trip">
      <div className="creator-trip-media">
        <HiddenOnErrorImage src={card.image} alt={card.title} loading="lazy" />
        <span className="creator-trip-placeholder">
          <ImageOff size={22} strokeWidth={1.4} aria-hidden="true" />
          图片暂不可用
        </span>
        {card.status && <span className="creator-trip-status">{card.displayOnly ? '仅随线路展示' : card.status}</span>}
      </div>
      <div className="creator-trip-copy">
        <p className="paper-eyebrow">{`${section} · ${card.region}${card.meta && `｜${card.meta}`}`}</p>
        <h3>{card.title}</h3>
        {card.description && <p className="creator-trip-description">{card.description}</p>}
        {card.quote && <blockquote>{card.quote}</blockquote>}
        {card.tags.length > 0 && (
          <ul className="creator-trip-tags">
            {[...new Set(card.tags)].slice(0, 3).map((tag) => (
              <li key={tag}>{tag}</li>
            ))}
          </ul>
        )}
        <div className="creator-trip-foot">
          <p>
            {unpriced || (
              <>
                {card.referencePrice && '参考价 '}
                <PriceFrom text={`¥ ${card.price}${card.referencePrice ? '' : unit}`} />
              </>
            )}
          </p>
          <span className="creator-trip-more" aria-hidden="true">
            查看详情
            <ArrowRight size={16} strokeWidth={1.6} />
          </span>
        </div>
      </div>
      <button
        type="button"
        className="creator-trip-opener"
        aria-label={`查看${name}：${card.title}`}
        disabled={!card.navigable}
        onClick={() => onOpen(card.target)}
      />
    </article>
  );
}
