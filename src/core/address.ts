/** A value that would climb out of its place in an address; no record has such an id. */
export class RefusedSegment extends Error {
  constructor() {
    super('这个地址无效。');
  }
}

/** One path segment: "." and ".." stay dots in every encoding, so they are refused instead. */
export function encodeSegment(value: string | number): string {
  const text = String(value);
  if (text === '' || text === '.' || text === '..') throw new RefusedSegment();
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
export function addressOrNull(build: () => string): string | null {
  try {
    return build();
  } catch (error) {
    if (error instanceof RefusedSegment) return null;
    throw error;
  }
}
