import type { ApiResponse } from '#core/api/types.ts';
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

export const useRequestCodeMutation = () =>
  useWrite(({ phone, purpose }: CodeRequest) => authApi.requestCode({ phone, purpose }), { failure: '验证码发送失败' });

export const useAuthSubmitMutation = () =>
  useWrite((input: Registration | Login) =>
    openSession(() => (input.mode === 'register' ? authApi.register(input) : authApi.login(input))),
  );

export const useResetPasswordMutation = () =>
  useWrite((reset: PasswordReset) => openSession(() => authApi.resetPassword(reset)));
