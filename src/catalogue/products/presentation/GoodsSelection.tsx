/*
 * Lets the buyer pick a line, a specification and a quantity, and offers the cart and buy buttons.
 * It holds no choice of its own: what is selected comes in through the props, and each change goes
 * out through onLine, onSku or onQuantity. Prices and the state of the buy button come from the
 * helpers in goodsDetail, so they agree with the rest of the page. Where there are no SKUs, it
 * prints the specifications found in the product's intake template.
 */
import { useId } from 'react';
import { goodsKind } from '#catalogue/products/model/goodsKind.ts';
import type { LocalProduct } from '#catalogue/products/model/localProduct.ts';
import { QuantityField } from '#catalogue/products/QuantityField.tsx';
import { listOf, recordOf } from '#core/serverValues.ts';
import { collapseText, dotted } from '#core/texts.ts';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { buyButtonOf, type GoodsDetailProps, isPriced, lacksChoice, priceTextOf } from './goodsDetail.ts';
import './goodsSelection.css';

/** Specifications that the supplier has described but not priced. */
function describedSpecs(product: LocalProduct, lineId?: string): string[] {
  // The template is loosely shaped server data, so each level passes through recordOf or listOf
  // before it is read.
  const template = recordOf(product.intakeTemplate);
  // Testing lineId first keeps a missing id from matching a line that has no id either.
  const line = listOf(template.productLines).find((candidate) => lineId && recordOf(candidate).id === lineId);
  // The chosen line's own list wins, and the template's list serves when the line is not found or
  // has none. An empty list on the line still counts as its own, because ?? gives way just for
  // null and undefined.
  return listOf(recordOf(line).saleSkus ?? template.saleSkus)
    .map(recordOf)
    .map(({ name, spec }) => dotted(collapseText(name), collapseText(spec)));
}

/** Line, specification and quantity, then the way to buy them. */
export function GoodsSelection(props: GoodsDetailProps) {
  const { detail, productLines = [], selectedProductLineId, skus = [], selectedSku, noCommerceMode } = props;
  // Radio inputs exclude each other by name, so a generated one keeps two mounted selections from
  // sharing a group.
  const group = useId();
  // With even one real SKU the described ones stay out, so text that cannot be chosen does not
  // stand beside the radios.
  const described = skus.length === 0 ? describedSpecs(detail.product, selectedProductLineId) : [];
  // Label and enabled state are decided together, so a disabled button also says why, such as an
  // unannounced price.
  const buy = buyButtonOf(props);
  return (
    <div className="goods-selection">
      {productLines.length > 1 && (
        <fieldset className="goods-selection-lines" aria-label="商品品类">
          {productLines.map((line) => (
            <button
              key={line.id}
              type="button"
              className="paper-choice"
              aria-pressed={line.id === selectedProductLineId}
              onClick={() => props.onLine?.(line)}
            >
              {line.shortName}
            </button>
          ))}
        </fieldset>
      )}
      <div>
        {goodsKind(detail) === 'craft' && <h3 className="paper-heading">{detail.title}</h3>}
        <p>{detail.subtitle}</p>
      </div>
      {lacksChoice(props) && <PageNotice tone="info">所选规格已不可订，请重新选择。</PageNotice>}
      {skus.length > 0 && (
        <fieldset className="goods-selection-skus">
          <legend>规格</legend>
          {skus.map((sku) => (
            <label key={sku.id} className="paper-choice">
              <input
                type="radio"
                name={group}
                checked={sku.id === selectedSku?.id}
                onChange={() => props.onSku?.(sku)}
              />
              {sku.available ? sku.name : `${sku.name} · 售罄`}
              {!sku.name.includes(sku.spec) && <small>{sku.spec}</small>}
            </label>
          ))}
        </fieldset>
      )}
      {described.length > 0 && (
        <div>
          <small>规格说明</small>
          {described.map((text, index) => (
            <p key={index}>{text}</p>
          ))}
        </div>
      )}
      <QuantityField
        label="数量"
        name="购买数量"
        quantity={props.quantity ?? 1}
        onQuantity={(quantity) => props.onQuantity?.(quantity)}
      />
      {props.told && <PageNotice tone={props.told.tone}>{props.told.text}</PageNotice>}
      <ActionBar>
        {!noCommerceMode && <strong className="paper-price">{priceTextOf(props)}</strong>}
        {!noCommerceMode && isPriced(props) && props.canPurchase && (
          <button type="button" className="paper-button" disabled={props.busy} onClick={() => props.onCart?.()}>
            加入购物袋
          </button>
        )}
        <button type="button" className="paper-button is-primary" disabled={!buy.isEnabled} onClick={props.onBuy}>
          {buy.label}
        </button>
      </ActionBar>
    </div>
  );
}
