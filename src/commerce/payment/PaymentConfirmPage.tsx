/*
 * Shows an order before, during and after its payment. The page takes the order number from the
 * router state or the query and hands it to `Payment`, which gets everything about the payment
 * from `usePayment`. Two values steer what is drawn: `standing` says what the server's answer
 * makes of the order and picks the actions, while `step` says what the page is busy with and sets
 * the words and state of the pay button. What the previous screen handed over serves navigation
 * and the comparison of amounts. A paid order leaves by itself after a moment.
 */
import { ArrowLeft, Check, ShieldCheck } from 'lucide-react';
import { useCallback, useEffect, useLayoutEffect } from 'react';
import { Link, useLocation, useNavigate } from 'react-router';
import { commerceSurface } from '#commerce/commerceSurface.ts';
import { describeServiceDays, orderGroupOf } from '#commerce/orders/orderList.ts';
import { describeGoodsLine, formatOrderAmount, ORDER_CARD_STATUS_LABELS, orderTitle } from '#commerce/orderWords.ts';
import { loginPathWithNext } from '#core/loginPath.ts';
import { amountOf, formatYuan, toCents } from '#core/money.ts';
import { pathInsideClient, returnToPage } from '#core/navigation.ts';
import { endOrder, reopenOrder } from '#core/orders/offerMemory.ts';
import { orderTypeOf, type Purchase } from '#core/orders/orderTypes.ts';
import { recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import type { CommerceSurface } from '#platform/surface.ts';
import { type Order, readOrder } from '#records/order/order.ts';
import { productPathForOrder } from '#records/order/orderKinds.ts';
import { ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import type { PaymentStanding } from './paymentFlow.ts';
import { usePayment } from './usePayment.ts';
import './payment.css';

/**
 * Time to read the success message; the button beside it leaves sooner.
 */
const RETURN_AFTER_MS = 2200;

/**
 * Partial, because a purchase without an entry gets the general sentence of
 * `paidMessageForOrderType`.
 */
const PAID_MESSAGES: Partial<Record<Purchase, string>> = {
  JOURNEY: '已付款，请到“我的订单”查看。旅行社将尽快联系您确认出行信息。',
  STAY: '已付款，请到“我的订单”查看。民宿供应方将尽快确认入住安排。',
  GOODS: '已付款，请到“我的订单”查看。供应方将尽快确认接单并安排发货。',
};

export function paidMessageForOrderType(orderType: string): string {
  const { purchase, isPublished } = orderTypeOf(orderType);
  // A type that isn't published, or has no purchase, makes this falsy and so ends at the general
  // sentence as well.
  const message = isPublished && purchase && PAID_MESSAGES[purchase];
  return message || '已付款，请到“我的订单”查看最新履约状态。';
}

export const PaymentConfirmRoute = () => <PaymentConfirmPage surface={commerceSurface()} />;

/**
 * Without an order number there is nothing to read, so `usePayment` isn't run and just the way
 * back is offered. `Payment` is keyed by the number: another order starts with fresh state instead
 * of inheriting the checks and notices of the last one.
 */
export function PaymentConfirmPage({ surface = 'WEB' }: { surface?: CommerceSurface }) {
  const location = useLocation();
  const handed = recordOf(location.state);
  const query = new URLSearchParams(location.search);
  // The router state wins over the address; a blank one there falls through to the query.
  const orderId = firstCleanText(handed.orderId, query.get('orderId'));
  // A path that `pathInsideClient` doesn't accept is replaced by the list of orders.
  const returnPath = pathInsideClient(cleanText(handed.returnPath)) ?? ORDERS_PATH;

  return (
    <main className="paper-page payment-page" data-commerce-surface={surface}>
      {orderId ? (
        <Payment
          key={orderId}
          orderId={orderId}
          hasReturned={query.get('paymentReturn') === '1'}
          handedOrder={readOrder(handed.order)}
          agreedTotal={amountOf(handed.agreedTotal)}
          returnPath={returnPath}
          isMobile={surface !== 'WEB'}
        />
      ) : (
        <>
          <BackButton returnPath={returnPath} />
          <Heading standing="unknown" />
          <PageNotice>缺少订单编号，请返回订单页重试。</PageNotice>
        </>
      )}
    </main>
  );
}

interface PaymentProps {
  orderId: string;
  /**
   * True when the address carries `paymentReturn=1`. The page then starts by checking for the
   * payment instead of waiting for a press.
   */
  hasReturned: boolean;
  /** Good for the way back, never for an amount or a status. */
  handedOrder: Order;
  /**
   * In yuan. Null when no total was handed over, and then no change of price is reported.
   */
  agreedTotal: number | null;
  returnPath: string;
  /**
   * Any surface but the web. It chooses between the two product paths and lets the heading
   * announce the checking.
   */
  isMobile: boolean;
}

function Payment({ orderId, hasReturned, handedOrder, agreedTotal, returnPath, isMobile }: PaymentProps) {
  const navigate = useNavigate();
  const location = useLocation();
  // Decides what a notice offers: without a token reading again wouldn't help, so the login takes
  // the place of the retry.
  const isSignedIn = useAuthStore(({ token }) => Boolean(token));
  const { step, context, standing, notice, pay, loadAgain } = usePayment(orderId, hasReturned);
  const order = context?.order;
  // "unknown" counts as open, so that a failed first reading can be told. Once the order is paid
  // or closed, an older notice would contradict the heading.
  const isOpen = standing !== 'paid' && standing !== 'closed';
  // On any other tab the order would seem to be missing, and be placed again.
  const besideOrder = { orderGroup: order && orderGroupOf(order).id };

  // Kept the same between renders, as the timer below depends on it: a new function at each render
  // would start the 2200 ms again. It replaces the history entry, so going back doesn't lead to
  // the payment of a paid order.
  const leavePaid = useCallback(
    () => navigate(returnPath, { replace: true, state: { paymentConfirmed: true, orderId } }),
    [navigate, returnPath, orderId],
  );
  useEffect(() => {
    // Also runs for an order that was already paid when the page opened, since it goes by the
    // standing and not by a press.
    if (standing === 'paid') endOrder(orderId);
  }, [standing, orderId]);
  // Ends as soon as the page is left, not only once the next one is there.
  useLayoutEffect(() => {
    if (standing !== 'paid') return;
    const timer = setTimeout(leavePaid, RETURN_AFTER_MS);
    // Pressing the button first unmounts the page, and this keeps the timer from navigating a
    // second time.
    return () => clearTimeout(timer);
  }, [standing, leavePaid]);

  // Offered just while there is no order to show. Once one has been read, a later failure leaves
  // it in place and the buyer can go on from there.
  const retry = step === 'waiting' && !order && (
    <button type="button" onClick={loadAgain}>
      重新读取
    </button>
  );
  // Carries the present location along, so that the login leads back to this payment, query
  // included.
  const signIn = (
    <Link to={loginPathWithNext(location)} replace>
      登录
    </Link>
  );

  return (
    <>
      <BackButton order={{ ...(order ?? handedOrder), id: orderId }} returnPath={returnPath} isMobile={isMobile} />
      <Heading standing={standing} order={order} isChecking={isMobile && step === 'checking'} />
      {notice && isOpen && (
        <PageNotice tone={notice.tone === 'error' ? 'error' : 'info'} action={isSignedIn ? retry : signIn}>
          {notice.text}
        </PageNotice>
      )}
      {step === 'loading' && <PageStatus kind="loading" text="正在核对订单…" />}
      {order && <OrderSummary order={order} standing={standing} agreedTotal={agreedTotal} />}

      {standing === 'paid' && (
        <ActionBar>
          <button type="button" className="paper-button is-primary" onClick={leavePaid}>
            立即返回我的订单
          </button>
        </ActionBar>
      )}
      {standing === 'closed' && (
        <ActionBar>
          <Link className="paper-button" to={ORDERS_PATH} state={besideOrder} replace>
            查看我的订单
          </Link>
        </ActionBar>
      )}
      {standing === 'payable' && (
        <ActionBar>
          <button
            type="button"
            className="paper-button"
            onClick={() => returnToPage(navigate, returnPath, { replace: true, state: besideOrder })}
          >
            稍后支付
          </button>
          <button type="button" className="paper-button is-primary" disabled={step !== 'waiting'} onClick={pay}>
            <ShieldCheck size={17} strokeWidth={1.8} aria-hidden="true" />
            {step === 'waiting' && '确认无误，前往支付'}
            {step === 'opening' && '正在打开支付页面…'}
            {step === 'checking' && '正在确认付款结果…'}
          </button>
        </ActionBar>
      )}
    </>
  );
}

interface BackButtonProps {
  /**
   * Left out when the page has no order number. While the order is still being read, it is the
   * handed one with the number put in.
   */
  order?: Order;
  returnPath: string;
  isMobile?: boolean;
}

/** To the product, where all that was chosen can still be changed. */
function BackButton({ order, returnPath, isMobile = false }: BackButtonProps) {
  const navigate = useNavigate();
  // Undefined or empty when no product page can be named; the button then leads to `returnPath`
  // and says so.
  const productPath = order && productPathForOrder(order, isMobile);

  function goBack() {
    if (!productPath) return returnToPage(navigate, returnPath, { replace: true });
    // The same product on the other kind of surface. Where that has no path, the list below simply
    // names the first path twice.
    const otherPath = productPathForOrder(order, !isMobile) ?? productPath;
    // `reopenOrder` is called at the press and not while drawing. What it returns is appended to
    // the product path, and the plain path follows as the next candidate.
    returnToPage(navigate, [productPath + reopenOrder(order.id), productPath, otherPath], { replace: true });
  }
  return (
    <button type="button" className="paper-link" onClick={goBack}>
      <ArrowLeft size={18} strokeWidth={1.6} aria-hidden="true" />
      {productPath ? '查看商品详情' : '返回我的订单'}
    </button>
  );
}

interface HeadingProps {
  standing: PaymentStanding;
  order?: Order;
  isChecking?: boolean;
}

/**
 * The order of the cases matters: a decided order goes before the checking, so the result shows as
 * soon as it is known.
 */
function wordsOf({ standing, order, isChecking }: HeadingProps): [title: string, text: string] {
  if (order && standing === 'paid') return ['付款成功', paidMessageForOrderType(order.orderType)];
  if (order && standing === 'closed') {
    // A status without a label is shown as the server sent it, and an empty one as "暂不可支付".
    const status = ORDER_CARD_STATUS_LABELS[order.status] ?? (order.statusAsSent || '暂不可支付');
    return [status, '这笔订单当前不能付款，详情请到“我的订单”查看。'];
  }
  if (isChecking) return ['正在确认付款结果', '结果以订单更新为准，请勿重复付款。'];
  // Also covers the time before the first answer and a failed first reading, when no order is
  // known.
  return ['确认订单并付款', '请核对商品、规格、数量和金额。确认无误后，再前往安全支付页面完成付款。'];
}

/**
 * Draws the same element in each state and changes just what is in it.
 */
function Heading(props: HeadingProps) {
  const [title, text] = wordsOf(props);
  const isPaid = props.standing === 'paid';
  return (
    // A live region is only heard when it was there before its words changed.
    <div className={`payment-heading${isPaid || props.isChecking ? ' is-centred' : ''}`} aria-live="polite">
      {props.isChecking && <span className="payment-spinner" role="img" aria-label="正在核对付款状态" />}
      {isPaid && (
        <span className="payment-seal">
          <Check size={30} strokeWidth={2} aria-hidden="true" />
        </span>
      )}
      <h1 className="paper-title">{title}</h1>
      <p>{text}</p>
      {isPaid && <small>正在返回我的订单…</small>}
    </div>
  );
}

/**
 * For a standing that isn't listed, the label is "应付金额".
 */
const AMOUNT_LABELS: Partial<Record<PaymentStanding, string>> = { paid: '已支付', closed: '订单金额' };

interface OrderSummaryProps {
  order: Order;
  standing: PaymentStanding;
  agreedTotal: number | null;
}

/**
 * Shown for any order that was read, paid and closed ones included. The notices on price and on
 * ordering anew depend on the standing.
 */
function OrderSummary({ order, standing, agreedTotal }: OrderSummaryProps) {
  const { totalAmount } = order;
  // Compared in cents, so 500 against 518 is 50,000 against 51,800. The tests are for null and not
  // for falsy values, because a total of 0 is an amount too.
  const isChanged = agreedTotal !== null && totalAmount !== null && toCents(agreedTotal) !== toCents(totalAmount);
  const days = describeServiceDays(order);
  return (
    <>
      <section className="paper-card payment-order" aria-label="订单">
        <p className="payment-number">订单号：{order.orderNo}</p>
        <div className="payment-item">
          <PlatformMediaImage src={order.snapshot.cover || '/assets/quenlo-logo.png'} seed={order.id} />
          <div>
            <h2>{orderTitle(order)}</h2>
            <p>{describeGoodsLine(order)}</p>
            {days && <p>{days}</p>}
          </div>
        </div>
        <p className="payment-amount">
          {AMOUNT_LABELS[standing] ?? '应付金额'}
          <strong className="paper-price">{formatOrderAmount(totalAmount)}</strong>
        </p>
      </section>
      {standing === 'payable' && isChanged && (
        <PageNotice>
          下单时金额已由 {formatYuan(agreedTotal)} 变为 {formatYuan(totalAmount)}，请核对
        </PageNotice>
      )}
      {standing === 'blocked' && <PageNotice>支付方式已升级，请返回商品页重新下单。</PageNotice>}
      {standing === 'payable' && (
        <p className="payment-note">
          付款对象仍是本订单中的商品或服务。付款将在持牌支付机构的安全页面完成，支付结果会同步到我的订单。
        </p>
      )}
    </>
  );
}
