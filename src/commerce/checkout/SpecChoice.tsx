/*
 * Lets the buyer of a single product change its line, specification and quantity during checkout.
 * A product with SKUs shows them as cards, grouped under product lines where it has any; one
 * without SKUs offers plain size and material texts from the handed state. Nothing is stored here:
 * each press calls a method of choice, and the new selection comes back through the props. Choices
 * and Choice give all these groups the same markup.
 */
import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { isSoldOut } from '#catalogue/products/model/saleSkus.ts';
import { QuantityField } from '#catalogue/products/QuantityField.tsx';
import { StockWord } from '#catalogue/products/StockWord.tsx';
import { dotted } from '#core/texts.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { openingSkuOf } from './checkout.ts';
import type { CheckoutHandoffState } from './checkoutHandoff.ts';
import type { ProductChoice } from './useProductChoice.ts';

interface SpecChoiceProps {
  choice: ProductChoice;
  /** For a product without SKUs. */
  options: CheckoutHandoffState['specOptions'];
}

export function SpecChoice({ choice, options }: SpecChoiceProps) {
  const copy = useI18n().copy.productDetail;
  const { productLines, line, skus, quantity } = choice;

  // An empty list yields false, which React renders as nothing, so the group vanishes together
  // with its label. The text serves as key and as the value compared with the current choice, so
  // it has to be unique within its list.
  const plainOptions = (name: 'size' | 'material', label: string) =>
    options[name].length > 0 && (
      <Choices label={label} className="checkout-options">
        {options[name].map((text) => (
          <Choice key={text} isChosen={text === choice.spec[name]} onChoose={() => choice.chooseOption(name, text)}>
            {text}
          </Choice>
        ))}
      </Choices>
    );

  // Lines and SKUs are marked as chosen by object identity, so line and choice.sku must be the
  // very objects from these lists; an equal copy would show nothing as chosen. The SKU key
  // includes the line's id, which keeps equal SKU ids of two lines apart. The arrow appears from
  // the fourth line on and is hidden from screen readers. A sold-out SKU is dimmed but can still
  // be picked.
  return (
    <section className="checkout-spec" data-field="spec">
      <h2 className="paper-heading">{productLines.length > 0 ? '选择品类与规格' : '选择规格'}</h2>

      {productLines.length > 0 && (
        <Choices label="品类" className="checkout-lines">
          {productLines.map((offered) => (
            <Choice key={offered.id} isChosen={offered === line} onChoose={() => choice.chooseLine(offered)}>
              <b>{offered.shortName}</b>
              {offered.saleSkus.length > 0 && <small>￥{openingSkuOf(offered)?.priceLabel}起</small>}
            </Choice>
          ))}
          {productLines.length > 3 && (
            <span className="checkout-more" aria-hidden="true">
              <ChevronRight size={18} strokeWidth={1.6} />
            </span>
          )}
        </Choices>
      )}
      {line?.description && <p>{line.description}</p>}

      {skus.length > 0 ? (
        <Choices label="规格" className="checkout-skus">
          {skus.map((sku) => (
            <Choice
              key={`${sku.productLineId} ${sku.id}`}
              isChosen={sku === choice.sku}
              isDim={isSoldOut(sku)}
              onChoose={() => choice.chooseSku(sku)}
            >
              <b>{sku.name}</b>
              <b>￥{sku.priceLabel}</b>
              <small>{dotted(sku.badge, sku.spec)}</small>
              <StockWord sku={sku} />
              {sku.note && <small>{sku.note}</small>}
            </Choice>
          ))}
        </Choices>
      ) : (
        <>
          {plainOptions('size', copy.skuSpecLabel)}
          {plainOptions('material', copy.skuCraftLabel)}
        </>
      )}

      <QuantityField label={copy.skuQuantityLabel} quantity={quantity} onQuantity={choice.setQuantity} />
    </section>
  );
}

/**
 * The fieldset and its legend give the group a name, which the single buttons lack.
 */
function Choices({ label, className, children }: { label: string; className: string; children: ReactNode }) {
  return (
    <fieldset>
      <legend>{label}</legend>
      <div className={className}>{children}</div>
    </fieldset>
  );
}

interface ChoiceProps {
  isChosen: boolean;
  /**
   * Changes the look only; the button stays enabled.
   */
  isDim?: boolean;
  onChoose: () => void;
  children: ReactNode;
}

/**
 * The chosen state is expressed by aria-pressed alone and adds no class, so styles and tests that
 * look for the chosen button depend on that attribute. The explicit type keeps a press from
 * submitting a surrounding form.
 */
function Choice({ isChosen, isDim, onChoose, children }: ChoiceProps) {
  return (
    <button
      type="button"
      className={isDim ? 'paper-choice is-dim' : 'paper-choice'}
      aria-pressed={isChosen}
      onClick={onChoose}
    >
      {children}
    </button>
  );
}
