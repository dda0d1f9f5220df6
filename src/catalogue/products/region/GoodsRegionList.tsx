/*
 * Lists a region's own goods or crafts on a creator's page, with a switch between the two views.
 * The view is read from the navigation state, and the switch replaces the current history entry
 * instead of keeping React state. Cards are filtered by kind, and an empty craft view may be
 * filled with samples. Own cards open through the caller's handler, while samples are navigated to
 * here with the state needed to come back. Cards, counts and the empty text wait until loading has
 * ended without an error.
 */
import { ArrowRight } from 'lucide-react';
import { useLocation, useNavigate } from 'react-router';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { WholeListLink } from '#catalogue/detailKit/WholeListLink.tsx';
import { type GoodsKind, goodsKind } from '#catalogue/products/model/goodsKind.ts';
import type { LocalProductCard } from '#catalogue/products/model/productCard.ts';
import { GOODS_CHAPTER, guestProductPath, publicProductPath } from '#catalogue/products/productPaths.ts';
import { DEMO_CRAFTS, SAMPLE_NOTICE } from '#catalogue/products/samples/demoCrafts.ts';
import { recordOf } from '#core/serverValues.ts';
import { areGoodsClosed } from '#platform/surface.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { placeLeft } from '#records/person/personPaths.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PriceFrom } from '#ui/page/PriceFrom.tsx';
import '#catalogue/detailKit/offerCards.css';
import '#ui/tabs/tabs.css';
import './goodsRegionList.css';

const VIEWS = {
  goods: { name: '物产', title: '土地的馈赠', lead: '从产地，到日常' },
  craft: { name: '文创', title: '把手艺，带进日常', lead: '看看这里的人，如何把日子做成一件物品。' },
} as const;

interface GoodsRegionListProps {
  cards?: readonly LocalProductCard[];
  loading?: boolean;
  error?: string;
  onOpenDetail: (card: LocalProductCard, view: GoodsKind) => void;
  regionLabel?: string;
  /**
   * Set to false, an empty craft view shows the empty text instead of samples.
   */
  previewCrafts?: boolean;
}

/** The goods of a region on a creator's page. Its view lives in the navigation state, so it is there on return. */
export function GoodsRegionList({
  cards = [],
  loading = false,
  error = '',
  onOpenDetail,
  regionLabel,
  previewCrafts = true,
}: GoodsRegionListProps) {
  const navigate = useNavigate();
  const location = useLocation();
  // A desktop would be sent on from the guest page, and lose its way back.
  const opensPublicPages = usePublicPages();
  const here = location.pathname + location.search;
  // Navigation state may be null or any shape, so it is made a record before it is read or spread.
  const state = recordOf(location.state);
  // Anything but 'craft' counts as goods, which covers a first visit without state.
  const view = state.goodsView === 'craft' ? 'craft' : 'goods';
  const { name, title, lead } = VIEWS[view];
  const ownCards = cards.filter((card) => goodsKind(card) === view);
  // Samples stand in for a whole empty view and are not mixed with real cards: one own craft is
  // enough to remove them.
  const samples = view === 'craft' && ownCards.length === 0 && previewCrafts ? DEMO_CRAFTS : [];
  // Samples are counted too, so three samples and no own crafts give a count of 3 and no empty
  // text.
  const count = ownCards.length + samples.length;
  // An error alone makes the count unknown, so a failed load is not reported as an empty region.
  const isKnown = !loading && !error;

  function openSample(id: string) {
    // The present state is spread first so that later keys win. A page left with activeTab set to
    // something else comes back at the goods tab, in the craft view, while unrelated keys such as
    // fromStory are kept.
    const returnState = { ...state, ...GOODS_CHAPTER, goodsView: 'craft', ...placeLeft(location) };
    // Both addresses take the same state: returnTo says where to go back to, and returnState is
    // what to restore there.
    navigate(opensPublicPages ? publicProductPath(id) : guestProductPath(id), {
      state: { returnTo: here, returnState },
    });
  }

  return (
    <section className="goods-region">
      <fieldset className="paper-switch" aria-label="物产分类">
        {(['goods', 'craft'] as const).map((goodsView) => (
          <button
            key={goodsView}
            type="button"
            aria-pressed={goodsView === view}
            onClick={() => navigate(here, { replace: true, state: { ...state, goodsView, activeTab: 'goods' } })}
          >
            {VIEWS[goodsView].name}
          </button>
        ))}
      </fieldset>
      <header className="offer-heading">
        <p className="paper-eyebrow">{regionLabel}</p>
        <h2>{title}</h2>
        <p>{lead}</p>
        {isKnown && <span>{`${count} 件${name}`}</span>}
      </header>

      {loading && <PageStatus kind="loading" text="正在加载…" />}
      {!loading && error && <PageStatus kind="failed" text={error} />}
      {isKnown && count === 0 && <PageStatus kind="empty" text={`这里还没有公开的${name}。`} />}
      {isKnown && samples.length > 0 && <PageNotice tone="info">{SAMPLE_NOTICE}</PageNotice>}
      {isKnown && (
        <div className="offer-cards">
          {ownCards.map((card, index) => (
            <GoodsCard
              key={card.id || index}
              item={card}
              price={priceOf(card)}
              onOpen={() => onOpenDetail(card, view)}
            />
          ))}
          {samples.map((sample) => (
            <GoodsCard key={sample.id} item={sample} price="展示样品" onOpen={() => openSample(sample.id)} />
          ))}
        </div>
      )}
      <WholeListLink kind={name} />
    </section>
  );
}

/**
 * Closed goods are tested first, so a card with a price still hides it then. Otherwise a value of
 * 0 reads as not yet announced and not as free.
 */
function priceOf({ priceValue, priceLabel }: LocalProductCard): string {
  if (areGoodsClosed()) return '可咨询';
  return priceValue > 0 ? `¥${priceLabel}` : '价格待公布';
}

/**
 * The item asks for just the fields drawn, so a real card and a sample both fit without
 * conversion.
 */
interface GoodsCardProps {
  item: { title: string; coverImage: string; listLead: string; territoryLabel?: string };
  price: string;
  onOpen: () => void;
}

/**
 * Photo and text button share onOpen, and the photo's label carries the title, because the
 * button's own text is the same on every card.
 */
function GoodsCard({ item, price, onOpen }: GoodsCardProps) {
  return (
    <article className="offer-card">
      <DetailPhoto src={item.coverImage} alt={item.title} actionLabel={`查看详情：${item.title}`} onClick={onOpen} />
      {item.territoryLabel && <p className="paper-eyebrow">{item.territoryLabel}</p>}
      <h3 className="paper-heading">{item.title}</h3>
      <p>{item.listLead}</p>
      <footer>
        <PriceFrom text={price} />
        <button type="button" className="paper-link" onClick={onOpen}>
          查看详情
          <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />
        </button>
      </footer>
    </article>
  );
}
