/*
 * Turns what the server answers for the feed, and the query of an address, into typed values.
 * `readFeedPage` hands the answer to `requireFeedPage` first, which throws on anything that is no
 * page, and then reads the lists and the paging from the same record. `readFeedFilter` stands
 * apart and reads the filter's four texts from a query.
 */
import { isRecord, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { type FeedLists, readContentItems } from '#records/work/contentItem.ts';

export interface FeedPage extends FeedLists {
  pagination: { page?: number; limit?: number; seed?: string; hasNextPage: boolean; total?: number };
}

export interface FeedFilter {
  filter: string;
  provinceCode: string;
  cityCode: string;
  territoryLabel: string;
}

/** A page may leave out what it has nothing for; an answer without any of its members is no page of the feed. */
export function requireFeedPage(value: unknown): ServerRecord {
  const sent = recordOf(value);
  // One sign is enough: `{ vlogs: [] }` passes as an empty page, while `{}` throws.
  const isPage = isRecord(sent.pagination) || [sent.blockbusters, sent.vlogs, sent.stories].some(Array.isArray);
  if (!isPage) throw new TypeError('Unreadable answer: it is no page of the feed.');
  return sent;
}

export function readFeedPage(value: unknown): FeedPage {
  const sent = requireFeedPage(value);
  const pagination = recordOf(sent.pagination);
  // Zero and unreadable numbers become undefined: "20" gives 20, but a `total` of 0 can't be told
  // from a missing one.
  const number = (member: unknown) => Number(member) || undefined;
  return {
    blockbusters: readContentItems(sent.blockbusters),
    vlogs: readContentItems(sent.vlogs),
    stories: readContentItems(sent.stories),
    pagination: {
      page: number(pagination.page),
      limit: number(pagination.limit),
      seed: textOf(pagination.seed) || undefined,
      hasNextPage: pagination.hasNextPage === true,
      total: number(pagination.total),
    },
  };
}

export function readFeedFilter(query: URLSearchParams): FeedFilter {
  // A missing parameter and a blank one both give the empty text, which `getFeedHome` leaves out
  // of its request.
  const text = (name: string) => (query.get(name) ?? '').trim();
  return {
    filter: text('filter'),
    provinceCode: text('provinceCode'),
    cityCode: text('cityCode'),
    territoryLabel: text('territoryLabel'),
  };
}
