import { ANNOUNCER_ID } from '#core/announce.ts';
import './announcer.css';

/** It stands on the page before there is anything to say: what comes together with its region isn't read out. */
export const Announcer = () => <p id={ANNOUNCER_ID} className="announcer" aria-live="polite" />;
