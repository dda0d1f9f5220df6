import { ArrowRight, ImageOff } from 'lucide-react';
import { useId } from 'react';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';
import type { Trip } from './trips.ts';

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

export function TripCard<Target>({ card, kind, onOpen, noCommerceMode }: TripCardProps<Target>) {
  const { name, section, unit } = KINDS[kind];
  const words = useId();
  const unpriced = noCommerceMode || card.displayOnly ? '由主理人统筹安排' : !card.price && '价格待公布';
  return (
    <button
      type="button"
      className="creator-trip"
      aria-label={`查看${name}：${card.title}`}
      aria-describedby={words}
      disabled={!card.navigable}
      onClick={() => onOpen(card.target)}
    >
      <span className="creator-trip-media">
        <HiddenOnErrorImage src={card.image} alt={card.title} loading="lazy" />
        <span className="creator-trip-placeholder">
          <ImageOff size={22} strokeWidth={1.4} aria-hidden="true" />
          图片暂不可用
        </span>
        {card.status && <span className="creator-trip-status">{card.displayOnly ? '仅随线路展示' : card.status}</span>}
      </span>
      <span className="creator-trip-copy" id={words}>
        <span className="paper-eyebrow">{`${section} · ${card.region}${card.meta && `｜${card.meta}`}`}</span>
        <strong>{card.title}</strong>
        {card.description && <span className="creator-trip-description">{card.description}</span>}
        {card.quote && <q>{card.quote}</q>}
        {card.tags.length > 0 && (
          <span className="creator-trip-tags">
            {[...new Set(card.tags)].slice(0, 3).map((tag) => (
              <span key={tag}>{tag}</span>
            ))}
          </span>
        )}
        <span className="creator-trip-foot">
          <span>
            {unpriced || (
              <>
                {card.referencePrice && '参考价 '}
                <span className="paper-price">¥ {card.price}</span>
                {!card.referencePrice && unit}
              </>
            )}
          </span>
          <span className="creator-trip-more">
            查看详情
            <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />
          </span>
        </span>
      </span>
    </button>
  );
}
