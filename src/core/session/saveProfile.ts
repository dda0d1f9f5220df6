import { type ApiResponse, refusal } from '#core/api/types.ts';
import { firstText, isRecord, recordOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import { authApi } from './authApi.ts';
import { isLocalPreviewToken, useAuthStore } from './sessionStore.ts';
import type { ServerUser, UserRecord } from './userRecord.ts';

/** The changed members alone; as a function, they are built from the user that the write before has left. */
type ProfileChanges = ServerUser | ((user: UserRecord) => ServerUser);

interface SaveOptions {
  /** Told when a refusal brings no words of its own. */
  refused?: string;
  /** Whether the user of the answer shows that the change was kept. */
  isKept?: (answered: ServerUser) => boolean;
}

interface Turn {
  /** As the write before has left them. */
  user: UserRecord;
  isPreview: boolean;
  /** Lays an answer over the session's user. False: that session is over, and nothing was changed. */
  keep: (answered: ServerUser) => boolean;
}

let lastWrite: { token: string | null; ended: Promise<unknown> } | undefined;

/**
 * Writes to the signed-in user take turns: every answer holds the whole user, so one that overtook another would be
 * undone by it. A new session doesn't wait for those of the one before.
 */
export function changeUserInTurn<T>(write: (turn: Turn) => Promise<T>): Promise<T> {
  const { token } = useAuthStore.getState();
  const isSameSession = () => useAuthStore.getState().token === token;
  function keep(answered: ServerUser) {
    if (isSameSession()) useAuthStore.getState().updateUser(answered);
    return isSameSession();
  }

  const written = Promise.resolve(lastWrite?.token === token && lastWrite.ended).then(() => {
    const { user } = useAuthStore.getState();
    if (!user || !isSameSession()) throw new WordedError('请先回到已登录状态');
    return write({ user, isPreview: isLocalPreviewToken(token), keep });
  });
  lastWrite = { token, ended: written.catch(() => {}) };
  return written;
}

/** The one way to change the profile, on the server and then in the session. */
export const saveProfile = (changes: ProfileChanges, { refused = '更新失败', isKept }: SaveOptions = {}) =>
  changeUserInTurn(async ({ user, isPreview, keep }) => {
    const sent = typeof changes === 'function' ? changes(user) : changes;
    const answered = isPreview ? sent : answeredUser(await authApi.updateProfile(sent), refused);
    if (isKept && !(answered && isKept(answered))) throw new WordedError(refused);
    keep(answered ?? sent);
  });

/** The user that an answer brings, if any; a refusal is thrown. */
export function answeredUser(answer: ApiResponse, refused: string): ServerUser | null {
  if (!answer.success) throw refusal({ ...answer, message: firstText(answer.error, answer.message) }, refused);
  const { user } = recordOf(answer.data);
  return isRecord(user) ? user : null;
}
