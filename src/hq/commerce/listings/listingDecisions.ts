/*
 * Defines what headquarters can decide on older listings: approve, reject, take down, restore, and
 * settle requests to archive. `decisionsOn` is set up once for products, stays and routes with the
 * list to reread and the terms to compare. The resulting function then makes one decision from a
 * step name and the wording of its prompt. Before a decision is posted, the record is read again
 * and its terms are compared with those on screen, so nobody approves a text or price they haven't
 * seen. Sending and reporting are left to `decision`.
 */
import { address } from '#core/address.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { textListOf, textOf } from '#core/serverValues.ts';
import { decision } from '#hq/commerce/decision.ts';
import { type Action, note, trimmedReason } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { type Identified, ifNow, type LoadList } from '#ui/console/findOut.ts';
import { copyGroupsOf } from './habitatCopy.ts';
import { type HabitatReviewRecord, loadHabitatQueue } from './habitatReview.ts';
import { type LegacyProduct, loadProductCatalog, loadProductQueue } from './legacyProduct.ts';
import { performanceReviewOf } from './performanceReview.ts';
import {
  loadRouteCatalog,
  loadRouteQueue,
  soldAs,
  type TravelRouteReviewItem,
  type WaitingRoute,
} from './travelRouteReview.ts';

/**
 * A step with `ask` prompts for words and sends them. `body` is for a step that has to send
 * something else.
 */
interface Step<On> extends Pick<Action<On, string, ApiResponse>, 'ask' | 'findOut' | 'failure'> {
  body?: () => object;
}

/**
 * The decisions on one kind of listing: each posts its `reviewNote` to a step below the record's address. Its owner may
 * have rewritten since what it says and costs, which `termsOf` names. After a lost answer only a step without words is
 * looked for: the lists don't tell whose note has arrived.
 */
const decisionsOn =
  <On extends Identified>(kind: string, listOf: (on: On) => LoadList<On>, termsOf: (on: On) => unknown) =>
  (step: string, entry: Step<On>) =>
    decision<On, string>({
      // The tag escapes the id into one segment, so `a/b` becomes `a%2Fb`. The step is appended
      // outside the template because the slash in `archive/approve` has to remain a separator.
      path: ({ id }) => address`/admin/${kind}/${id}/` + step,
      // The step is left out of the key, so approving and rejecting the same record share one.
      key: ({ id }) => `${kind}:${id}`,
      // A step that asks nothing posts no body. `entry` is spread last, so a `body` of its own
      // replaces this one.
      body: (reviewNote) => (entry.ask ? { reviewNote } : undefined),
      expects: (on) => asShown(listOf(on), { facts: termsOf })(on),
      ...entry,
    });

/** Goods or a show, or what a route is sold as. */
export type GovernedProduct = LegacyProduct | ReturnType<typeof soldAs>;

/**
 * Keyed by `listedIn`. What a route is sold as may stand among the goods too, with another status,
 * so it has to be compared with the list it was shown from.
 */
const PRODUCT_LISTS = {
  queue: loadProductQueue,
  catalog: loadProductCatalog,
  // Brings the routes into the shape of the products they are sold as, since the comparison needs
  // records of the same kind on both sides.
  routes: async (signal: AbortSignal) => (await loadRouteCatalog(signal)).map(soldAs),
};

/**
 * Whatever a reviewer judges goods by belongs in this list: a field left out can change between
 * reading and approving without anyone being told.
 */
const termsOfGoods = (product: LegacyProduct) => [
  ...[product.price, product.sourceMode, product.commodityCode, product.originTerritoryCode, product.review.note],
  // The seats that are left change by themselves.
  performanceReviewOf({ ...product, inventory: '' }),
  ...[product.servicePolicy, product.logisticsPolicy, product.afterSalesPolicy],
  ...[product.enteredTexts, product.brandFacts, product.submission],
  ...[product.brandMediaUrls, product.rawMediaUrls, product.proofMediaUrls],
  ...[product.rawMediaNote, product.proofMediaNote],
];

/**
 * Name, status and a pending request to archive count for both kinds. Beyond these, a route's
 * product is compared by its review note, and goods by the full list above.
 */
const onProduct = decisionsOn<GovernedProduct>(
  'products',
  ({ listedIn }) => PRODUCT_LISTS[listedIn],
  (product) => [
    ...[product.name, product.status, product.isArchivePending],
    product.listedIn === 'routes' ? product.reviewNote : termsOfGoods(product),
  ],
);

/**
 * No words are asked for, so a lost answer can be cleared up: if the product now stands in the
 * catalog as ACTIVE, the approval has arrived.
 */
export const approveProduct = onProduct('approve', {
  findOut: ifNow<GovernedProduct>(loadProductCatalog, ({ status }) => status === 'ACTIVE'),
  failure: '通过商品审核失败',
});

/**
 * The second text is put forward as the answer. `trimmedReason` is used where the supplier has to
 * learn why, and doesn't let a blank reason through; `note` does.
 */
export const rejectProduct = onProduct('reject', {
  ask: trimmedReason('请输入驳回原因', '请补齐主图、物流政策或售后政策后重新提交。'),
  failure: '驳回商品失败',
});

export const deactivateProduct = onProduct('deactivate', {
  ask: note('请输入下架备注', '阶段性撤下标准品展示，保留审核留档。'),
  failure: '下架商品失败',
});

export const activateProduct = onProduct('activate', {
  ask: note('请输入恢复上架备注', '商品已恢复进入标准品池。'),
  failure: '恢复上架失败',
});

export const approveProductArchive = onProduct('archive/approve', {
  ask: note('请输入批准归档备注', '平台已核对无订单和工单硬关联，批准归档，并清理前台软关联。'),
  failure: '批准商品归档失败',
});

export const rejectProductArchive = onProduct('archive/reject', {
  ask: trimmedReason('请输入驳回归档原因', '当前仍存在未闭环事项或资料不完整，暂不批准归档。'),
  failure: '驳回商品归档失败',
});

/**
 * Facts are compared by content, as text or else as a list of texts, so a new check-in time counts
 * as a change just as a new entry in a list of room facts does.
 */
const onHabitat = decisionsOn<HabitatReviewRecord>(
  'habitats',
  () => loadHabitatQueue,
  (stay) => [
    ...[stay.commerceStatus, stay.submittedAt, stay.name, stay.summary, stay.basePrice, stay.capacityLabel],
    ...[stay.managementModeLabel, stay.managerName, stay.cover],
    ...[copyGroupsOf(stay), stay.pictures, stay.missingFields, stay.forbiddenClaims],
    ...[stay.factSnapshot, stay.intakeTemplate].flatMap(Object.values).map((fact) => textOf(fact) || textListOf(fact)),
  ],
);

/**
 * Stays are approved with words, unlike goods and routes, so there is no `findOut` here.
 */
export const approveHabitatReview = onHabitat('approve', {
  // The suggestion depends on the stay, so the prompt is built when it is needed and called at
  // once by the last pair of brackets. A note already on the stay takes precedence over the stock
  // sentence.
  ask: ({ reviewNote }) => note('请输入通过备注', reviewNote || '事实、文案、图片与房态门面已核对，可自动公开发布。')(),
  failure: '通过民宿审校失败',
});

export const rejectHabitatReview = onHabitat('reject', {
  ask: ({ reviewNote }) =>
    trimmedReason('请输入驳回原因', reviewNote || '请补齐事实、公开必需图或房态说明后重新提交平台审校。')(),
  failure: '驳回民宿审校失败',
});

/**
 * The product is taken out of the route and just its status and shipping origin are compared; the
 * rest is what travellers read and pay.
 */
const onRoute = decisionsOn<WaitingRoute>(
  'travel-routes',
  () => loadRouteQueue,
  ({ product, ...route }) => [
    ...[product.status, product.shippingOrigin, route.regionLabel, route.title, route.intro, route.price],
    ...[route.durationLabel, route.heroImages, route.page],
  ],
);

/**
 * The queue holds what is waiting, so the proof that an approval arrived is looked for in the
 * catalog, where the route's product must be ACTIVE.
 */
export const approveTravelRoute = onRoute('approve', {
  findOut: ifNow<TravelRouteReviewItem>(loadRouteCatalog, ({ product }) => product.status === 'ACTIVE'),
  // This step asks nothing and would post no body; here the note is sent explicitly as null.
  body: () => ({ reviewNote: null }),
  failure: '通过旅行线路审核失败',
});

/**
 * The last review note is put forward as the reason, with no stock sentence behind it.
 */
export const rejectTravelRoute = onRoute('reject', {
  ask: ({ product }) => trimmedReason('请输入路线驳回原因', product.reviewNote)(),
  failure: '驳回旅行线路失败',
});
