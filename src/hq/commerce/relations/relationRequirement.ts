/*
 * Reads the relation agreements that both sides have signed and builds the paths that execute or
 * reject one of them. Server records are flattened on arrival, so the wording and both paths work
 * from the same small shape instead of the raw record.
 */
import { address } from '#core/address.ts';
import { recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';

/**
 * Names and reason sit in a snapshot nested in the metadata. Just one agreement code marks an
 * ending; a record with another code counts as a new collaboration.
 */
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
  readAdmin(
    '/admin/agreement-requirements',
    asRecordOrEmpty(({ items }) => recordsOf(items).map(readRelationRequirement)),
    { params: { status: 'BOTH_SIGNED', scope: 'RELATION' }, signal },
  );

export const executePath = ({ id }: RelationRequirement) => address`/admin/agreement-requirements/${id}/execute`;

export const rejectPath = ({ id }: RelationRequirement) => address`/admin/agreement-requirements/${id}/reject`;
