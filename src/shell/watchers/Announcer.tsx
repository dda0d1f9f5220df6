/*
 * Hands the page's body to addAnnouncer once mounted, and draws nothing.
 */
import { useEffect } from 'react';
import { addAnnouncer } from '#core/announce.ts';
import './announcer.css';

export function Announcer() {
  useEffect(() => addAnnouncer(document.body), []);
  return null;
}
