/*
 * Turns the loosely typed record of one application into a fixed shape, field by field. The
 * general fields come from readRoleApplication; the applicant and the summaries are spread after
 * them, so a key named here wins over the same key there. The exported type is derived from what
 * the reader returns, so changing the returned object changes the type for its users.
 */
import { readRoleApplication } from '#applications/record/roleApplication.ts';
import { countOf, isRecord, recordOf, recordsOf, type ServerRecord, textOf, textsOf } from '#core/serverValues.ts';

/** An application as headquarters gets it: with its applicant, and with how far each gate before its approval stands. */
export type QueuedApplication = ReturnType<typeof readQueuedApplication>;

const APPLICANT_TEXTS = [
  'id',
  'nickname',
  'realName',
  'phone',
  'locationLabel',
  'territoryCode',
  'identityVerificationStatus',
  'identityVerifiedAt',
] as const;

/**
 * The cast gives back the literal names, which Object.fromEntries widens to string.
 */
const countsOf = <Name extends string>(record: ServerRecord, names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, countOf(record[name])])) as Record<Name, number>;

/**
 * Null marks a summary that did not arrive as a record, which keeps it apart from one that arrived
 * with nothing counted.
 */
const ifSent = <T>(sent: unknown, read: (record: ServerRecord) => T) => (isRecord(sent) ? read(sent) : null);

/**
 * Readiness flags are compared with true itself, so 'true', 1 or a missing field all read as not
 * ready.
 */
export function readQueuedApplication(sent: ServerRecord) {
  return {
    ...readRoleApplication(sent),
    user: textsOf(recordOf(sent.user), APPLICANT_TEXTS),
    invitationSummary: ifSent(sent.invitationSummary, (summary) => ({
      ...countsOf(summary, ['total', 'acceptedCount', 'rejectedCount', 'pendingCount', 'formalSignCount']),
      items: recordsOf(summary.items),
    })),
    formalSignatureSummary: ifSent(sent.formalSignatureSummary, (summary) => ({
      ...countsOf(summary, ['total', 'fullySignedCount', 'pendingHostCount', 'pendingPrincipalCount']),
      readyForExecution: summary.readyForExecution === true,
    })),
    supplierQualificationSummary: ifSent(sent.supplierQualificationSummary, (summary) => ({
      ...countsOf(summary, ['approvedCount', 'requiredCount']),
      readyForFinalApproval: summary.readyForFinalApproval === true,
      supplierProfileId: textOf(summary.supplierProfileId),
    })),
    // Like the materials, these two are read by the part of the detail that shows them.
    operatingEntityGovernance: ifSent(sent.operatingEntityGovernance, recordOf),
    applicantPrerequisites: recordOf(sent.applicantPrerequisites),
  };
}
