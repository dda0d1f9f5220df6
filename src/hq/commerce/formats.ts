/*
 * Turns raw server values into what the console shows: a tone for a status code, a version label,
 * and readable text for stored values of unknown shape.
 */
import { isRecord, textOf } from '#core/serverValues.ts';
import { toneRule } from '#ui/console/toneRule.ts';

/** Most codes of this console are compared in capitals, and with their blanks. */
export const upperCode = (value: unknown) => textOf(value).toUpperCase();

/**
 * Case is ignored but blanks are not: 'active' is green, ' ACTIVE' neutral, as is a missing code.
 */
export const statusTone = toneRule({
  green: 'ACTIVE PUBLISHED CHECKED_IN SUCCEEDED SUCCESS PROCESSED IN_PROGRESS RESOLVED COMPLETED',
  gold:
    'HQ_REVIEWING TERMINATION_PENDING_REVIEW PENDING INITIATED SHIPPED RETURNING IN_TRANSIT RECEIVED PENDING_REVIEW ' +
    'MEDIUM LOW OPEN WAITING_SUPPLIER WAITING_PLATFORM WAITING_BUYER ESCALATED BUYER_SHIP_BACK APPROVED',
  red: 'TERMINATED FAILED REJECTED URGENT HIGH',
});

export function revisionLabel(revision: unknown): string {
  const number = Number(revision);
  // Text that is no number, zero and negatives all read 'v1'; fractions are cut, so '2.7' gives
  // 'v2'.
  return Number.isFinite(number) && number > 0 ? `v${Math.trunc(number)}` : 'v1';
}

/**
 * Zero and false count as values and stay visible.
 */
const isBlank = (value: unknown) => value === null || value === undefined || value === '';

/** Any stored value as text that can be read. */
export function fieldValueText(value: unknown): string {
  if (typeof value === 'boolean') return value ? '是' : '否';
  return compoundText(value) || '未记录';
}

function compoundText(value: unknown): string {
  if (Array.isArray(value)) {
    // Nested lists and records go back through fieldValueText, so [['甲', '乙']] reads '甲、乙'.
    return value.map((item) => (item && typeof item === 'object' ? fieldValueText(item) : textOf(item))).join('、');
  }
  if (!isRecord(value)) return textOf(value);
  return Object.entries(value)
    .filter(([, member]) => !isBlank(member))
    .map(([key, member]) => `${key}: ${fieldValueText(member)}`)
    .join('\n');
}
