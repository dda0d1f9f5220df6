/*
 * Gathers the account requests and the shapes of their bodies. The methods pass their argument on
 * to the API client and hand back its answer without touching the session store. A caller that
 * wants to open a session reads the answer through `sessionOf` and stores the result itself.
 */
import type { AgreementAcceptance } from '#core/agreements/agreementCodes.ts';
import { apiClient } from '#core/api/apiClient.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { isRecord, recordOf } from '#core/serverValues.ts';
import type { ServerUser } from './userRecord.ts';

export interface CodeRequest {
  phone: string;
  purpose: 'register' | 'reset-password';
}

export interface Registration {
  /**
   * Tells a registration from a login where both are accepted, and goes to the server with the
   * rest of the body.
   */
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

export type PasswordReset = Pick<Registration, 'phone' | 'code' | 'password' | 'passwordConfirm'>;

export interface IdentityVerification {
  realName: string;
  idNumber: string;
  agreementAcceptances: AgreementAcceptance[];
}

export interface AccountDeletion {
  requestId: string;
  /**
   * The literal type keeps a request with `false` from compiling.
   */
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

/** The session that an answer to a login, a registration or a reset brings, when it brings one. */
export function sessionOf({ success, data }: ApiResponse): { user: ServerUser; token: string } | null {
  // Missing data reads as an empty record, so taking it apart can't throw.
  const { user, token } = recordOf(data);
  // Success alone is not enough: without a user record and a non-empty token the result is null,
  // on which `openSession` leaves the store alone and `spendCode` counts the login as failed.
  return success && isRecord(user) && typeof token === 'string' && token ? { user, token } : null;
}
