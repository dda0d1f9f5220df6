/*
 * Reads the supplier's governance record from the server, turns its status codes into labels, and
 * sends the requests that change it. The two posting functions return the bare reply, so a new
 * status shows only after loadGovernance has run again. refreshOperatingSystem is a separate path:
 * it writes into the session store and leaves the governance record alone.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, firstText, listOf, recordOf, requireRecord, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';

/**
 * A territory without a name goes by its code, and by an empty string when it has neither.
 */
export function readSupplierTerritory(sent: unknown) {
  const { id, territoryCode, territoryName, status, capabilityCode } = recordOf(sent);
  return {
    id: textOf(id),
    territoryCode: textOf(territoryCode),
    name: firstText(territoryName, territoryCode) ?? '',
    status: codeOf(status),
    capabilityCode: codeOf(capabilityCode),
  };
}

/**
 * SupplierGovernanceState is derived from what this returns, so a field renamed here changes what
 * every isDone check receives.
 */
function readGovernance(data: unknown) {
  const { supplierProfileId, supplierCapabilities, supplierTerritories } = requireRecord(data);
  return {
    supplierProfileId: textOf(supplierProfileId),
    capabilities: listOf(supplierCapabilities)
      .map(recordOf)
      .map((sent) => ({ code: codeOf(sent.capabilityCode), status: codeOf(sent.status), reason: textOf(sent.reason) })),
    territories: listOf(supplierTerritories).map(readSupplierTerritory),
  };
}

/** What a supplier has asked of headquarters, and how far each request has come. */
export type SupplierGovernanceState = ReturnType<typeof readGovernance>;

const STATUSES: Record<string, { label: string; tone: string }> = {
  PENDING: { label: '待总部审核', tone: 'gold' },
  ACTIVE: { label: '已开通', tone: 'green' },
  SUSPENDED: { label: '已暂停', tone: 'red' },
};

/**
 * A missing status becomes the empty string, which like REVOKED has no entry in STATUSES and so
 * gets the neutral label.
 */
export const capabilityStatus = (status = '') => STATUSES[status] ?? { label: '未开通', tone: 'neutral' };

/**
 * SUSPENDED is in neither case here, yet mayRequest accepts it: a suspended grant can be asked for
 * again.
 */
export const isGrantedOrPending = (status?: string) => status === 'ACTIVE' || status === 'PENDING';

/** One that was rejected reads "未开通" too, but can't be asked for again. */
export const mayRequest = (status?: string) => status === undefined || status === 'REVOKED' || status === 'SUSPENDED';

/**
 * The cache is skipped because this also settles whether a submission whose answer was lost went
 * through; a stored reply would show the state before it.
 */
export const loadGovernance = (signal?: AbortSignal) =>
  dataOf(apiClient.get('/me/operating-governance', { signal, skipCache: true }), readGovernance);

export const requestCapability = (code: string, reason: string) =>
  apiClient.post(address`/me/supplier-capabilities/${code}/request`, { reason });

/**
 * Spreading an empty string adds no keys, so without a capability the field is left out of the
 * body.
 */
export const proposeTerritory = (territoryCode: string, reason: string, capabilityCode: string) =>
  apiClient.post('/me/supplier-territories/propose', {
    territoryCode,
    scopeType: 'PRIMARY',
    reason,
    ...(capabilityCode && { capabilityCode }),
  });

/** Lets the console follow new grants. After a failure they arrive with the next refresh of the session. */
export async function refreshOperatingSystem(): Promise<void> {
  // The token is noted before the request and compared after it. If somebody else has signed in
  // meanwhile, the reply belongs to the former session and is dropped.
  const { token } = useAuthStore.getState();
  const reply = await apiClient.get('/me/operating-system-v2', { skipCache: true }).catch(() => null);
  const session = useAuthStore.getState();
  if (reply?.success && reply.data && session.token === token) session.updateUser({ operatingSystemV2: reply.data });
}
