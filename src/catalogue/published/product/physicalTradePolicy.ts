/*
 * Checks a supplier's delivery and return policy, quotes shipping by it and puts it into words.
 * `quoteShipping` and `physicalPolicySummary` both start from `checkPhysicalTradePolicy`, which
 * turns the typed values into one normal form or throws at the first fault. The quote lets that
 * error through with its code, while the summary replaces it with a general sentence.
 */
import { amountOf, fromCents, roundMoney, sumMoney, toCents } from '#core/money.ts';
import { isRecord, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';
import { WordedError } from '#core/WordedError.ts';

/** In the order in which a supplier is offered them. */
export const RETURN_POLICY_LABELS = {
  APPLICABLE: '支持七日无理由退货',
  CUSTOM: '消费者定作商品',
  PERISHABLE: '鲜活易腐商品',
  SEALED: '依法属于拆封后不宜退货的商品',
} as const;

type ReturnRule = keyof typeof RETURN_POLICY_LABELS;

const TEMPERATURES = ['AMBIENT', 'CHILLED', 'FROZEN'] as const;

/**
 * Allowed in a policy, where it covers all the provinces below, but not as the province of an
 * address.
 */
const MAINLAND = '大陆';

/**
 * Short names, which full names begin with, as 内蒙古自治区 does with 内蒙古. None is the beginning of
 * another, so an address matches at most one.
 */
const DELIVERY_PROVINCES = [
  '北京 天津 上海 重庆 河北 山西 辽宁 吉林 黑龙江 江苏 浙江 安徽 福建 江西 山东 河南',
  '湖北 湖南 广东 海南 四川 贵州 云南 陕西 甘肃 青海 内蒙古 广西 西藏 宁夏 新疆',
].flatMap((line) => line.split(' '));

/**
 * The keys are also the type of the error codes, so a new code needs its wording here.
 */
const FAULTS = {
  PHYSICAL_TRADE_POLICY_REQUIRED: '商家尚未补齐配送和退货规则，暂不能下单',
  SHIPPING_FEE_INVALID: '请填写有效的每单运费，包邮填 0',
  DELIVERY_REGIONS_INVALID: '配送地区请填写省级简称，以顿号分隔；全国大陆配送填“大陆”',
  SHIPMENT_PROMISE_INVALID: '请填写 1 至 720 小时的发货承诺',
  RETURN_POLICY_INVALID: '请明确七日无理由退货规则',
  RETURN_EXCEPTION_REASON_REQUIRED: '请说明不适用无理由退货的实际原因',
  STORAGE_POLICY_INVALID: '储运方式无效',
  DELIVERY_ADDRESS_REGION_REQUIRED: '请在收货地址开头填写省、自治区或直辖市名称',
  DELIVERY_REGION_UNAVAILABLE: '该商品暂不配送到所选地区',
  GOODS_AMOUNT_INVALID: '商品金额无效',
};

export class PhysicalPolicyError extends WordedError {
  readonly code: keyof typeof FAULTS;
  readonly statusCode = 409;

  constructor(code: keyof typeof FAULTS) {
    super(FAULTS[code]);
    this.code = code;
  }
}

/**
 * After a call the compiler takes the condition as proven, which is what lets the code below use
 * the narrowed types without casts. An empty text counts as failing.
 */
function demand(holds: unknown, code: keyof typeof FAULTS): asserts holds {
  if (!holds) throw new PhysicalPolicyError(code);
}

export interface PhysicalTradePolicy {
  schemaVersion: 1;
  /** For each order. */
  shippingFee: number;
  /** Short names, joined by "、". */
  deliveryProvinces: string;
  shipWithinHours: number;
  noReasonReturn: ReturnRule;
  /**
   * Empty only under `APPLICABLE`; the other rules require a reason.
   */
  exceptionReason: string;
  temperature: (typeof TEMPERATURES)[number];
}

/**
 * `Object.hasOwn` keeps out inherited names such as "constructor", which `in` would accept.
 */
const isReturnRule = (code: unknown): code is ReturnRule =>
  typeof code === 'string' && Object.hasOwn(RETURN_POLICY_LABELS, code);

/** The policy is stored as the supplier typed it, so whoever reads it checks it. */
export function checkPhysicalTradePolicy(typed: unknown): PhysicalTradePolicy {
  demand(isRecord(typed), 'PHYSICAL_TRADE_POLICY_REQUIRED');

  // A fee that is missing or unreadable becomes -1 and fails the range below, so it can't pass for
  // free shipping, which has to be an explicit 0.
  const fee = amountOf(typed.shippingFee) ?? -1;
  // At most two decimals: 12.345 gives about 1234.5 cents, half a cent from a whole number. The
  // tolerance is for floating point, where 0.29 * 100 is slightly less than 29.
  demand(fee >= 0 && fee <= 10_000 && Math.abs(fee * 100 - Math.round(fee * 100)) <= 1e-6, 'SHIPPING_FEE_INVALID');

  // A list is joined with commas first, so that it goes through the same splitting as a text.
  const listed = textOf(typed.deliveryProvinces) || listOf(typed.deliveryProvinces).join();
  const provinces = uniqueValues(listed.split(/[、,，\s]+/));
  const areKnown = provinces.every((name) => name === MAINLAND || DELIVERY_PROVINCES.includes(name));
  // `every` is true for an empty list, hence the separate check of the length.
  demand(provinces.length > 0 && areKnown, 'DELIVERY_REGIONS_INVALID');

  const hours = amountOf(typed.shipWithinHours) ?? 0;
  demand(Number.isInteger(hours) && hours >= 1 && hours <= 720, 'SHIPMENT_PROMISE_INVALID');

  const { noReasonReturn } = typed;
  demand(isReturnRule(noReasonReturn), 'RETURN_POLICY_INVALID');
  const exceptionReason = textOf(typed.exceptionReason).trim();
  // The reason is trimmed before this, so one made of spaces counts as missing.
  demand(noReasonReturn === 'APPLICABLE' || exceptionReason, 'RETURN_EXCEPTION_REASON_REQUIRED');

  // A missing or empty value means `AMBIENT`; an unknown one finds nothing and is refused.
  const temperature = TEMPERATURES.find((code) => code === (typed.temperature || 'AMBIENT'));
  demand(temperature, 'STORAGE_POLICY_INVALID');

  return {
    schemaVersion: 1,
    shippingFee: roundMoney(fee),
    deliveryProvinces: provinces.join('、'),
    shipWithinHours: hours,
    noReasonReturn,
    exceptionReason,
    temperature,
  };
}

export interface ShippingQuote {
  goodsAmount: number;
  shippingFee: number;
  totalAmount: number;
  province: string;
  policy: PhysicalTradePolicy;
}

/** Throws a `PhysicalPolicyError` when these goods can't be sent there. */
export function quoteShipping(
  typedPolicy: unknown,
  address: { shippingAddress?: string } | null | undefined,
  goodsAmount: number | null | undefined,
): ShippingQuote {
  // The policy comes first, so its faults are reported before those of the address or the amount.
  const policy = checkPhysicalTradePolicy(typedPolicy);
  // Without this, an address that starts with the country would match no province: "中国 内蒙古自治区"
  // becomes "内蒙古自治区".
  const place = (address?.shippingAddress ?? '').trim().replace(/^中国\s*/, '');
  const province = DELIVERY_PROVINCES.find((name) => place.startsWith(name));
  demand(province, 'DELIVERY_ADDRESS_REGION_REQUIRED');
  // Splits at the same "、" with which the check joined the names; the two have to stay alike.
  const served = policy.deliveryProvinces.split('、');
  demand(served.includes(MAINLAND) || served.includes(province), 'DELIVERY_REGION_UNAVAILABLE');
  const cents = toCents(goodsAmount);
  // An amount of 0 is accepted, a missing one is not.
  demand(amountOf(goodsAmount) !== null && cents >= 0, 'GOODS_AMOUNT_INVALID');

  const { shippingFee } = policy;
  return {
    goodsAmount: fromCents(cents),
    shippingFee,
    totalAmount: sumMoney([goodsAmount, shippingFee]),
    province,
    policy,
  };
}

export function physicalPolicySummary(typedPolicy: unknown): string {
  let policy: PhysicalTradePolicy;
  try {
    policy = checkPhysicalTradePolicy(typedPolicy);
  } catch {
    // Whatever the fault, the reader gets this one sentence, so a page can show the summary of an
    // unfinished policy.
    return '配送与退货规则待商家补充，当前不可下单。';
  }
  const { shippingFee, deliveryProvinces, shipWithinHours, noReasonReturn, exceptionReason } = policy;
  const fee = shippingFee === 0 ? '包邮' : `¥${shippingFee.toFixed(2)}`;
  // Dropping an empty reason avoids a colon with nothing after it; `SEALED` with 食品 gives
  // "依法属于拆封后不宜退货的商品：食品".
  const returns = [RETURN_POLICY_LABELS[noReasonReturn], exceptionReason].filter(Boolean).join('：');
  return `每单运费：${fee}；配送：${deliveryProvinces}；付款后 ${shipWithinHours} 小时内发货；${returns}。质量问题仍可申请售后。`;
}

/** The buyer has to confirm that these goods can't be sent back without a reason. */
export const hasReturnException = (typedPolicy: unknown) =>
  !['', 'APPLICABLE'].includes(textOf(recordOf(typedPolicy).noReasonReturn));
