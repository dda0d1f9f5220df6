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

let lastWrite: Promise<unknown> = Promise.resolve();

/**
 * The one way to change the signed-in user, on the server and then in the session. Writes take turns: every answer
 * holds the whole user, so one that overtook another would be undone by it.
 */
export function saveProfile(changes: ProfileChanges, options: SaveOptions = {}): Promise<void> {
  const { token } = useAuthStore.getState();
  const write = lastWrite.then(() => writeAs(token, changes, options));
  lastWrite = write.catch(() => {});
  return write;
}

async function writeAs(token: string | null, changes: ProfileChanges, { refused = '更新失败', isKept }: SaveOptions) {
  const isSameSession = () => useAuthStore.getState().token === token;
  const { user, updateUser } = useAuthStore.getState();
  if (!user || !isSameSession()) throw new WordedError('请先回到已登录状态');
  const sent = typeof changes === 'function' ? changes(user) : changes;
  if (isLocalPreviewToken(token)) return updateUser(sent);

  const answer = await authApi.updateProfile(sent);
  const answered = answeredUser(answer, refused);
  if (isKept && !(answered && isKept(answered))) throw new WordedError(refused);
  if (isSameSession()) updateUser(answered ?? sent);
}

/** The user that an answer brings, if any; a refusal is thrown. */
export function answeredUser(answer: ApiResponse, refused: string): ServerUser | null {
  if (!answer.success) throw refusal({ ...answer, message: firstText(answer.error, answer.message) }, refused);
  const { user } = recordOf(answer.data);
  return isRecord(user) ? user : null;
}
