import { useEffect } from 'react';
import { addAnnouncer } from '#core/announce.ts';

export function Announcer() {
  useEffect(() => addAnnouncer(document.body), []);
  return null;
}
