/*
 * Loads the territory library, keeping four text fields of each record.
 */
import { type ServerRecord, textsOf } from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';

const readTerritory = (sent: ServerRecord) => textsOf(sent, ['code', 'name', 'level', 'status']);

/** A region in the platform's territory library. */
export type PlatformTerritory = ReturnType<typeof readTerritory>;

/**
 * The signal is optional here, so a caller may load without being able to cancel.
 */
export const loadTerritories = (signal?: AbortSignal) =>
  readAdmin('/admin/territories', asList(readTerritory), { signal });
