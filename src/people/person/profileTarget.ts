import { type ServerRecord, textOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';

export const OFFICIAL_PROFILE_ID = 'brisel-official-001';

/** Whom the page was opened for. */
export interface ProfileTarget {
  /** Empty on the own page without an id, and for somebody who is known by name only. */
  id: string;
  isSelf: boolean;
}

export function profileTarget(
  routeId: string | undefined,
  state: ServerRecord,
  user: Pick<UserRecord, 'id' | 'nickname' | 'realName'> | null,
): ProfileTarget {
  const id = (routeId || textOf(state.authorId)).trim();
  if (id) return { id, isSelf: id === user?.id };
  const ownNames = ['', '我', user?.nickname, user?.realName];
  return { id, isSelf: state.isSelf === true || ownNames.includes(textOf(state.author)) };
}
