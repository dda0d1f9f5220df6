import { type ApiResponse, refusal } from '#core/api/types.ts';
import { beforeWrite } from '#core/data/uncertainOutcome.ts';
import { sendAndFindOut } from '#core/data/useWrite.ts';
import { isSame } from '#core/isSame.ts';
import { firstText, isRecord, recordOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import { authApi } from './authApi.ts';
import { isLocalPreviewToken, useAuthStore } from './sessionStore.ts';
import { normalizeUser, patchUser, type ServerUser, type UserRecord } from './userRecord.ts';

/**
 * The changed members alone. What is built from stored ones (a list of which one entry changes) is a function of the
 * user as the platform holds it by now: another device may have changed it, too.
 */
export type ProfileChanges = ServerUser | ((stored: UserRecord) => ServerUser | Promise<ServerUser>);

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
  /** Throws once that session is over: nothing of it may be sent for whoever came after. */
  expectSession: () => UserRecord;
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

  function expectSession() {
    const { user } = useAuthStore.getState();
    if (!user || !isSameSession()) throw new WordedError('请先回到已登录状态');
    return user;
  }

  const written = Promise.resolve(lastWrite?.token === token && lastWrite.ended).then(() =>
    write({ user: expectSession(), isPreview: isLocalPreviewToken(token), keep, expectSession }),
  );
  lastWrite = { token, ended: written.catch(() => {}) };
  return written;
}

/** The one way to change the profile, on the server and then in the session. */
export const saveProfile = (changes: ProfileChanges, { refused = '更新失败', isKept }: SaveOptions = {}) =>
  changeUserInTurn(async ({ user, isPreview, keep, expectSession }) => {
    let sent: ServerUser;
    if (typeof changes === 'function') {
      if (!isPreview) keep(await readStoredUser());
      sent = await changes(isPreview ? user : expectSession());
      expectSession();
    } else sent = changes;

    const send = async () => answeredUser(await authApi.updateProfile(sent), refused);
    const answered = isPreview ? sent : await sendAndFindOut(send, () => findSaved(sent, keep));
    if (isKept && !(answered && isKept(answered))) throw new WordedError(refused);
    keep(answered ?? sent);
  });

async function readUser(): Promise<ServerUser> {
  const stored = answeredUser(await authApi.getMe(), '');
  if (stored) return stored;
  throw new WordedError('');
}
const readStoredUser = () => beforeWrite(readUser());

/**
 * For a lost answer: the stored user, if it holds all that was sent. Of a picture, it has but the address: who is asked
 * to check it sees what is stored.
 */
async function findSaved(sent: ServerUser, keep: Turn['keep']): Promise<ServerUser | undefined> {
  const stored = await readStoredUser();
  keep(stored);
  const user = normalizeUser(stored);
  const wished = user && patchUser(user, sent);
  const isSaved = Object.keys(sent).every((member) => isSame(user?.[member] || null, wished?.[member] || null));
  return isSaved ? stored : undefined;
}

/** The user that an answer brings, if any; a refusal is thrown. */
export function answeredUser(answer: ApiResponse, refused: string): ServerUser | null {
  if (!answer.success) throw refusal({ ...answer, message: firstText(answer.error, answer.message) }, refused);
  const { user } = recordOf(answer.data);
  return isRecord(user) ? user : null;
}
