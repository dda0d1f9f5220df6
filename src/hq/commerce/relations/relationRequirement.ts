import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';

function readRelationRequirement(sent: ServerRecord) {
  const snapshot = recordOf(recordOf(sent.metadata).businessSnapshot);
  return {
    id: textOf(sent.id),
    isEnding: sent.agreementCode === 'A12_RELATION_TERMINATION',
    updatedAt: textOf(sent.updatedAt),
    quenloName: textOf(snapshot.quenloName),
    principalName: textOf(snapshot.principalName),
    reason: textOf(snapshot.reason),
  };
}

/** A collaboration, or its end, that a performer and a principal have both signed. */
export type RelationRequirement = ReturnType<typeof readRelationRequirement>;

export const loadRelationRequirements = (signal: AbortSignal) =>
  dataOf(
    apiClient.get('/admin/agreement-requirements', {
      params: { status: 'BOTH_SIGNED', scope: 'RELATION' },
      skipCache: true,
      signal,
    }),
    (data) => recordsOf(recordOf(data).items).map(readRelationRequirement),
  );

export const executeRequirement = (id: string, note: string) =>
  apiClient.post(address`/admin/agreement-requirements/${id}/execute`, { note });

export const rejectRequirement = (id: string, reason: string) =>
  apiClient.post(address`/admin/agreement-requirements/${id}/reject`, { reason });
