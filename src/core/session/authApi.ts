import { useMutation } from '@tanstack/react-query';
import type { AgreementAcceptance } from '../agreements/agreementCodes.ts';
import { apiClient } from '../api/apiClient.ts';
import type { ApiError, ApiResponse } from '../api/types.ts';
import { isRecord, recordOf } from '../serverValues.ts';
import { useAuthStore } from './sessionStore.ts';
import type { ServerUser } from './userRecord.ts';

export interface CodeRequest {
  phone: string;
  purpose: 'register' | 'reset-password';
}

export interface Registration {
  mode: 'register';
  phone: string;
  code: string;
  nickname: string;
  password: string;
  passwordConfirm: string;
  agreementAcceptances: AgreementAcceptance[];
}

export interface Login {
  mode: 'login';
  phone: string;
  password: string;
}

export interface PasswordReset {
  phone: string;
  code: string;
  password: string;
  passwordConfirm: string;
}

export interface IdentityVerification {
  realName: string;
  idNumber: string;
  agreementAcceptances: AgreementAcceptance[];
}

export interface AccountDeletion {
  requestId: string;
  secondConfirmation: true;
  agreementAcceptances: AgreementAcceptance[];
}

/** The account operations of the API. */
export const authApi = {
  requestCode: (request: CodeRequest) => apiClient.post('/auth/request-code', request),
  register: (registration: Registration) => apiClient.post('/auth/register', registration),
  login: (login: Login) => apiClient.post('/auth/login', login),
  resetPassword: (reset: PasswordReset) => apiClient.post('/auth/reset-password', reset),
  getMe: () => apiClient.get('/auth/me'),
  startIdentityVerification: (person: IdentityVerification) => apiClient.post('/identity-verification/start', person),
  updateProfile: (changes: ServerUser) => apiClient.put('/user/profile', changes),
  getAccountDeletionPrecheck: () => apiClient.get('/auth/delete-account/precheck'),
  deleteAccount: (deletion: AccountDeletion) => apiClient.post('/auth/delete-account', deletion),
};

/** Signs the user of a successful answer in, unless someone else has signed in since the question. */
async function openSession(send: () => Promise<ApiResponse>): Promise<ApiResponse> {
  const before = useAuthStore.getState().token;
  const answer = await send();
  const { token: now, login } = useAuthStore.getState();
  const { user, token } = recordOf(answer.data);
  const isOvertaken = now !== null && now !== before;
  if (answer.success && isRecord(user) && typeof token === 'string' && token && !isOvertaken) login(user, token);
  return answer;
}

/** Sent at once also when the browser believes to be offline: the failure is what the page has to tell. */
const useAccountMutation = <Input>(send: (input: Input) => Promise<ApiResponse>) =>
  useMutation<ApiResponse, ApiError, Input>({ mutationFn: send, networkMode: 'always' });

export const useRequestCodeMutation = () =>
  useAccountMutation(({ phone, purpose }: CodeRequest) => authApi.requestCode({ phone, purpose }));

export const useAuthSubmitMutation = () =>
  useAccountMutation((input: Registration | Login) =>
    openSession(() => (input.mode === 'register' ? authApi.register(input) : authApi.login(input))),
  );

export const useResetPasswordMutation = () =>
  useAccountMutation((reset: PasswordReset) => openSession(() => authApi.resetPassword(reset)));
