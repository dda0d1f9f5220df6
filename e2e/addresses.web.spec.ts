/*
 * Hands the web list, shared addresses included, to `openEach`.
 */
import { WEB_ADDRESSES } from './addresses.ts';
import { openEach } from './openEach.ts';

openEach(WEB_ADDRESSES);
