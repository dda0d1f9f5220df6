/*
 * Drives the supplier workspace as a user would, against a local API whose records the tests can
 * read and alter. Most tests open the page on one product, press and type through shared controls,
 * then compare what the page tells with what the records hold. Faults added to the API make
 * answers fail, arrive bare or get lost. Assigning straight to a record stands for a change made
 * elsewhere, of which the open page has heard nothing. Waiting for a button to be enabled again
 * matters between steps, as a running request disables the buttons.
 */
import { cleanup, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { ORDER_ALERT_EVENT } from '#applications/orderAlert/orderAlerts.ts';
import { createLocalApi } from '#local-api/app.ts';
import { requirementsOf } from '#local-api/records/agreements/requirements.ts';
import { operatorsOf } from '#local-api/records/published/operators.ts';
import type { Version } from '#local-api/records/published/products.ts';
import { qualificationsOf } from '#local-api/records/suppliers/qualifications.ts';
import { controlsIn, inWorkspace } from '#testing/inWorkspace.tsx';

/**
 * Called without an argument, these search the whole page; the price test passes a single form
 * instead, because several forms there share their labels.
 */
const { button, field, press, tick, told, type } = controlsIn();

const JOURNEY = 'cangshan-indigo-journey';

/**
 * Returns the handle after opening, so a test gets at the records and sent writes of the very page
 * it sees. Tests that must add faults before the first read call inWorkspace themselves.
 */
async function opened(productId: string) {
  const workspace = await inWorkspace(productId);
  await workspace.open();
  return workspace;
}

// Two kinds of failure are set up, an answer of status 200 that reports no success and a plain
// 500. Neither may leave a text such as “尚未创建” standing, since that would pass off an unread list
// as an empty one.
test('what could not be read is neither empty nor undue, and is brought into view', async () => {
  const { api, open } = await inWorkspace();
  const scrolled = vi.spyOn(Element.prototype, 'scrollIntoView');
  api.faults.add({ path: '/supplier/**', fail: { status: 200, body: { success: false } } });
  api.faults.add({ path: '/agreements/**', fail: { status: 500 } });
  await open();
  expect(screen.getByRole('alert')).toHaveTextContent('读取供应商经营中台失败');
  // The contexts of the spy are the elements on which scrollIntoView was called, so this checks
  // what was scrolled to and not merely that something was.
  expect(scrolled.mock.contexts.at(-1)).toContainElement(screen.getByRole('alert'));
  expect(screen.queryAllByText(/尚未(创建|保存|上传|触发|进入)/)).toEqual([]);

  // With the faults gone, the same empty state is now true and has to appear, and the alert has to
  // go.
  api.faults.clear();
  press('刷新');
  await screen.findByText('尚未创建产品。点击上方“新建产品”开始。');
  expect(screen.queryByRole('alert')).toBeNull();
});

test('a slow refresh does not put back the state from before a write', async () => {
  const { api } = await opened('silver-bangle');
  // Keeps the real fetch, so that it can be put back once the one answer to be delayed has been
  // caught.
  const [answer, held] = [api.fetch, Promise.withResolvers<void>()];
  api.fetch = async (request) => {
    const response = await answer(request);
    if (!request.url.endsWith('/supplier/v2/products')) return response;
    // Putting the real fetch back here limits the delay to the first product list; the reads that
    // follow the copy go through at once. The held response was already answered, so it carries
    // the state from before the copy.
    api.fetch = answer;
    return held.promise.then(() => response);
  };
  press('刷新');
  // The swapped-back fetch is the sign that the old list has been taken. Pressing the copy button
  // earlier could let that list include the copy, and the test would prove nothing.
  await waitFor(() => expect(api.fetch).toBe(answer));
  press('复制为新草稿继续修改');
  await told('已复制为新草稿');
  held.resolve();
  // An absence can't be awaited, so the old status gets 300 ms to reappear, and the test passes
  // when the search for it fails.
  await expect(screen.findByText('未通过', {}, { timeout: 300 })).rejects.toThrow();
  expect(field('产品名称')).toHaveValue('鹤庆手打银镯');
});

test('the pressed button spins, and the success is told, while the page is still being read anew', async () => {
  const { api } = await opened('silver-bangle');
  const [answer, held] = [api.fetch, Promise.withResolvers<void>()];
  // Only reads wait for the release; the copy itself is a write and is answered immediately. That
  // separates the success of the action from the reading that follows it.
  api.fetch = (request) => (request.method === 'GET' ? held.promise.then(() => answer(request)) : answer(request));
  press('复制为新草稿继续修改');
  await screen.findByText('已复制为新草稿');
  expect(button('复制为新草稿继续修改')).toHaveAttribute('aria-busy', 'true');
  expect(button('预览产品页面')).toBeDisabled();
  held.resolve();
  await told('已复制为新草稿');
});

// The same product is checked twice without its qualifications, first with 7 problems, then with 4
// once the operator has a deferral. Both checks stop before anything is sent.
test('the check lists what is missing; an invited supplier may hand the documents in later', async () => {
  const { api, writes } = await opened('indigo-runner');
  qualificationsOf(api.world).clear();
  press('确认并提交审核');
  await screen.findByText(/提交前检查发现 7 项问题/);
  expect(screen.getByText('• 请先完成并提交经营许可／合规材料：营业执照')).toBeVisible();
  press('前往完善资质与账户');
  expect(screen.getByText('文创工艺品 · 经营许可与合规')).toBeVisible();

  // The deferral ends at 04:30 UTC, which the page shows as 12:30, eight hours ahead.
  Object.assign(operatorsOf(api.world).get('user-supplier') ?? {}, { deferUntil: '2099-03-01T04:30:00Z' });
  press('确认并提交审核');
  await screen.findByText(/提交前检查发现 4 项问题/);
  press('预览产品页面');
  await screen.findByText(/可在 2099\/03\/01 12:30 前先提交产品审核/);
  expect(writes()).toEqual([]);
});

test('a version is confirmed in its preview before it is handed in, which needs the category’s attachment', async () => {
  const { api, latest } = await opened('wooden-mask');
  // Emptying the array in place changes the records the API works with; a new array in a local
  // variable would not reach them.
  requirementsOf(api.world).length = 0;
  press('确认并提交审核');
  // Handing in an unconfirmed version opens the preview by itself, and the reason has to stand
  // inside it, where the supplier is now looking.
  expect(await within(await screen.findByLabelText('产品页面预览')).findByRole('alert')).toHaveTextContent(
    '请先查看消费者页面预览',
  );
  press('确认当前版本');
  await screen.findByText(/已确认当前预览/);
  // A second, untouched world supplies the requirements as they were before they were emptied
  // above.
  const signed = requirementsOf(createLocalApi().world);
  fireEvent.click(field('关闭预览'));
  await waitFor(() => expect(button('确认并提交审核')).toBeEnabled());
  press('确认并提交审核');
  await screen.findByText(/尚未完成本类目的一次性经营与履约附件/);
  // Confirming the preview was not enough: without the attachment the version keeps its earlier
  // status.
  expect(latest()?.status).toBe('CHANGES_REQUIRED');
  // Removes whatever the array holds and inserts the signed requirements into the same array, so
  // the next attempt finds them.
  requirementsOf(api.world).splice(0, Number.POSITIVE_INFINITY, ...signed);
  await waitFor(() => expect(button('确认并提交审核')).toBeEnabled());
  press('确认并提交审核');
  await told('产品版本已提交平台审核');
});

// The confirmation has to be for what was on the screen. A price changed underneath stops it and
// is shown first, so a second press confirms figures that have been seen.
test('a price that was saved since the preview was opened is shown before it is confirmed', async () => {
  const { latest, writes } = await opened('wooden-mask');
  press('预览产品页面');
  const preview = within(await screen.findByLabelText('产品页面预览'));
  const [offer] = latest()?.skus ?? [];
  if (!offer) throw new Error('Nothing is offered.');
  // The record changes while the preview still shows the earlier price. A settlement base of 1,100
  // cents has to appear as 15.40 afterwards.
  Object.assign(offer, { settlementBaseCents: 1_100 });
  await waitFor(() => expect(button('确认当前版本')).toBeEnabled());
  press('确认当前版本');
  expect(await preview.findByRole('alert')).toHaveTextContent('刚刚有了变化，这次操作没有提交');
  expect(preview.getAllByText(/15\.40/)[0]).toBeVisible();
  // Nothing was written and no content hash was set, so the refused press left no half-made
  // confirmation behind.
  expect([writes(), latest()?.contentHash]).toEqual([[], undefined]);

  // A change of stock alone does not hold up the confirmation, unlike the price above.
  Object.assign(offer, { inventory: 2 });
  await waitFor(() => expect(button('确认当前版本')).toBeEnabled());
  press('确认当前版本');
  await screen.findByText(/已确认当前预览/);
  expect(latest()?.contentHash).toBeTruthy();
});

test('an answer without a page is never shown as a preview without issues', async () => {
  const { api } = await opened('wooden-mask');
  // Claims success but carries no data, and applies to a single request, so the next try gets a
  // full answer.
  const bare = { once: true, fail: { status: 200, body: { success: true } } };
  api.faults.add({ path: '/supplier/v2/product-versions/*/preview', ...bare });
  press('预览产品页面');
  expect(await screen.findByRole('alert')).toHaveTextContent('读取产品页面预览失败');

  press('预览产品页面');
  await screen.findByLabelText('产品页面预览');
  await waitFor(() => expect(button('确认当前版本')).toBeEnabled());
  // For a write, the same bare answer is enough: the confirmation is told as done and the preview
  // closes. Only a read depends on the missing content.
  api.faults.add({ method: 'POST', path: '/supplier/**', ...bare });
  press('确认当前版本');
  await told('当前产品版本已确认');
  expect(screen.queryByLabelText('产品页面预览')).toBeNull();
});

// Runs each case twice. A lost answer to the first write must end in the same result as one that
// arrived, so the page can't rely on the answer alone to know that the step was done.
describe.each(['answered', 'lost'] as const)('when a step is %s', (answer) => {
  async function openedFor(id: string) {
    const workspace = await opened(id);
    if (answer === 'lost') workspace.api.faults.add({ method: 'POST', path: '/supplier/**', once: true, answer });
    return workspace;
  }

  // The last column lists the version statuses left in the records. Withdrawing leaves one draft,
  // revising a version that awaits publication puts a draft before the cancelled one, and for the
  // abandoned draft undefined means that no versions are found under that product any more.
  test.each([
    ['paper-flowers', '撤回并继续修改', '确认撤回', '审核申请已撤回', ['DRAFT']],
    [
      'roasting-pot',
      '继续修改内容（撤销待发布版本）',
      '确认并继续修改',
      '文创工艺品 · 编辑产品草稿',
      ['DRAFT', 'CANCELLED'],
    ],
    ['indigo-runner', '放弃当前草稿', '确认放弃草稿', '当前草稿已放弃', undefined],
  ])('%s: %s asks for a tick', async (id, start, confirm, result, statuses) => {
    const { products } = await openedFor(id);
    press(start);
    expect(button(confirm)).toBeDisabled();
    tick(/我已核对产品名称/);
    press(confirm);
    await screen.findByText(result);
    expect(screen.queryByText(confirm)).toBeNull();
    expect(products.get(id)?.versions.map(({ status }) => status)).toEqual(statuses);
  });

  // These steps add a draft and ask for no tick, so one press has to lead straight to an editor
  // that can be saved.
  test.each([
    ['silver-bangle', '复制为新草稿继续修改', '已复制为新草稿'],
    ['oiled-umbrella', '恢复上架：复制历史版本并重新核对', /当前治理申请：恢复上架 · 草稿 · 原因：供应商申请恢复上架/],
  ])('%s: %s opens a new draft at once', async (id, start, result) => {
    await openedFor(id);
    press(start);
    await screen.findByText(result);
    expect(button('保存草稿修改')).toBeVisible();
  });
});

// Unlike the steps above, a lost copy is not taken as done: no editor opens, the doubt is told,
// and the button comes back for a deliberate second press.
test('a copy opens at once; one whose answer was lost is in doubt, as a colleague may have made its like', async () => {
  const { api, products } = await opened('zharan');
  api.faults.add({ method: 'POST', path: '/supplier/**', once: true, answer: 'lost' });
  press('复制为新产品');
  await screen.findByText(/没有收到「周城扎染方巾」的处理结果/);
  expect(screen.queryByText('保存草稿修改')).toBeNull();
  await waitFor(() => expect(button('复制为新产品')).toBeEnabled());
  press('复制为新产品');
  await screen.findByText(/这是从“周城扎染方巾”复制的独立新产品草稿/);
  expect(products.size).toBe(3);
});

test('a refused pause is told in its dialog, which keeps what was entered until it is done', async () => {
  const { api, refuseNext } = await opened('zharan');
  press('班期、价格与更多操作');
  press('临时暂停整个产品销售');
  type('操作说明（选填）', '盘点');
  tick(/已核对产品和影响范围/);
  // The first attempt is refused with a message of its own, which has to reach the dialog without
  // clearing the note. The second loses its answer, yet the dialog closes once the product shows
  // as paused.
  refuseNext('POST', '稍后再试');
  press('确认并立即暂停');
  expect(await within(screen.getByLabelText('确认产品销售状态')).findByRole('alert')).toHaveTextContent('稍后再试');
  expect(field('操作说明（选填）')).toHaveValue('盘点');
  api.faults.add({ method: 'POST', path: '/supplier/**', once: true, answer: 'lost' });
  press('确认并立即暂停');
  await screen.findByText('产品暂停销售，页面保留');
  expect(screen.queryByLabelText('确认产品销售状态')).toBeNull();
});

test('a removal needs a reason and can be taken back; an older route is archived the same way', async () => {
  await opened('zharan');
  press('班期、价格与更多操作');
  press('申请正式下架（平台审核）');
  // Blanks alone don't count as a reason, so the button stays disabled until real text is typed.
  type('申请原因', '  ');
  expect(button('提交正式下架申请')).toBeDisabled();
  type('申请原因', '换季');
  press('提交正式下架申请');
  await told('产品治理申请已创建');
  expect(screen.getByText('当前治理申请：正式下架 · 待审核 · 原因：换季')).toBeVisible();
  expect(button('撤回治理申请')).toBeEnabled();

  press('申请删除（归档留档）');
  type('申请原因', '不再发团');
  press('提交永久归档申请');
  await screen.findByText(/^归档申请已提交，等待平台审核。/);
});

/**
 * Each departure test starts from the same journey and differs only in the maintenance area it
 * opens.
 */
async function firstDeparture(area: string) {
  const workspace = await opened(JOURNEY);
  press('班期、价格与更多操作');
  press(area);
  return workspace;
}

test('places change only as they were ticked, and a paused departure needs a new tick to resume', async () => {
  const { latest } = await firstDeparture('维护名额／暂停班期');
  // A total of 5 is less than the stock of a single offer, so the form objects at once, before any
  // tick or request.
  type('班期可预约总名额', '5');
  expect(screen.getByRole('alert')).toHaveTextContent('单个方案库存不能大于班期可预约总名额');
  type('班期可预约总名额', '11');
  tick(/已核对上述修改前后名额/);
  // The tick was given for 11 places. Typing 12 withdraws it, so that an agreement never covers
  // numbers that were not compared.
  type('班期可预约总名额', '12');
  expect(button('确认并立即更新名额')).toBeDisabled();
  tick(/已核对上述修改前后名额/);
  press('确认并立即更新名额');
  await told('班期销售信息已更新并留档');

  tick(/暂停后不再接受/);
  press('立即暂停本班期预约');
  await told('班期销售信息已更新并留档');
  // The tick that allowed the pause is used up by it and does not carry over to the resumption.
  expect(button('恢复本班期预约')).toBeDisabled();
  expect(latest()?.sessions[0]).toMatchObject({ capacity: 12, status: 'SUSPENDED' });
});

test('numbers that have changed since they were compared are not sent; what was typed waits for a new tick', async () => {
  const { latest, writes } = await firstDeparture('维护名额／暂停班期');
  const single = latest()?.skus[1];
  if (!single) throw new Error('The journey has lost its single room.');
  type('双人同住 · 每人库存', '9');
  tick(/已核对上述修改前后名额/);
  // Changes the stock of the single room after the comparison was ticked, so the numbers agreed to
  // are no longer the current ones.
  single.inventory = 0;
  press('确认并立即更新名额');
  await screen.findByText(/刚刚有了变化，这次操作没有提交/);
  // The typed 9 stays while the untouched single room follows the records to 0: only what was
  // entered here resists the new reading.
  await screen.findByText('修改后：总名额 10；双人同住 · 每人 9；一人一间 0');
  expect(writes()).toEqual([]);

  single.inventory = 1;
  // The order alert makes the page read anew without a press of the refresh button, and the single
  // room follows from 0 to 1. The tick still has to be given again.
  window.dispatchEvent(new Event(ORDER_ALERT_EVENT));
  await screen.findByText('修改后：总名额 10；双人同住 · 每人 9；一人一间 1');
  expect(button('确认并立即更新名额')).toBeDisabled();
  tick(/已核对上述修改前后名额/);
  press('确认并立即更新名额');
  await told('班期销售信息已更新并留档');
  expect(latest()?.skus.slice(0, 2)).toMatchObject([{ inventory: 9 }, { inventory: 1 }]);
});

test('a departure moves only into the future; what is typed outlasts a refresh and a look at another page', async () => {
  const { latest, open } = await firstDeparture('修改班期／预约日期');
  type('出发时间', '2020-01-01T08:00');
  expect(field('出发时间')).toHaveAccessibleDescription('新的出发时间必须晚于当前时间。');
  type('出发时间', '2099-01-01T08:00');
  type('结束时间', '');
  press('刷新');
  await waitFor(() => expect(button('刷新')).toHaveAttribute('aria-busy', 'false'));
  // Unmounts the page and opens it again, so the typed times have to be kept outside the mounted
  // components.
  cleanup();
  await open();
  press('班期、价格与更多操作');
  press('修改班期／预约日期');
  tick(/已核对上述修改前后时间/);
  press('确认并立即更新班期');
  await screen.findByText('新的班期与预约截止时间已生效并留档');
  // The field holds local time without a zone, so the expected start is converted in the same way.
  // The cleared end has to be stored as no end at all.
  expect(latest()?.sessions[0]).toMatchObject({
    startsAt: new Date('2099-01-01T08:00').toISOString(),
    endsAt: undefined,
  });
});

test('an open draft follows a price that is changed below it, and asks about one that was retyped', async () => {
  const { latest } = await firstDeparture('调整价格（无需重新审核）');
  press('修改内容／新增班期（重新审核）');
  await told('产品治理申请已创建');
  // Retypes only the second offer in the open draft; the first remains as it was read and can
  // therefore follow later changes.
  type('供应商结算底价（元）', '999', 1);
  for (const index of [0, 1]) {
    // The draft editor and the price forms are on the page together, so the controls are limited
    // to the form of the current field, where the tick and button belong to that price.
    const form = controlsIn(field('新供应商结算底价（元）', index).form ?? undefined);
    form.type('新供应商结算底价（元）', '250');
    form.tick(/已核对上述修改前后价格/);
    form.press('确认并立即生效');
    await told('新价格已生效并留档');
  }
  // Accepting the question lets the typed price win. Only the second offer is asked about: the
  // first silently becomes 250 yuan, or 25,000 cents, while the second is saved as 999 yuan, or
  // 99,900 cents.
  const confirm = vi.spyOn(window, 'confirm').mockReturnValue(true);
  press('保存草稿修改');
  await told('产品草稿已保存');
  const question = /：现为“一人一间 250 元、库存 2”，填写的是“一人一间 999 元、库存 2”/;
  expect(confirm).toHaveBeenCalledWith(expect.stringMatching(question));
  expect(latest()?.skus.slice(0, 2)).toMatchObject([{ settlementBaseCents: 25_000 }, { settlementBaseCents: 99_900 }]);
});

/** As another window would. */
function saveElsewhere(version: Version | undefined, changed: Partial<Version>) {
  // Writes past the API, so no request is counted and the open page keeps comparing against what
  // it read before.
  if (version) Object.assign(version, changed);
}

test('a draft that was saved in another window keeps what is not typed here, and asks about the rest', async () => {
  const { latest } = await opened('indigo-runner');
  press('编辑草稿');
  type('售后说明', '包退');
  // Neither field was typed here, so both have to survive the save without a question, next to the
  // after-sales text that was.
  saveElsewhere(latest(), { title: '蓝桌旗', subtitle: '一条蓝' });
  press('保存草稿修改');
  await told('产品草稿已保存');
  expect(latest()).toMatchObject({ title: '蓝桌旗', subtitle: '一条蓝', policies: { afterSales: '包退' } });

  press('编辑草稿');
  type('产品副标题', '两米蓝');
  saveElsewhere(latest(), { subtitle: '三米蓝' });
  // The first answer declines, which has to leave the save unsent and the typed text in place; the
  // second accepts, and “两米蓝” replaces “三米蓝”.
  const confirm = vi.spyOn(window, 'confirm').mockReturnValueOnce(false).mockReturnValueOnce(true);
  press('保存草稿修改');
  await screen.findByText(/^没有提交/);
  expect(confirm).toHaveBeenCalledWith(expect.stringContaining('产品副标题：现为“三米蓝”，填写的是“两米蓝”'));
  await waitFor(() => expect(button('保存草稿修改')).toBeEnabled());
  press('保存草稿修改');
  await told('产品草稿已保存');
  expect(latest()).toMatchObject({ title: '蓝桌旗', subtitle: '两米蓝' });
});

test('a price that was raised in another window is not put back by a change of the stock beside it', async () => {
  const { latest } = await opened('indigo-runner');
  press('编辑草稿');
  type('库存／名额', '5');
  // Price and stock belong to the same offer, yet are merged apart: the save takes the typed stock
  // of 5 and leaves the new price of 18,200 cents alone. With no field changed on both sides, no
  // question is due.
  Object.assign(latest()?.skus[0] ?? {}, { settlementBaseCents: 18_200 });
  const confirm = vi.spyOn(window, 'confirm');
  press('保存草稿修改');
  await told('产品草稿已保存');
  expect(latest()?.skus[0]).toMatchObject({ inventory: 5, settlementBaseCents: 18_200 });
  expect(confirm).not.toHaveBeenCalled();
});

test('what the platform asks for stands on the product, and in the editor of its next draft', async () => {
  await opened('silver-bangle');
  const note = screen.getByText(/^审核意见：/).textContent ?? '';
  press('复制为新草稿继续修改');
  await told('已复制为新草稿');
  // One note stands on the product and one in the editor of the copy, so the request stays in
  // sight while it is being worked on.
  expect(screen.getAllByText(note)).toHaveLength(2);
});

test('a licence that has expired is named where it stops the sale, whatever older one there is', async () => {
  const { api } = await opened('gantong-tea');
  expect(screen.getByText('销售开放')).toBeVisible();
  const held = [...qualificationsOf(api.world).values()].find(
    ({ supplierId, qualificationType }) =>
      supplierId === 'user-supplier' && qualificationType === 'FOOD_PRODUCTION_LICENSE',
  );
  // The expired copy is added beside the licence already held, which stays as it was. The sale has
  // to stop all the same.
  if (held) qualificationsOf(api.world).set('renewal', { ...held, id: 'renewal', expiresAt: '2020-01-01' });
  press('刷新');
  await screen.findByText('许可恢复有效前暂停接单');
  expect(screen.getByText('食品生产许可证已到期')).toBeVisible();
  expect(screen.getByText('在“资质与账户”更新食品生产许可证')).toBeVisible();
});

test('a new specification takes no code, and so no price and no sold pieces, of one that was removed', async () => {
  const { latest } = await opened('zharan');
  press('班期、价格与更多操作');
  press('修改内容／新增班期（重新审核）');
  await told('产品治理申请已创建');
  // Removes the third of the specifications; the one added next takes its place in the form, hence
  // the index 2 again below.
  fireEvent.click(screen.getAllByText('移除方案')[2] as HTMLElement);
  press('增加规格');
  type('名称', '四条礼盒装', 2);
  press('保存草稿修改');
  await told('产品草稿已保存');
  // The new entry gets SKU-4 although SKU-3 is free by now. Reusing it would tie the new
  // specification to the price and sales of the removed one.
  expect(latest()?.skus.map(({ skuCode }) => skuCode)).toEqual(['SKU-1', 'SKU-2', 'SKU-4']);
});

test('a draft is not handed in without what is typed in its editor, which closes when it is given up', async () => {
  const { writes } = await opened('wooden-mask');
  press('编辑草稿');
  type('产品名称', '木雕面具');
  // The typed name exists only in the editor, so handing in now would submit the stored version
  // without it. The page asks for a save first and sends nothing.
  press('确认并提交审核');
  await screen.findByText('请先保存草稿修改');
  expect(writes()).toEqual([]);
  press('放弃当前草稿');
  tick(/我已核对产品名称/);
  press('确认放弃草稿');
  await told('当前草稿已放弃');
  // Giving up the draft also has to close its editor, as the typed name has no draft left to be
  // saved to.
  expect(screen.queryByLabelText('产品名称')).toBeNull();
});
