/*
 * Lets headquarters decide on product versions: it lists those in a given status, then approves,
 * returns, rejects or publishes them and carries out lifecycle requests. The decision routes share
 * one path: the change is made, the supplier is told, the version is read again, and the result is
 * audited and sent back. Asking for a published product to be taken down or archived goes a
 * separate way, but ends in the same answer.
 */
import type { Context, Hono } from 'hono';
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { supplierProfileView } from '../../records/published/operators.ts';
import { type Publication, productsOf, publications, requirePublication } from '../../records/published/products.ts';
import { previewView, versionView } from '../../records/published/supplierViews.ts';
import {
  applyLifecycleRequest,
  publishVersion,
  requestLifecycleChange,
  requireVersion,
  reviewVersion,
} from '../../records/published/versions.ts';
import { type Fields, invalid, readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

/** A product that was taken off sale keeps its published version, but nobody sees it. */
function versionsIn(world: World, status = 'PENDING_REVIEW'): Publication[] {
  if (status === 'PUBLISHED') return publications(world);
  // Searches the versions of all products, so a product with two versions in this status gives two
  // items. A status that no version has gives an empty list, not an error.
  return [...productsOf(world).values()].flatMap((product) =>
    product.versions.filter((version) => version.status === status).map((version) => ({ product, version })),
  );
}

const reviewItemView = (world: World, item: Publication): Fields => ({
  ...versionView(world, item),
  operatorSupplier: supplierProfileView(world, item.product.supplierId),
  preview: previewView(world, item),
});

/** What is asked about a published product, which stays as it is meanwhile. */
const REQUESTS: Partial<Record<string, string>> = {
  MODIFY: '修改',
  RESTORE: '恢复上架',
  DEACTIVATE: '下架',
  ARCHIVE: '归档',
};

/**
 * Returns the matching entry of the allowed list instead of the value sent, which gives callers
 * the narrow type without a cast. With only APPROVED allowed, a body that says REJECTED is
 * refused. The note is required for approvals too.
 */
async function readReview<Decision extends string>(c: Context, allowed: Decision[]) {
  const body = await readBody(c);
  const decision = allowed.find((known) => known === body.decision);
  if (!decision) throw invalid('decision', '审核结论不正确');
  return { decision, note: requireText(body, 'note', '请填写审核说明') };
}

export function addProductAdmissionRoutes(api: Hono, world: World) {
  api.get('/admin/v2/product-versions/review-queue', (c) =>
    reply(
      c,
      versionsIn(world, c.req.query('status')).map((item) => reviewItemView(world, item)),
    ),
  );

  // Must be given the item after the change, because the audit line takes its outcome from the
  // version's current status.
  function answer(c: Context, item: Publication) {
    const { title, versionNumber, status } = item.version;
    audit(c, { summary: `产品「${title}」v${versionNumber}：${reviewStatusLabel(status)}` });
    return reply(c, reviewItemView(world, item));
  }

  // Registers one POST route for a step. The callback may be synchronous or not, as it is awaited
  // either way; if it throws, nothing is audited. The version is looked up again afterwards, so
  // the answer does not rest on an item fetched before the change.
  function decision(step: string, decide: (id: string, c: Context) => unknown) {
    api.post(`/admin/v2/product-versions/:id/${step}`, async (c) => {
      const id = c.req.param('id') ?? '';
      await decide(id, c);
      return answer(c, requireVersion(world, id));
    });
  }

  // The notice goes to the supplier of the product, and the outcome is joined straight onto the
  // quoted title, so it has to read on from there.
  function tell(id: string, outcome: string) {
    const { product, version } = requireVersion(world, id);
    postNotice(world, product.supplierId, `产品「${version.title}」${outcome}`);
  }
  const requestOf = (id: string) => requireVersion(world, id).version.lifecycleRequest;

  decision('review', async (id, c) => {
    const { decision, note } = await readReview(c, ['APPROVED', 'CHANGES_REQUIRED', 'REJECTED']);
    reviewVersion(world, id, decision, note);
    // Names the request only when the decision settles it. An approved DEACTIVATE gives "的下架申请"
    // before the status label; with CHANGES_REQUIRED, or with no request on the version, that part
    // stays empty and the notice speaks of the product itself. The request is read after
    // reviewVersion, so it must still be on the version then.
    const asked = decision !== 'CHANGES_REQUIRED' && REQUESTS[requestOf(id)?.action ?? ''];
    tell(id, `${asked ? `的${asked}申请` : ''}${reviewStatusLabel(decision)}。${note}`);
  });
  decision('review-and-publish', async (id, c) => {
    const { note } = await readReview(c, ['APPROVED']);
    publishVersion(world, id, 'PENDING_REVIEW');
    // Written after publishing, so a refused publication leaves the earlier note as it was.
    requireVersion(world, id).version.reviewNote = note;
    tell(id, `已通过审核并发布。${note}`);
  });
  decision('publish', (id) => {
    publishVersion(world, id);
    tell(id, '已发布。');
  });
  decision('apply-lifecycle', (id) => {
    applyLifecycleRequest(world, id);
    const { action = '', reason } = requestOf(id) ?? {};
    // It may have been headquarters that asked.
    tell(id, `已${REQUESTS[action]}。原因：${reason}`);
  });

  api.post('/admin/v2/products/:id/lifecycle-requests', async (c) => {
    const body = await readBody(c);
    // Narrower than REQUESTS: MODIFY and RESTORE cannot be asked for through this route.
    if (body.action !== 'DEACTIVATE' && body.action !== 'ARCHIVE') throw invalid('action', '申请类型不正确');
    const reason = requireText(body, 'reason', '请填写申请原因');
    const { product } = requirePublication(world, c.req.param('id'));
    // The flag records that headquarters asked, not the supplier. The version returned by the
    // request is what gets audited and shown.
    return answer(c, requestLifecycleChange(product, { action: body.action, reason, isHeadquarters: true }));
  });
}
