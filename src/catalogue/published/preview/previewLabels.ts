/*
 * Two tables of Chinese wording: one names policies by key, in the form that `policyRows` takes,
 * and the other names public surfaces by the codes that a snapshot's governance lists.
 */
import type { FactLabels } from '#catalogue/published/product/factRows.ts';

export const PREVIEW_POLICY_LABELS: FactLabels = {
  booking: '预约说明',
  admission: '入场／使用说明',
  cancellation: '取消、改期与退款规则',
  logistics: '物流／履约说明',
  afterSales: '售后说明',
};

export const PUBLIC_SURFACE_LABELS: Record<string, string> = {
  CATALOG: '产品目录',
  TRAVEL_LIST: '旅行线路',
  TRAVEL_HOME: '旅行首页',
  TRAVEL_HOME_LODGING: '旅行首页民宿',
  HABITAT_LIST: '民宿列表',
  PROFILE_TRAVEL: 'Quenlo账号·旅行',
  PROFILE_PERFORMANCE: 'Quenlo账号·演出',
  PROFILE_GOODS: 'Quenlo账号·物产',
  REGION_MAP: '地区地图',
  SEARCH: '搜索',
  DETAIL: '产品详情',
};
