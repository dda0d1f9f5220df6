import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { type ApiResponse, unlessRefused } from '#core/api/types.ts';
import { recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import type { WorkKind } from './submitter.ts';

const loadWorks = async (authorId: string) =>
  unlessRefused(await apiClient.get(address`/content/user/${authorId}`, { skipCache: true }));

const idsIn = ({ data }: ApiResponse) => new Set(recordsOf(data).map(({ id }) => textOf(id)));

/** Tells whether a work has come in, which may have the title of one that was there before. */
export interface Arrival {
  /** Before the first attempt: a later one may find what an earlier one has brought in. */
  begin: () => Promise<void>;
  find: () => Promise<unknown>;
}

export function watchArrival(authorId: string, title: string, kind: WorkKind): Arrival {
  let known: ReadonlySet<string> | undefined;
  // Its film and its story may share a title.
  const isMeant = (work: ServerRecord) => work.title === title && work.isVideo !== (kind !== 'VIDEO');
  return {
    async begin() {
      known ??= await loadWorks(authorId).then(idsIn, () => undefined);
    },
    async find() {
      const works = known && recordsOf((await loadWorks(authorId)).data);
      return works?.find((work) => isMeant(work) && !known?.has(textOf(work.id)));
    },
  };
}
