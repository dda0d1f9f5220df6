/*
 * Reads the issues the server reports for a version, groups them for the checklist and turns their
 * codes into words. Values go through `readSubmitIssue` first, as the other two functions rely on
 * its text fields and its default group.
 */
import {
  CONDITIONAL_QUALIFICATION_QUESTIONS,
  CONTINUING_OBLIGATIONS_BY_CATEGORY,
} from '#catalogue/published/governance/declaration.ts';
import { QUALIFICATION_TYPES_BY_CATEGORY, qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import { recordOf, textOf } from '#core/serverValues.ts';

/**
 * An issue without a group is filed under product content, so that it still has a heading to stand
 * under.
 */
export function readSubmitIssue(sent: unknown) {
  const { group, code, field, message, qualificationType } = recordOf(sent);
  return {
    group: textOf(group) || 'PRODUCT_CONTENT',
    code: textOf(code),
    field: textOf(field),
    message: textOf(message),
    qualificationType: textOf(qualificationType),
  };
}

/** Something that stands between a version and its review. */
export type SubmitIssue = ReturnType<typeof readSubmitIssue>;

/**
 * A group missing here is still shown, under a general title, so a new group from the server does
 * not hide its issues.
 */
const SUBMIT_ISSUE_GROUPS: Readonly<Partial<Record<string, string>>> = {
  PRODUCT_GOVERNANCE: '产品地域与展示',
  PRODUCT_CONTENT: '产品内容',
  SESSION: '班期／场次',
  OFFER: '价格与规格',
  MEDIA: '图片素材',
  QUALIFICATION: '经营许可与合规',
};

/** In the order of each group's first issue. */
export const groupSubmitIssues = (issues: readonly SubmitIssue[]) =>
  [...new Set(issues.map(({ group }) => group))].map((code) => ({
    code,
    title: SUBMIT_ISSUE_GROUPS[code] ?? '产品信息',
    issues: issues.filter(({ group }) => group === code),
  }));

/**
 * Rows pair a code with its words and are looked up by category; a table without rows for the
 * category adds none.
 */
const CODE_TABLES = [
  QUALIFICATION_TYPES_BY_CATEGORY,
  CONDITIONAL_QUALIFICATION_QUESTIONS,
  CONTINUING_OBLIGATIONS_BY_CATEGORY,
];

/**
 * An issue with a qualification type is worded from that type alone, and its message is ignored.
 * Otherwise each known code within the message is replaced by its words. `flatMap` makes a new
 * array, so the sort leaves the shared tables as they are.
 */
export function describeSubmitIssue({ code, message, qualificationType }: SubmitIssue, categoryCode: string): string {
  if (qualificationType) {
    // The code tells whether the paper has yet to be handed in or has yet to be approved.
    const lead = code.includes('UPLOAD') ? '请先完成并提交经营许可／合规材料：' : '缺少已通过的经营许可／合规材料：';
    return lead + qualificationLabel(categoryCode, qualificationType);
  }
  // The longest first, as some codes stand inside others.
  return CODE_TABLES.flatMap((table) => table[categoryCode] ?? [])
    .sort(([a], [b]) => b.length - a.length)
    .reduce((text, [rowCode, words]) => text.replaceAll(rowCode, words), message || '请补充对应信息');
}
