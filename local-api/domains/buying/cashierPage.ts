/*
 * Renders the page on which a payment is decided, as a form that posts one field named outcome. A
 * pending payment offers paying and failing; an ended one shows its result instead, and leaving is
 * possible in both cases.
 */
import { html } from 'hono/html';
import { formatMoney, fromCents } from '#core/money.ts';
import type { Order } from '../../records/orders/orders.ts';
import type { Payment } from '../../records/orders/payments.ts';
import { standInPage } from '../../standInPage.ts';

const ENDED = { SUCCEEDED: '这笔订单已经支付。', FAILED: '这次支付没有成功。', CLOSED: '支付单已关闭。' };

/**
 * The values must match what the POST route of the cashier compares with; "leave" matches neither
 * of its branches and merely leads back.
 */
const CHOICES = html`
  <button name="outcome" value="pay" class="main">确认支付</button>
  <button name="outcome" value="fail">模拟支付失败</button>
`;

/** Moves no money. */
export const cashierPage = ({ title, orderNo, totalCents }: Order, { status }: Payment) =>
  standInPage(
    '本地收银台',
    html`
      <p>仅供演示，不会扣款</p>
      <strong>¥${formatMoney(fromCents(totalCents))}</strong>
      <p>${title}</p>
      <p>订单号：${orderNo}</p>
      <form method="post">
        ${status === 'PENDING' ? CHOICES : html`<p>${ENDED[status]}</p>`}
        <button name="outcome" value="leave">离开收银台</button>
      </form>
    `,
  );
