import { useLocation } from 'react-router';
import { recordOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';

/** Reads what the page before has said: in the query, else in the navigation state. */
export function useHandedText(): (name: string) => string {
  const { search, state } = useLocation();
  const query = new URLSearchParams(search);
  return (name) => cleanText(query.get(name) || recordOf(state)[name]);
}
