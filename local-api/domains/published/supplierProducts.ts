/*
 * Lets suppliers list, create, copy and change their own products. Each route begins with
 * requireSupplier, directly or through ownProduct, and a product is looked for only among that
 * supplier's own. Content changes go through a new version, while sales state and availability
 * change the live publication at once and therefore need the supplier's explicit confirmation in
 * the body.
 */
import type { Context, Hono } from 'hono';
import { PHASE1_CATEGORY_BY_CODE } from '#core/phase1Categories.ts';
import { requireSupplier } from '../../records/governance/suppliers.ts';
import { contentOf } from '../../records/published/content.ts';
import { type CategoryCode, productsOf, requirePublication } from '../../records/published/products.ts';
import { shownVersionsOf, supplierProductView, versionView } from '../../records/published/supplierViews.ts';
import { changeAvailability, changeSalesState } from '../../records/published/upkeep.ts';
import { createProduct, requestLifecycleChange } from '../../records/published/versions.ts';
import { type Fields, invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/** The body of a change that takes effect without a review. */
export async function readSelfReviewed(c: Context): Promise<Fields> {
  const body = await readBody(c);
  // Both members have to match exactly. The body is returned only after that, so callers can't act
  // on an unconfirmed one.
  if (body.confirmed !== true || body.confirmationScope !== 'SUPPLIER_OPERATOR_SELF_REVIEW') {
    throw invalid('confirmed', '请先核对并确认本次操作');
  }
  return body;
}

export function addSupplierProductRoutes(api: Hono, world: World) {
  function ownProducts(c: Context) {
    const { id } = requireSupplier(c, world);
    return [...productsOf(world).values()].filter(({ supplierId }) => supplierId === id);
  }

  /** Somebody else's product doesn't exist. */
  function ownProduct(c: Context) {
    // Searching the supplier's own products keeps the ownership check in one place; a route that
    // looked an id up directly would bypass it.
    const product = ownProducts(c).find(({ id }) => id === c.req.param('id'));
    if (!product) throw notFound('产品不存在');
    return product;
  }

  // Asks for more than ownProduct: the product must also have a publication, so one that isn't
  // public is refused here.
  const ownPublication = (c: Context) => requirePublication(world, ownProduct(c).id);

  api.get('/supplier/v2/products', (c) => {
    // The products come in the order they were stored. reverse works on the fresh array from the
    // filter and leaves the store as it is.
    const newestFirst = ownProducts(c).reverse();
    const listed = newestFirst.filter((product) => shownVersionsOf(product).length > 0);
    return reply(
      c,
      listed.map((product) => supplierProductView(world, product)),
    );
  });

  api.post('/supplier/v2/products', async (c) => {
    const supplier = requireSupplier(c, world);
    const body = await readBody(c);
    const categoryCode = textOf(body, 'categoryCode');
    // This check is what justifies the cast to CategoryCode below.
    if (!PHASE1_CATEGORY_BY_CODE.has(categoryCode)) throw invalid('categoryCode', '该类目暂不开放创建');
    const { product } = createProduct(world, supplier.id, categoryCode as CategoryCode, contentOf(world, body));
    return reply(c, supplierProductView(world, product));
  });

  api.post('/supplier/v2/products/:id/duplicate', (c) => {
    const { product, version } = ownPublication(c);
    // Starts from the published version, so an edit that is still in progress isn't part of the
    // copy.
    const copy = createProduct(world, product.supplierId, product.categoryCode, version);
    // The editor doesn't show a pause, so the copy would go on sale with a departure closed unnoticed.
    for (const session of copy.version.sessions) session.status = 'ACTIVE';
    return reply(c, { version: versionView(world, copy), source: { productId: product.id, title: version.title } });
  });

  api.post('/supplier/v2/products/:id/lifecycle-requests', async (c) => {
    // Uses ownProduct rather than ownPublication, so that a product which is no longer public can
    // still ask for RESTORE.
    const product = ownProduct(c);
    const body = await readBody(c);
    // Finding the action in the list both checks it and narrows its type; an unknown one comes out
    // as undefined.
    const action = (['MODIFY', 'RESTORE', 'DEACTIVATE', 'ARCHIVE'] as const).find((known) => known === body.action);
    if (!action) throw invalid('action', '申请类型不正确');
    // A modification may go without a reason; the other three actions need one.
    const reason = action === 'MODIFY' ? textOf(body, 'reason') : requireText(body, 'reason', '请填写申请原因');
    return reply(c, versionView(world, requestLifecycleChange(product, { action, reason })));
  });

  api.post('/supplier/v2/products/:id/sales-state', async (c) => {
    // Ownership is settled before the body is read, so a stranger learns nothing from the
    // confirmation check.
    const publication = ownPublication(c);
    changeSalesState(world, publication, (await readSelfReviewed(c)).action);
    return reply(c, supplierProductView(world, publication.product));
  });

  api.patch('/supplier/v2/products/:id/availability', async (c) => {
    const publication = ownPublication(c);
    // The body is awaited before changeAvailability is called, so without a confirmation nothing
    // changes.
    changeAvailability(world, publication, await readSelfReviewed(c));
    return reply(c, supplierProductView(world, publication.product));
  });
}
