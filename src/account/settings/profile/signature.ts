/*
 * Normalizes, loads and saves the one-line signature. Saving normalizes first, so a text that is
 * too long fails before anything is sent, and the user that comes back is checked against the same
 * normalized text.
 */
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, recordOf, textOf } from '#core/serverValues.ts';
import { authApi } from '#core/session/authApi.ts';
import { saveProfile } from '#core/session/saveProfile.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { WordedError } from '#core/WordedError.ts';

const SIGNATURE_MAX_LENGTH = 40;

export const SIGNATURE_NOT_SAVED = '签名未保存，请稍后重试';

/** One line, or null for none. */
export function normalizeSignature(value: unknown): string | null {
  if (typeof value !== 'string') throw new WordedError('一句话签名需要填写文字');
  // White_Space adds characters such as U+0085 that \s misses. Folding comes before the count, so
  // a run of spaces costs one character.
  const signature = value.replace(/[\s\p{White_Space}]+/gu, ' ').trim();
  // Spreading counts code points: 𠮷 is one, though its length is 2.
  if ([...signature].length > SIGNATURE_MAX_LENGTH) throw new WordedError('一句话签名最多40个字');
  return signature || null;
}

/** The signature as the server holds it now; it fails where the server keeps none yet. */
export async function loadSignature(): Promise<string> {
  const session = useAuthStore.getState();
  // For a preview token the session's own copy is used and no request is made.
  if (isLocalPreviewToken(session.token)) return session.user?.signature ?? '';
  return dataOf(authApi.getMe(), (data) => {
    const { user } = recordOf(data);
    if (!isRecord(user)) throw new TypeError('Unreadable answer: the user is missing.');
    // Without this check, a server that lacks the feature would look like a user with no
    // signature.
    if (!recordOf(user.profileCapabilities).signature) {
      throw new WordedError('一句话签名尚未上线，发布后可在这里设置。');
    }
    return textOf(user.signature);
  });
}

export async function saveSignature(typed: string): Promise<void> {
  // null becomes an empty text, which is how a signature is cleared.
  const signature = normalizeSignature(typed) ?? '';
  // An older server ignores the member and reports success.
  await saveProfile(
    { signature },
    { refused: SIGNATURE_NOT_SAVED, isKept: (user) => textOf(user.signature) === signature },
  );
}
