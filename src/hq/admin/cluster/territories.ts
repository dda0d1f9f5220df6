import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordsOf, requireList, textOf } from '#core/serverValues.ts';

/** A region in the platform's territory library. */
export interface PlatformTerritory {
  code: string;
  name: string;
  level: string;
  /** As sent; empty when there is none. */
  status: string;
}

const readTerritories = (data: unknown): PlatformTerritory[] =>
  recordsOf(requireList(data)).map(({ code, name, level, status }) => ({
    code: textOf(code),
    name: textOf(name),
    level: textOf(level),
    status: textOf(status),
  }));

export const loadTerritories = (signal?: AbortSignal) =>
  dataOf(apiClient.get('/admin/territories', { signal }), readTerritories);
