/*
 * Drives the supplier's workbench through leaving and coming back, and checks both what the draft
 * store then holds and whether the page asks about it. A fresh desk is opened before each test;
 * leaveDraft types into a form, comeBack unmounts the page and opens it again, and stored reads
 * the signed-in user's entry. Faults set on the desk's API delay, lose or refuse answers, so that
 * saves can end after the page that began them. An entry that outlives its save would show up here
 * as a second listing or a needless question.
 */
import { cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS } from '#local-api/demoAccounts.ts';
import { listingDraftKey, listingDraftStore } from '#records/drafts/draftStores.ts';
import { atWorkbench, enter, field, poolCard } from '#testing/listingWorkbench.ts';
import { withIndexedStorage } from '#testing/withIndexedStorage.ts';

withIndexedStorage();

let desk: Awaited<ReturnType<typeof atWorkbench>>;
beforeEach(async () => {
  desk = await atWorkbench('migratingSupplier');
});

/**
 * The user id is looked up at each call, so after desk.signIn this reads the entry of the account
 * that is signed in then.
 */
const stored = () => listingDraftStore.read(listingDraftKey(useAuthStore.getState().user?.id ?? ''));

/** Leaves the console, without waiting for any pause, and comes back. */
async function comeBack(search = '?tab=products') {
  // Unmounting runs the cleanup of the hook's effects, which flushes the pending write, so the 500
  // ms pause needn't pass.
  cleanup();
  await desk.open(search);
  await stored();
}

async function leaveDraft(search?: string, label = '售价', value = '88') {
  await desk.open(search);
  await stored();
  enter(label, value);
}

test('a price alone is a draft; Escape leaves its question open, and once restored it comes back unasked', async () => {
  await leaveDraft();
  await comeBack();
  await screen.findByText(/草稿「未命名商品」/);
  fireEvent.keyDown(window, { key: 'Escape' });
  await desk.press('恢复草稿');
  await waitFor(() => expect(field('售价')).toHaveValue('88'));

  // Restoring stored the draft with recoveryDecision 'RESTORE', which is why this second return
  // applies it without a question.
  await comeBack();
  await waitFor(() => expect(field('售价')).toHaveValue('88'));
  expect(screen.queryByText('恢复草稿')).toBeNull();

  await desk.press('保存草稿');
  cleanup();
  expect(await stored()).toBeNull();
});

test('a listing whose save outlasts the visit is no draft on the next one', async () => {
  await leaveDraft(undefined, '商品名称', '苍山蜂蜜');
  // The delay keeps the POST unanswered while the page is unmounted. The next page's claim waits
  // for a save that is under way before it takes the lock, so the entry isn't read and offered
  // while that save may still end it.
  desk.api.faults.add({ path: '/supplier/products', method: 'POST', delay: 300, once: true });
  fireEvent.click(screen.getByText('保存草稿'));
  await comeBack();
  await waitFor(() => expect(desk.writes()).toHaveLength(1));
  await waitFor(async () => expect(await stored()).toBeNull());
  expect(screen.queryByText('恢复草稿')).toBeNull();
});

test('a draft is asked about at the workbench only, and left alone while another tab has it', async () => {
  await leaveDraft(undefined, '商品名称', '苍山蜂蜜');
  // Calling hold with null is how the browser says that the lock is taken, so takeLock resolves
  // with null. The page then counts the draft as another tab's and opens without a question. The
  // property has to be configurable, or deleteProperty couldn't remove it again.
  const locks = { request: async (_: string, __: object, hold: (lock: null) => unknown) => hold(null) };
  Object.defineProperty(navigator, 'locks', { value: locks, configurable: true });
  onTestFinished(() => void Reflect.deleteProperty(navigator, 'locks'));
  cleanup();
  await desk.open('?tab=orders', '订单履约');
  await desk.press('产品与服务');
  await screen.findByText('商品名称');
  await desk.press('清空');
  enter('商品名称', '漾濞核桃');

  Reflect.deleteProperty(navigator, 'locks');
  // The focus makes the page claim again, now without the fake lock. The form holds 漾濞核桃 while the
  // entry holds 苍山蜂蜜 of another form, so claim hands the lock back and leaves both as they are.
  window.dispatchEvent(new Event('focus'));
  await new Promise((resolve) => setTimeout(resolve, 200));
  cleanup();
  await desk.open('?tab=orders', '订单履约');
  await stored();
  expect(screen.queryByText('恢复草稿')).toBeNull();
  await desk.press('产品与服务');
  expect(field('商品名称')).toHaveValue('漾濞核桃');
  // With the form emptied nothing is left to protect, so the claim on the next focus succeeds and
  // the waiting draft is offered.
  await desk.press('清空');
  window.dispatchEvent(new Event('focus'));
  await screen.findByText(/草稿「苍山蜂蜜」/);
});

test('the question stays until the device has taken the answer', async () => {
  await leaveDraft();
  await comeBack();
  await screen.findByText('恢复草稿');
  // A clear that resolves with false stands for a device that didn't take the answer. Only the
  // first call is replaced; the second press reaches the real store.
  vi.spyOn(listingDraftStore, 'clear').mockResolvedValueOnce(false);
  await desk.press('不恢复并清除');
  expect(await stored()).not.toBeNull();
  await desk.press('不恢复并清除');
  await waitFor(() => expect(screen.queryByText('恢复草稿')).toBeNull());
  expect(await stored()).toBeNull();
});

test('a form that holds only what is built in leaves the draft of another kind alone', async () => {
  await leaveDraft(undefined, '商品名称', '苍山蜂蜜');
  // The stored draft is of another kind and has no performance content, so it isn't offered at
  // this address. The built-in performance template isn't the supplier's work, so following this
  // form neither overwrites nor clears the entry.
  await comeBack('?kind=performance');
  await waitFor(() => expect(field('商品类型')).toHaveValue('PERFORMANCE'));
  await comeBack();
  await screen.findByText(/草稿「苍山蜂蜜」/);
});

test('the example show does not name a draft, and the kind in the address does not undo its restoring', async () => {
  await desk.open('?kind=performance');
  await waitFor(() => expect(field('商品类型')).toHaveValue('PERFORMANCE'));
  // The note is the only thing typed. The form's name is still the example show's title, which
  // draftName passes over, hence 未命名商品 in the question.
  enter('填写给平台的说明', '下周首演');
  await comeBack('?tab=products&kind=performance');
  await screen.findByText(/草稿「未命名商品」/);
  await desk.press('恢复草稿');
  await waitFor(() => expect(screen.queryByText('恢复草稿')).toBeNull());
  expect(field('填写给平台的说明')).toHaveValue('下周首演');
});

// One address names the listing that is being edited, the other only asks for a kind. Neither may
// replace the restored edit, whose single change is the price of 52.
test.each(['?productId=goods-diaomei', '?kind=commodity'])('a restored edit stays one at %s', async (search) => {
  await desk.signIn(DEMO_ACCOUNTS.supplier.phone, 'demo-2026');
  await desk.open('?productId=goods-diaomei');
  enter('售价', '52');
  cleanup();
  await desk.open(`${search}&tab=products`);
  await screen.findByText(/草稿「洱源雕梅」/);
  await desk.press('恢复草稿');
  await screen.findByText('正在修改：洱源雕梅');
  expect(field('售价')).toHaveValue('52');
  expect(screen.getByText('识别到 1 项变更')).toBeVisible();
});

test('a link to a listing opens that one, not the copy being made of it, after asking', async () => {
  await desk.signIn(DEMO_ACCOUNTS.supplier.phone, 'demo-2026');
  await desk.open();
  await desk.press('复用为新建', poolCard('洱源雕梅'));
  enter('商品名称', '雕梅礼盒');
  await comeBack('?tab=products&productId=goods-diaomei');
  await screen.findByText(/草稿「雕梅礼盒」/);
  await desk.press('恢复草稿');
  await screen.findByText('正在修改：洱源雕梅');
  // The restored copy is unsaved work, so opening the listing that the address names has to ask
  // before overwriting it.
  expect(window.confirm).toHaveBeenCalledWith(expect.stringContaining('继续将覆盖'));
});

test.each(['during', 'after'])(
  'who comes back %s a submission that is refused makes no second listing',
  async (time) => {
    await leaveDraft(undefined, '商品名称', '没有价格');
    // The test decides when the answer arrives: after the second page has opened ("during"), or
    // while no page is open ("after").
    const answer = Promise.withResolvers<void>();
    desk.api.faults.add({ path: '/supplier/products', method: 'POST', once: true, delay: answer.promise });
    fireEvent.click(screen.getByText('提交平台审核'));
    cleanup();
    if (time === 'during') {
      await desk.open();
      expect(field('商品名称')).toHaveValue('没有价格');
      // The submission of the page that was left still runs, so the form shows its work but stays
      // locked until the answer is in.
      expect(field('商品名称')).toBeDisabled();
      answer.resolve();
      await waitFor(() => expect(field('商品名称')).toBeEnabled());
    } else {
      answer.resolve();
      // No page is mounted at this point, yet the id of the stored listing must still reach the
      // draft; otherwise the restored form would create the listing anew.
      await waitFor(async () => expect(await stored()).toMatchObject({ editingId: expect.any(String) }));
      await waitFor(() => expect(desk.alerts).toHaveLength(1));
      await desk.open();
      await desk.press('恢复草稿');
    }
    enter('规格名称', '500g');
    enter('售价', '88');
    await desk.press('提交平台审核');
    // Four writes over both attempts but a single article: the second attempt carries on with the
    // listing that the first one had stored.
    expect(desk.writes()).toHaveLength(4);
    expect(document.querySelectorAll('article[aria-label="没有价格"]')).toHaveLength(1);
    expect(await stored()).toBeNull();
  },
);

test('who comes back after a save that was never answered makes no second listing', async () => {
  await leaveDraft(undefined, '商品名称', '苍山蜂蜜');
  desk.api.faults.add({ path: '/supplier/products', method: 'POST', once: true, answer: 'lost' });
  // The POST's answer is lost and the next GET fails with 503, so this visit can't learn whether
  // the listing exists. The save on the next visit has to cope with that without making a
  // duplicate.
  desk.api.faults.add({ path: '/supplier/products', method: 'GET', once: true, fail: { status: 503 } });
  await desk.press('保存草稿');
  expect(desk.alerts).toEqual([expect.stringContaining('没有收到')]);
  cleanup();
  await desk.open();
  await desk.press('保存草稿');
  expect(document.querySelectorAll('article[aria-label="苍山蜂蜜"]')).toHaveLength(1);
  expect(field('商品名称')).toHaveValue('');
  expect(await stored()).toBeNull();
});

test('the draft of a listing whose submission failed knows that it is stored', async () => {
  await leaveDraft(undefined, '商品名称', '没有价格');
  await desk.press('提交平台审核');
  // An id together with a mode other than EDIT counts as draft content by itself, even where the
  // form has no unsaved work.
  expect(await stored()).toMatchObject({ editingId: expect.any(String), productWorkbenchMode: 'CREATE' });
});
