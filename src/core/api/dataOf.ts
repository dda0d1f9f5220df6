import { isRecord } from '#core/serverValues.ts';
import { clearGetCache } from './getCache.ts';
import { type ApiResponse, unlessRefused } from './types.ts';

const ENVELOPE = ['success', 'message', 'code', 'meta'];

/** Without `data` the client hands over the whole answer. Where that has members of its own, those are the data. */
function isEmptyEnvelope(sent: unknown): boolean {
  if (!isRecord(sent)) return false;
  if ('data' in sent) return sent.data === null;
  return sent.success === true && Object.keys(sent).every((name) => ENVELOPE.includes(name));
}

/**
 * The data of an answered request; `read` gets null where there are none. It fails when `success` is false, and when
 * `read` finds the data unreadable.
 */
export async function dataOf<T>(request: Promise<ApiResponse>, read: (data: unknown) => T): Promise<T> {
  const { data } = unlessRefused(await request);
  try {
    return read(isEmptyEnvelope(data) ? null : data);
  } catch (error) {
    // The next reader must not be served the same nonsense.
    clearGetCache();
    throw error;
  }
}
