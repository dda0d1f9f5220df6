/*
 * Sorts listings into a fixed sequence of status groups that carry their own display texts, and
 * reduces the same groups to short count labels. Both results follow the order of the table, and
 * empty groups stay in them.
 */
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';

const POOL_GROUPS = [
  {
    statuses: ['ACTIVE'],
    label: '已获批',
    tone: 'green',
    title: '已进入统一商品池',
    subtitle: '这些上架项已通过平台审核；物产、演出、旅行和民宿各自保留底层业务结构。',
    emptyText: '当前还没有已获批的上架项。',
  },
  {
    statuses: ['INACTIVE'],
    label: '已下架',
    tone: 'neutral',
    title: '已下架留档',
    subtitle: '这些商品不再售卖，但审核、订单和分发记录继续留档；修改后可重新提交平台复核。',
    emptyText: '当前没有已下架留档的商品。',
  },
  {
    statuses: ['PENDING_REVIEW'],
    label: '待审核',
    tone: 'gold',
    title: '待平台审核',
    subtitle: '商品已送审，等待总部继续处理；如需补资料，可先撤回审核。',
    emptyText: '当前没有等待平台审核的商品。',
  },
  {
    statuses: ['REJECTED', 'DRAFT'],
    label: '草稿 / 待修正',
    tone: 'red',
    title: '草稿 / 待修正',
    subtitle: '草稿和被打回的商品会留在这里继续补完；不再直接删除，需提交归档申请。',
    emptyText: '当前没有待补完的商品草稿。',
  },
  {
    statuses: ['ARCHIVED'],
    label: '已归档',
    tone: 'neutral',
    title: '已归档',
    subtitle: '平台已批准归档的商品只做历史留档，不再前台展示，也不再进入前台经营入口。',
    emptyText: '当前没有已归档商品。',
  },
];

/** A listing of any other status is in no group. */
export const groupProductsByStatus = (products: readonly ListingProduct[]) =>
  POOL_GROUPS.map(({ statuses, tone, ...texts }) => {
    // Goes status by status, so REJECTED listings come before DRAFT ones however the input mixes
    // them; within one status the input order holds. Statuses in the table must be upper case to
    // match.
    const members = statuses.flatMap((status) => products.filter((product) => product.status.toUpperCase() === status));
    // An empty group loses its colour: no drafts means a neutral group, not a red one.
    return { ...texts, members, tone: members.length > 0 ? tone : 'neutral' };
  });

export type PoolGroup = ReturnType<typeof groupProductsByStatus>[number];

/**
 * Three approved listings give the label 已获批 3 件 in green.
 */
export const productStatusSummary = (products: readonly ListingProduct[]) =>
  groupProductsByStatus(products).map(({ label, members, tone }) => ({ label: `${label} ${members.length} 件`, tone }));
