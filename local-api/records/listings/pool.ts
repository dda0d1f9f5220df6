/*
 * Moves goods, shows, routes and stays through one life cycle of draft, review, sale and archive,
 * whatever fields each kind uses for it. Small readers such as `statusOf` and `supplierIdOf` hide
 * those differences, and status changes go through `moveTo`. Records are changed in place, except
 * that a save puts a new one under the same id. While changes to something on sale await review,
 * `approved` holds the version that buyers see. The checks come before the changes, so a refused
 * call leaves the entry as it was.
 */
import { randomUUID } from 'node:crypto';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import type { ListingKind } from '#supplier/listings/form/listingKinds.ts';
import { invalid, notFound, Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type Stay, staysOf } from '../stays/stays.ts';
import { routesOf, type TravelRoute } from '../travel/routes.ts';
import { goodsOf, showOf, stayOf } from './fromForm.ts';
import { publicVersionOf, type Supplied } from './intake.ts';
import {
  type GoodsListing,
  type Listing,
  type ListingStatus,
  listingsOf,
  type ShowListing,
  skusOf,
} from './listings.ts';
import { routeOf } from './routeFromForm.ts';
import { withHeldStock } from './stock.ts';

/** A supplier's pool holds records of three kinds, which pass through the same review. */
export type PoolEntry = Listing | TravelRoute | Stay;

/**
 * The mere presence of the key decides, even if its value is undefined. No other kind may gain a
 * `commerceStatus`, nor a listing `departures`, or it would be read as the wrong kind.
 */
export const isStay = (entry: PoolEntry) => 'commerceStatus' in entry;

export const isRoute = (entry: PoolEntry) => 'departures' in entry;

export function kindOf(entry: PoolEntry): ListingKind {
  if (isStay(entry)) return 'HABITAT';
  return isRoute(entry) ? 'TRAVEL_ROUTE' : entry.productKind;
}

export function supplierIdOf(entry: PoolEntry): string {
  if (isStay(entry)) return entry.hostId;
  return isRoute(entry) ? entry.principalId : entry.supplierId;
}

export function nameOf(entry: PoolEntry): string {
  if (isStay(entry)) return entry.facts.name;
  return isRoute(entry) ? entry.title : entry.name;
}

/**
 * Also read backwards by `moveTo`, so no two stay statuses may share a value. `ARCHIVED` has no
 * counterpart, which is why `requestArchive` turns stays away.
 */
const STAY_STATUSES: Record<Stay['commerceStatus'], ListingStatus> = {
  DRAFT: 'DRAFT',
  HQ_REVIEWING: 'PENDING_REVIEW',
  REJECTED: 'REJECTED',
  PUBLISHED: 'ACTIVE',
  OFFLINE: 'INACTIVE',
};

export const statusOf = (entry: PoolEntry) => (isStay(entry) ? STAY_STATUSES[entry.commerceStatus] : entry.status);

const conflict = (message: string) => new Refusal(409, 'LISTING_CONFLICT', message);

function moveTo(entry: PoolEntry, status: ListingStatus): void {
  entry.updatedAt = new Date().toISOString();
  // Only the way into review keeps the approved copy. After approval the entry itself is what
  // buyers see, and after any other move it is off sale; a copy left behind would still be served
  // by `publicVersionOf` as active.
  if (status !== 'PENDING_REVIEW') entry.approved = undefined;
  if (!isStay(entry)) entry.status = status;
  else
    entry.commerceStatus = Object.entries(STAY_STATUSES).find(
      ([, own]) => own === status,
    )?.[0] as Stay['commerceStatus'];
}

/** Of all suppliers. Stays and routes belong to it only when they came through the workbench. */
export const poolEntries = (world: World): PoolEntry[] => [
  ...listingsOf(world).values(),
  ...[...routesOf(world).values(), ...staysOf(world).values()].filter(({ intake }) => intake),
];

/** Without a supplier, as headquarters finds it. */
export function requirePoolEntry(world: World, id: string, supplierId?: string): PoolEntry {
  const entry = poolEntries(world).find((candidate) => candidate.id === id);
  // Another supplier's entry gets the same answer as a missing one, so an id doesn't reveal that
  // it exists.
  if (!entry || (supplierId && supplierIdOf(entry) !== supplierId)) throw notFound('商品不存在');
  return entry;
}

/**
 * Shows pass without a look at their prices; goods need at least one SKU in a line or of their
 * own.
 */
function hasPrice(entry: PoolEntry): boolean {
  if (isStay(entry)) return entry.basePriceCents > 0;
  if (isRoute(entry)) return entry.packages.length > 0;
  return entry.productKind === 'PERFORMANCE' || skusOf(entry).length > 0;
}

function requireSellable(entry: PoolEntry): void {
  // Only an empty name is refused. An entry without an intake was listed before the workbench and
  // passes.
  if (entry.intake?.name === '') throw invalid('name', '请先填写商品名称');
  if (!hasPrice(entry)) throw invalid('retailPrice', '请至少填写一项带名称和售价的规格或价格');
  // A route's page always shows two tiers, and would make up a price for a missing one that nobody sells.
  if (isRoute(entry) && entry.packages.length < 2) throw invalid('retailPrice', '请为两个方案都填写线路售价');
}

/**
 * An archived entry is closed for good, and one with a pending request is locked until
 * headquarters decides. A refused request no longer locks it.
 */
function requireUnarchived(entry: PoolEntry): void {
  if (statusOf(entry) === 'ARCHIVED') throw conflict('已归档的商品不能再修改，请复用为新建');
  if (entry.supplierArchiveRequest?.status === 'PENDING') throw conflict('归档申请正在审核，暂时不能修改');
}

/**
 * A listing on sale stays on sale, so it must stay fit for it. What is saved `forReview` doesn't reach the buyers before
 * headquarters has approved it.
 */
export function saveListing(
  world: World,
  supplierId: string,
  form: ListingIntakeForm,
  { before, forReview }: { before?: PoolEntry; forReview: boolean },
): PoolEntry {
  if (before) requireUnarchived(before);
  // The casts of `before` in the switch below rest on this check.
  if (before && kindOf(before) !== form.productKind) throw conflict('已保存的上架项不能更改类型，请复用为新建');
  const owned = { id: before?.id ?? `listing-${randomUUID()}`, supplierId };
  function keep<Entry extends PoolEntry>(records: Map<string, Entry>, entry: Entry) {
    // The new record already carries the standing of `before`, so this asks whether something on
    // sale or in review is still fit for sale. It must run before `set`, so that a refusal leaves
    // the old record in place. Drafts may stay incomplete.
    if (['ACTIVE', 'PENDING_REVIEW'].includes(statusOf(entry))) requireSellable(entry);
    // Say a listing on sale at 100 yuan is saved at 120. With `forReview`, `approved` gets the
    // version at 100 and buyers keep seeing it; without, it is cleared and 120 shows at once.
    // Taking the public version of `before` keeps a second save from passing off the unreviewed
    // first one as approved.
    if (statusOf(entry) === 'ACTIVE') entry.approved = forReview ? before && publicVersionOf(before) : undefined;
    records.set(entry.id, entry);
    return entry;
  }

  switch (form.productKind) {
    case 'FENGWU':
      return keep(listingsOf(world), goodsOf(withHeldStock(world, owned.id, form), owned, before as GoodsListing));
    case 'PERFORMANCE':
      return keep(listingsOf(world), showOf(form, owned, before as ShowListing));
    case 'TRAVEL_ROUTE':
      return keep(routesOf(world), routeOf(form, owned, before as TravelRoute));
    case 'HABITAT':
      return keep(staysOf(world), stayOf(form, owned, before as Stay));
  }
}

export function submitListing(entry: PoolEntry, supplierSubmission: Supplied['supplierSubmission']): void {
  requireUnarchived(entry);
  requireSellable(entry);
  // The copy must be made before `moveTo`, since `publicListings` filters by the status inside the
  // copy, which has to be `ACTIVE`. `??=` leaves alone a version that `saveListing` has already
  // set aside.
  if (statusOf(entry) === 'ACTIVE') entry.approved ??= { ...entry };
  moveTo(entry, 'PENDING_REVIEW');
  Object.assign(entry, { supplierSubmission, submittedAt: new Date().toISOString(), reviewNote: undefined });
}

function requireStatus(entry: PoolEntry, status: ListingStatus, message: string): void {
  if (statusOf(entry) !== status) throw conflict(message);
}

/**
 * The move to draft also drops the approved copy, so something that was on sale during its review
 * no longer is.
 */
export function withdrawReview(entry: PoolEntry, note: string): void {
  requireStatus(entry, 'PENDING_REVIEW', '只有待审核的商品可以撤回');
  moveTo(entry, 'DRAFT');
  entry.supplierNote = note;
}

export function deactivateListing(entry: PoolEntry, note: string): void {
  requireStatus(entry, 'ACTIVE', '只有已上架的商品可以停售');
  moveTo(entry, 'INACTIVE');
  Object.assign(entry, { supplierNote: note, reviewNote: undefined });
}

export function requestArchive(entry: PoolEntry, note: string): void {
  requireUnarchived(entry);
  if (isStay(entry)) throw conflict('民宿不支持归档');
  if (entry.status === 'PENDING_REVIEW') throw conflict('请先撤回审核，再申请归档');
  // Has to be read before the move below overwrites the status. A listing that was on sale or off
  // it leaves this undefined.
  const unapprovedAs = entry.status === 'DRAFT' || entry.status === 'REJECTED' ? entry.status : undefined;
  if (entry.status === 'ACTIVE') entry.reviewNote = undefined;
  // Headquarters finds these requests among what is off sale, and nowhere else.
  moveTo(entry, 'INACTIVE');
  entry.supplierArchiveRequest = { status: 'PENDING', note, requestedAt: new Date().toISOString(), unapprovedAs };
}

// Headquarters' decisions.

function decide(entry: PoolEntry, status: ListingStatus, reviewNote?: string): void {
  // Clears or keeps the approved copy by the new status; the note replaces the last one, and an
  // empty one is stored as undefined.
  moveTo(entry, status);
  entry.reviewNote = reviewNote || undefined;
}

export function approveListing(world: World, id: string, reviewNote?: string): void {
  const entry = requirePoolEntry(world, id);
  requireStatus(entry, 'PENDING_REVIEW', '该商品不在待审核状态');
  decide(entry, 'ACTIVE', reviewNote);
}

/** Goods and shows can also be sent back from the shelf. */
export function rejectListing(world: World, id: string, reviewNote: string): void {
  const entry = requirePoolEntry(world, id);
  // This map holds only goods and shows, so a route or a stay on sale fails the test and has to be
  // in review to be rejected.
  const isOnShelf = listingsOf(world).get(id)?.status === 'ACTIVE';
  if (!isOnShelf) requireStatus(entry, 'PENDING_REVIEW', '该商品不在待审核状态');
  decide(entry, 'REJECTED', reviewNote);
}

export function takeOffShelf(world: World, id: string, reviewNote: string): void {
  const entry = requirePoolEntry(world, id);
  requireStatus(entry, 'ACTIVE', '只有已上架的商品可以下架');
  decide(entry, 'INACTIVE', reviewNote);
  entry.supplierNote = undefined;
}

export function putBackOnShelf(world: World, id: string, reviewNote: string): void {
  const entry = requirePoolEntry(world, id);
  requireStatus(entry, 'INACTIVE', '只有已下架的商品可以恢复上架');
  if (entry.supplierArchiveRequest?.status === 'PENDING') throw conflict('请先处理供应商的归档申请');
  // Needed again here, because `saveListing` lets an inactive entry be saved without a price.
  requireSellable(entry);
  decide(entry, 'ACTIVE', reviewNote);
}

/**
 * The request stays on the entry with its outcome. Returning it lets `rejectArchive` read where
 * the entry came from.
 */
function closeArchiveRequest(entry: PoolEntry, status: 'APPROVED' | 'REJECTED') {
  if (entry.supplierArchiveRequest?.status !== 'PENDING') throw conflict('没有待审核的归档申请');
  return Object.assign(entry.supplierArchiveRequest, { status });
}

export function approveArchive(world: World, id: string, reviewNote?: string): void {
  const entry = requirePoolEntry(world, id);
  // Comes first, because it throws when no request is pending and the entry must then keep its
  // status.
  closeArchiveRequest(entry, 'APPROVED');
  decide(entry, 'ARCHIVED', reviewNote);
}

export function rejectArchive(world: World, id: string, reviewNote: string): void {
  const entry = requirePoolEntry(world, id);
  // The argument is evaluated first, so the request is closed before the entry moves. A draft goes
  // back to `DRAFT`; one that was on sale stays `INACTIVE` until `putBackOnShelf`, or a new
  // review, returns it.
  decide(entry, closeArchiveRequest(entry, 'REJECTED').unapprovedAs ?? 'INACTIVE', reviewNote);
}
