import { apiClient, type RequestOptions } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, recordsOf, requireList, type ServerRecord } from '#core/serverValues.ts';

const ENVELOPE = ['success', 'message', 'code', 'meta'];

/** Without `data` the client hands over the whole answer. Where that has members of its own, those are the data. */
function isEmptyEnvelope(sent: unknown): boolean {
  if (!isRecord(sent)) return false;
  if ('data' in sent) return sent.data === null;
  return sent.success === true && Object.keys(sent).every((name) => ENVELOPE.includes(name));
}

/** A console waits for all its reads, on opening and with a decided record locked: one that hangs must fail soon. */
const READ_TIMEOUT_MS = 30_000;

/** What a read of headquarters answers. `read` gets null where the server has no data, and throws for nonsense. */
export function readAdmin<T>(path: string, read: (data: unknown) => T, options: RequestOptions = {}): Promise<T> {
  const request = apiClient.get(path, { skipCache: true, timeout: READ_TIMEOUT_MS, ...options });
  return dataOf(request, (data) => read(isEmptyEnvelope(data) ? null : data));
}

/** A reader for `readAdmin`: a list of records; no data is an empty one. */
export const asList =
  <T>(readEntry: (entry: ServerRecord) => T) =>
  (data: unknown): T[] =>
    data === null ? [] : recordsOf(requireList(data)).map((entry) => readEntry(entry));

/** A reader for `readAdmin`: one record, or none. */
export const asRecord =
  <T>(read: (record: ServerRecord) => T) =>
  (data: unknown): T | null => {
    if (data === null) return null;
    if (!isRecord(data)) throw new TypeError('Unreadable answer: a record is missing.');
    return read(data);
  };

/** A reader for `readAdmin`: one record, where no data reads like one without members. */
export const asRecordOrEmpty =
  <T>(read: (record: ServerRecord) => T) =>
  (data: unknown): T =>
    asRecord(read)(data) ?? read({});
