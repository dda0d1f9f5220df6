import { useEffect, useState } from 'react';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { type DiscoveryPerson, hasCriterion, readPeople, type SearchCriteria, searchParameters } from './discovery.ts';

export interface PersonSearch {
  isSearching: boolean;
  people: readonly DiscoveryPerson[];
  /** Why the last search failed; empty when it didn't. */
  failure: string;
  reload: () => void;
}

/** A province and a city chosen in one go make one request. */
const SETTLING_MS = 160;

const NOBODY: readonly DiscoveryPerson[] = [];

/** Searches whenever the criteria have settled; the people found before stay until the answer is there. */
export function usePersonSearch(criteria: SearchCriteria): PersonSearch {
  const inputs = [criteria.identityGroup, criteria.provinceCode, criteria.cityCode];
  const isAsked = hasCriterion(criteria);
  const hasSettled = useSettled(inputs.join());
  const search = useServerData(inputs, async () => (isAsked ? findPeople(criteria) : NOBODY), {
    enabled: hasSettled || !isAsked,
  });
  const people = search.status === 'loading' ? search.previous : search.data;
  return {
    isSearching: isAsked && search.status === 'loading',
    people: (isAsked && people) || NOBODY,
    failure: search.message,
    reload: search.reload,
  };
}

function useSettled(value: string): boolean {
  const [settled, setSettled] = useState<string>();
  useEffect(() => {
    const timer = setTimeout(setSettled, SETTLING_MS, value);
    return () => clearTimeout(timer);
  }, [value]);
  return settled === value;
}

function findPeople(criteria: SearchCriteria): Promise<DiscoveryPerson[]> {
  const request = apiClient.get('/discovery/search', { params: searchParameters(criteria) });
  return dataOf(request, (data) => readPeople(data, criteria.identityGroup));
}
