/*
 * Lays out a product detail as one long page: hero, selection, section links, then story, facts,
 * policies and reviews. The kind of goods decides where the selection stands, and `placePictures`
 * decides which pictures go to the hero, the story and the proof gallery. The component keeps no
 * state; the incoming props are passed on whole to the hero and the selection.
 */
import { ArrowRight } from 'lucide-react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailSection, FactList, SectionNav } from '#catalogue/detailKit/sections.tsx';
import { goodsKind } from '#catalogue/products/model/goodsKind.ts';
import { GoodsHero, GoodsHeroCopy } from '#catalogue/products/presentation/GoodsHero.tsx';
import { GoodsSelection } from '#catalogue/products/presentation/GoodsSelection.tsx';
import { type GoodsDetailProps, placePictures } from '#catalogue/products/presentation/goodsDetail.ts';

/**
 * The ids are repeated on the `DetailSection` elements below. Change both together, or a link and
 * its section no longer share an id.
 */
const SECTIONS = [
  ['goods-story', '商品介绍'],
  ['goods-info', '商品信息'],
  ['goods-policy', '配送与售后'],
  ['goods-reviews', '交易评价'],
] as const;

/** The wide layout: nothing is folded, and the choice stands on the page. */
export function WebGoodsLayout(props: GoodsDetailProps) {
  // Without stories `placePictures` still gets an array.
  const { detail, stories = [], onBrand } = props;
  const isCraft = goodsKind(detail) === 'craft';
  const { carousel, narrative, proofImages } = placePictures(detail, stories);
  // A demo product gets copy and a notice in place of `GoodsSelection`, so this layout offers no
  // way to buy it.
  const selection = detail.demo ? (
    <>
      <GoodsHeroCopy detail={detail} eyebrow="文创样品 · 概念展示" />
      <p className="detail-text">暂不销售，正式上架后提供规格、价格与配送信息。</p>
    </>
  ) : (
    <GoodsSelection {...props} />
  );
  // Craft goods carry the selection inside the hero. Other goods show their copy there and the
  // selection in a section of its own underneath. The brand button needs both a brand name and an
  // `onBrand` handler.
  return (
    <>
      <GoodsHero {...props} images={carousel}>
        {isCraft ? selection : <GoodsHeroCopy detail={detail} eyebrow={detail.territoryLabel} />}
      </GoodsHero>
      {!isCraft && <div className="detail-section">{selection}</div>}
      <SectionNav items={SECTIONS} />
      <DetailSection id="goods-story" title={isCraft ? '手艺与日常' : '从这里而来'}>
        {narrative.map(({ id, title, text, image }) => (
          <div key={id} className="detail-scene">
            {image && <DetailPhoto src={image} alt={title || detail.title} />}
            <div>
              {title && <h3 className="paper-heading">{title}</h3>}
              <p className="detail-text">{text}</p>
            </div>
          </div>
        ))}
      </DetailSection>
      <DetailSection id="goods-info" title="商品信息">
        <FactList rows={detail.proofFacts} />
        <p className="detail-text">{detail.disclosure}</p>
        <GalleryViewer images={proofImages} title="商品证明与标签" />
        {detail.brandPartyName && onBrand && (
          <button type="button" className="paper-button" onClick={onBrand}>
            {`认识 ${detail.brandPartyName}`}
            <ArrowRight size={16} aria-hidden="true" />
          </button>
        )}
      </DetailSection>
      <DetailSection id="goods-policy" title="配送与售后">
        <FactList rows={detail.policies} />
      </DetailSection>
      <DetailSection id="goods-reviews" title="交易评价">
        {detail.reviews.map(({ id, text }) => (
          <p key={id}>{text}</p>
        ))}
        {detail.reviews.length === 0 && <p className="detail-text">暂时没有交易评价。</p>}
      </DetailSection>
    </>
  );
}
