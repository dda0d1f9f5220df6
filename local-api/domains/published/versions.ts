/*
 * Carries a product version through its life: editing, previewing, confirming, handing in, taking
 * back and taking up again. Each route first fetches the version through ownVersion, which settles
 * both that it exists and that it belongs to the supplier. The rules for moving from one state to
 * the next are left to the functions called on the records.
 */
import type { Context, Hono } from 'hono';
import { requireSupplier } from '../../records/governance/suppliers.ts';
import { contentOf } from '../../records/published/content.ts';
import { previewView, versionView } from '../../records/published/supplierViews.ts';
import {
  confirmVersion,
  discardVersion,
  editVersion,
  requireVersion,
  reviseVersion,
  submitVersion,
  withdrawVersion,
} from '../../records/published/versions.ts';
import { invalid, notFound, readBody, reply } from '../../replies.ts';
import type { World } from '../../world.ts';
import { readSelfReviewed } from './supplierProducts.ts';

export function addProductVersionRoutes(api: Hono, world: World) {
  // Routes added to this share the prefix and its :id, which ownVersion reads.
  const version = api.basePath('/supplier/v2/product-versions/:id');

  /** Somebody else's version doesn't exist. */
  function ownVersion(c: Context) {
    const supplier = requireSupplier(c, world);
    // Outside a route's own handler type the parameter may be undefined, hence the fallback.
    const found = requireVersion(world, c.req.param('id') ?? '');
    if (found.product.supplierId !== supplier.id) throw notFound('产品版本不存在');
    return found;
  }

  version.patch('/', async (c) => {
    const own = ownVersion(c);
    const body = await readBody(c);
    // The category has to be sent with each edit, and leaving it out is refused like changing it.
    if (body.categoryCode !== own.product.categoryCode) throw invalid('categoryCode', '产品的类目不能修改');
    // contentOf has read the whole body before editVersion is called, so if it throws, the version
    // stays as it was.
    editVersion(own.version, contentOf(world, body, own));
    return reply(c, versionView(world, own));
  });

  version.get('/preview', (c) => reply(c, previewView(world, ownVersion(c))));

  version.post('/confirm-preview', (c) => {
    const own = ownVersion(c);
    confirmVersion(own.version);
    return reply(c, previewView(world, own));
  });

  version.post('/submit', (c) => {
    const own = ownVersion(c);
    submitVersion(world, own);
    return reply(c, versionView(world, own));
  });

  version.post('/withdraw', async (c) => {
    const own = ownVersion(c);
    await readSelfReviewed(c);
    withdrawVersion(own.version);
    return reply(c, versionView(world, own));
  });

  version.post('/discard', async (c) => {
    const own = ownVersion(c);
    // Must come before discardVersion, so that an unconfirmed request removes nothing.
    await readSelfReviewed(c);
    discardVersion(world, own);
    return reply(c, null);
  });

  // Retrying and continuing to edit share reviseVersion and differ in the state they start from:
  // REJECTED here, APPROVED below, where a confirmation is needed too.
  version.post('/retry', (c) => reply(c, versionView(world, reviseVersion(ownVersion(c), 'REJECTED'))));

  version.post('/continue-editing', async (c) => {
    const own = ownVersion(c);
    await readSelfReviewed(c);
    return reply(c, versionView(world, reviseVersion(own, 'APPROVED')));
  });
}
