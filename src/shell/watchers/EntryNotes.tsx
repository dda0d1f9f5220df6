import { useLayoutEffect } from 'react';
import { useLocation } from 'react-router';
import { noteEntry } from '#core/navigation.ts';

/** Keeps what "back" needs to know about the history. */
export function EntryNotes() {
  const location = useLocation();
  useLayoutEffect(() => noteEntry(location), [location]);
  return null;
}
