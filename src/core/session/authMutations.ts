import { type ApiResponse, isRefused, unlessRefused } from '#core/api/types.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { authApi, type CodeRequest, type Login, type PasswordReset, type Registration, sessionOf } from './authApi.ts';
import { useAuthStore } from './sessionStore.ts';

/** Signs the user of the answer in, unless someone else has signed in since the question. */
async function openSession(send: () => Promise<ApiResponse>): Promise<ApiResponse> {
  const before = useAuthStore.getState().token;
  const answer = await send();
  const { token: now, login } = useAuthStore.getState();
  const session = sessionOf(answer);
  const isOvertaken = now !== null && now !== before;
  if (session && !isOvertaken) login(session.user, session.token);
  return answer;
}

/** The phone numbers whose registration or reset was sent, but never answered. */
const unanswered = new Set<string>();

/**
 * Registers or resets. When an answer was lost, that may have been done all the same; the code is then used up, and the
 * next try refused. Logging in with what was typed finds out.
 */
async function spendCode(
  send: () => Promise<ApiResponse>,
  { phone, password }: Pick<Login, 'phone' | 'password'>,
): Promise<ApiResponse> {
  let answer: ApiResponse;
  try {
    answer = unlessRefused(await send());
  } catch (error) {
    if (!isRefused(error)) unanswered.add(phone);
    const found = unanswered.has(phone) && (await authApi.login({ mode: 'login', phone, password }).catch(() => null));
    if (!found || !sessionOf(found)) throw error;
    answer = found;
  }
  unanswered.delete(phone);
  return answer;
}

export const useRequestCodeMutation = () =>
  useWrite(({ phone, purpose }: CodeRequest) => authApi.requestCode({ phone, purpose }), { failure: '验证码发送失败' });

export const useAuthSubmitMutation = () =>
  useWrite((input: Registration | Login) =>
    openSession(() =>
      input.mode === 'register' ? spendCode(() => authApi.register(input), input) : authApi.login(input),
    ),
  );

export const useResetPasswordMutation = () =>
  useWrite((reset: PasswordReset) => openSession(() => spendCode(() => authApi.resetPassword(reset), reset)));
