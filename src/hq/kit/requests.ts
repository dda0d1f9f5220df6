import { apiClient, type RequestOptions } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordsOf, requireList, requireRecord, type ServerRecord } from '#core/serverValues.ts';

/** A console waits for all its reads, on opening and with a decided record locked: one that hangs must fail soon. */
const READ_TIMEOUT_MS = 30_000;

/** What a read of headquarters answers. `read` gets null where the server has no data, and throws for nonsense. */
export function readAdmin<T>(path: string, read: (data: unknown) => T, options: RequestOptions = {}): Promise<T> {
  return dataOf(apiClient.get(path, { skipCache: true, timeout: READ_TIMEOUT_MS, ...options }), read);
}

/** A reader for `readAdmin`: a list of records; no data is an empty one. */
export const asList =
  <T>(readEntry: (entry: ServerRecord) => T) =>
  (data: unknown): T[] =>
    recordsOf(requireList(data)).map((entry) => readEntry(entry));

/** A reader for `readAdmin`: one record, or none. */
export const asRecord =
  <T>(read: (record: ServerRecord) => T) =>
  (data: unknown): T | null =>
    data === null ? null : read(requireRecord(data));

/** A reader for `readAdmin`: one record, where no data reads like one without members. */
export const asRecordOrEmpty =
  <T>(read: (record: ServerRecord) => T) =>
  (data: unknown): T =>
    read(requireRecord(data));
