import { outsideAddress } from '#core/address.ts';

/** An address that someone handed in, as a picture or a player may load it; "" for any other. Links take `outsideAddress`. */
export function resolveMediaUrl(value: unknown): string {
  if (typeof value !== 'string') return '';
  const text = value.trim();
  return /^data:(image|video)\//i.test(text) ? text : (outsideAddress(text, window.location.origin) ?? '');
}
