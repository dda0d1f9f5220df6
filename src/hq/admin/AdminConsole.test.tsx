/*
 * Mounts the console through `atHeadquarters`, which lets a test open it at a query, replace
 * server answers, add faults and list the requests made. The tests cover who is let in, how
 * notices wait for one another, how the address picks the first section, and how counts are worked
 * out and read again. Figures are looked up by their label, and one without a value shows as '--'.
 */
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, expect, test, vi } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';

afterEach(() => vi.useRealTimers());

const figure = (label: string) => screen.getByText(label, { selector: 'dt' }).nextElementSibling?.textContent;
const menu = (label: string) => screen.getByText(label, { selector: 'nav button' });
const press = (label: string) => userEvent.click(screen.getByText(label, { selector: 'button' }));
const overview = () => screen.findByText('全盘运营概览');

test('whoever is no operator is turned away, and nothing is asked for them', async () => {
  const { signIn, openAdmin, requests } = await atHeadquarters();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  const { path } = openAdmin();
  expect(screen.getByRole('heading')).toHaveTextContent('仅限总部白名单访问');
  // Signed out, the visitor still meets the refusal; its button then leads to the login, with the
  // console as the place to return to.
  act(() => useAuthStore.getState().logout());
  await press('前往总部登录');
  expect(path()).toBe('/login?next=/admin/dashboard');
  expect(requests).toEqual([]);
});

test('the success of one decision waits until the failure of another has been read', async () => {
  const { answerWith, openAdmin, prompt, api } = await atHeadquarters();
  // Held open by hand, so that the decision begun first is answered last.
  const activated = Promise.withResolvers<object>();
  answerWith('/admin/suppliers/user-merchant-channels/operating-status', () => activated.promise);
  prompt.mockReturnValue('已核实');
  openAdmin('?section=cluster');
  const activate = await screen.findByText('启用正式权限');
  await userEvent.click(activate);
  // Added only after the activation was clicked, as the pattern covers that request's path too.
  api.faults.add({ method: 'POST', path: '/admin/**', fail: { status: 409, body: { message: '申请已撤回' } } });
  await press('授权');
  await screen.findByText('申请已撤回');
  activated.resolve({});
  // The button is enabled again once the success has been dealt with. Without this wait, the next
  // line might pass merely because the success had not arrived.
  await waitFor(() => expect(activate).toBeEnabled());
  expect(screen.getByRole('dialog')).toHaveTextContent('申请已撤回');
  await press('确定');
  expect(screen.getByRole('dialog')).toHaveTextContent('治理操作已完成');
});

test('the next operator finds nothing of what the one before was told', async () => {
  const { openAdmin, prompt } = await atHeadquarters();
  prompt.mockReturnValue('已核实');
  openAdmin('?section=cluster');
  await userEvent.click(await screen.findByText('启用正式权限'));
  await screen.findByRole('dialog');
  // The colleague is an operator too, so it isn't the refusal that hides the dialog: the new id
  // remounts the console with no notices.
  act(() => useAuthStore.getState().hydrateUser({ id: 'colleague', isHqOperator: true }));
  expect(screen.queryByRole('dialog')).toBeNull();
});

test.each([
  ['?section=cluster', '蜂巢与地域'],
  ['?section=USERS', '天眼大盘'],
])('%s opens %s; another section leaves the address alone', async (search, label) => {
  const { path } = (await atHeadquarters()).openAdmin(search);
  expect(menu(label)).toHaveAttribute('aria-current');
  await userEvent.click(menu('财务与分账'));
  await screen.findByText('该模块暂未进入本轮实现范围');
  // The section lives in state, so the address keeps the query it was opened with, even one that
  // names no section.
  expect(path()).toBe(`/admin/dashboard${search}`);
  await press('返回');
  expect(path()).toBe('/guest/me');
});

test('the badge counts the queue, the figures take the larger count, and one left out is no zero', async () => {
  const { answerWith, openAdmin } = await atHeadquarters();
  // The statistics count 1 application and the queue holds 2, so 2 is shown; the 9 videos stand,
  // as the queue brings none. `hostsCount: 0` appears as 0, while the counts left out appear as
  // '--'.
  answerWith('/admin/dashboard', () => ({ pendingApplications: 1, pendingVideos: 9, artistsCount: 4, hostsCount: 0 }));
  answerWith('/admin/review-queue', () => ({ applications: [{ id: 'a' }, { id: 'b' }] }));
  openAdmin();
  await screen.findByText('当前有 2 条待审身份申请、9 条待审内容，建议尽快进入审核队列处理。');
  expect(menu('审核队列')).toHaveTextContent('审核队列 2');
  expect(['注册用户', '艺人 / 严选 / Tavrin / 主理'].map(figure)).toEqual(['--', '4/--/0/--']);
});

test('figures that never came say so beside the queue that did; a failed reload keeps them', async () => {
  const { api, openAdmin, alert } = await atHeadquarters();
  // `once` uses the fault up at the next read, so the one after it succeeds without any clean-up.
  const failOnce = () => api.faults.add({ path: '/admin/dashboard', once: true, fail: { status: 500 } });
  failOnce();
  openAdmin();
  await screen.findByText(/运营数据未能读取/);
  // The 6 can only come from the queue, since the statistics failed.
  await waitFor(() => expect(['注册用户', '待审内容'].map(figure)).toEqual(['--', '6']));

  await press('重新读取');
  await waitFor(() => expect(figure('注册用户')).toMatch(/^\d+$/));
  failOnce();
  await press('刷新');
  await screen.findByText(/运营数据未能刷新/);
  expect(figure('注册用户')).toMatch(/^\d+$/);
  expect(alert).not.toHaveBeenCalled();
});

test('overview and queue are read every twelve seconds from entering them, and no other section is', async () => {
  // `setTimeout` stays real, because `readsAfter` needs it to let answers arrive.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { openAdmin, requests } = await atHeadquarters();
  // Returns all reads of the queue so far, not just those within `ms`.
  async function readsAfter(ms: number) {
    await act(async () => {
      vi.advanceTimersByTime(ms);
      await new Promise((resolve) => setTimeout(resolve));
    });
    return requests.filter((request) => request.endsWith('/admin/review-queue')).length;
  }
  openAdmin();
  await screen.findByText('总部待处理提醒');
  await waitFor(() => expect(menu('审核队列')).toHaveTextContent(/\d/));
  expect(await readsAfter(11_000)).toBe(1);
  await press('立即处理');
  // Now 22 seconds have passed since the console opened, yet only 11 since this section was
  // entered, so the count is still 1. The next second completes the twelve and makes it 2.
  expect(await readsAfter(11_000)).toBe(1);
  expect(await readsAfter(1000)).toBe(2);
  await userEvent.click(menu('财务与分账'));
  expect(await readsAfter(30_000)).toBe(2);
});

test('without a count of territories, the library that the cluster has read stands in', async () => {
  const { answerWith, openAdmin } = await atHeadquarters();
  // Zero doesn't win over a library already loaded: the one territory below makes the figure 1.
  answerWith('/admin/dashboard', () => ({ activeTerritories: 0 }));
  answerWith('/admin/territories', () => [{ code: '530700', name: '丽江' }]);
  openAdmin('?section=cluster');
  await screen.findByText('丽江');
  await userEvent.click(menu('天眼大盘'));
  await overview();
  expect(figure('地域库 / 待撮合')).toBe('1/0');
});
