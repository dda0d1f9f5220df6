import { useLocation, useSearchParams } from 'react-router';
import { recordOf } from '#core/serverValues.ts';

/** What the address says of the page. Whatever else stands in its query stays. */
export function useSettingsQuery() {
  const [query, setQuery] = useSearchParams();
  const state = recordOf(useLocation().state);
  const focusesTerritory = query.get('focus') === 'territory';

  function change(changes: Record<string, string | null>, options: { replace: boolean }) {
    const next = new URLSearchParams(query);
    for (const [name, value] of Object.entries(changes)) {
      if (value === null) next.delete(name);
      else next.set(name, value);
    }
    setQuery(next, { ...options, state: { ...state, isPanelChosenHere: changes.panel !== undefined } });
  }

  return {
    panel: query.get('panel') || null,
    focusesTerritory,
    /** Else another page has led to the panel. Noted in the history entry, to which any page opened from here leads back. */
    isChosenHere: state.isPanelChosenHere === true,
    asksForTerritory: focusesTerritory || query.get('first') === '1',
    selectPanel: (panel: string, options = { replace: false }) => change({ panel }, options),
    leavePanel: () => change({ panel: null, focus: null, first: null }, { replace: true }),
    dropTerritoryRequest: () => change({ focus: null, first: null }, { replace: true }),
  };
}
