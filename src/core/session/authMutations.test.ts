/*
 * Drives the three account mutations through rendered hooks against a local API and judges them by
 * the user in the session store. Codes are read from the API's own record of sent messages. Faults
 * that apply once lose or delay single answers, which brings out the recovery after a lost
 * registration and the rule that a late login must not replace a newer session.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { agreementTemplateVersion, fetchAgreementPreview } from '#core/agreements/agreementCodes.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { useAuthSubmitMutation, useRequestCodeMutation, useResetPasswordMutation } from './authMutations.ts';
import { useAuthStore } from './sessionStore.ts';

const userId = () => useAuthStore.getState().user?.id;

/**
 * Each call mounts hooks of its own, so two calls behave like two separate pages that share one
 * session store.
 */
function renderAccount() {
  const useAccount = () => ({
    code: useRequestCodeMutation().submit,
    submit: useAuthSubmitMutation().submit,
    reset: useResetPasswordMutation().submit,
  });
  return renderHook(useAccount).result.current;
}

const login = (account: { phone: string }, password: string = DEMO_PASSWORD) =>
  ({ mode: 'login', phone: account.phone, password }) as const;

const words = { password: 'first-pass', passwordConfirm: 'first-pass' };

async function newcomer(phone: string) {
  // An acceptance names the version of the text, so each document is fetched first to learn its
  // current one.
  const documents = ['A01_USER_SERVICE', 'A02_PRIVACY_POLICY'].map(async (agreementCode) => {
    const { data } = await fetchAgreementPreview(agreementCode);
    return { agreementCode, templateVersion: agreementTemplateVersion(data.agreement) };
  });
  const agreementAcceptances = await Promise.all(documents);
  return { mode: 'register', phone, nickname: '阿朵', agreementAcceptances, ...words } as const;
}

it('registration, login and reset each open the session; a refusal opens none', async () => {
  const { api } = startLocalApi();
  const account = renderAccount();
  const phone = '13900000001';
  const person = await newcomer(phone);

  await act(async () => {
    await account.code({ phone, purpose: 'register' });
    // A refusal comes back as `failure` instead of rejecting. It leaves the code usable, so the
    // same registration goes through below with the right one.
    const { failure } = await account.submit({ ...person, code: 'wrong' });
    expect(failure?.error).toMatchObject({ code: 'CODE_INVALID' });
    expect(userId()).toBeUndefined();
    await account.submit({ ...person, code: api.smsCode(phone) ?? '' });
  });
  const registered = userId();
  expect(registered).toBeTruthy();

  const { phone: oldPhone, id } = DEMO_ACCOUNTS.withoutPassword;
  await act(async () => {
    await account.code({ phone: oldPhone, purpose: 'reset-password' });
    await account.reset({ phone: oldPhone, code: api.smsCode(oldPhone) ?? '', ...words });
  });
  expect(userId()).toBe(id);

  // Another session is open at this point. Its token is the same before and after the question, so
  // the login counts as not overtaken and may replace it.
  await act(() => account.submit(login({ phone }, words.password)));
  expect(userId()).toBe(registered);
});

it('a registration that went through unheard opens the session as soon as the network is back', async () => {
  const { api } = startLocalApi();
  const account = renderAccount();
  const phone = '13900000002';
  const person = await newcomer(phone);
  await act(async () => {
    await account.code({ phone, purpose: 'register' });
    const registration = { ...person, code: api.smsCode(phone) ?? '' };
    // Losing the registration's answer marks the phone as unanswered, and losing the login that
    // follows makes the first try fail as a whole. On the second try the used-up code is refused,
    // but the phone is still marked, so a login with the typed password finds the account and
    // opens the session.
    for (const path of ['/auth/register', '/auth/login']) api.faults.add({ path, once: true, answer: 'lost' });
    expect(await account.submit(registration)).toMatchObject({ status: 'failed' });
    expect(await account.submit(registration)).toMatchObject({ status: 'done' });
  });
  expect(useAuthStore.getState().user).toMatchObject({ nickname: '阿朵' });
});

it('a slow login does not replace the one that came after it', async () => {
  // Both logins start without a token. The principal's ends first, so when the delayed answer
  // arrives the store holds a token that was not there at its start, and `openSession` drops the
  // late session.
  startLocalApi().api.faults.add({ path: '/auth/login', once: true, delay: 20 });
  const [leftPage, account] = [renderAccount(), renderAccount()];
  await act(async () => {
    const slow = leftPage.submit(login(DEMO_ACCOUNTS.traveller));
    await account.submit(login(DEMO_ACCOUNTS.principal));
    await slow;
  });
  expect(userId()).toBe(DEMO_ACCOUNTS.principal.id);
});
