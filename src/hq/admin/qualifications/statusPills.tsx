/*
 * Shows a review status as a coloured pill, either for a supplier's whole report or for a single
 * record. Both take their tone from one rule, so a status has the same colour in either place.
 */
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { toneRule } from '#ui/console/toneRule.ts';
import type { QualificationReportStatus } from './reports.ts';

const REPORT_STATUS_LABELS = {
  PENDING_REVIEW: '待审核',
  APPROVED: '资质完整并有效',
  SUPPLEMENT_REQUIRED: '待补充材料',
  REJECTED: '已驳回',
};

const toneOf = toneRule({ green: 'APPROVED', red: 'REJECTED EXPIRED REVERIFICATION_DUE SUSPENDED' }, 'gold');

export function ReportStatusPill({ status }: { status: QualificationReportStatus }) {
  return <TonePill label={REPORT_STATUS_LABELS[status]} tone={toneOf(status)} />;
}

/**
 * A given label replaces the wording alone; the tone still follows the status.
 */
export function RecordStatusPill({ status, label }: { status: string; label?: string }) {
  return <TonePill label={label ?? reviewStatusLabel(status)} tone={toneOf(status)} />;
}
