/*
 * Hands the phone list, shared addresses included, to `openEach`.
 */
import { PHONE_ADDRESSES } from './addresses.ts';
import { openEach } from './openEach.ts';

openEach(PHONE_ADDRESSES);
