import { authApi } from './authApi.ts';
import { answeredUser, changeUserInTurn } from './saveProfile.ts';

/** An approval or a signature shows in the user's roles. Never fails: without an answer, the session's user stays. */
export const refreshUser = (): Promise<void> =>
  changeUserInTurn(async ({ keep }) => {
    const user = answeredUser(await authApi.getMe(), '');
    if (user) keep(user);
  }).catch(() => {});
