/*
 * Carries one product version through preview, confirmation, submission and the steps that follow.
 * Loading and confirming a preview pass the server's data through the same reader, so callers get
 * one result shape from either, and the blocking issues are derived from that result alone.
 * Submitting, retrying and the three version actions hand back the client's reply unread.
 */
import { readProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { SELF_REVIEWED } from '#supplier/workspace/products/supplierProduct.ts';
import { readSubmitIssue } from './submitIssues.ts';

/** A version on its way to the platform's review, and back from it. */

export function readPreviewResult(data: unknown) {
  const sent = recordOf(data);
  const gate = recordOf(sent.qualificationGate);
  return {
    snapshot: isRecord(sent.snapshot) ? readProductSnapshot(sent.snapshot) : null,
    /** The version's. */
    status: textOf(recordOf(recordOf(sent.snapshot).preview).status),
    confirmed: Boolean(sent.confirmed),
    productIssues: listOf(sent.productIssues).map(readSubmitIssue),
    /** Documents that are not handed in yet. */
    qualificationUploadIssues: listOf(sent.qualificationUploadIssues).map(readSubmitIssue),
    /** Documents that are not approved yet: they hold back the publication, never the review. */
    qualificationIssues: listOf(sent.qualificationIssues).map(readSubmitIssue),
    /** An invited supplier may hand the documents in later. */
    qualificationGate: { deferralActive: gate.deferralActive === true, deferUntil: textOf(gate.deferUntil) },
  };
}

export type VersionPreviewResult = ReturnType<typeof readPreviewResult>;

/**
 * Issues of documents not yet approved are left out in either case. With one product issue and two
 * missing uploads this gives three entries, but only the first while the deferral is active.
 */
export const blockingIssuesOf = (result: VersionPreviewResult) => [
  ...result.productIssues,
  ...(result.qualificationGate.deferralActive ? [] : result.qualificationUploadIssues),
];

/**
 * The version's state changes on the server between reads, so a cached preview could show a stage
 * it has already left.
 */
export const loadVersionPreview = (id: string) =>
  dataOf(apiClient.get(address`/supplier/v2/product-versions/${id}/preview`, { skipCache: true }), readPreviewResult);

export async function confirmPreview(id: string) {
  const reply = await apiClient.post(address`/supplier/v2/product-versions/${id}/confirm-preview`);
  // The parsed result is added beside the reply's own fields, which stay readable.
  return { ...reply, result: readPreviewResult(reply.data) };
}

export const submitVersion = (id: string) => apiClient.post(address`/supplier/v2/product-versions/${id}/submit`);

export const retryVersion = (id: string) => apiClient.post(address`/supplier/v2/product-versions/${id}/retry`);

const VERSION_ACTION_REQUESTS = {
  WITHDRAW: { step: 'withdraw', reason: '供应商在审核结论形成前主动撤回' },
  CONTINUE_APPROVED: { step: 'continue-editing', reason: '供应商继续修改已审核待发布版本' },
  DISCARD: { step: 'discard', reason: undefined },
};

export type VersionAction = keyof typeof VERSION_ACTION_REQUESTS;

export function sendVersionAction(id: string, action: VersionAction) {
  const { step, reason } = VERSION_ACTION_REQUESTS[action];
  // WITHDRAW on version v1 posts to /supplier/v2/product-versions/v1/withdraw. The shared fields
  // are spread last, so they would win over a reason of the same name.
  return apiClient.post(address`/supplier/v2/product-versions/${id}/${step}`, { reason, ...SELF_REVIEWED });
}
