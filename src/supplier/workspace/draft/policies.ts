import type { CategoryCode } from '#core/phase1Categories.ts';
/** The rules that a buyer reads, with the labels of their fields. */
export const POLICY_LABELS = {
  booking: '预约说明',
  admission: '入场／使用说明',
  cancellation: '取消、改期与退款规则',
  logistics: '物流／履约说明',
  afterSales: '售后说明',
};

export type PolicyKey = keyof typeof POLICY_LABELS;

export const POLICY_KEYS = Object.keys(POLICY_LABELS) as PolicyKey[];

const REQUIRED_POLICIES: Readonly<Partial<Record<string, PolicyKey[]>>> = {
  TRAVEL_DOMESTIC: ['booking', 'cancellation'],
  HABITAT_STAY: ['booking', 'cancellation'],
  PERFORMANCE_LIVE: ['admission', 'cancellation'],
  GOODS_PREPACKAGED_FOOD: ['logistics', 'afterSales'],
  GOODS_CULTURAL_CREATIVE: ['logistics', 'afterSales'],
} satisfies Record<CategoryCode, PolicyKey[]>;

/** Those that a review asks for. */
export const requiredPoliciesOf = (categoryCode: string) => REQUIRED_POLICIES[categoryCode] ?? [];

/** The delivery of goods, as typed. */
export interface PhysicalCommerceDraft {
  shippingFee?: string;
  deliveryProvinces?: string;
  shipWithinHours: number | string;
  noReasonReturn: string;
  temperature: string;
  exceptionReason?: string;
}

export const DEFAULT_DELIVERY: PhysicalCommerceDraft = {
  shipWithinHours: 48,
  noReasonReturn: 'APPLICABLE',
  temperature: 'AMBIENT',
};

/** There is no `physicalCommerce` until its form is first touched. */
export type DraftPolicies = Record<PolicyKey, string> & { physicalCommerce?: PhysicalCommerceDraft };
