/*
 * Drives the queue of role applications through the rendered page against a local API, checking
 * both what the operator sees and what is posted. Tests start at the opened approvals section,
 * then add faults or canned answers that delay, refuse or lose a reply, which holds open the
 * moment between a decision and the reread queue. A second signed-in session plays the colleague
 * who decides meanwhile. Faults for the same path are added in the order in which they are to take
 * effect.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { applicationsOf } from '#local-api/records/applications/applications.ts';
import { button, press } from '#testing/applicants.tsx';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { signedInTo } from '#testing/signedInTo.ts';

async function openQueue() {
  const headquarters = await atHeadquarters();
  const view = headquarters.openAdmin('?section=approvals');
  // Waits for a row of the loaded queue, because inRowOf looks only once and throws if the table
  // isn't there yet.
  await screen.findByText('13800006001');
  // Filters at the time of the call, so a test can ask again after each step.
  const posts = () => headquarters.requests.filter((request) => request.startsWith('POST'));
  return { ...headquarters, ...view, posts };
}

/**
 * The same button labels stand in many rows, so the search is narrowed to the applicant's row. It
 * throws when nothing matches, which is what lets waitFor retry it.
 */
function inRowOf(applicant: string, label: string) {
  const row = within(screen.getByRole('table')).getByText(applicant).closest('tr');
  return within(row as HTMLElement).getByText(label);
}

test('each kind of application opens in its own layout, one at a time', async () => {
  await openQueue();
  // Applicant, label of the toggle, a text the layout must show and one it must not. For 云和梯田人家
  // the last is the sealed value itself, which stays out of the page.
  const layouts = [
    ['吴松年', '申请资料', '手抖得提不稳线了', '门禁'],
    ['龙脊秀珍', '申请资料', '可核查证明（1/3）', '表演样片'],
    ['牧原', '申请资料', '总部审核只能查看状态', '路线设计能力'],
    ['敖日', '申请资料', '第 2 位 · 叶尔兰 · 待对方确认', '三方正式签约进度'],
    ['沈知远', '申请资料', '已全签 0/1 / 待协作对象签 1 / 待主理人签 0', '尚未生成邀请摘要'],
    ['高家窑院', '申请资料', '请申请人补充经营主体与经办关系资料。', '易宝子商户'],
    ['云和梯田人家', '准入总览', '结算银行账号****6208', 'sealed'],
    ['马拾花', '申请资料', '本次申请绑定收款主体', '注册、基础协议'],
  ] as const;
  for (const [applicant, toggle, shown, absent] of layouts) {
    fireEvent.click(inRowOf(applicant, toggle));
    const details = document.querySelectorAll('[data-identity-application-detail]');
    // Comparing the whole list with a single entry also proves that the detail opened in the round
    // before has closed.
    expect([...details].map(({ textContent }) => textContent)).toEqual([expect.stringContaining(shown)]);
    expect(details[0]).not.toHaveTextContent(absent);
  }
});

test('a double press moves a principal one step, and the row is locked until the queue shows it', async () => {
  const { api, posts } = await openQueue();
  const reload = Promise.withResolvers<void>();
  // The look at the row right before it is decided goes through.
  api.faults.add({ path: '/admin/review-queue', once: true });
  // Catches the reload that follows the approval and holds it, so the lock can be checked while
  // the queue is still the old one.
  api.faults.add({ path: '/admin/review-queue', delay: reload.promise });
  const approve = inRowOf('敖日', '批准进入签约');
  await userEvent.dblClick(approve);
  await screen.findByText('已批准，已确认的协作对象进入三方协议签约');
  expect(approve).toBeDisabled();
  reload.resolve();
  await waitFor(() => expect(approve).toHaveTextContent('待三方协议签齐'));
  // The second click would have approved the next step had the row not been locked by the first.
  expect(posts()).toHaveLength(1);
});

test('the answer to one decision waits until the reason for the next is written', async () => {
  const { api } = await openQueue();
  const answer = Promise.withResolvers<void>();
  api.faults.add({ path: '/admin/role-applications/*/approve', delay: answer.promise });
  await userEvent.click(inRowOf('敖日', '批准进入签约'));
  await userEvent.click(inRowOf('牧原', '驳回'));
  // The approval is answered while the rejection dialog is open: the row moves on, but focus stays
  // in the reason and the notice comes only after the dialog is cancelled.
  answer.resolve();
  await waitFor(() => inRowOf('敖日', '待三方协议签齐'));
  expect(screen.getByLabelText('驳回原因（必填）')).toHaveFocus();
  await userEvent.click(button('取消'));
  const notice = await screen.findByRole('dialog', { name: 'QuenloTavrin提示' });
  expect(notice).toHaveAccessibleDescription('已批准，已确认的协作对象进入三方协议签约');
});

test('a rejection needs a reason, keeps it through a refusal, and sends it trimmed', async () => {
  const { api } = await openQueue();
  await userEvent.click(inRowOf('牧原', '驳回'));
  const reason = screen.getByLabelText('驳回原因（必填）');
  await userEvent.type(reason, '  ');
  // Two spaces trim to nothing, so they don't count as a reason. They stay in the field, and the
  // later assertion on adminNotes shows them cut off.
  expect(button('确认驳回')).toBeDisabled();
  await userEvent.type(reason, '请先完成执照核验 ');

  // A refusal can come with status 200: success being false is enough to make it a failure, and
  // the reason must survive it for the second press.
  api.faults.add({
    path: '/admin/role-applications/*/reject',
    once: true,
    fail: { status: 200, body: { success: false } },
  });
  await press('确认驳回');
  const notice = await screen.findByRole('dialog', { name: 'QuenloTavrin提示' });
  expect(notice).toHaveAccessibleDescription('驳回申请失败，请稍后重试。');
  await press('确定');
  const reload = Promise.withResolvers<void>();
  api.faults.add({ path: '/admin/review-queue', delay: reload.promise });
  // The rejection is carried out but its answer never arrives. The page finds out by looking for
  // the application as REJECTED with the very reason that was sent.
  api.faults.add({ path: '/admin/role-applications/*/reject', answer: 'lost' });
  await press('确认驳回');
  await waitFor(() => expect(screen.queryByText('确认驳回')).toBeNull());
  expect(inRowOf('牧原', '驳回')).toBeDisabled();
  // isApproving leaves out the application held in the reject draft, so its approve button is
  // locked without looking busy.
  expect(screen.getByRole('table').querySelector('[aria-busy="true"]')).toBeNull();
  reload.resolve();
  await waitFor(() => expect(screen.queryByText('牧原')).toBeNull());
  expect(applicationsOf(api.world).get('application-user-applicant-studio-principal')).toMatchObject({
    status: 'REJECTED',
    adminNotes: '请先完成执照核验',
  });
});

test('a reason waits for the same operator through a session that runs out, and is not needed once a colleague has decided', async () => {
  const { api, signIn } = await openQueue();
  await userEvent.click(inRowOf('牧原', '驳回'));
  await userEvent.type(screen.getByLabelText('驳回原因（必填）'), '缺执照');
  // The dialog goes with the session, but the reason is kept under the application's id and
  // returns when the same operator opens that rejection again.
  act(() => useAuthStore.getState().logout());
  await act(() => signIn(DEMO_ACCOUNTS.headquarters.phone, DEMO_PASSWORD));
  await waitFor(() => expect(screen.getByRole('table')).toBeVisible());
  await userEvent.click(inRowOf('牧原', '驳回'));
  expect(screen.getByLabelText('驳回原因（必填）')).toHaveValue('缺执照');

  const colleague = await signedInTo(api, 'headquarters');
  await colleague('/admin/role-applications/application-user-applicant-studio-principal/reject', { adminNotes: '缺' });
  await press('刷新');
  // Once the reread queue no longer holds the application with the status it was opened on, the
  // open dialog says so and can't be confirmed.
  expect(await screen.findByRole('alert')).toHaveTextContent('这份申请刚刚已由他人处理，不能再驳回。');
  expect(button('确认驳回')).toBeDisabled();
});

test('what a colleague approves while the reason is being written is not rejected', async () => {
  const { api, posts } = await openQueue();
  await userEvent.click(inRowOf('敖日', '驳回'));
  await userEvent.type(screen.getByLabelText('驳回原因（必填）'), '缺执照');
  const colleague = await signedInTo(api, 'headquarters');
  const { applications } = (await colleague('/admin/review-queue')).data;
  const { id } = applications.find(({ user }: { user: { nickname: string } }) => user.nickname === '敖日');
  await colleague(`/admin/role-applications/${id}/approve`, {});
  // This page hasn't reread its queue, so the button is still enabled; the look taken right before
  // sending finds the changed status and stops the rejection.
  await press('确认驳回');
  await screen.findByText(/刚刚有了变化，这次操作没有提交/);
  expect(posts()).toEqual([]);
});

test('a supplier is judged by the account that is shown, also where it was sealed anew', async () => {
  const { api, posts } = await openQueue();
  const application = applicationsOf(api.world).get('application-user-supplier-reviewed-supplier');
  // Changes the stored materials behind the page's back. Only the first occurrence in their JSON
  // is replaced, so the text has to be specific enough to hit the intended value.
  function rewrite(text: string, now: string) {
    const materials = JSON.stringify(application?.materials);
    Object.assign(application ?? {}, { materials: JSON.parse(materials.replace(text, now)) });
  }
  await userEvent.click(inRowOf('云和梯田人家', '驳回'));
  await userEvent.type(screen.getByLabelText('驳回原因（必填）'), '账户不符');
  rewrite('****6208', '****0001');
  await press('确认驳回');
  await press('确定');
  expect(posts()).toEqual([]);
  // The quotes confine the match to the whole value. Only the presence of a sealed payload is
  // compared, so this change doesn't hold up the decision as the account number did.
  rewrite('"sealed"', '"sealed anew"');
  await userEvent.click(inRowOf('云和梯田人家', '驳回'));
  // Nothing is typed here: the reason outlived the attempt that was stopped.
  await press('确认驳回');
  await waitFor(() => expect(posts()).toHaveLength(1));
});

test('an id stays one segment, and a package that is not locked is told with its reasons', async () => {
  const { answerWith, openAdmin } = await atHeadquarters();
  const operatingEntityGovernance = { readyForRoleApproval: true };
  answerWith('/admin/review-queue', () => ({
    applications: [{ id: '../7', targetRole: 'SUPPLIER', operatingEntityGovernance }],
    videos: [],
  }));
  // The id ../7 must reach the path as ..%2F7; with a bare slash the request would miss this
  // answer. The empty issue below is to be left out of the notice.
  answerWith('/admin/role-applications/..%2F7/approve', () => ({
    phase: 'SUPPLIER_PLATFORM_APPROVED',
    merchantPreparation: { prepared: false, issues: ['缺少联行号', '', '证件过期'] },
  }));
  const { path } = openAdmin('?section=approvals');
  await userEvent.click(await screen.findByText('批准'));
  expect(await screen.findByRole('dialog')).toHaveTextContent(
    /供应商平台审核已完成。.*尚未锁定.*当前问题：缺少联行号；证件过期/,
  );
  await press('稍后');
  expect(path()).toBe('/admin/dashboard?section=approvals');
});

test('an invited performer is approved only through the onboarding dialog', async () => {
  const { api, posts } = await openQueue();
  // Narrows the table to one source, so that the approve button can be pressed without naming a
  // row.
  await userEvent.selectOptions(screen.getByLabelText('按来源筛选'), '平台种子入驻');
  api.faults.add({ path: '/admin/territories', once: true, answer: 'lost' });
  await press('批准');
  await screen.findByText('地域库读取失败，请稍后再试。');
  await press('确定');

  // The lost read of the territories must not be remembered as the result: a second press asks
  // again and opens the dialog.
  await press('批准');
  await userEvent.type(await screen.findByLabelText(/^二次确认/), '确认开通Quenlo身份');
  expect(posts()).toEqual([]);
  api.faults.add({ path: '/admin/artist-onboarding/*/approve', answer: 'lost' });
  await press('确认开通Quenlo身份');
  await screen.findByText('当前筛选条件下没有待审申请');
});

// The number is how many dialogs may be open at the end: none in another section, or just the
// rejection's own.
test.each([
  ['to another section', () => screen.getByText('财务与分账'), 0],
  ['to a rejection', () => inRowOf('牧原', '驳回'), 1],
])('an onboarding dialog that is ready only after the operator has moved on %s stays shut', async (_, way, open) => {
  const { answerWith } = await openQueue();
  const territories = Promise.withResolvers<object>();
  answerWith('/admin/territories', () => territories.promise);
  await userEvent.click(inRowOf('巴图', '批准'));
  await userEvent.click(way());
  territories.resolve([]);
  // An absence can't be awaited, so a dialog that wrongly opens is given 50 ms to appear.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryAllByRole('dialog')).toHaveLength(open);
});

test('a step that was taken is not offered again while the queue can not be read anew', async () => {
  const { api } = await openQueue();
  // The look at what is about to be approved goes through.
  api.faults.add({ path: '/admin/review-queue', once: true });
  api.faults.add({ path: '/admin/review-queue', fail: { status: 500 } });
  const approve = inRowOf('13800006001', '批准进入签约');
  await userEvent.click(approve);
  await screen.findByText(/审核队列未能刷新/);
  // While the action runs the row is locked anyway. Only after it has ended does the disabled
  // button prove that the stale queue locks it.
  await waitFor(() => expect(approve).not.toHaveAttribute('aria-busy'));
  expect(approve).toBeDisabled();
});
