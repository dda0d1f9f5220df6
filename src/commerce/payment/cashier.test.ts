/*
 * Checks which part of a payment's payload is used, which addresses may be opened, how a form is
 * posted and how failures are worded. The cases go through the exported functions, and the form's
 * native `submit` is replaced to look at the form at the moment it is sent.
 */
import { expect, test, vi } from 'vitest';
import type { ServerRecord } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import { cashierLaunchOf, explainPaymentError, launchPaymentPayload, pickCashierPayload } from './cashier.ts';

const payment = (payload: ServerRecord) => ({ orderId: '1', status: 'PENDING', statusLabel: '', payload });
/**
 * Distinct objects, compared by identity below, so a copy or a merged payload wouldn't pass.
 */
const [app, inner, page, wap] = ['app', 'inner', 'page', 'wap'].map((name) => ({ name }));

test.each([
  [{ appPayload: app, pagePayload: page, wapPayload: wap }, false, page],
  [{ wapPayload: wap }, false, wap],
  [{ appPayload: { pagePayload: inner }, pagePayload: page }, true, inner],
  [{ nativePayload: app, pagePayload: page }, true, app],
  [{ pagePayload: page }, true, page],
])('of %j, in an app shell: %s, it takes %j', (payload, isNative, variant) => {
  expect(pickCashierPayload(payment(payload), isNative)).toBe(variant);
});

// The address comes out trimmed and goes before a form. A control character or tab inside the
// scheme doesn't hide it, and a form without fields opens nothing.
test.each([
  [{ checkoutUrl: ' https://pay.example/1 ', formAction: '/pay', formFields: {} }, 'https://pay.example/1'],
  [{ checkoutUrl: ' ', deepLink: 'wallet://pay?id=1' }, 'wallet://pay?id=1'],
  [{ checkoutUrl: 'JavaScript:alert(1)' }, null],
  [{ checkoutUrl: '\u0001java\tscript:alert(1)' }, null],
  [{ deepLink: 'data:text/html,<script>1</script>' }, null],
  [{ schemeUrl: 'blob:http://localhost/1' }, null],
  [{ universalLink: 'file:///etc/hosts' }, null],
  [{ formAction: 'javascript:alert(1)', formFields: {} }, null],
  [{ formAction: 'https://pay.example' }, null],
])('%j opens %s', (payload, url) => {
  expect(cashierLaunchOf(payment(payload))).toEqual(url && { type: 'URL', url });
});

test('a form is posted with every field that has a value, and leaves nothing behind', () => {
  let sent: unknown;
  vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(function (this: HTMLFormElement) {
    // Read during the call, since the form is gone from the document afterwards.
    sent = [this.isConnected, this.method, this.action, [...new FormData(this)]];
  });
  // Zero and false are values and are sent as text; null is left out.
  const formFields = { amount: 0, retry: false, note: null };
  expect(launchPaymentPayload(payment({ formAction: 'https://pay.example/', formFields }))).toBe(true);
  const fields = Object.entries({ amount: '0', retry: 'false' });
  expect(sent).toEqual([true, 'post', 'https://pay.example/', fields]);
  expect(document.forms).toHaveLength(0);
});

// The code is recognised in lower case too, and a message fit for buyers passes unchanged.
test.each([
  ['渠道返回 opr00055', /^当前商家的线上收款功能尚未/],
  ['Invalid `prisma.order.update()`', /^暂时无法打开支付页面/],
  [' ', /^暂时无法打开支付页面/],
  ['单笔金额超过限额', /^单笔金额超过限额$/],
])('the failure "%s" is explained', (message, explained) => {
  expect(explainPaymentError(new WordedError(message))).toMatch(explained);
});
