/*
 * Draws the goods chapter: a large picture and two smaller ones that lead to the gallery, then one
 * button for each product. All three gallery pictures are drawn from the products' own images.
 * Loading and failure replace the whole chapter, while an empty list keeps the gallery pictures
 * and adds a notice.
 */
import type { LocalProductCard } from '#catalogue/products/model/productCard.ts';
import { dotted, uniqueValues } from '#core/texts.ts';
import type { GoodsProps } from '#people/chapters/ProfileGoodsChapter.tsx';
import { areGoodsClosed } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import { SeeDetails } from './SeeDetails.tsx';

/**
 * Each card's cover goes before its own hero images and the cards keep their order, so the first
 * card's cover leads the list.
 */
const goodsHeroImages = (cards: readonly LocalProductCard[]) =>
  uniqueValues(cards.flatMap(({ coverImage, heroImages }) => [coverImage, ...heroImages]));

/**
 * Loading is tested before the error, so an old error doesn't show during a new attempt. Both
 * returns come after the hook, which React needs to be called on every render.
 */
export function ProfileGoods({ cards, loading, error, regionLabel, onOpenDetail, onOpenGallery }: GoodsProps) {
  const copy = useI18n().copy.fengwuList;
  if (loading) return <PageStatus kind="loading" text={copy.loading} />;
  if (error) return <PageStatus kind="failed" text={error} />;
  const images = goodsHeroImages(cards);

  // The big picture takes images[0] and the tiles take 1 and 2, falling back to 0 when there are
  // too few. Their seeds still differ, as the place is added to the region label. A price above
  // zero is shown with its ¥ sign and any other reads 价格待公布; when goods are closed the price line
  // goes, but the card still opens.
  return (
    <section className="plain-list">
      <button type="button" className="plain-picture" onClick={onOpenGallery}>
        <PlatformMediaImage src={images[0]} seed={regionLabel} />
        <span className="plain-caption">
          <em>{copy.galleryLabel}</em>
          <strong>{copy.heroTitle(regionLabel)}</strong>
          {copy.heroNote(regionLabel)}
        </span>
      </button>
      <div className="plain-tiles">
        {[1, 2].map((place) => (
          <button
            key={place}
            type="button"
            className="plain-picture"
            aria-label={copy.galleryLabel}
            onClick={onOpenGallery}
          >
            <PlatformMediaImage src={images[place] ?? images[0]} seed={regionLabel + place} />
          </button>
        ))}
      </div>
      <header>
        <div>
          <p className="paper-eyebrow">{copy.sectionEyebrow}</p>
          <h2 className="paper-heading">{copy.sectionTitle}</h2>
        </div>
        {cards.length} {copy.countSuffix}
      </header>
      {cards.length === 0 && <PageStatus kind="empty" text={copy.empty} />}
      {cards.map((card) => (
        <button key={card.id} type="button" className="plain-offer paper-card" onClick={() => onOpenDetail(card)}>
          {card.coverImage && (
            <span className="plain-picture">
              <PlatformMediaImage src={card.coverImage} seed={card.id} loading="lazy" />
            </span>
          )}
          <span className="paper-eyebrow">{dotted(copy.originLabel, card.territoryLabel)}</span>
          <strong className="paper-heading">{card.title}</strong>
          <span>“{card.listLead}”</span>
          {!areGoodsClosed() && (
            <span>
              <small>{copy.priceLabel}</small> <b>{card.priceValue > 0 ? `¥${card.priceLabel}` : '价格待公布'}</b>
            </span>
          )}
          <SeeDetails />
        </button>
      ))}
    </section>
  );
}
