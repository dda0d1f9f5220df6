import { address, addressOrNull } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordsOf, requireList, type ServerRecord } from '#core/serverValues.ts';
import { type StorefrontScope, storefrontScopeParams } from '#records/storefront/storefrontScope.ts';
import { type Habitat, type HOST_HABITAT, type LOCAL_HOTEL_SUPPLIER, readHabitat, readHabitats } from './habitat.ts';

/** The nights whose state and price an answer is to hold; from today without a start. */
export interface CalendarRange {
  startDate?: string;
  days: number;
}

interface HabitatFilter extends Partial<StorefrontScope> {
  routeId?: string;
  sourceType?: typeof HOST_HABITAT | typeof LOCAL_HOTEL_SUPPLIER;
}

const COMING_NIGHTS: CalendarRange = { days: 30 };

const optionsOf = (scope: StorefrontScope, range: CalendarRange) => ({
  params: { ...range, ...storefrontScopeParams(scope) },
});

/** An answer without `data` reads as its own envelope, which has no id. */
function habitatOrNull(data: unknown): Habitat | null {
  const habitat = readHabitat(data);
  return habitat.id ? habitat : null;
}

export async function loadHabitat(id: string, scope: StorefrontScope, range = COMING_NIGHTS) {
  return dataOf(apiClient.get(address`/habitats/${id}`, optionsOf(scope, range)), habitatOrNull);
}

/** What `loadHabitat` would answer from the cache, without waiting. */
export function peekHabitat(id: string, scope: StorefrontScope): Habitat | null {
  const path = addressOrNull(() => address`/habitats/${id}`);
  return path ? habitatOrNull(apiClient.peekGetCache(path, optionsOf(scope, COMING_NIGHTS))?.data) : null;
}

/** The stays of a route, or else those of a seller. As sent: a list that may be long reads each when it is shown. */
export function loadHabitatRecords({ routeId, sourceType, ...scope }: HabitatFilter): Promise<ServerRecord[]> {
  const filter = routeId ? { routeId } : { ...storefrontScopeParams(scope), ...(sourceType && { sourceType }) };
  return dataOf(apiClient.get('/habitats', { params: { ...filter, ...COMING_NIGHTS } }), (data) =>
    recordsOf(requireList(data)),
  );
}

export const loadHabitats = async (filter: HabitatFilter) => readHabitats(await loadHabitatRecords(filter));
