import { html, raw } from 'hono/html';
import { formatMoney, fromCents } from '#core/money.ts';
import type { Order } from '../../records/orders/orders.ts';
import type { Payment } from '../../records/orders/payments.ts';

const STYLE = `
  body { margin: 0; background: #eef1f4; color: #1d2733; font: 16px/1.6 system-ui, sans-serif; }
  main { max-width: 360px; margin: 0 auto; padding: 14vh 24px 40px; text-align: center; }
  h1 { margin: 0; font-size: 18px; }
  p { margin: 4px 0; color: #4d5a68; font-size: 14px; }
  strong { display: block; margin: 36px 0 8px; font-size: 40px; }
  form { margin-top: 40px; display: grid; gap: 12px; }
  button { min-height: 48px; border: 1px solid #aab4bf; border-radius: 8px; background: #fff; color: inherit; font: inherit; }
  button[value="pay"] { border-color: transparent; background: #1f5fa8; color: #fff; font-weight: 600; }
`;

const ENDED = { SUCCEEDED: '这笔订单已经支付。', FAILED: '这次支付没有成功。', CLOSED: '支付单已关闭。' };

const CHOICES = html`
  <button name="outcome" value="pay">确认支付</button>
  <button name="outcome" value="fail">模拟支付失败</button>
`;

/** Stands in for the provider's page: it looks like somebody else's, and moves no money. */
export const cashierPage = ({ title, orderNo, totalCents }: Order, { status }: Payment) => html`<!doctype html>
  <html lang="zh-CN">
    <head>
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <link rel="icon" href="data:," />
      <title>本地收银台</title>
      <style>${raw(STYLE)}</style>
    </head>
    <body>
      <main>
        <h1>本地收银台</h1>
        <p>仅供演示，不会扣款</p>
        <strong>¥${formatMoney(fromCents(totalCents))}</strong>
        <p>${title}</p>
        <p>订单号：${orderNo}</p>
        <form method="post">
          ${status === 'PENDING' ? CHOICES : html`<p>${ENDED[status]}</p>`}
          <button name="outcome" value="leave">离开收银台</button>
        </form>
      </main>
    </body>
  </html>`;
