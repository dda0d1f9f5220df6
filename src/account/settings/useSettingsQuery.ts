import { useSearchParams } from 'react-router';

/** What the address says of the page. Whatever else stands in its query stays. */
export function useSettingsQuery() {
  const [query, setQuery] = useSearchParams();
  const focusesTerritory = query.get('focus') === 'territory';

  function change(changes: Record<string, string | null>, options: { replace: boolean }) {
    const next = new URLSearchParams(query);
    for (const [name, value] of Object.entries(changes)) {
      if (value === null) next.delete(name);
      else next.set(name, value);
    }
    setQuery(next, options);
  }

  return {
    panel: query.get('panel') || null,
    focusesTerritory,
    asksForTerritory: focusesTerritory || query.get('first') === '1',
    selectPanel: (panel: string, options = { replace: false }) => change({ panel }, options),
    leavePanel: () => change({ panel: null, focus: null, first: null }, { replace: true }),
    dropTerritoryRequest: () => change({ focus: null, first: null }, { replace: true }),
  };
}
