/*
 * Serves a supplier's own listings: listing them, saving forms, looking up commodity codes, and
 * moving an entry through submission, withdrawal, deactivation and archiving. Saving and
 * submitting both pass the lister check, which asks for the role, the capability of the listing's
 * kind and a supplier agreement in force. Routes with an id first find the entry under the
 * caller's own supplier id. The records functions change the entry in the world, and the reply is
 * then built from that same entry, so the client sees the state after the step.
 */
import type { Context, Hono } from 'hono';
import { listOf } from '#core/serverValues.ts';
import { SUPPLIER_CAPABILITY } from '#core/session/operatingSystem.ts';
import type { ListingKind } from '#supplier/listings/form/listingKinds.ts';
import { hasAgreementInForce } from '../../records/agreements/operatingAgreements.ts';
import { requireSupplier } from '../../records/governance/suppliers.ts';
import { readListingForm } from '../../records/listings/intake.ts';
import {
  deactivateListing,
  kindOf,
  type PoolEntry,
  poolEntries,
  requestArchive,
  requirePoolEntry,
  saveListing,
  submitListing,
  supplierIdOf,
  withdrawReview,
} from '../../records/listings/pool.ts';
import { supplierListingView } from '../../records/listings/supplierView.ts';
import { keepDataUrl } from '../../records/uploads.ts';
import { type Fields, invalid, notFound, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import { CODE_LIBRARY } from '../../seed/listings/codeLibrary.ts';
import type { World } from '../../world.ts';

/**
 * Checked against ListingKind, yet keyed by plain string, so that unchecked text from a request
 * can be looked up. Performances and travel routes share one capability.
 */
const CAPABILITIES = new Map<string, string>([
  ['FENGWU', SUPPLIER_CAPABILITY.GOODS],
  ['PERFORMANCE', SUPPLIER_CAPABILITY.TRAVEL_PERFORMANCE],
  ['TRAVEL_ROUTE', SUPPLIER_CAPABILITY.TRAVEL_PERFORMANCE],
  ['HABITAT', SUPPLIER_CAPABILITY.HABITAT],
] satisfies [ListingKind, string][]);

/**
 * The first item becomes the last part of the address; every function here takes the entry and a
 * note.
 */
const STEPS = [
  ['withdraw-review', withdrawReview],
  ['deactivate', deactivateListing],
  ['archive-request', requestArchive],
] as const;

/** A form holds one picture in several places; it is kept once. */
function withPicturesKept(world: World, body: Fields): Fields {
  // Lives for one save only: a picture found in three places of a form is stored once, and all
  // three get the same address.
  const kept = new Map<string, string>();
  // The reviver sees every value at any depth, so no picture field has to be named. The result is
  // a copy and the body stays as it was.
  return JSON.parse(JSON.stringify(body), (_, value) => {
    if (typeof value !== 'string' || !value.startsWith('data:image/')) return value;
    if (!kept.has(value)) kept.set(value, keepDataUrl(world, value));
    return kept.get(value);
  });
}

export function addSupplierListingRoutes(api: Hono, world: World) {
  const ownEntry = (c: Context) => requirePoolEntry(world, c.req.param('id') ?? '', requireSupplier(c, world).id);

  // For an unknown kind the lookup gives undefined, so the supplier role is still checked before
  // the kind is refused. The agreement comes last.
  function requireLister(c: Context, kind: string) {
    const supplier = requireSupplier(c, world, CAPABILITIES.get(kind));
    if (!CAPABILITIES.has(kind)) throw invalid('productKind', '上架类型不正确');
    if (!hasAgreementInForce(world, supplier, 'SUPPLIER')) {
      throw new Refusal(403, 'AGREEMENT_REQUIRED', '供应商协议生效后才能上架商品');
    }
    return supplier;
  }

  // Creates a listing without before and changes that entry with it.
  async function save(c: Context, before?: PoolEntry) {
    const body = await readBody(c);
    const supplier = requireLister(c, textOf(body, 'productKind'));
    // Comes after the lister check, so a refused caller leaves no pictures behind. Only a literal
    // true asks for review; the text "true" does not.
    const entry = saveListing(world, supplier.id, readListingForm(withPicturesKept(world, body)), {
      before,
      forReview: body.freshPriceReviewMode === true,
    });
    return reply(c, { product: supplierListingView(world, entry) });
  }

  api.get('/supplier/products', (c) => {
    const { id } = requireSupplier(c, world);
    // What they sell for others comes last.
    const isForOthers = (entry: PoolEntry) => Number('makerId' in entry);
    // filter makes a new array, so sorting leaves the pool alone. Sorting is stable: within both
    // groups the pool's order stays.
    const own = poolEntries(world)
      .filter((entry) => supplierIdOf(entry) === id)
      .sort((one, other) => isForOthers(one) - isForOthers(other));
    return reply(
      c,
      own.map((entry) => supplierListingView(world, entry)),
    );
  });

  api.post('/supplier/products', (c) => save(c));

  api.patch('/supplier/products/:id', (c) => save(c, ownEntry(c)));

  api.post('/supplier/products/resolve-code', async (c) => {
    requireSupplier(c, world);
    const code = requireText(await readBody(c), 'commodityCode', '请填写商品编码');
    const match = CODE_LIBRARY.find(({ commodityCode }) => commodityCode === code);
    if (!match) throw notFound('商品码库中没有这个编码，请继续手工补录');
    return reply(c, { sourceMode: 'STANDARD_CODED', ...match });
  });

  api.post('/supplier/products/:id/submit', async (c) => {
    const body = await readBody(c);
    const entry = ownEntry(c);
    // The kind is taken from the stored entry, so the body cannot pick which capability is
    // checked.
    requireLister(c, kindOf(entry));
    submitListing(entry, {
      mode: textOf(body, 'submissionMode') || 'CREATE',
      sourceProductName: textOf(body, 'sourceProductName'),
      changedFields: listOf(body.changedFields).map(String),
      note: textOf(body, 'submissionNote'),
    });
    return reply(c, { product: supplierListingView(world, entry) });
  });

  // These steps ask for ownership, not for a capability or an agreement in force.
  for (const [path, step] of STEPS) {
    api.post(`/supplier/products/:id/${path}`, async (c) => {
      const note = textOf(await readBody(c), 'note');
      const entry = ownEntry(c);
      step(entry, note);
      return reply(c, { product: supplierListingView(world, entry) });
    });
  }
}
