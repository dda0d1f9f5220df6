import { useMutation } from '@tanstack/react-query';
import type { ApiError, ApiResponse } from '#core/api/types.ts';
import { serverDataCache } from '#core/data/serverDataCache.ts';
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

const useAccountMutation = <Input>(send: (input: Input) => Promise<ApiResponse>) =>
  useMutation<ApiResponse, ApiError, Input>(
    {
      mutationFn: send,
      // Sent at once also when the browser believes to be offline: the failure is what the page has to tell.
      networkMode: 'always',
      // The input holds a password, which must not outlive the page.
      gcTime: 0,
    },
    serverDataCache,
  );

export const useRequestCodeMutation = () =>
  useAccountMutation(({ phone, purpose }: CodeRequest) => authApi.requestCode({ phone, purpose }));

export const useAuthSubmitMutation = () =>
  useAccountMutation((input: Registration | Login) =>
    openSession(() => (input.mode === 'register' ? authApi.register(input) : authApi.login(input))),
  );

export const useResetPasswordMutation = () =>
  useAccountMutation((reset: PasswordReset) => openSession(() => authApi.resetPassword(reset)));
