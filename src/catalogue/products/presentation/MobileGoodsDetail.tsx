/*
 * Builds the phone body of a product page: story, facts, policies and reviews, with a navigation
 * strip whose ids must match those of the sections. The kind picks the wording, while the sections
 * stay the same for crafts and goods. A section without content prints a fallback text or leaves
 * out the part concerned. Pictures arrive already sorted, so the stories and proofs here do not
 * repeat what the carousel shows.
 */
import { ArrowRight } from 'lucide-react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { ClampedText, DetailFold, DetailSection, FactList, SectionNav } from '#catalogue/detailKit/sections.tsx';
import type { GoodsKind } from '#catalogue/products/model/goodsKind.ts';
import { SAMPLE_NOTICE } from '#catalogue/products/samples/demoCrafts.ts';
import { twoDigits } from '#core/texts.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import type { GoodsDetail, GoodsStory } from './goodsDetail.ts';

/**
 * Keyed by GoodsKind, so a new kind needs its own entry here before WORDS[kind] can be read for
 * it.
 */
const WORDS = {
  craft: {
    tab: '手艺',
    story: '一件器物里的日常',
    note: '手艺札记',
    info: '材质与作品信息',
    brand: '认识作品背后的人',
  },
  goods: { tab: '来源', story: '从产地，来到日常', note: '产地记事', info: '产品信息', brand: '认识品牌与产地' },
};

/**
 * Facts beyond this number go into a fold: with 6 facts, 4 are in view and 2 are folded, and with
 * exactly 4 there is no fold.
 */
const FACTS_IN_VIEW = 4;

interface GoodsBodyProps {
  detail: GoodsDetail;
  kind: GoodsKind;
  /**
   * An entry whose picture was placed elsewhere arrives with an empty image and then shows text
   * alone.
   */
  narrative?: readonly GoodsStory[];
  proofImages?: readonly string[];
  /**
   * Without this handler the brand card is left out, even when the detail names a brand party.
   */
  onBrand?: () => void;
}

/**
 * Notes are numbered by their place in the narrative, not by a count of titled ones. If the first
 * story has no title and the second has one, the first number seen is that of index 1, which is 2.
 */
export function MobileGoodsDetail({ detail, kind, narrative = [], proofImages = [], onBrand }: GoodsBodyProps) {
  const words = WORDS[kind];
  // Facts with an empty value are dropped before the split, so they neither take one of the places
  // in view nor cause a fold.
  const facts = detail.proofFacts.filter(([, value]) => value);
  return (
    <>
      <SectionNav
        items={[
          ['goods-story', words.tab],
          ['goods-info', '信息'],
          ['goods-policy', '服务'],
          ['goods-reviews', '评价'],
        ]}
      />
      {detail.demo && <PageNotice tone="info">{SAMPLE_NOTICE}</PageNotice>}

      <DetailSection id="goods-story" title={words.story}>
        {narrative.map(({ id, title, text, image }, index) => (
          <div key={id} className="detail-scene">
            <div>
              {title && <p className="paper-eyebrow">{`${words.note} / ${twoDigits(index + 1)}`}</p>}
              {title && <h3 className="paper-heading">{title}</h3>}
              <ClampedText text={text} />
            </div>
            {image && <DetailPhoto src={image} alt={title || detail.title} />}
          </div>
        ))}
        {narrative.length === 0 && (
          <p className="detail-text">{detail.listLead || detail.subtitle || '商品介绍待补充。'}</p>
        )}
      </DetailSection>

      <DetailSection id="goods-info" title={words.info}>
        <div>
          <FactList rows={facts.slice(0, FACTS_IN_VIEW)} />
          {facts.length > FACTS_IN_VIEW && (
            <DetailFold title="查看完整产品信息">
              <FactList rows={facts.slice(FACTS_IN_VIEW)} />
            </DetailFold>
          )}
          {detail.disclosure && <DetailFold title="产品说明">{detail.disclosure}</DetailFold>}
          {proofImages.length > 0 && (
            <DetailFold title="查看产品标签与凭证">
              <GalleryViewer images={proofImages} title="商品证明与标签" />
            </DetailFold>
          )}
        </div>
        {detail.brandPartyName && onBrand && (
          <button type="button" className="paper-card goods-opener" onClick={onBrand}>
            <small>{words.brand}</small>
            <strong className="paper-heading">{detail.brandPartyName}</strong>
            <ArrowRight size={18} strokeWidth={1.6} aria-hidden="true" />
          </button>
        )}
      </DetailSection>

      <DetailSection id="goods-policy" title="配送与售后">
        {detail.policies.map(([title, text]) => (
          <DetailFold key={title} title={title}>
            {text}
          </DetailFold>
        ))}
        {detail.policies.length === 0 && <p className="detail-text">配送与售后说明待补充。</p>}
      </DetailSection>

      <DetailSection id="goods-reviews" title="购买者的声音">
        {detail.reviews.map(({ id, text }) => (
          <blockquote key={id}>{text}</blockquote>
        ))}
        {detail.reviews.length === 0 && (
          <p className="detail-text">{detail.demo ? '样品尚未销售，暂无交易评价。' : '暂时没有交易评价。'}</p>
        )}
      </DetailSection>
    </>
  );
}
