import { setting } from '#platform/buildSettings.ts';

const LABELS = new Map([
  ['ALIPAY', '打开支付宝官方链接'],
  ['WECHAT', '打开微信支付官方链接'],
  ['YEEPAY', '打开易宝官方链接'],
]);

// Chinese sets no blank after an address, so it also ends before the first character outside ASCII.
const NOTICE_LINK_PATTERN = /(https:\/\/[!-~]*)/;

export const splitNoticeLinks = (content: string) => content.split(NOTICE_LINK_PATTERN).filter(Boolean);

function familyOf(host: string): string | undefined {
  const entries = setting('PAYMENT_PROVIDER_LINK_DOMAINS')
    .split(',')
    .map((entry) => entry.trim().split(':'));
  return entries.find(([, domain]) => domain && `.${host}`.endsWith(`.${domain.toLowerCase()}`))?.[0];
}

/** Only a payment provider's own, encrypted address becomes a link. */
export function recognizePaymentProviderLink(piece: string): { href: string; label: string } | null {
  try {
    const { protocol, hostname, href } = new URL(piece.trim());
    const label = protocol === 'https:' && LABELS.get(familyOf(hostname) ?? '');
    return label ? { href, label } : null;
  } catch {
    return null;
  }
}
