/*
 * Puts a product or a sample on the page under a shared tools bar, in a phone layout or a lazily
 * loaded web layout. The phone layout sorts the pictures first, then hands the carousel to the
 * hero and the rest to the body below. The opener card and the main button of the action bar both
 * open the same selection sheet, which works on the same props as the page. A sample has neither
 * of them and gets a button back instead.
 */
import { ChevronRight } from 'lucide-react';
import { useState } from 'react';
import { DetailToolsBar } from '#catalogue/detailKit/DetailToolsBar.tsx';
import { goodsKind } from '#catalogue/products/model/goodsKind.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { dotted } from '#core/texts.ts';
import { isMobileLayout } from '#platform/surface.ts';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { GoodsHero, GoodsHeroCopy } from './GoodsHero.tsx';
import { GoodsSelection } from './GoodsSelection.tsx';
import { type GoodsDetailProps, placePictures, priceTextOf } from './goodsDetail.ts';
import { MobileGoodsDetail } from './MobileGoodsDetail.tsx';
import './goodsDetail.css';

/**
 * The import sits inside a function, so the web layout is not fetched just because this module
 * loads.
 */
const WebGoodsLayout = lazyScreen(() => import('#catalogue/products/unrouted/WebGoodsLayout.tsx'), 'WebGoodsLayout');

const KIND_LINES = { craft: '文创 · 手艺与日常', goods: '物产 · 土地的馈赠' };

export function GoodsDetailPresentation(props: GoodsDetailProps) {
  return (
    <article className="paper-page goods-detail">
      <DetailToolsBar {...props} />
      {isMobileLayout() ? <MobileGoodsLayout {...props} /> : <WebGoodsLayout {...props} />}
    </article>
  );
}

function MobileGoodsLayout(props: GoodsDetailProps) {
  // The page props are partial, so stories and quantity need defaults here: placePictures maps
  // over the stories, and the opener prints the quantity.
  const { detail, stories = [], selectedSku, quantity = 1, noCommerceMode, onBack, onBrand } = props;
  const [isChoosing, setChoosing] = useState(false);
  const kind = goodsKind(detail);
  // What remains after the carousel is narrative and proofImages, spread below into the body.
  // Passing detail.heroImages or the raw stories instead would show some pictures twice.
  const { carousel, ...pictures } = placePictures(detail, stories);
  return (
    <>
      <GoodsHero {...props} images={carousel}>
        <GoodsHeroCopy
          detail={detail}
          eyebrow={[KIND_LINES[kind], detail.territoryLabel].filter(Boolean).join(' / ')}
        />
        {!detail.demo && (
          <button type="button" className="paper-card goods-opener" onClick={() => setChoosing(true)}>
            <small>规格与数量</small>
            <span>{dotted(selectedSku?.name ?? '查看商品规格', `${quantity} 件`)}</span>
            <ChevronRight size={18} strokeWidth={1.6} aria-hidden="true" />
          </button>
        )}
      </GoodsHero>
      <MobileGoodsDetail detail={detail} kind={kind} {...pictures} onBrand={onBrand} />

      <ActionBar>
        <div>
          <strong className="paper-price">{detail.demo ? '展示样品' : priceTextOf(props)}</strong>
          <small>{detail.demo ? '正式上架后公布价格与购买方式' : '规格、配送与售后请查看详情'}</small>
        </div>
        {detail.demo ? (
          <button type="button" className="paper-button" onClick={onBack}>
            返回文创
          </button>
        ) : (
          <button type="button" className="paper-button is-primary" onClick={() => setChoosing(true)}>
            {noCommerceMode ? '查看详情' : '选择规格'}
          </button>
        )}
      </ActionBar>
      <SelectionSheet open={isChoosing} title="选择商品规格" onClose={() => setChoosing(false)}>
        <GoodsSelection {...props} />
      </SelectionSheet>
    </>
  );
}
