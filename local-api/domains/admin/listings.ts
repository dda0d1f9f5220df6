/*
 * Serves the operator's queues and catalogues of products, travel routes and stays, and the
 * endpoints that decide on their entries. The lists differ only in their source and view, and the
 * decisions are rows of one table, so a single handler covers them. It reads the note, carries out
 * the decision, and only then looks up the entry to write the audit summary and notify its
 * supplier.
 */
import type { Context, Hono } from 'hono';
import { productReviewView, routeReviewView, stayReviewView } from '../../records/listings/headquartersViews.ts';
import { listingsOf } from '../../records/listings/listings.ts';
import {
  approveArchive,
  approveListing,
  isRoute,
  nameOf,
  type PoolEntry,
  putBackOnShelf,
  rejectArchive,
  rejectListing,
  statusOf,
  supplierIdOf,
  takeOffShelf,
} from '../../records/listings/pool.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { decideStay } from '../../records/stays/review.ts';
import { staysOf } from '../../records/stays/stays.ts';
import { routesOf } from '../../records/travel/routes.ts';
import { type Fields, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

/**
 * Returns nothing, so a refusal has to be thrown: when the call returns, the route goes on to
 * record and announce the decision.
 */
type Decide = (world: World, id: string, reviewNote: string) => void;

const approveStay: Decide = (world, id, note) => decideStay(world, id, 'PUBLISHED', note);
const rejectStay: Decide = (world, id, note) => decideStay(world, id, 'REJECTED', note);

/**
 * The told text is used three times: in the audit summary, in the supplier's notice and in the
 * reply. A path's ending matters too, because /reject makes the reason compulsory.
 */
const DECISIONS: [path: string, decide: Decide, told: string][] = [
  ['products/:id/approve', approveListing, '商品已通过审核并上架'],
  ['products/:id/reject', rejectListing, '商品已退回供应商修正'],
  ['products/:id/deactivate', takeOffShelf, '商品已下架，审核记录继续留档'],
  ['products/:id/activate', putBackOnShelf, '商品已恢复上架'],
  ['products/:id/archive/approve', approveArchive, '已批准归档'],
  ['products/:id/archive/reject', rejectArchive, '已驳回归档申请'],
  ['travel-routes/:id/approve', approveListing, '线路已通过审核并公开'],
  ['travel-routes/:id/reject', rejectListing, '线路已退回供应商修正'],
  ['habitats/:id/approve', approveStay, '民宿已通过审校并公开'],
  ['habitats/:id/reject', rejectStay, '民宿已退回修正'],
];

/** A rejection needs its reason; an approval may come without a body. */
async function reviewNoteOf(c: Context): Promise<string> {
  // Matches by the ending, so turning down an archive request needs a reason just as rejecting a
  // listing does.
  if (c.req.path.endsWith('/reject')) return requireText(await readBody(c), 'reviewNote', '请填写驳回原因');
  // All other decisions come here, also taking goods off the shelf and putting them back. A body
  // that cannot be read counts as an empty one.
  return textOf(await readBody(c).catch(() => ({})), 'reviewNote');
}

export function addListingReviewRoutes(api: Hono, world: World) {
  function addLists<Entry extends PoolEntry>(
    [queue, catalog]: [string, string],
    entriesOf: (world: World) => Map<string, Entry>,
    view: (world: World, entry: Entry) => Fields,
  ) {
    // Returns a handler, so entries are filtered by their status at the time of each request and
    // not at registration.
    const list = (statuses: string[]) => (c: Context) => {
      const entries = [...entriesOf(world).values()].filter((entry) => statuses.includes(statusOf(entry)));
      return reply(
        c,
        entries.map((entry) => view(world, entry)),
      );
    };
    api.get(queue, list(['PENDING_REVIEW']));
    // An entry whose status is in neither array appears in neither list.
    api.get(catalog, list(['ACTIVE', 'INACTIVE', 'ARCHIVED']));
  }

  addLists(['/admin/products/processing-queue', '/admin/products/catalog'], listingsOf, productReviewView);
  addLists(['/admin/travel-routes/review-queue', '/admin/travel-routes/catalog'], routesOf, routeReviewView);
  addLists(['/admin/habitats/review-queue', '/admin/habitats/catalog'], staysOf, stayReviewView);

  for (const [path, decide, told] of DECISIONS) {
    api.post(`/admin/${path}`, async (c) => {
      const id = c.req.param('id') ?? '';
      const note = await reviewNoteOf(c);
      decide(world, id, note);
      // The lookup goes by id alone and tries products, routes and stays in that order, so it
      // relies on ids not being shared between them.
      const entry = listingsOf(world).get(id) ?? routesOf(world).get(id) ?? staysOf(world).get(id);
      if (entry) {
        const summary = `${told}：${nameOf(entry)}`;
        audit(c, { summary });
        // A route without a single open weekday offers no date to book. Its supplier is told so
        // with any decision, a rejection included.
        const isNeverOpen = isRoute(entry) && entry.departures.weekdays.length === 0;
        const hint = isNeverOpen ? '“开放行期”没有写明月份或星期，暂无可预订的日期。' : '';
        postNotice(world, supplierIdOf(entry), `${summary}。${note}${hint}`);
      }
      return reply(c, { id }, told);
    });
  }
}
