import { WordedError } from './WordedError.ts';

/** An address that would lead elsewhere than it is meant to. */
export class RefusedAddress extends WordedError {
  constructor() {
    super('这个地址无效。');
  }
}

/** One path segment: "." and ".." stay dots in every encoding, so they are refused instead. */
function encodeSegment(value: string | number): string {
  const text = String(value);
  if (text === '' || text === '.' || text === '..') throw new RefusedAddress();
  return encodeURIComponent(text);
}

/**
 * The one way to put values into an address, of the API or of a page:
 * address`/videos/${id}` can only ever reach a video.
 */
export function address(parts: TemplateStringsArray, ...values: (string | number)[]): string {
  return values.reduce<string>((path, value, index) => path + encodeSegment(value) + parts[index + 1], parts[0] ?? '');
}

/** For links that are drawn from server data: a refused id gives no address instead of an error. */
export function addressOrNull<Address = string>(build: () => Address): Address | null {
  try {
    return build();
  } catch (error) {
    if (error instanceof RefusedAddress) return null;
    throw error;
  }
}

/**
 * An address that came from outside (a cashier, a provider, a document), as it may be opened or linked to: resolved
 * against `base`, and then http or https. Null for anything else, which might run as script in this page.
 */
export function outsideAddress(sent: unknown, base: string = window.location.href): string | null {
  if (typeof sent !== 'string' || sent.trim() === '') return null;
  try {
    const { protocol, href } = new URL(sent.trim(), base);
    return protocol === 'http:' || protocol === 'https:' ? href : null;
  } catch {
    return null;
  }
}

/** A page of the payment provider, where people enter their identity: only over https, or on the client's own origin. */
export function providerPage(sent: unknown): string | null {
  const href = outsideAddress(sent);
  if (!href) return null;
  const { protocol, origin } = new URL(href);
  return protocol === 'https:' || origin === window.location.origin ? href : null;
}
