/*
 * Turns the payload of a payment into a way to the cashier and opens it. `pickCashierPayload`
 * chooses the variant for the platform, from which an address or else a form is read;
 * `cashierLaunchOf` settles on one of them, and `launchPaymentPayload` carries it out. Apart from
 * that path, `explainPaymentError` words a failure for the buyer.
 */
import { failureMessage } from '#core/api/types.ts';
import { isRecord, type ServerRecord, textOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';
import { isNativePlatform, nativePlatformName } from '#platform/nativeBridge.ts';
import type { PaymentOrder } from '#records/order/order.ts';

interface CashierForm {
  action: string;
  method: string;
  fields: ServerRecord;
}

export type CashierLaunch = { type: 'URL'; url: string } | { type: 'FORM'; form: CashierForm };

export const isNativeCashierPlatform = () => isNativePlatform() || ['ios', 'android'].includes(nativePlatformName());

/**
 * In an app shell, an app variant shuts out the page and wap variants beside it, though its own
 * `pagePayload` goes first. When no variant is a record, the payload itself is read.
 */
export function pickCashierPayload({ payload }: PaymentOrder, isNative = isNativeCashierPlatform()): ServerRecord {
  const app = isNative ? [payload.appPayload, payload.nativePayload].find(isRecord) : undefined;
  const variants = app ? [app.pagePayload, app] : [payload.pagePayload, payload.wapPayload];
  return variants.find(isRecord) ?? payload;
}

/** A cashier may be an app with a scheme of its own, so the harmless ones can't be listed. */
const REFUSED_SCHEMES = ['javascript:', 'vbscript:', 'data:', 'blob:', 'file:', 'filesystem:'];

/** The first that isn't blank, unless the browser would run it or read it from this device. */
function cashierAddress(...candidates: unknown[]): string | null {
  // Just the first candidate with text is judged. If it is refused, the later ones aren't tried.
  const sent = firstCleanText(...candidates);
  try {
    // Parsing normalises the scheme, so "JavaScript:" is caught as well. A relative address takes
    // the scheme of this page and is returned as it was sent.
    return sent && !REFUSED_SCHEMES.includes(new URL(sent, window.location.href).protocol) ? sent : null;
  } catch {
    return null;
  }
}

export function cashierUrlOf(payment: PaymentOrder): string | null {
  const { checkoutUrl, universalLink, deepLink, schemeUrl } = pickCashierPayload(payment);
  return cashierAddress(checkoutUrl, universalLink, deepLink, schemeUrl);
}

/**
 * Needs both an address and a record of fields; the method is POST unless another is named.
 */
export function cashierFormOf(payment: PaymentOrder): CashierForm | null {
  const { formAction, formFields: fields, formMethod } = pickCashierPayload(payment);
  const action = cashierAddress(formAction);
  return action && isRecord(fields) ? { action, method: firstCleanText(formMethod, 'POST'), fields } : null;
}

export function cashierLaunchOf(payment: PaymentOrder): CashierLaunch | null {
  // An address wins over a form when the payload has both.
  const url = cashierUrlOf(payment);
  if (url) return { type: 'URL', url };
  const form = cashierFormOf(payment);
  return form && { type: 'FORM', form };
}

function submitForm({ action, method, fields }: CashierForm): void {
  // Set while the form is still empty, as a field called "action" would hide the property of that
  // name.
  const form = Object.assign(document.createElement('form'), { action, method: method.toUpperCase(), hidden: true });
  const inputs = Object.entries(fields)
    .filter(([, value]) => value !== null && value !== undefined)
    .map(([name, value]) =>
      Object.assign(document.createElement('input'), { type: 'hidden', name, value: textOf(value) }),
    );
  form.append(...inputs);
  // Browsers don't submit a form that is outside the document.
  document.body.append(form);
  // A field called "submit" or "remove" hides the form's method of that name.
  HTMLFormElement.prototype.submit.call(form);
  document.body.removeChild(form);
}

/** Leaves the page for the cashier. False when the payment names nothing that may be opened. */
export function launchPaymentPayload(payment: PaymentOrder): boolean {
  const launch = cashierLaunchOf(payment);
  if (launch?.type === 'URL') window.location.assign(launch.url);
  if (launch?.type === 'FORM') submitForm(launch.form);
  // True says that a launch was attempted, not that the cashier has loaded.
  return launch !== null;
}

const MERCHANT_NOT_OPEN = /OPR00055|产品校验未通过|YEEPAY_MERCHANT_WEB_CASHIER_PRODUCT_MISSING|未查询到产品开通记录/i;
const INTERNAL_FAULT = /is not defined|ReferenceError|TypeError|prisma\.|query execution|ConnectorError/i;

/**
 * The merchant's case is tested first, so it keeps its own explanation even if the message also
 * looks like an internal fault. Blank and internal messages get a general sentence; the rest reach
 * the buyer trimmed but otherwise as they are.
 */
export function explainPaymentError(error: unknown): string {
  const message = failureMessage(error, '').trim();
  if (MERCHANT_NOT_OPEN.test(message)) {
    return '当前商家的线上收款功能尚未在支付机构开通，暂时无法付款。当前订单仍可在“我的订单”中查看，无需重复下单。';
  }
  if (!message || INTERNAL_FAULT.test(message)) {
    return '暂时无法打开支付页面，请稍后重试。您也可以先查看商品详情或稍后再支付。';
  }
  return message;
}
