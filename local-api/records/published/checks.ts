/*
 * Lists what stands between a version and its review or publication, as issues with a group, a
 * code and a message. productIssuesOf runs the whole table of CHECKS over the version and adds the
 * issues of dates that still have unfinished orders. Qualifications are judged apart, by comparing
 * what the category asks for with what the supplier holds. Faults in the content are collected
 * rather than thrown, so a supplier sees them together.
 */
import { missingQualifications } from '#catalogue/published/governance/qualificationSets.ts';
import { validateSessionTimes } from '#catalogue/published/product/bookingRules.ts';
import { checkPhysicalTradePolicy, PhysicalPolicyError } from '#catalogue/published/product/physicalTradePolicy.ts';
import { dayInChina } from '#core/calendarDay.ts';
import { hasSessions } from '#core/phase1Categories.ts';
import { factFieldsOf } from '#supplier/workspace/draft/categoryFacts.ts';
import { POLICY_LABELS, requiredPoliciesOf } from '#supplier/workspace/draft/policies.ts';
import { textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { findRegion } from '../regions.ts';
import { approvedTypesOf, qualificationsFor } from '../suppliers/qualifications.ts';
import { recordsIn } from './content.ts';
import { operatorsOf } from './operators.ts';
import {
  type CategoryCode,
  type Product,
  type Publication,
  publishedVersionOf,
  unfinishedOrdersOf,
  type Version,
} from './products.ts';

/** What a version lacks before it may be reviewed, and its supplier before it may be published. */

export interface Issue {
  group: string;
  code: string;
  message: string;
  qualificationType?: string;
}

/** Yields a message for each fault, and false for each thing that is in order. */
type Check = (version: Version, category: CategoryCode) => Iterable<string | false>;

/**
 * Translates a thrown policy error into the form of a check: its message, or false if nothing was
 * thrown. Other errors go on up, so that a defect isn't shown to a supplier as a fault in their
 * product.
 */
function deliveryFault(typed: unknown) {
  try {
    checkPhysicalTradePolicy(typed);
    return false;
  } catch (error) {
    if (error instanceof PhysicalPolicyError) return error.message;
    throw error;
  }
}

/**
 * The key of an entry becomes the group of its issues and, with _INCOMPLETE after it, their code:
 * a missing title is reported as PRODUCT_CONTENT_INCOMPLETE. Renaming a key therefore changes what
 * clients receive.
 */
const CHECKS: Record<string, Check> = {
  PRODUCT_GOVERNANCE: ({ territoryCode }) => [!findRegion(territoryCode) && '请选择产品所在的省份和城市'],

  *PRODUCT_CONTENT({ title, facts, policies }, category) {
    yield !title && '请填写产品名称';
    for (const { key, label } of factFieldsOf(category)) {
      // The programme counts as filled by the records in facts.programs, not by a text under its
      // own key. For the other facts, 0, false and mere blanks count as empty.
      const isFilled = key === 'programsText' ? recordsIn(facts.programs).length > 0 : String(facts[key] || '').trim();
      yield !isFilled && `请填写${label}`;
    }
    for (const day of recordsIn(facts.itinerary)) yield !(day.title && day.summary) && `请补全第 ${day.day} 天的行程`;
    for (const key of requiredPoliciesOf(category)) yield !textOf(policies, key) && `请填写${POLICY_LABELS[key]}`;
    yield category.startsWith('GOODS_') && deliveryFault(policies.physicalCommerce);
  },

  *SESSION({ sessions }, category) {
    yield hasSessions(category) && sessions.length === 0 && '请至少填写一个班期／场次';
    for (const [index, session] of sessions.entries()) {
      const which = `班期／场次 ${index + 1}：`;
      const isComplete = session.name && session.startsAt && session.bookingDeadlineAt && session.capacity > 0;
      yield !isComplete && `${which}请填写名称、开始时间、预约截止和名额`;
      yield category === 'PERFORMANCE_LIVE' &&
        !(session.venueName && session.venueAddress) &&
        `${which}请填写场地和地址`;
      for (const fault of Object.values(validateSessionTimes(session, category))) yield which + fault;
    }
  },

  *OFFER({ skus }, category) {
    yield skus.length === 0 && '请至少填写一个价格方案';
    // A limit that was left out is read as 1 and passes the check below; a typed 0 fails it.
    for (const [index, { skuCode, name, settlementBaseCents, sessionId, maxPerOrder = 1 }] of skus.entries()) {
      yield !(name && settlementBaseCents > 0) && `${skuCode}：请填写名称和结算底价`;
      yield maxPerOrder < 1 && `${skuCode}：单次上限至少为 1，不限时请留空`;
      yield hasSessions(category) && !sessionId && `${skuCode}：请选择对应的班期／场次`;
      // Looks for the first offer with the same code, so only the later ones are reported: for the
      // codes A, B, A the third finds index 0, which is less than 2, and the first finds itself.
      yield skus.findIndex((other) => other.skuCode === skuCode) < index && `${skuCode}：编码重复`;
    }
  },

  *MEDIA({ media, facts }, category) {
    const lacks = (key: string) =>
      !media.some(({ usageType, metadata }) => [usageType, metadata.sectionKey].includes(key));
    yield lacks('COVER') && '请上传首图';
    yield category === 'GOODS_PREPACKAGED_FOOD' && lacks('LABEL') && '请上传完整中文标签图';
    yield category === 'HABITAT_STAY' && lacks('HABITAT_ROOM') && '请上传房间／床位图';
    yield category === 'HABITAT_STAY' && lacks('HABITAT_ENVIRONMENT') && '请上传公共环境图';
    // A duration that is missing or not a number counts as one day, and a negative one is raised
    // to one.
    const days = Math.max(1, Number(facts.durationDays) || 1);
    for (const [index, { usageType, metadata }] of media.entries()) {
      // True if an itinerary picture has no day within the trip. With a durationDays of 3,
      // dayNumber 3 passes and 4 doesn't; a missing one becomes NaN, fails both comparisons and is
      // reported as well.
      const isOfDay =
        usageType === 'ITINERARY' && !(Number(metadata.dayNumber) >= 1 && Number(metadata.dayNumber) <= days);
      yield isOfDay && `图片 ${index + 1}：请选择 1—${days} 之间的对应行程日`;
      const needsCaption = category === 'TRAVEL_DOMESTIC' && usageType !== 'COVER';
      yield needsCaption && !textOf(metadata, 'caption') && `请填写图片 ${index + 1} 的短说明`;
    }
  },
};

/** A date that people have paid for neither moves nor goes with a new version. */
export const soldDateIssuesOf = (world: World, { product, version }: Publication): Issue[] =>
  (publishedVersionOf(product)?.sessions ?? []).flatMap((session) => {
    const { id, name, startsAt, endsAt, bookingDeadlineAt } = session;
    const orders = unfinishedOrdersOf(world, product, session);
    const now = version.sessions.find((other) => other.id === id);
    // The three times must match exactly. A session that is gone from the version gives undefined
    // here, which equals no startsAt, so a removal is treated like a move and differs only in the
    // message.
    const isKept = now?.startsAt === startsAt && now.endsAt === endsAt && now.bookingDeadlineAt === bookingDeadlineAt;
    if (isKept || orders.length === 0) return [];
    const which = `「${name}」（${dayInChina(startsAt)}）还有未结束的订单 ${orders.map(({ orderNo }) => orderNo).join('、')}`;
    const message = `${which}，不能${now ? '修改时间' : '移除；须由供应商放弃草稿，重新发起修改'}`;
    return { group: 'SESSION', code: 'SESSION_HAS_OPEN_ORDERS', message };
  });

export const productIssuesOf = (world: World, { product, version }: Publication): Issue[] => [
  ...Object.entries(CHECKS).flatMap(([group, check]) =>
    [...check(version, product.categoryCode)].flatMap((message) =>
      message ? { group, code: `${group}_INCOMPLETE`, message } : [],
    ),
  ),
  ...soldDateIssuesOf(world, { product, version }),
];

const missingTypes = ({ categoryCode }: Product, held: readonly string[], code: string): Issue[] =>
  missingQualifications(categoryCode, held).map((qualificationType) => ({
    group: 'QUALIFICATION',
    code,
    message: `缺少 ${qualificationType}`,
    qualificationType,
  }));

/** Its supplier holds what the law asks for. Otherwise nothing of it is published, nor sold any longer. */
export const isLicensed = (world: World, { supplierId, categoryCode }: Product) =>
  missingQualifications(categoryCode, approvedTypesOf(world, supplierId, categoryCode)).length === 0;

/**
 * Tells what must still be uploaded from what must still be approved. If A and B are required, A
 * is approved and B waits for review, nothing is left to upload, but B is still listed under
 * qualificationIssues.
 */
export function qualificationStandingOf(world: World, product: Product) {
  const { supplierId, categoryCode } = product;
  const approved = approvedTypesOf(world, supplierId, categoryCode);
  const waiting = qualificationsFor(world, supplierId)
    .filter((held) => held.categoryCode === categoryCode && held.status === 'PENDING_REVIEW')
    .map(({ qualificationType }) => qualificationType);
  const deferUntil = operatorsOf(world).get(supplierId)?.deferUntil;
  // Without a deferUntil the parsed date is NaN, and no comparison with NaN is true, so the
  // deferral is inactive.
  return {
    qualificationUploadIssues: missingTypes(product, [...approved, ...waiting], 'QUALIFICATION_UPLOAD_REQUIRED'),
    qualificationIssues: missingTypes(product, approved, 'QUALIFICATION_APPROVAL_REQUIRED'),
    qualificationGate: { deferralActive: Date.parse(deferUntil ?? '') > Date.now(), deferUntil },
  };
}
