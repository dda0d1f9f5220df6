/*
 * Builds the seeded history of trade configurations, each a full payload made by laying a few
 * changes over the OPEN baseline. The changes are not cumulative: a version starts from OPEN, not
 * from the version before it.
 */
import type { Capabilities, Configuration } from '../../records/trade/configuration.ts';
import { daysAgo } from '../daysAgo.ts';

/** It brings no wording of its own, so every screen keeps its built-in one. */
const OPEN: Capabilities = {
  runtimeMode: 'LIVE',
  enabledSurfaces: ['WEB', 'IOS', 'ANDROID'],
  transactionCategoryCodes: [
    'TRAVEL_DOMESTIC',
    'PERFORMANCE_LIVE',
    'HABITAT_STAY',
    'GOODS_PREPACKAGED_FOOD',
    'GOODS_CULTURAL_CREATIVE',
  ],
  whitelist: { userIds: ['user-traveller'], supplierIds: ['user-supplier'], productIds: [], skuIds: [] },
  limits: { maxOrderAmount: 500, dailyOrderCount: 5, dailyGrossAmount: 20_000 },
  policies: {
    paymentHoldMinutes: 30,
    supplierAcceptanceHours: 24,
    physicalAutoConfirmDays: 10,
    settlementObservationDays: 7,
    afterSalesResponseHours: 24,
    refundExecutionHours: 72,
  },
  provider: { name: 'YEEPAY', mode: 'SANDBOX', ready: true },
  supplierOnboarding: {},
  naturalPersonPayout: {},
  clientContractVersion: 3,
};

/**
 * The merge is shallow, so a nested object in changes replaces the baseline's whole. Anyone
 * changing one policy must spread OPEN.policies first, or the other policies vanish. Nested
 * objects left unchanged are shared between the payloads, so altering one in place would alter the
 * others.
 */
const configuration = (
  version: number,
  status: Configuration['status'],
  days: number,
  changeReason: string,
  changes: Partial<Capabilities> = {},
): Configuration => ({
  id: `trade-config-${version}`,
  version,
  status,
  payload: { ...OPEN, ...changes },
  changeReason,
  createdAt: daysAgo(days),
});

/**
 * Newest first, with one version published. Version 5 has 48 acceptance hours but the baseline's
 * 'SANDBOX' provider, because version 4's switch to 'LIVE' is not inherited.
 */
export const CONFIGURATIONS: Configuration[] = [
  configuration(5, 'DRAFT', 0.2, '节假日订单集中，供应商接单时限放宽到 48 小时', {
    policies: { ...OPEN.policies, supplierAcceptanceHours: 48 },
  }),
  configuration(4, 'APPROVED', 1, '沙箱四项适配器验收完毕，切换到易宝正式通道', {
    provider: { ...OPEN.provider, mode: 'LIVE' },
  }),
  configuration(3, 'PUBLISHED', 120, '白名单验收通过，三端五个类目向所有用户开放'),
  configuration(2, 'SUPERSEDED', 160, '以苍山物产和种子用户进行网页端白名单验收', {
    runtimeMode: 'WHITELIST',
    enabledSurfaces: ['WEB'],
  }),
  configuration(1, 'SUPERSEDED', 210, '创建关闭状态的易宝交易预就绪配置', {
    runtimeMode: 'CONSULTATION',
    enabledSurfaces: ['WEB'],
    transactionCategoryCodes: [],
    provider: { name: 'YEEPAY', mode: 'MOCK', ready: false },
  }),
];
