/*
 * Lets a buyer check and submit one purchase, which is either a single product or one order out of
 * the bag. CheckoutPage reads what was handed over in the location state and gives it to Checkout,
 * which starts anew for each different purchase. There useCheckout holds the state and the
 * submission, and the components below it only display its values and call its callbacks. The
 * buyer confirms price, address, specification and consent before the button at the bottom sends
 * anything.
 */
import { Check } from 'lucide-react';
import { useMemo, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { StockWord } from '#catalogue/products/StockWord.tsx';
import { formatBagAmount } from '#commerce/orderWords.ts';
import { formatYuan } from '#core/money.ts';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { listOf, recordOf, textOf } from '#core/serverValues.ts';
import { currentUserId, ownState } from '#core/session/ownState.ts';
import { dotted, firstCleanText } from '#core/texts.ts';
import { OrderAgreementConsent } from '#records/order/OrderAgreementConsent.tsx';
import { OrderFailure } from '#records/order/OrderFailure.tsx';
import type { Order } from '#records/order/order.ts';
import { ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import { AddressChoice } from './AddressChoice.tsx';
import { describeSpecText } from './checkout.ts';
import { type CheckoutHandoffState, readCheckoutHandoff } from './checkoutHandoff.ts';
import { SpecChoice } from './SpecChoice.tsx';
import { useCheckout } from './useCheckout.ts';
import type { ProductChoice } from './useProductChoice.ts';
import './checkout.css';

export function CheckoutPage() {
  const { state } = useLocation();
  // A session may run out on the page: who entered it goes on.
  const [readerId] = useState(currentUserId);
  // Kept between renders while state and reader stay the same, so Checkout does not get a new
  // object each time.
  const handed = useMemo(() => readCheckoutHandoff(ownState(state, readerId)), [state, readerId]);
  // Something else to buy starts afresh. Noting the new order in the same state must not.
  const purchase = [handed.productId, handed.spec, handed.quantity, handed.cartItems.map(({ id }) => id)];
  // A changed key makes React discard Checkout with all its state. A different product,
  // specification, quantity or set of bag orders does so; a checkoutOrderId added to the same
  // state does not, and the running purchase survives it.
  return <Checkout key={JSON.stringify(purchase)} handed={handed} />;
}

function Checkout({ handed }: { handed: CheckoutHandoffState }) {
  const copy = useI18n().copy.checkout;
  const navigate = useNavigate();
  const location = useLocation();
  const checkout = useCheckout(handed);
  // A direct purchase is described by choice, a bag order by cartOrder. The sections below are
  // shown according to which of the two applies.
  const { choice, cartOrder, isDirect, amountText, order } = checkout;

  // Both fieldsets lock their fields while the order is pending. The action bar lies outside them,
  // so its button needs its own disabled flag. That flag covers just the pending time; an unready
  // order sets aria-disabled, which leaves the press working.
  return (
    <main className="paper-page checkout-page">
      <PageHeader title={copy.title} onBack={() => goBackToReturnTarget(navigate, location, ORDERS_PATH)} />

      {/* What was sent is what stays on the screen. */}
      <fieldset className="checkout-form" disabled={order.isPending}>
        {checkout.hasCartChoice && (
          <CartChoice orders={handed.cartItems} chosen={cartOrder} onChoose={checkout.chooseCartOrder} />
        )}
        {isDirect && <PriceNotice choice={choice} />}
        <AddressChoice {...checkout} />

        <section data-field="item">
          <h2 className="paper-eyebrow">{copy.itemSectionLabel}</h2>
          <Item cartOrder={cartOrder} choice={choice} isDirect={isDirect} />
        </section>
        {isDirect && choice.product && <SpecChoice choice={choice} options={handed.specOptions} />}
      </fieldset>

      <div className="checkout-summary">
        <fieldset className="checkout-form" disabled={order.isPending} data-field="consent">
          <section className="checkout-amounts">
            <h2 className="paper-eyebrow">{copy.amountLabel}</h2>
            <dl>
              <dt>{copy.amountLabel}</dt>
              <dd>{amountText}</dd>
              <dt>{copy.shippingLabel}</dt>
              <dd>以订单确认金额为准</dd>
              <dt>{copy.payableLabel}</dt>
              <dd className="paper-price">{amountText}</dd>
            </dl>
          </section>
          <OrderAgreementConsent controller={checkout.consent} />
        </fieldset>

        <ActionBar>
          <OrderFailure order={order} prefix="下单未完成：" />
          <p className="checkout-total">
            <span>{copy.payableLabel}：</span>
            <strong className="paper-price">{amountText}</strong>
            {isDirect && choice.sku && <StockWord sku={choice.sku} />}
          </p>
          <button
            type="button"
            className="paper-button is-primary"
            disabled={order.isPending}
            // Its press leads to what is missing, which may be out of sight.
            aria-disabled={!checkout.isReady}
            onClick={checkout.submitCheckout}
          >
            <Check size={17} aria-hidden="true" />
            {order.isPending ? copy.processing : '确认本单并继续'}
          </button>
        </ActionBar>
      </div>
    </main>
  );
}

/**
 * Tries the titles in this order and ends with the id, so that an order without a title can still
 * be told apart in the list.
 */
const cartTitleOf = ({ raw, snapshot, id }: Order) =>
  firstCleanText(raw.productTitle, raw.title, snapshot.title, recordOf(raw.product).title, id);

/**
 * Orders without an id are left out, because the id is the option's value and the only thing
 * onChoose receives. With nothing chosen the value is an empty string, which keeps the select
 * controlled.
 */
function CartChoice({ orders, chosen, onChoose }: { orders: Order[]; chosen?: Order; onChoose: (id: string) => void }) {
  return (
    <section className="checkout-cart">
      <h2 className="paper-heading">逐笔确认与付款</h2>
      <p>每次只支付所选订单；完成后返回购物袋继续处理其余商品。</p>
      <label className="paper-field">
        本次订单
        <select value={chosen?.id ?? ''} onChange={({ target }) => onChoose(target.value)}>
          {orders
            .filter(({ id }) => id)
            .map((order) => (
              <option key={order.id} value={order.id}>
                {dotted(cartTitleOf(order), formatBagAmount([order]))}
              </option>
            ))}
        </select>
      </label>
    </section>
  );
}

/**
 * Only a changed price can be settled by confirming. A specification that is gone needs a new
 * choice, so that case has no button here. With 50 handed over and 58 now asked, the text names
 * ¥58.
 */
function PriceNotice({ choice: { check, unitPrice, confirmPrice } }: { choice: ProductChoice }) {
  const texts = {
    unverified: '正在重新核对商品报价；读取失败时请刷新页面。',
    skuGone: '原规格已不可用，请明确选择新的规格。',
    priceChanged: `当前规格价格为 ${formatYuan(unitPrice)}，请重新确认。`,
    checked: '已读取当前规格与价格，最终金额请在订单付款页再次核对。',
  };
  // The status paragraph stays in place while its text changes, which lets a screen reader
  // announce the new state.
  return (
    <div className="checkout-price-check" data-check={check} data-field="price">
      <p role="status">{texts[check]}</p>
      {check === 'priceChanged' && (
        <button type="button" className="paper-button is-primary" onClick={confirmPrice}>
          确认当前规格与价格
        </button>
      )}
    </div>
  );
}

/**
 * The order of the cases matters: a bag order first, then a failed read, then nothing to buy, and
 * the product last.
 */
function Item({ cartOrder, choice, isDirect }: { cartOrder?: Order; choice: ProductChoice; isDirect: boolean }) {
  const { product, sku } = choice;
  // A bag order is shown from its own snapshot, so it depends neither on the product's current
  // data nor on whether that could be read.
  if (cartOrder) {
    const { cover, title, spec, price } = cartOrder.snapshot;
    return <ItemLine cover={cover} title={title} spec={spec} price={`¥${price}`} quantity={cartOrder.quantity} />;
  }
  // Comes before the check for a missing product. Otherwise a failed read would look like an empty
  // checkout and offer no way to load again.
  if (choice.failure) {
    const retry = (
      <button type="button" onClick={choice.reload}>
        重新加载
      </button>
    );
    return <PageNotice action={retry}>{choice.failure}</PageNotice>;
  }
  // Without a bag order there must be both a direct purchase and its product; either one lacking
  // ends here.
  if (!isDirect || !product) return <p className="checkout-nothing">没有可结算的商品。</p>;
  // The price is for one piece and the quantity stands beside it. A product without a matching SKU
  // shows the unit price of the choice instead of a SKU label.
  return (
    <ItemLine
      cover={textOf(listOf(product.images)[0])}
      title={textOf(product.title)}
      spec={describeSpecText(choice.spec)}
      price={sku ? `¥${sku.priceLabel}` : formatYuan(choice.unitPrice)}
      quantity={choice.quantity}
    />
  );
}

/**
 * The price arrives as finished text with its currency sign, since the callers take it from
 * different sources.
 */
type ItemLineProps = Record<'cover' | 'title' | 'spec' | 'price', string> & { quantity: number };

function ItemLine({ cover, title, spec, price, quantity }: ItemLineProps) {
  return (
    <div className="checkout-item">
      <PlatformMediaImage src={cover} seed={title} />
      <h3>{title}</h3>
      <p>规格：{spec}</p>
      <p>
        <b>{price}</b>
        <span>x {quantity}</span>
      </p>
    </div>
  );
}
