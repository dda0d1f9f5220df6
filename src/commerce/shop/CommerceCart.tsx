/*
 * Shows the bag of a signed-in buyer and hands it over to the checkout. The read result is
 * narrowed to one value, `lines`, which is null until the bag is known for certain; the matter in
 * the middle, the total and the checkout button are all derived from it. Checkout takes the raw
 * server records of the whole bag through navigation state. Where goods are closed, the buttons to
 * the checkout and the orders are left out, while the lines and the total stay.
 */
import { LogIn, RefreshCw } from 'lucide-react';
import { Link, useLocation, useNavigate } from 'react-router';
import { formatBagAmount } from '#commerce/orderWords.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { loginPathWithNext } from '#core/loginPath.ts';
import { withOwner } from '#core/session/ownState.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { areGoodsClosed } from '#platform/surface.ts';
import type { Order } from '#records/order/order.ts';
import { loadOrders } from '#records/order/orderApi.ts';
import { CHECKOUT_PATH, ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { OfficialMediaImage } from '#site/PublicMedia.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { ShopFrame } from './ShopFrame.tsx';
import { shopProductPath } from './shop.ts';
import './commerceCart.css';

/**
 * A bag line is an order whose status is still CART, so the bag is the order list with every other
 * status filtered out.
 */
const loadBag = async () => (await loadOrders()).filter(({ status }) => status === 'CART');

export function CommerceCart() {
  const navigate = useNavigate();
  const location = useLocation();
  // Both a token and a user id are required: a token whose user isn't known yet counts as signed
  // out.
  const isSignedIn = useAuthStore(({ token, user }) => Boolean(token && user?.id));
  const bag = useServerData([], loadBag, { enabled: isSignedIn, failure: '购物车读取失败' });
  // Null means "not known", an empty array means "known to be empty". Data under reload or beside
  // an error message counts as not known, so the total disappears and 去结算 is disabled instead of
  // working with old lines.
  const lines = bag.status === 'ready' && !bag.isReloading && !bag.message ? bag.data : null;

  // The order of the checks matters. A failed read also leaves `lines` null, so the message has to
  // be tested first, or a failure would show as endless loading. The empty text is reached only
  // with a bag that was read and has no lines.
  function matter() {
    if (!isSignedIn) {
      return (
        <PageStatus kind="empty" text="请先登录后查看购物车。">
          <Link className="paper-button is-primary" to={loginPathWithNext(location)}>
            <LogIn size={16} strokeWidth={1.6} aria-hidden="true" /> 登录
          </Link>
        </PageStatus>
      );
    }
    if (bag.message) return <PageStatus kind="failed" text={bag.message} />;
    if (!lines) return <PageStatus kind="loading" text="正在读取购物车..." />;
    if (lines.length > 0) return lines.map((line) => <CartLine key={line.id} line={line} />);
    return (
      <PageStatus kind="empty" text="购物车暂无商品。">
        <Link className="paper-button" to="/shop">
          返回首页
        </Link>
      </PageStatus>
    );
  }

  return (
    <ShopFrame
      section="cart"
      title="购物车"
      subtitle="核对商品后，前往结算页付款"
      action={
        isSignedIn && (
          <button type="button" className="paper-button" onClick={bag.reload}>
            <RefreshCw size={16} strokeWidth={1.6} aria-hidden="true" /> 刷新
          </button>
        )
      }
      aside={
        <>
          <h2 className="paper-heading">订单汇总</h2>
          {lines && (
            <p className="cart-total">
              共 {lines.length} 项商品，合计 <strong className="paper-price">{formatBagAmount(lines)}</strong>
            </p>
          )}
          {!areGoodsClosed() && (
            <>
              <button
                type="button"
                className="paper-button is-primary"
                disabled={!lines?.length}
                onClick={() =>
                  navigate(CHECKOUT_PATH, { state: withOwner({ cartItems: lines?.map(({ raw }) => raw) }) })
                }
              >
                去结算
              </button>
              <Link className="paper-button" to={ORDERS_PATH} state={{ orderGroup: 'GOODS' }}>
                查看我的订单
              </Link>
            </>
          )}
        </>
      }
    >
      {matter()}
    </ShopFrame>
  );
}

/**
 * One order is one line. The subtotal goes through the same function as the bag's total, with a
 * list of one, so both are worked out and written alike. Without a product path the line stays and
 * only its link is dropped.
 */
function CartLine({ line }: { line: Order }) {
  const { snapshot, quantity, productId } = line;
  const path = shopProductPath(productId);
  return (
    <article className="cart-line" aria-label={snapshot.title || '物产商品'}>
      <OfficialMediaImage
        className="cart-picture"
        src={snapshot.image || snapshot.cover}
        alt={snapshot.title || '购物车商品'}
      />
      <div>
        <h2 className="paper-heading">{snapshot.title || '物产商品'}</h2>
        <p>
          规格：{snapshot.spec || '标准规格'}
          <br />
          数量：{quantity} · 小计：{formatBagAmount([line])}
        </p>
      </div>
      {path && <Link to={path}>商品详情</Link>}
    </article>
  );
}
