/*
 * Draws the entry part of an order from the single object that useCatalogOrder returns, and keeps
 * no state of its own. Each edit goes back through a callback of that object or of its buyer, and
 * comes down again as new props. The kind of product decides what appears: a service asks for a
 * contact, goods ask for an address and show their shipping and return terms. The agreement
 * follows below, once the order is ready.
 */
import { Link } from 'react-router';
import { hasReturnException, physicalPolicySummary } from '#catalogue/published/product/physicalTradePolicy.ts';
import { isService, isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { loginPathWithNext } from '#core/loginPath.ts';
import { ADDRESSES_PATH } from '#core/navigation.ts';
import { dotted } from '#core/texts.ts';
import { OrderAgreementConsent } from '#records/order/OrderAgreementConsent.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { ContactField } from './ContactField.tsx';
import type { BookingContact, Buyer } from './useBuyer.ts';
import type { CatalogOrder } from './useCatalogOrder.ts';
import './order.css';

/** All that stands between a chosen offer and the main button. */
export function OrderPreparation({ order }: { order: CatalogOrder }) {
  return (
    <>
      <OrderEntries order={order} />
      {order.isReady && <OrderAgreementConsent controller={order.buyer.consent} />}
    </>
  );
}

/**
 * The service form is tried first, then the goods form, and a product that passes neither test
 * gets nothing. A journey without an open session isn't ready, so it skips the first branch; its
 * shipping is null too, because shippingOf answers null for what isn't goods.
 */
export function OrderEntries({ order }: { order: CatalogOrder }) {
  const { product, buyer, isReady, shipping } = order;
  if (isReady && isService(product)) return <BookingContactForm buyer={buyer} hasTraveler={isTravel(product)} />;
  // Only null ends it here. The empty object, which stands for goods whose address or offer is
  // still open, is truthy, so the address section is drawn and the choice can be made.
  if (!shipping) return null;
  return (
    <>
      <OrderAddressSection buyer={buyer} />
      <ShippingBlock order={order} />
    </>
  );
}

function BookingContactForm({ buyer, hasTraveler }: { buyer: Buyer; hasTraveler: boolean }) {
  // Ties one input to one key of the contact. Typing "a" as the traveler calls changeContact({
  // travelerName: 'a' }), which is merged over what was typed before, so the other fields keep
  // following the account until they are edited themselves.
  const field = (name: keyof BookingContact) => ({
    value: buyer.contact[name],
    onChange: (text: string) => buyer.changeContact({ [name]: text }),
  });
  return (
    <div className="catalog-order-block">
      <h3>预订联系人</h3>
      <p>付款后由实际经营主体联系确认；联系方式只用于本订单履约。</p>
      <ContactField label="联系人姓名" {...field('contactName')} />
      <ContactField label="中国大陆手机号" isPhone {...field('contactPhone')} />
      {hasTraveler && <ContactField label="出行人姓名" {...field('travelerName')} />}
      <ContactField label="特殊需求（选填）" lines={3} {...field('specialRequests')} />
    </div>
  );
}

/**
 * Built once when the module loads, since it depends on constants alone. A visitor who isn't
 * signed in goes through the login with the address page as the next stop.
 */
const LOGIN_FOR_ADDRESSES = loginPathWithNext({ pathname: ADDRESSES_PATH, search: '', hash: '' });

/** Whether a visitor has saved an address shows after the login. */
function OrderAddressSection({ buyer: { isSignedIn, addresses, address, chooseAddress } }: { buyer: Buyer }) {
  // While no address is chosen, the value '' selects the placeholder option. That option goes away
  // with the first choice, so an address can be exchanged here but not unset. A visitor who isn't
  // signed in gets no notice about missing addresses, only the login link.
  return (
    <div className="catalog-order-block">
      <div className="catalog-order-heading">
        <h3>本单收货信息</h3>
        <Link to={isSignedIn ? ADDRESSES_PATH : LOGIN_FOR_ADDRESSES}>管理地址</Link>
      </div>
      <p>下单时锁定所选地址；支付后、发货前仍可在订单页修改。</p>
      {addresses.length > 0 ? (
        <>
          <select
            className="paper-input"
            aria-label="收货地址"
            value={address?.id ?? ''}
            onChange={(event) => chooseAddress(event.target.value)}
          >
            {!address && <option value="">请选择收货地址</option>}
            {addresses.map(({ id, label, recipientName, shippingAddress }) => (
              <option key={id} value={id}>
                {dotted(label, recipientName, shippingAddress)}
              </option>
            ))}
          </select>
          {address && (
            <address>
              <b>{dotted(address.recipientName, address.recipientPhone || '联系电话待补充')}</b>
              {address.shippingAddress}
            </address>
          )}
        </>
      ) : (
        isSignedIn && <PageNotice tone="info">尚未保存完整收货地址，请先进入账号设置补充后再下单。</PageNotice>
      )}
    </div>
  );
}

function ShippingBlock({ order }: { order: CatalogOrder }) {
  const policy = order.product.policies.physicalCommerce;
  // Both are undefined while an address or an offer is missing, and then the sum is left out.
  // shippingOf gives a quote or an error, not both, so a sum doesn't appear beside a reason for
  // having none.
  const { quote, error } = order.shipping ?? {};
  return (
    <div className="catalog-order-block">
      <h3>配送、费用与退货</h3>
      <p>{physicalPolicySummary(policy)}</p>
      <PageNotice>{error}</PageNotice>
      {quote && (
        <p className="catalog-order-sum">
          商品 ¥{quote.goodsAmount.toFixed(2)} ＋ 运费 ¥{quote.shippingFee.toFixed(2)} ＝ 合计{' '}
          <strong>¥{quote.totalAmount.toFixed(2)}</strong>
        </p>
      )}
      {hasReturnException(policy) && (
        <label className="catalog-order-tick">
          <input
            type="checkbox"
            checked={order.isExceptionConfirmed}
            onChange={(event) => order.confirmException(event.target.checked)}
          />
          我已阅读并确认此商品不适用无理由退货的原因；商品质量问题仍可申请售后。
        </label>
      )}
    </div>
  );
}
