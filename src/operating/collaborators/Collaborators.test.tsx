/*
 * Plays a principal's work with collaborators against the local platform: inviting, unbinding and
 * proposing a territory. asPrincipal signs in and returns the means to spoil single answers; row,
 * press and dialogFailure then work the page as a user would. Several cases also reach into the
 * platform's records, either to change them behind the page's back or to check what really took
 * effect there.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { readPageAnew } from '#core/data/lateWrites.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { requirementsFor, signRequirement } from '#local-api/records/agreements/requirements.ts';
import { roleTerritoriesHeldBy } from '#local-api/records/governance/roleTerritories.ts';
import { collaboratorsOf, executeRelationRequirement } from '#local-api/records/people/collaborations.ts';
import { personOf } from '#local-api/records/people/people.ts';
import { endRole } from '#local-api/records/people/roles.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { Collaborators } from './Collaborators.tsx';

const { principal, freePerformer } = DEMO_ACCOUNTS;
/**
 * Arrives with status 200 and without a message, so the page has to find its own words for the
 * failure.
 */
const REFUSED = { success: false };

/**
 * Signs in before anything is rendered, and counts the events that tell the rest of the client
 * about changed agreements.
 */
async function asPrincipal() {
  const platform = startLocalApi();
  await platform.signIn(principal.phone, DEMO_PASSWORD);
  const announced = vi.fn();
  window.addEventListener('agreements:requirements-changed', announced);
  // The window outlives a test, so a listener left on it would go on counting in the next.
  onTestFinished(() => window.removeEventListener('agreements:requirements-changed', announced));
  const answerOnce = (path: string, body: object) =>
    platform.api.faults.add({ path, once: true, fail: { status: 200, body } });
  return { ...platform, announced, answerOnce };
}

/**
 * Finds the heading by part of its text and returns the whole list item, so that its status and
 * buttons can be checked together.
 */
const row = async (name: string) =>
  (await screen.findByRole('heading', { name: new RegExp(name) })).closest('li') as HTMLElement;
const press = async (name: string, inside = document.body) =>
  userEvent.click(await within(inside).findByRole('button', { name }));
/**
 * Looks inside the dialog, so a failure shown on the page behind it does not count.
 */
const dialogFailure = () => within(screen.getByRole('dialog')).findByRole('alert');

test('relations that could not be read are not shown as none', async () => {
  const { answerOnce } = await asPrincipal();
  // Must be set before rendering, because the page reads its relations as soon as it is mounted.
  answerOnce('/me/principal-collaborators', REFUSED);
  renderScreen(<Collaborators />);
  expect(await screen.findByRole('alert')).toHaveTextContent('读取协作艺人失败');
  expect(screen.queryByText('我的协作艺人')).not.toBeInTheDocument();
  await press('重新读取');
  expect(await row('蓝采月')).toHaveTextContent(/等待对方确认.*建议运营地域查看协议$/);
  expect(screen.getByText('2 位可提交')).toBeInTheDocument();
});

test('an invitation is sent from its document, which stays open after a failure', async () => {
  const { api, announced, answerOnce } = await asPrincipal();
  renderScreen(<Collaborators />);
  await userEvent.selectOptions(await screen.findByLabelText('选择协作对象'), freePerformer.id);
  // A successful answer without a document in it. The page must treat it as a failed read and not
  // open an empty agreement.
  answerOnce('/agreements/templates/**', { data: {} });
  await press('查看协议并发出邀请');
  expect(await screen.findByRole('alert')).toHaveTextContent('协作关系确认书读取失败，请稍后重试。');

  await press('查看协议并发出邀请');
  // Set once the document is open, so the failure strikes the sending. The dialog stays, and the
  // next attempt needs no second reading.
  answerOnce('/me/principal-collaborators/invitations', REFUSED);
  await press('确认协议并发出邀请');
  expect(await dialogFailure()).toHaveTextContent('合作邀请暂未发出');
  expect(announced).not.toHaveBeenCalled();

  // The reply goes missing although the invitation has taken effect, so the page has to report
  // success and show the new relation.
  api.faults.add({ path: '/me/principal-collaborators/invitations', once: true, answer: 'lost' });
  await press('确认协议并发出邀请');
  expect(await screen.findByText('已向雷春梅发出合作邀请。')).toBeInTheDocument();
  expect(await row('雷春梅')).toHaveTextContent('等待对方确认');
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(screen.queryByRole('option', { name: /雷春梅/ })).not.toBeInTheDocument();
  // Three attempts, one event: neither the unreadable document nor the refusal announced anything.
  expect(announced).toHaveBeenCalledOnce();
});

test('who was the last to invite and retires meanwhile leaves a word of it', async () => {
  const { api } = await asPrincipal();
  renderScreen(<Collaborators />);
  await userEvent.selectOptions(await screen.findByLabelText('选择协作对象'), freePerformer.id);
  await press('查看协议并发出邀请');
  await screen.findByRole('dialog');
  // Both remaining candidates lose their role while the dialog is open. The page still offers what
  // it read earlier, and learns of the change from the refusal.
  for (const id of [freePerformer.id, 'user-free-puppeteer']) endRole(personOf(api.world, id), 'ARTIST_BASIC');
  await press('确认协议并发出邀请');
  expect(await dialogFailure()).toHaveTextContent('该Quenlo不在当前地域');
  await press('关闭');
  expect(await screen.findByText(/当前地域没有新的可绑定人员/)).toBeInTheDocument();
});

test('unbinding keeps its reason through a failed read, and ends nothing before both and headquarters agree', async () => {
  const { api, answerOnce } = await asPrincipal();
  renderScreen(<Collaborators />);
  await press('解绑', await row('汪守灯'));
  // Blanks alone are no reason, so the agreement can't be opened yet.
  await userEvent.type(screen.getByLabelText('解除原因'), '  ');
  expect(screen.getByRole('button', { name: '查看解除协议' })).toBeDisabled();
  await userEvent.type(screen.getByLabelText('解除原因'), '档期冲突');
  answerOnce('/agreements/templates/**', { data: {} });
  await press('查看解除协议');
  expect(await dialogFailure()).toHaveTextContent('关系解除确认书读取失败');

  await press('查看解除协议');
  await press('关闭');
  await press('解绑', await row('汪守灯'));
  // The draft outlives the closed dialog exactly as typed, with the two blanks from the first
  // attempt in front.
  expect(screen.getByLabelText('解除原因')).toHaveValue('  档期冲突');
  await press('查看解除协议');
  api.faults.add({ path: '/me/principal-collaborators/*/unbind', once: true, answer: 'lost' });
  await press('确认解除协议并提交申请');
  await screen.findByText('已提交与汪守灯的解除申请，等待对方确认。');
  expect(await row('汪守灯')).toHaveTextContent(/为TA提交作品查看协议$/);

  // Searched for without the leading blanks, which shows that the reason is trimmed on its way to
  // the platform.
  const termination = requirementsFor(api.world, principal).find(({ reason }) => reason === '档期冲突');
  if (!termination) throw new Error('The reason has not arrived.');
  // The principal's request counts as one side's consent. Carrying it out throws until the other
  // side has signed as well, and the relation ends with the execution, not with the signature.
  expect(() => executeRelationRequirement(api.world, termination.id)).toThrow('双方尚未全部确认');
  signRequirement(termination, 'wang-shoudeng');
  executeRelationRequirement(api.world, termination.id);
  expect(collaboratorsOf(api.world, personOf(api.world, principal.id)).map(({ id }) => id)).toEqual(['gu-tingmei']);
});

test('a reply without the state has the page read it again, and empties nothing', async () => {
  const { api, answerOnce } = await asPrincipal();
  renderScreen(<Collaborators />);
  await userEvent.selectOptions(await screen.findByLabelText('选择协作对象'), freePerformer.id);
  await press('查看协议并发出邀请');
  // The reply reports success but carries no relations. The page has to read them itself, and that
  // read fails too.
  answerOnce('/me/principal-collaborators/invitations', { data: { ok: true } });
  // Added after the first reading, which filled the page. The rows from it must survive the failed
  // refresh.
  api.faults.add({ path: '/me/principal-collaborators', fail: { status: 503 } });
  await press('确认协议并发出邀请');
  await screen.findByText(/^协作关系未能刷新/);
  expect(await row('汪守灯')).toBeInTheDocument();
});

test('a signature in the gate above the page shows in it', async () => {
  const { api } = await asPrincipal();
  renderScreen(<Collaborators />);
  expect(await row('蓝采月')).toHaveTextContent('等待对方确认');
  const invitation = requirementsFor(api.world, principal).find(({ subjectId }) => subjectId === 'lan-caiyue');
  if (!invitation) throw new Error('The invitation has left the seed.');
  // Signs directly in the platform's records, of which the page hears nothing. readPageAnew is
  // what makes it read again.
  signRequirement(invitation, 'lan-caiyue');
  readPageAnew();
  // The row is looked up afresh on each try, as the renewed reading may replace its element.
  await waitFor(async () => expect(await row('蓝采月')).not.toHaveTextContent('等待对方确认'));
});

test('a refused proposal stays in its dialog', async () => {
  const { api, answerOnce } = await asPrincipal();
  renderScreen(<Collaborators />);
  await press('建议运营地域', await row('汪守灯'));
  answerOnce('/me/principal-collaborators/*/role-territories/propose', REFUSED);
  await press('发送建议');
  expect(await dialogFailure()).toHaveTextContent('地域建议暂未提交。');
  // Unlike the refusal before it, a 502 leaves open whether the proposal was dealt with, and the
  // message has to say so.
  api.faults.add({ path: '/me/principal-collaborators/*/role-territories/propose', once: true, fail: { status: 502 } });
  await press('发送建议');
  // The alert of the first failure may still be there and would be found at once, so the text is
  // awaited and not just the element.
  await waitFor(async () => expect(await dialogFailure()).toHaveTextContent('没有收到「汪守灯」的处理结果'));
  await press('发送建议');
  await screen.findByText('地域建议已发送给协作Quenlo人物确认。');
  // The proposal is recorded but not in force: it still awaits the collaborator's confirmation.
  expect(roleTerritoriesHeldBy(api.world, 'wang-shoudeng')).toMatchObject([
    { territoryCode: '331100', status: 'PROPOSED' },
  ]);
});

test("a bare relation is named by what there is, and its user's id stays one segment", async () => {
  const { answerWith, requests } = await asPrincipal();
  // Without a name the phone number becomes the heading. The four roles shrink to two labels,
  // since one is repeated and "user" has none.
  const targetUser = {
    id: '../x',
    phone: '13900000000',
    roles: ['artist_host', 'ARTIST_BASIC', 'artist_host', 'user'],
  };
  // The status is one the page has no words for, so it appears as sent. No candidates come along
  // either, which closes the invitation form.
  answerWith('/me/principal-collaborators', () => ({
    territoryCode: '331100',
    relations: [{ status: 'PENDING_HOST_CONFIRMATION', targetUser }],
  }));
  renderScreen(<Collaborators />);
  expect(await row('13900000000')).toHaveTextContent('PENDING_HOST_CONFIRMATIONTavrin / Quenlo建议');
  expect(screen.getByText('当前暂不能发起新的合作邀请。')).toBeInTheDocument();
  await press('建议运营地域');
  await press('发送建议');
  // Unescaped, the slash would split the id in two, and ".." would climb out of the collaborators'
  // path.
  await waitFor(() =>
    expect(requests).toContain('POST /api/me/principal-collaborators/..%2Fx/role-territories/propose'),
  );
});
