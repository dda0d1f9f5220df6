import { address } from '#core/address.ts';
import { decision } from '#hq/commerce/decision.ts';
import { termsOfListing } from '#hq/kit/termsOfListing.ts';
import { note, trimmedReason } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { type Identified, ifGone, type LoadList } from '#ui/console/findOut.ts';
import { type HabitatReviewRecord, loadHabitatQueue } from './habitatReview.ts';
import { type LegacyProduct, loadProductCatalog, loadProductQueue } from './legacyProduct.ts';
import { loadRouteCatalog, loadRouteQueue, soldAs, type TravelRouteReviewItem } from './travelRouteReview.ts';

/**
 * The decisions on one kind of listing: each posts its `reviewNote` to a step below the record's address. Its owner may
 * have rewritten it since the page was read.
 */
const decisionsOn =
  <On extends Identified>(kind: string, load: LoadList<On>, keyOf?: (on: On) => unknown) =>
  (step: string, failure: string, ask?: (on: On) => string | null, body?: () => object) =>
    decision<On, string>({
      path: ({ id }) => address`/admin/${kind}/${id}/` + step,
      key: ({ id }) => `${kind}:${id}`,
      ask,
      body: body ?? ((reviewNote) => (ask ? { reviewNote } : undefined)),
      failure,
      expects: asShown(load, { keyOf, facts: termsOfListing }),
      findOut: ifGone(load, keyOf),
    });

/** Goods or a show, or what a route is sold as. */
export type GovernedProduct = Pick<LegacyProduct, 'id' | 'name' | 'status' | 'isArchivePending'>;

async function loadGovernedProducts(signal: AbortSignal): Promise<GovernedProduct[]> {
  const [waiting, decided, routes] = await Promise.all([
    loadProductQueue(signal),
    loadProductCatalog(signal),
    loadRouteCatalog(signal),
  ]);
  return [...waiting, ...decided, ...routes.map(soldAs)];
}

const onProduct = decisionsOn<GovernedProduct>(
  'products',
  loadGovernedProducts,
  ({ id, status, isArchivePending }) => `${id} ${status} ${isArchivePending}`,
);

export const approveProduct = onProduct('approve', '通过商品审核失败');

export const rejectProduct = onProduct(
  'reject',
  '驳回商品失败',
  trimmedReason('请输入驳回原因', '请补齐主图、物流政策或售后政策后重新提交。'),
);

export const deactivateProduct = onProduct(
  'deactivate',
  '下架商品失败',
  note('请输入下架备注', '阶段性撤下标准品展示，保留审核留档。'),
);

export const activateProduct = onProduct(
  'activate',
  '恢复上架失败',
  note('请输入恢复上架备注', '商品已恢复进入标准品池。'),
);

export const approveProductArchive = onProduct(
  'archive/approve',
  '批准商品归档失败',
  note('请输入批准归档备注', '平台已核对无订单和工单硬关联，批准归档，并清理前台软关联。'),
);

export const rejectProductArchive = onProduct(
  'archive/reject',
  '驳回商品归档失败',
  trimmedReason('请输入驳回归档原因', '当前仍存在未闭环事项或资料不完整，暂不批准归档。'),
);

const onHabitat = decisionsOn<HabitatReviewRecord>('habitats', loadHabitatQueue);

export const approveHabitatReview = onHabitat('approve', '通过民宿审校失败', ({ reviewNote }) =>
  note('请输入通过备注', reviewNote || '事实、文案、图片与房态门面已核对，可自动公开发布。')(),
);

export const rejectHabitatReview = onHabitat('reject', '驳回民宿审校失败', ({ reviewNote }) =>
  trimmedReason('请输入驳回原因', reviewNote || '请补齐事实、公开必需图或房态说明后重新提交平台审校。')(),
);

const onRoute = decisionsOn<TravelRouteReviewItem>('travel-routes', loadRouteQueue);

export const approveTravelRoute = onRoute('approve', '通过旅行线路审核失败', undefined, () => ({ reviewNote: null }));

export const rejectTravelRoute = onRoute('reject', '驳回旅行线路失败', ({ product }) =>
  trimmedReason('请输入路线驳回原因', product.reviewNote)(),
);
