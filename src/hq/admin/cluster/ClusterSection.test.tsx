/*
 * Exercises the governance queue and the pools on the real admin screen, and at the end the
 * readers on nearly empty records. Each decision is followed from its button through the prompt
 * for a reason to the request and the notice. The remaining screen tests cover what is said when a
 * read fails, is repeated or stays unanswered.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { readGovernanceQueue } from './operatingGovernance.ts';
import { readHost, readPrincipal } from './pools.ts';

/**
 * Labels such as 驳回 occur on several cards, so the button is sought inside the card that has the
 * title.
 */
const buttonOf = async (title: string, label: string) =>
  within((await screen.findByText(title, { selector: 'h4' })).closest('article') as HTMLElement).getByText(label);

const PRINCIPAL = '沈知远 · 主理人';
const CAPABILITY = '从江鼓楼歌队演艺有限公司 · 旅行／演出经营';
const TERRITORY = '苍山物产 · 云南 · 丽江市';
const TROUPE = '/admin/suppliers/user-gulou-troupe/capabilities/SUPPLIER_TRAVEL_PERFORMANCE';
const LIJIANG = '/admin/suppliers/user-supplier/territories/supplier-territory-lijiang';

test.each([
  [
    PRINCIPAL,
    '认定',
    '认定浙江 · 丽水市为主运营地域',
    '/admin/role-territories/role-territory-shen-zhiyuan/approve',
    {},
  ],
  [PRINCIPAL, '驳回', '驳回浙江 · 丽水市地域建议', '/admin/role-territories/role-territory-shen-zhiyuan/reject', {}],
  [CAPABILITY, '授权', '授权旅行／演出经营', `${TROUPE}/grant`, {}],
  [CAPABILITY, '驳回', '驳回旅行／演出经营申请', `${TROUPE}/reject`, {}],
  [TERRITORY, '认定', '认定供应商经营地域 云南 · 丽江市', `${LIJIANG}/approve`, {}],
  [TERRITORY, '驳回', '驳回供应商经营地域 云南 · 丽江市', `${LIJIANG}/reject`, {}],
  [
    '泸州云秀油纸伞有限公司',
    '启用正式权限',
    '结束迁移兼容并启用正式供应商权限',
    '/admin/suppliers/user-merchant-channels/operating-status',
    { operatingStatus: 'ACTIVE' },
  ],
])('%s: %s', async (title, label, question, path, payload) => {
  const { openAdmin, prompt, writes } = await atHeadquarters();
  openAdmin('?section=cluster');
  // The first answer is blank and must send nothing, which is why the button is pressed twice
  // below. The second is sent without its spaces.
  prompt.mockReturnValueOnce('  ').mockReturnValueOnce(' 已核实 ');
  await userEvent.click(await buttonOf(title, label));
  await userEvent.click(await buttonOf(title, label));
  await waitFor(() => expect(screen.queryByText(title, { selector: 'h4' })).toBeNull());
  expect(prompt.mock.lastCall?.[0]).toBe(
    `${question}\n\n该操作会写入治理审计，并立即改变新运营体系的认定状态。\n\n请输入处理原因：`,
  );
  // Exact equality shows that the two presses made one request in total.
  expect(writes()).toEqual([[path, { ...payload, reason: '已核实' }]]);
  expect(screen.getByRole('dialog')).toHaveTextContent(/已(认定|驳回|授权|启用)/);
});

test('a decision locks both buttons of its card, and a refusal is told', async () => {
  const { api, openAdmin, prompt } = await atHeadquarters();
  openAdmin('?section=cluster');
  prompt.mockReturnValue('已核实');
  api.faults.add({ method: 'POST', path: '/admin/**', fail: { status: 200, body: { success: false } } });
  // Both buttons are fetched beforehand so that nothing is awaited between the two clicks, and the
  // second one meets the lock.
  const [approve, reject] = [await buttonOf(PRINCIPAL, '认定'), await buttonOf(PRINCIPAL, '驳回')];
  approve.click();
  reject.click();
  // A locked button must not even ask for a reason.
  expect(prompt).toHaveBeenCalledOnce();
  await screen.findByText('治理操作失败，请稍后再试。');
});

test('whoever decides on a territory reads what was stated for it', async () => {
  const { openAdmin } = await atHeadquarters();
  openAdmin('?section=cluster');
  await screen.findByText('工作室与长期协作的村落都在松阳。');
  await screen.findByText('今年起在玉龙收松茸，已租下冷库。');
});

test('a list that fails says so among the others, and coming back reads all anew', async () => {
  const { api, openAdmin } = await atHeadquarters();
  api.faults.add({ path: '/admin/host-match-pool', once: true, fail: { status: 500 } });
  openAdmin('?section=cluster');
  await screen.findByText(/Tavrin待推送池未能读取/);
  await screen.findByText('村落：云上梯田蜂巢 · Tavrin 1/5');
  // A pool that could not be read has no number; 0 would say that nobody is waiting.
  expect(screen.getByText('Tavrin待推送池', { selector: 'dt' }).nextElementSibling).toHaveTextContent('--');
  // Leaves the section and returns. The fault struck only once, so the pool is read this time.
  await userEvent.click(screen.getByText('财务与分账'));
  await userEvent.click(screen.getByText('蜂巢与地域', { selector: 'button' }));
  await screen.findByText('段若溪');
});

test('an empty queue is not called empty while it is read anew', async () => {
  const { answerWith, openAdmin } = await atHeadquarters();
  answerWith('/admin/operating-governance/review-queue', () => ({}));
  openAdmin('?section=cluster');
  const line = await screen.findByText('当前没有待审核的地域或供应商权限申请');
  // A promise that never settles keeps the reload under way while the line is checked.
  answerWith('/admin/operating-governance/review-queue', () => new Promise(() => {}));
  await userEvent.click(screen.getByText('刷新'));
  // The same element is looked at again: its words change, but it stays in place.
  expect(line).toHaveTextContent('正在读取运营治理审核队列...');
});

test('entries without their facts still read', () => {
  const queue = readGovernanceQueue({ supplierCapabilities: [{}], supplierActivationReady: [{ companyName: '公司' }] });
  expect(Object.values(queue).flat()).toMatchObject([
    { title: '未命名供应商 · 待确认能力', status: 'PENDING', lines: ['无手机号 · 未填写申请说明'] },
    { title: '未命名供应商', lines: ['能力：--', '地域：--'] },
  ]);
  expect(readPrincipal({})).toMatchObject({ status: 'RECRUITING_HOSTS', standing: '村落：未建村 · Tavrin 0/5' });
  // The hosting capability is empty, so the dining one is shown in its place.
  expect(
    readHost({ hostProfile: { hostingCapability: '', diningCapability: '早饭', storyCapability: '古歌' } }),
  ).toMatchObject({ capability: '早饭', standing: '含在地饮食 · 含风土讲述' });
});
