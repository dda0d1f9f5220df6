/*
 * Picks the nickname, else the real name, else empty text.
 */
import { firstText, recordOf } from '#core/serverValues.ts';

export const personNameOf = (user: unknown): string =>
  firstText(recordOf(user).nickname, recordOf(user).realName) ?? '';
