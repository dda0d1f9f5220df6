/*
 * Lists authors as cards in a row that scrolls sideways, or a notice while there are none. The
 * section is rendered in both cases, so the `#creators` anchor has a target. `CreatorRail`
 * measures and moves the row through `homeScrolling.ts`, which finds the cards by their links, in
 * document order.
 */
import { ArrowRight } from 'lucide-react';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { useLocation } from 'react-router';
import type { HomeCreatorCard } from '#content/home/home.ts';
import { cardAt, centreCard, onSideArrow } from '#content/home/homeScrolling.ts';
import { dotted } from '#core/texts.ts';
import { publicCreatorPath } from '#records/person/personPaths.ts';
import { NamedLink } from '#site/NamedLink.tsx';
import { OfficialMediaImage } from '#site/PublicMedia.tsx';
import './homeCreatorsStrip.css';

/**
 * From the fifth card on the row is centred on its third; up to four it stays at its start.
 */
const CARDS_IN_VIEW = 4;
const CARD_GAP = 15;

export function HomeCreatorsStrip({ cards }: { cards: readonly HomeCreatorCard[] }) {
  const section = useRef<HTMLElement>(null);
  const location = useLocation();

  // The browser looks for the anchor long before the works have arrived.
  useEffect(() => {
    // Depends on the whole location, not just the hash: following the same link again makes a new
    // location and scrolls again.
    if (location.hash === '#creators') section.current?.scrollIntoView();
  }, [location]);

  return (
    <section className="home-creators" id="creators" aria-labelledby="creators-title" ref={section}>
      <header>
        <small>人物专题</small>
        <h2 id="creators-title">遇见Quenlo</h2>
        <p>认识这里的人，走进他们的生活。</p>
      </header>
      {cards.length > 0 ? (
        <CreatorRail cards={cards} />
      ) : (
        <p className="home-creators-empty">人物专题正在整理，先看看上面的内容。</p>
      )}
    </section>
  );
}

function CreatorRail({ cards }: { cards: readonly HomeCreatorCard[] }) {
  const rail = useRef<HTMLElement>(null);
  const hasMore = cards.length > CARDS_IN_VIEW;

  // With the third card in the middle, half a card at each edge shows that the row goes on.
  useLayoutEffect(() => {
    if (!hasMore || !rail.current) return;
    // The observer also reports once right after `observe`, which does the first centring. In a
    // rail 1000 wide with cards of 235, the third has its centre at 617.5 and the rail scrolls to
    // 117.5, half a card.
    const resizes = new ResizeObserver(() => centreCard(rail.current, 2, 'instant'));
    resizes.observe(rail.current);
    return () => resizes.disconnect();
  }, [hasMore]);

  function scrollByCard(direction: number) {
    // Measured at each press because the width can change with the layout. A card of 235 gives
    // steps of 250 with the gap.
    const cardWidth = cardAt(rail.current, 0)?.offsetWidth ?? 0;
    rail.current?.scrollBy({ left: direction * (cardWidth + CARD_GAP) });
  }

  // Key presses bubble up from a focused card, so the arrows work there as well as on the rail
  // itself.
  return (
    <nav
      className="home-creators-rail"
      aria-label="人物专题，可左右滑动"
      ref={rail}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: The arrow keys scroll it.
      tabIndex={0}
      onKeyDown={onSideArrow(scrollByCard)}
    >
      {cards.map(({ id, name, avatar, cover, location, ethnicIdentity }) => (
        <NamedLink key={id} className="home-creator-card" to={publicCreatorPath(id)} name={`进入${name}的人物专题`}>
          <div className="home-creator-picture">
            <OfficialMediaImage src={avatar || cover} alt={name} loading="lazy" decoding="async" />
          </div>
          <h3>{name}</h3>
          <p>{dotted(location, ethnicIdentity)}</p>
          <span className="home-creator-entry">
            进入专题
            <ArrowRight size={14} strokeWidth={1.5} aria-hidden="true" />
          </span>
        </NamedLink>
      ))}
    </nav>
  );
}
