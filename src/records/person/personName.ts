import { firstText, recordOf, textOf } from '#core/serverValues.ts';

/** As the server names a user inside another record; empty when it doesn't. */
export const personNameOf = (user: unknown): string =>
  firstText(recordOf(user).nickname, recordOf(user).realName) ?? '';

export const personNameOrPhone = (user: unknown): string => personNameOf(user) || textOf(recordOf(user).phone);
