import { useEffect, useState } from 'react';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { failureMessage } from '#core/api/types.ts';
import { type DiscoveryPerson, hasCriterion, readPeople, type SearchCriteria, searchParameters } from './discovery.ts';

export interface PersonSearch {
  isSearching: boolean;
  people: readonly DiscoveryPerson[];
  /** Why the last search failed; empty when it didn't. */
  failure: string;
}

/** A province and a city chosen in one go make one request. */
const SETTLING_MS = 160;

const NOTHING_FOUND: PersonSearch = { isSearching: false, people: [], failure: '' };

/** Searches whenever the criteria have settled; the people found before stay until the answer is there. */
export function usePersonSearch({ identityGroup, provinceCode, cityCode }: SearchCriteria): PersonSearch {
  const [search, setSearch] = useState(NOTHING_FOUND);

  useEffect(() => {
    const criteria = { identityGroup, provinceCode, cityCode };
    if (!hasCriterion(criteria)) {
      setSearch(NOTHING_FOUND);
      return;
    }
    let isCurrent = true;
    const timer = setTimeout(async () => {
      setSearch((before) => ({ ...before, isSearching: true }));
      const outcome = await findPeople(criteria);
      if (isCurrent) setSearch(outcome);
    }, SETTLING_MS);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [identityGroup, provinceCode, cityCode]);

  return search;
}

async function findPeople(criteria: SearchCriteria): Promise<PersonSearch> {
  try {
    const request = apiClient.get('/discovery/search', { params: searchParameters(criteria) });
    return { ...NOTHING_FOUND, people: await dataOf(request, (data) => readPeople(data, criteria.identityGroup)) };
  } catch (error) {
    return { ...NOTHING_FOUND, failure: failureMessage(error) };
  }
}
