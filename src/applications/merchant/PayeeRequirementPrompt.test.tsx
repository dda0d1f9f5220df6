/*
 * Renders the prompt on a router screen against a local API, signs in a demo account whose records
 * produce the case, and presses the button texts as a user would. The outcome is read from the
 * dialog, the banner or the API's list of requests. Where something must be absent, the test first
 * waits for the answers or for another visible sign, since an early check would pass whatever the
 * prompt does. Faults and replaced answers can change during a test, so later rounds differ from
 * the first.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Link } from 'react-router';
import { expect, onTestFinished, test, vi } from 'vitest';
import { AgreementRequirementGate } from '#access/agreementGate/AgreementRequirementGate.tsx';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { requireSignature } from '#local-api/records/agreements/requirements.ts';
import { buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { PayeeRequirementPrompt } from './PayeeRequirementPrompt.tsx';
// Compiled ahead, so that "nothing is shown" isn't just "not yet".
import './PayeeReminders.tsx';

const { traveller, headquarters, supplier, freePerformer, reviewedPayee } = DEMO_ACCOUNTS;
const { earlierSupplier, signingMerchant, channelMerchant } = DEMO_ACCOUNTS;
const PUT_OFF = '稍后处理，普通浏览不再提醒';
const PAGES = ['/guest/publish', '/web/supplier/dashboard', '/account/settlement'];

async function signedIn({ phone }: { phone: string }) {
  const platform = startLocalApi();
  await platform.signIn(phone, DEMO_PASSWORD);
  const syncs = () => platform.requests.filter((request) => request.endsWith('/sync')).length;
  return { ...platform, syncs };
}

const open = (at = '/guest/feed') =>
  renderScreen(
    <>
      <PayeeRequirementPrompt />
      {PAGES.map((path) => (
        <Link key={path} to={path}>
          {path}
        </Link>
      ))}
    </>,
    { at },
  );
const press = async (text: string) => userEvent.click(await screen.findByText(text));
const expectNoDialog = () => expect(screen.queryByRole('dialog')).not.toBeInTheDocument();
/**
 * Gives pending requests 300 ms of real time to be answered and rendered; act lets React apply the
 * updates before the next assertion.
 */
const answersArrived = () => act(() => new Promise((resolve) => setTimeout(resolve, 300)));

test.each([
  [traveller, '/guest/feed'],
  [headquarters, '/guest/publish'],
])('nothing is asked for those whom it does not concern (%#)', async (account, at) => {
  const { requests } = await signedIn(account);
  open(at);
  await answersArrived();
  // The request log must be empty, not just the screen: the prompt returns null before
  // PayeeReminders is mounted. The second case is on a page that would load it for others, but
  // isPayeePath is false where isHqOperator is true.
  expect(requests).toEqual([]);
});

test('a task can be put off while browsing, but not on the workbench; its own page stays free', async () => {
  await signedIn(freePerformer);
  open();
  await press(PUT_OFF);
  expectNoDialog();

  // On this page the task belongs to the path, so its dismissal no longer counts and Escape leaves
  // the dialog open. The button then leads to /account/settlement, a completion page, where the
  // tasks are emptied.
  await press('/guest/publish');
  expect(await screen.findByRole('dialog')).toHaveTextContent(/个人分润与收款信息.*返回普通浏览设置或退出/);
  await userEvent.keyboard('{Escape}');
  await press('补齐个人收款资料');
  expectNoDialog();
});

test("a supplier's missing file stays put off after a reload, except in the supplier's console", async () => {
  await signedIn(earlierSupplier);
  const { unmount } = open();
  await press(PUT_OFF);
  unmount();
  open();
  await answersArrived();
  expectNoDialog();
  await press('/web/supplier/dashboard');
  expect(await screen.findByRole('dialog')).toHaveTextContent('补齐供应商资料');
});

test('a complete supplier is not told to supply what could merely not be read', async () => {
  const { api } = await signedIn(supplier);
  // The status is 200, so the failure lies in the body alone. As loadOwnRecords waits for three
  // reads together, this one leaves applications undefined, which yields no supplement reminder.
  api.faults.add({ path: '/role-applications/mine', fail: { status: 200, body: { success: false } } });
  open();
  await answersArrived();
  expectNoDialog();
  await press('/web/supplier/dashboard');
  expect(await screen.findByText('结算资料状态读取失败')).toBeVisible();
  expectNoDialog();
  api.faults.clear();
  await press('重新读取');
  await waitFor(() => expect(screen.queryByText('结算资料状态读取失败')).not.toBeInTheDocument());
});

test('a payee whose card others review keeps the workbench, and is told beside it', async () => {
  await signedIn(reviewedPayee);
  open('/guest/publish');
  expect(await screen.findByText('个人收款资料审核中')).toBeVisible();
  expectNoDialog();
  await press('查看审核状态');
  expect(screen.queryByText('个人收款资料审核中')).not.toBeInTheDocument();
});

test("a signature that was put off leaves a banner, until it is done on the provider's page", async () => {
  const { api, syncs } = await signedIn(signingMerchant);
  const opened = vi.spyOn(window, 'open').mockReturnValue(null);
  open();
  expect(await screen.findByRole('dialog')).toHaveAccessibleName('易宝电子签约待完成');
  await press('稍候再办');
  await press('立即办理');
  expect(opened).toHaveBeenCalledExactlyOnceWith(
    expect.stringContaining('/api/provider/'),
    '_blank',
    'noopener,noreferrer',
  );

  await api.request(String(opened.mock.lastCall?.[0]), { method: 'POST' });
  await answersArrived();
  // The second focus arrives while the first round is running, and sync returns at once when
  // isRunning is set. One round on opening and one on returning make 2.
  fireEvent.focus(window);
  fireEvent.focus(window);
  await waitFor(() => expect(screen.queryByText('立即办理')).not.toBeInTheDocument());
  expect(syncs()).toBe(2);
});

test('the provider is asked every 30 seconds while a profile waits, and an opened task tells how that went', async () => {
  // Intervals alone are faked, before the hook starts its own. setTimeout stays real, because
  // answersArrived waits on it.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(window, 'open').mockReturnValue(null);
  const { api, answerWith, syncs } = await signedIn(supplier);
  let requiredActions = [{ kind: 'SIGNATURE', key: 'k', dismissalKey: 'first', url: 'https://pay.example' }];
  // Both addresses read the variable when asked, so assigning to requiredActions later changes the
  // answers that follow.
  for (const path of ['', '/sync'])
    answerWith(`/me/payment-merchant-profiles${path}`, () => [{ profiles: [{ requiredActions }] }]);
  async function halfAMinuteLater() {
    vi.advanceTimersByTime(30_000);
    await answersArrived();
  }
  open();
  await press('现在处理');
  await answersArrived();

  // The key stays k while the dismissal key changes: the task put off by opening it comes up
  // again, and openedKeys still holds it. The sync fails, but the profiles loaded just before it
  // remain.
  requiredActions = requiredActions.map((action) => ({ ...action, dismissalKey: 'second' }));
  api.faults.add({ path: '/me/payment-merchant-profiles/sync', fail: { status: 503 }, once: true });
  await halfAMinuteLater();
  expect(await screen.findByRole('status')).toHaveTextContent('平台会自动重试');

  requiredActions = [];
  // The first round reads the empty list, so no profile waits and the timer is cleared; the second
  // half minute asks nothing. Opening, the failed round and this one make 3.
  await halfAMinuteLater();
  await halfAMinuteLater();
  expect(syncs()).toBe(3);
});

test('channel authentications are put off for good, and are ordinary tasks on the review host', async () => {
  await signedIn(channelMerchant);
  const first = open();
  expect(await screen.findByRole('dialog')).toHaveAccessibleName('支付渠道商家认证待本人完成');
  await press('稍候再办');
  first.unmount();
  const second = open();
  await answersArrived();
  expect(screen.queryByText(/商家认证|立即办理/)).not.toBeInTheDocument();

  second.unmount();
  // This makes canOpenProviderPages false, so the reminders move from urgent to tasks. On the
  // supplier's console a task shows despite its dismissal.
  buildWith({ IOS_WEB_HOST: window.location.hostname });
  open('/web/supplier/dashboard');
  expect(await screen.findByRole('dialog')).toHaveAccessibleName('收款与结算资料待补齐');
  expect(screen.getAllByRole('article')).toHaveLength(2);
});

test("the next user gets nothing of the former one's sync", async () => {
  const { answerWith, signIn, syncs } = await signedIn(signingMerchant);
  const held = Promise.withResolvers<unknown>();
  answerWith('/me/payment-merchant-profiles/sync', () => (syncs() === 1 ? held.promise : []));
  open();
  await waitFor(() => expect(syncs()).toBe(1));
  // A new user and token change the key of PayeeReminders, so the hook starts anew with its own
  // run state and isn't held up by the pending sync.
  await act(() => signIn(supplier.phone, DEMO_PASSWORD));
  await waitFor(() => expect(syncs()).toBe(2));
  held.resolve([
    { legalName: '龙泉窑火', profiles: [{ requiredAction: { kind: 'SIGNATURE', url: 'https://pay.example' } }] },
  ]);
  await answersArrived();
  expectNoDialog();
});

test('tasks that come up below the agreement gate leave it the keyboard', async () => {
  const { api } = await signedIn(freePerformer);
  requireSignature(api.world, freePerformer.id, 'A02_PRIVACY_POLICY', 'EXISTING_USER_CONFIRMATION');
  renderScreen(<AgreementRequirementGate />);
  const gate = await screen.findByRole('dialog');
  // The prompt is mounted while the gate's dialog is already open. Its button must be there before
  // Tab is pressed, or nothing would compete for the focus.
  open();
  await screen.findByText(PUT_OFF);
  await userEvent.tab();
  expect(gate).toContainElement(document.activeElement as HTMLElement);
});
