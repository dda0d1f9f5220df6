import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { type ApiResponse, unlessRefused } from '#core/api/types.ts';
import { recordsOf, textOf } from '#core/serverValues.ts';

const loadWorks = async (authorId: string) =>
  unlessRefused(await apiClient.get(address`/content/user/${authorId}`, { skipCache: true }));

const idsIn = ({ data }: ApiResponse) => new Set(recordsOf(data).map(({ id }) => textOf(id)));

/** Of one form: tells a work that has come in from those of the same title that were there before. */
export function watchArrivals() {
  /** By author, before the first attempt: a later one may find what an earlier one has brought in. */
  const known = new Map<string, ReadonlySet<string>>();
  return {
    async begin(authorId: string): Promise<void> {
      if (known.has(authorId)) return;
      const works = await loadWorks(authorId).catch(() => null);
      if (works) known.set(authorId, idsIn(works));
    },
    async find(authorId: string, title: string): Promise<ApiResponse | undefined> {
      const before = known.get(authorId);
      const works = before && (await loadWorks(authorId));
      const isNew = recordsOf(works?.data).some((work) => work.title === title && !before?.has(textOf(work.id)));
      return isNew ? works : undefined;
    },
  };
}
