import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { unlessRefused } from '#core/api/types.ts';
import { codeOf, listOf, recordOf, requireRecord, textOf } from '#core/serverValues.ts';

/** A region that the platform or a principal has proposed for one of the user's content roles. */
export interface RoleTerritory {
  id: string;
  roleCode: 'ARTIST_BASIC' | 'PRINCIPAL';
  territoryCode: string;
  territoryName: string;
  status: 'PROPOSED' | 'USER_CONFIRMED';
  evidence: string;
}

function readProposal(sent: unknown): RoleTerritory[] {
  const { id, territoryCode, territoryName, evidence, ...codes } = recordOf(sent);
  const roleCode = codeOf(codes.roleCode);
  const status = codeOf(codes.status);
  if (!textOf(id) || (roleCode !== 'ARTIST_BASIC' && roleCode !== 'PRINCIPAL')) return [];
  if (status !== 'PROPOSED' && status !== 'USER_CONFIRMED') return [];
  return [
    {
      id: textOf(id),
      roleCode,
      territoryCode: textOf(territoryCode),
      territoryName: textOf(territoryName),
      status,
      evidence: textOf(evidence),
    },
  ];
}

/** Those that headquarters has not decided on yet. */
export const loadProposedTerritories = (): Promise<RoleTerritory[]> =>
  dataOf(apiClient.get('/me/operating-governance', { skipCache: true }), (data) =>
    listOf(requireRecord(data).roleTerritories).flatMap(readProposal),
  );

/** Gives what the server said to it, if anything. */
export async function confirmRoleTerritory(id: string): Promise<string> {
  return unlessRefused(await apiClient.post(address`/me/role-territories/${id}/confirm`)).message;
}
