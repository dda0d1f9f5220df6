/*
 * Runs the agreement center against the local API with demo accounts, and checks the screen, the
 * posted requests and the platform's records. Tests that need a session call `signedIn` before
 * they render. Faults added to the API then refuse, delay or lose an answer, to show that the
 * center reports what really became of a write.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { AgreementRequirementGate } from '#access/agreementGate/AgreementRequirementGate.tsx';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { decideOperatingAgreement, operatingAgreementOf } from '#local-api/records/agreements/operatingAgreements.ts';
import { requirementsFor } from '#local-api/records/agreements/requirements.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { AgreementCenterMobile } from './AgreementCenterMobile.tsx';

const { fiveAgreements, oneAgreement, principal, signingMerchant, invitedHost, traveller } = DEMO_ACCOUNTS;
const RELATION = 'Quenlo—主理人协作关系确认书';
const SIGN = '我已阅读并同意，确认签署';

/**
 * `alert` is silenced, while `prompt` is only spied on, so a test that reaches it sets the answer
 * itself.
 */
async function signedIn({ phone }: { phone: string }) {
  const platform = startLocalApi();
  await platform.signIn(phone, DEMO_PASSWORD);
  return {
    ...platform,
    alert: vi.spyOn(window, 'alert').mockImplementation(() => {}),
    prompt: vi.spyOn(window, 'prompt'),
    // Filtered afresh at each call. Tests expect an empty list until something is submitted, so
    // signing in must not count.
    writes: () => platform.requests.filter((request) => request.startsWith('POST')),
    // Refuses with HTTP status 200, so the failure has to be read from the body. An empty message
    // brings out the screen's own words, such as 签署失败, and `once` lets a retry pass.
    refuseOnce: (path: string, message = '') =>
      platform.api.faults.add({ path, once: true, fail: { status: 200, body: { success: false, message } } }),
  };
}

const open = (search = '') => renderScreen(<AgreementCenterMobile />, { at: `/guest/agreements${search}` });
const card = (name: string | RegExp) => screen.findByRole('article', { name });
/**
 * `inside` is needed where several cards or a dialog carry a button of the same name, since the
 * query fails on more than one match.
 */
const press = async (name: string, inside = document.body) =>
  userEvent.click(await within(inside).findByRole('button', { name }));
/**
 * Looks inside the dialog only, so that a notice on the page behind it can't pass for the dialog's
 * own failure.
 */
const dialogFailure = async () => within(await screen.findByRole('dialog')).findByRole('alert');

test('a visitor is asked to sign in, and nothing is read', async () => {
  const { requests } = startLocalApi();
  const { location } = open('?scope=supplier-operation');
  await press('登录后查看');
  // The query has to travel along, or `from` would lose the scope the visitor came with.
  expect(location()).toMatchObject({
    pathname: '/login',
    state: { from: '/guest/agreements?scope=supplier-operation' },
  });
  expect(requests).toEqual([]);
});

test('requirements that could not be read fail the load instead of vanishing', async () => {
  const { refuseOnce } = await signedIn(fiveAgreements);
  refuseOnce('/agreements/requirements/mine');
  open('?scope=principal-content&focus=revenue');
  expect(await screen.findByRole('alert')).toHaveTextContent('读取协议中心失败');
  // An overview here would count a list that lacks the user's requirements. The note on the focus
  // may stay, as it comes from the address and not from the list.
  expect(screen.queryByText('当前状态总览')).not.toBeInTheDocument();
  expect(screen.getByText('主理人分润机制')).toBeInTheDocument();
  await press('重新加载');
  expect(await card(RELATION)).toHaveTextContent('待您确认邀请');
});

test('a signature stands although its answer was lost', async () => {
  const { api, alert } = await signedIn(fiveAgreements);
  open('?focusRequirement=requirement-4');
  await press('确认签署', await card(RELATION));
  // The platform carries out the signature, but its answer never arrives. The user must hear that
  // it is done and not be left with an open dialog.
  api.faults.add({ path: '/agreements/requirements/*/sign', answer: 'lost' });
  await press(SIGN);
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('已完成签署')));
  expect(screen.queryByRole('dialog')).not.toBeInTheDocument();
});

test('a failed signature is told in its dialog; one that stands is done though the user cannot be read again', async () => {
  const { api, alert, refuseOnce } = await signedIn(fiveAgreements);
  const scroll = vi.spyOn(Element.prototype, 'scrollIntoView');
  // Answers each media query with no match, reduced motion included, for when the card is scrolled
  // to.
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  open('?focusRequirement=requirement-4');
  const relation = await card(RELATION);
  // `contexts` holds the `this` of each call, so this demands exactly one scroll, of the focused
  // card. It is waited for because the scroll runs on a timer after the list appears.
  await waitFor(() => expect(scroll.mock.contexts).toEqual([relation]));

  await press('确认签署', relation);
  refuseOnce('/agreements/requirements/*/sign');
  await press(SIGN);
  expect(await dialogFailure()).toHaveTextContent('签署失败');

  // Without `once` this lasts to the end of the test. The dialog is still open after the refusal,
  // so the second signature needs no reopening.
  api.faults.add({ path: '/auth/me', fail: { status: 503 } });
  await press(SIGN);
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith('签署成功'));
  expect(screen.queryByRole('dialog')).not.toBeInTheDocument();
  expect(await card(RELATION)).toHaveTextContent('双方已确认，等待平台审核');
});

// Another host with and without a scheme, a path that climbs above its root, and a full URL on the
// page's own origin: as a sign endpoint, each of them must be turned down.
test.each([
  'https://elsewhere.example/sign',
  '//elsewhere.example/sign',
  '/../elsewhere',
  `${window.location.origin}/api/sign`,
])('nothing is posted to %s', async (signEndpoint) => {
  const { answerWith, writes } = await signedIn(traveller);
  const item = { agreementCode: 'A08_SUPPLIER_COOP', canSign: true, signEndpoint };
  answerWith('/agreements/center', () => ({ agreementChecklist: [item] }));
  open();
  await press('查看并签署');
  await press(SIGN);
  expect(await dialogFailure()).toHaveTextContent('签署失败');
  // The message alone would not prove that nothing was sent.
  expect(writes()).toEqual([]);
});

test('a refusal needs a reason, keeps it when the platform says no, and stands without an answer', async () => {
  const { api, prompt, alert, writes, refuseOnce } = await signedIn(fiveAgreements);
  open();
  // A reason made of blanks counts as none.
  prompt.mockReturnValueOnce('  ');
  await press('不同意');
  expect(writes()).toEqual([]);

  prompt.mockReturnValueOnce(' 今年排不开 ');
  refuseOnce('/agreements/requirements/*/reject');
  await press('不同意');
  expect(await screen.findByRole('alert')).toHaveTextContent('提交失败');

  // As a web view without dialogs answers.
  prompt.mockReturnValueOnce(null);
  api.faults.add({ path: '/agreements/requirements/*/reject', answer: 'lost' });
  await press('不同意');
  // Nothing is typed before this press: the reason from the refused attempt must have been kept,
  // and the card has to show it at the end.
  await press('确定');
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith('已记录您的选择'));
  expect(await card(RELATION)).toHaveTextContent('未通过原因：今年排不开');
});

test('ending a relation needs its document, and then waits for the other side, also without an answer', async () => {
  const { api, prompt, alert, refuseOnce } = await signedIn(principal);
  prompt.mockReturnValue('不再同行');
  open();
  // More than one card may offer this button; each attempt starts from the first.
  const askToEnd = async () =>
    userEvent.click((await screen.findAllByRole('button', { name: '申请解除关系' }))[0] as HTMLElement);
  // The request succeeds but brings no document. Ending the relation must stop there, because the
  // user would have nothing to read and confirm.
  api.faults.add({ path: '/agreements/templates/**', once: true, fail: { status: 200, body: { data: {} } } });
  await askToEnd();
  expect(await screen.findByRole('alert')).toHaveTextContent('读取关系解除确认书失败');

  await askToEnd();
  // This refusal has words of its own, which must reach the dialog unchanged.
  refuseOnce('/agreements/relations/**', '对方账号已冻结');
  await press('确认解除协议并提交申请');
  expect(await dialogFailure()).toHaveTextContent('对方账号已冻结');

  api.faults.add({ path: '/agreements/relations/**', answer: 'lost' });
  await press('确认解除协议并提交申请');
  await press('确定');
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith('解除申请已发出，等待对方确认'));
  expect(await card(/解除确认书/)).toHaveTextContent('已确认，等待对方');
  // Looks past the screen at the record itself, which must hold the reason and still wait for the
  // other side.
  expect(requirementsFor(api.world, principal).at(-1)).toMatchObject({
    reason: '不再同行',
    status: 'SECONDARY_SIGNED',
  });
});

test("a record without its own text is not read from today's template, and follows a signature in the gate", async () => {
  await signedIn(oneAgreement);
  renderScreen(
    <>
      <AgreementCenterMobile />
      <AgreementRequirementGate />
    </>,
  );
  // Kept from before the signature, so the last check on it proves that the mounted card follows a
  // signature made in the gate.
  const waiting = (await screen.findByText('待您确认邀请')).closest('article') as HTMLElement;
  await press('确认签署', waiting);
  expect(await screen.findByRole('alert')).toHaveTextContent('该记录未提供可核验的原始全文');

  await userEvent.click(await screen.findByRole('checkbox'));
  // The card behind has a button of the same name, hence the search inside the dialog.
  await press('确认签署', screen.getByRole('dialog'));
  await waitFor(() => expect(waiting).toHaveTextContent('已签署生效'));
  expect(screen.queryByRole('alert')).not.toBeInTheDocument();
});

test("a supplier's agreement is in force only once headquarters has confirmed it", async () => {
  const { api } = await signedIn(signingMerchant);
  const { unmount } = open();
  await press('查看并签署');
  await press(SIGN);
  expect(await screen.findByText('待平台审核')).toBeInTheDocument();

  // The decision is made directly in the records behind the screen, so the page is mounted anew to
  // read it.
  const signed = operatingAgreementOf(api.world, signingMerchant, 'SUPPLIER');
  if (signed) decideOperatingAgreement(api.world, signed, 'approve');
  unmount();
  open();
  expect(await card(/供应商平台合作协议/)).toHaveTextContent('已生效');
});

test('a host answers one invitation at a time; a rejection may go without a reason', async () => {
  const { api, prompt, alert, writes } = await signedIn(invitedHost);
  open();
  // Holds the answer back until `resolve`, which leaves time to look at the busy state.
  const answer = Promise.withResolvers<void>();
  api.faults.add({ path: '/host/binding-invitations/**', delay: answer.promise, once: true, answer: 'lost' });
  await press('签署三方协议');
  // The pattern includes 签署中 because the running button has changed its name by now.
  for (const button of screen.getAllByRole('button', { name: /签署中|确认合作|拒绝/ })) expect(button).toBeDisabled();
  answer.resolve();
  await waitFor(() => expect(alert).toHaveBeenCalledWith('操作已完成'));
  expect(screen.getByText('已签署，待各方签齐')).toBeInTheDocument();

  // The first press gets null and is then cancelled in the page's own dialog. The second gets an
  // empty text, which is enough here, unlike when refusing an agreement.
  prompt.mockReturnValueOnce(null).mockReturnValueOnce('');
  const [reject] = await screen.findAllByRole('button', { name: '拒绝' });
  await userEvent.click(reject as HTMLElement);
  await press('取消');
  await userEvent.click(reject as HTMLElement);
  await waitFor(() => expect(screen.getAllByText('已拒绝')).toHaveLength(2));
  // The cancelled rejection must not appear among the requests.
  expect(writes().map((write) => write.split('/').at(-1))).toEqual(['formal-sign', 'reject']);
});
