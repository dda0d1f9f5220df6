/*
 * Runs the gate against a local API, from the first reading of the list to the last signature.
 * openClient starts the API, signs in and renders, then hands back counters over the request log;
 * the tests use these to tell when a reading has gone out and how many signatures were sent.
 * Faults and new requirements are put into the API between steps, and announceChange makes the
 * gate read again.
 */
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { requireSignature } from '#local-api/records/agreements/requirements.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { AgreementRequirementGate } from './AgreementRequirementGate.tsx';
// Compiled ahead, so that no test has to wait for that.
import './AgreementSheet.tsx';

const { traveller, oneAgreement, fiveAgreements } = DEMO_ACCOUNTS;

const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }));
const documents = () => screen.getAllByRole('button', { name: /点击查看正文/ });

/**
 * Signs in before rendering, because the gate renders nothing without a token and a user id.
 */
async function openClient(phone: string) {
  const platform = startLocalApi();
  await platform.signIn(phone, DEMO_PASSWORD);
  renderScreen(<AgreementRequirementGate />);
  // Counted afresh from the log at each call, so it can be polled inside waitFor.
  const readings = () => platform.requests.filter((request) => request.endsWith('/requirements/mine')).length;
  return {
    ...platform,
    readings,
    signatures: () => platform.requests.filter((request) => request.endsWith('/sign')),
    async announceChange() {
      // Taken before the event goes out; taken later, it could already include the new reading,
      // and the wait would never end.
      const before = readings();
      act(() => void window.dispatchEvent(new Event('agreements:requirements-changed')));
      await waitFor(() => expect(readings()).toBe(before + 1));
    },
  };
}

it('signs only what is still open after a failed signature, and goes on after one whose answer got lost', async () => {
  const { api, signatures } = await openClient(fiveAgreements.phone);
  expect(await screen.findByRole('dialog')).toHaveAccessibleName('主理人“沈知远”向你发出协作邀约');
  expect(documents()).toHaveLength(5);

  await userEvent.click(screen.getByRole('checkbox', { name: /逐份查看并同意/ }));
  // The main tick alone isn't enough, since one of the five documents needs separate consent.
  expect(screen.getByRole('button', { name: '确认签署' })).toBeDisabled();
  await userEvent.click(screen.getByRole('checkbox', { name: /单独同意/ }));

  const path = '/agreements/requirements/requirement-5/sign';
  // Two documents are signed before this one fails, which leaves three. The fault applies once, so
  // the next attempt can get through.
  api.faults.add({ path, once: true, fail: { status: 502 } });
  await press('确认签署');
  expect(await screen.findByRole('alert')).toHaveTextContent(/没有收到「.+」的处理结果/);
  expect(documents()).toHaveLength(3);

  api.faults.add({ path, once: true, answer: 'lost' });
  await press('确认签署');
  await waitFor(() => expect(screen.queryByRole('dialog')).not.toBeInTheDocument());
  // Three requests in the first round, two signed and one failed, and three in the second.
  // Starting again from the top would have made eight.
  expect(signatures()).toHaveLength(6);
});

it('opens a document on top of the sheet', async () => {
  await openClient(oneAgreement.phone);
  await press(/隐私政策.*点击查看正文/);
  expect(await screen.findByText('补充确认协议正文')).toBeVisible();
  await press('关闭');
  expect(screen.getByRole('dialog')).toHaveAccessibleName('请本人确认平台协议');
});

it('stays away once set aside, until the next session', async () => {
  // This signIn is the API's own, for a second session of the same user.
  const { announceChange, signIn } = await openClient(oneAgreement.phone);
  await press('暂不签署，仅作为普通用户浏览');
  // The list is read again and still holds the document, so only the choice to set it aside keeps
  // the sheet away.
  await announceChange();
  expect(screen.queryByRole('dialog')).not.toBeInTheDocument();

  // The gate keys its state by user id and token. The user is the same here, so it is the new
  // session that brings the sheet back.
  await act(() => signIn(oneAgreement.phone, DEMO_PASSWORD));
  expect(await screen.findByRole('dialog')).toBeVisible();
});

it('never shows itself to a user with nothing to sign, not even while it reads', async () => {
  const { readings, announceChange } = await openClient(traveller.phone);
  let hasFlashed = false;
  // Looks after each batch of DOM changes, so a dialog that comes and goes between two assertions
  // is still noticed.
  const watcher = new MutationObserver(() => {
    hasFlashed ||= screen.queryByRole('dialog') !== null;
  });
  watcher.observe(document.body, { childList: true, subtree: true });
  await waitFor(() => expect(readings()).toBe(1));
  // Covers the second reading as well as the first, while the observer is still watching.
  await announceChange();
  watcher.disconnect();
  expect(hasFlashed).toBe(false);
});

it('asks anew for agreement once another document has joined the list', async () => {
  const { api, announceChange } = await openClient(oneAgreement.phone);
  const tick = () => screen.findByRole('checkbox', { name: /逐份查看并同意/ });
  await userEvent.click(await tick());
  // Changes only the server's data; the gate learns of it through the event announced next.
  requireSignature(api.world, oneAgreement.id, 'A04_QUENLO_CONTENT_COOP', 'EXISTING_USER_CONFIRMATION');
  await announceChange();
  await waitFor(() => expect(documents()).toHaveLength(2));
  // The tick was stored with a list of one document. The second isn't in that list, so the stored
  // ticks no longer count.
  expect(await tick()).not.toBeChecked();
  expect(screen.getByRole('button', { name: '确认签署' })).toBeDisabled();
});

it('covers no page when the list could not be read, says so beside it, and tries again', async () => {
  const { api, readings, announceChange } = await openClient(traveller.phone);
  // Lets the first reading finish before the fault is set, so that the fault hits the repeated
  // one.
  await waitFor(() => expect(readings()).toBe(1));
  api.faults.add({ path: '/agreements/requirements/mine', fail: { status: 503 }, once: true });
  await announceChange();
  expect(await screen.findByText('协议确认状态读取失败，请重试。')).toBeVisible();
  expect(screen.queryByRole('dialog')).not.toBeInTheDocument();
  await press('重试');
  await waitFor(() => expect(screen.queryByText(/读取失败/)).not.toBeInTheDocument());
});

it('asks nothing for a local preview session', async () => {
  const { requests } = startLocalApi();
  // Logs in through the store, without a request to the API, so the log must stay entirely empty.
  useAuthStore.getState().login({ id: 'someone' }, 'local-preview-token:1');
  renderScreen(<AgreementRequirementGate />);
  expect(requests).toEqual([]);
});
