/*
 * Drives the product editor inside the whole workspace, by labels and buttons, and checks what the
 * supplier sees and what gets stored. `inEditor` opens a new draft and holds picture optimising
 * back, so a test decides when pictures are ready. Leaving the page is played by `cleanup`, which
 * unmounts everything, and coming back by `open`; texts and running saves have to outlive the
 * components for these tests to pass. Lost, late or refused answers are set up through
 * `api.faults` before the button is pressed.
 */
import { act, cleanup, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { forgetAllTyped, holdsTyped } from '#core/session/useTyped.ts';
import { WordedError } from '#core/WordedError.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { emptyVersionDraft } from '#supplier/workspace/draft/versionDraft.ts';
import { buildVersionPayload } from '#supplier/workspace/draft/versionPayload.ts';
import { ProductImageOptimizer } from '#supplier/workspace/pictures/productImageOptimizer.ts';
import { loadSupplierProducts } from '#supplier/workspace/products/supplierProduct.ts';
import { controlsIn, inWorkspace } from '#testing/inWorkspace.tsx';

// Vitest hoists this above the imports, so the editor gets the mock as well; `inEditor` then gives
// it its behaviour.
vi.mock('#supplier/workspace/pictures/productImageOptimizer.ts');

const { button, field, pick, press, told, type } = controlsIn();

/**
 * Empty files will do, since the mocked optimiser reads nothing but the name.
 */
const photos = (...names: string[]) => names.map((name) => new File([], name));

/** Its pictures are being optimised until `finishPictures` is called; a GIF then fails. */
async function inEditor(...productIds: string[]) {
  // One promise serves all pictures of a test: once it is resolved, pictures picked later no
  // longer wait.
  const optimised = Promise.withResolvers<void>();
  vi.mocked(ProductImageOptimizer).mockImplementation(async ({ name } = new File([], '')) => {
    await optimised.promise;
    if (name.endsWith('.gif')) throw new WordedError('不接受 GIF');
    const sizes = { sourceWidth: 1, sourceHeight: 1, width: 1, height: 1, sourceBytes: 1, normalizedBytes: 1 };
    return { url: 'data:image/webp;base64,AAAA', name, ...sizes };
  });
  const workspace = await inWorkspace(...productIds);
  await workspace.open();
  press('新建产品');
  // Resolving inside `act` lets the state updates that follow reach the screen before the test
  // goes on.
  return { ...workspace, finishPictures: () => act(async () => optimised.resolve()) };
}

// The text of the third day is hidden when the duration is emptied, not lost: it shows again once
// the excessive duration falls back on the stored days. With a duration of 2 it stays out of what
// is sent.
test('the days of a journey outlast the typing of its duration; only those within it are sent', async () => {
  const { latest } = await inEditor();
  type('当日标题', '拆线', 2);
  type('行程天数', '');
  type('当日标题', '到周城');
  expect(screen.getAllByLabelText('当日标题')).toHaveLength(1);

  type('行程天数', '3000000');
  expect(screen.getAllByLabelText('当日标题')).toHaveLength(3);
  expect(field('当日标题', 2)).toHaveValue('拆线');
  expect(field('行程天数')).toHaveAccessibleDescription('行程天数不能超过 365 天。');

  type('行程天数', '2');
  press('保存产品草稿');
  await screen.findByText('产品草稿已创建');
  expect(latest()?.facts.itinerary).toMatchObject([{ title: '到周城' }, { title: '' }]);
});

// Equal times already count as an error, while an empty deadline is accepted.
test('a deadline that is not before the start blocks saving', async () => {
  await inEditor();
  type('开始时间', '2031-05-01T08:00');
  type('预约截止', '2031-05-01T08:00');
  expect(screen.getByText(/当前有 1 个班期／场次时间错误/)).toBeVisible();
  expect(button('保存产品草稿')).toBeDisabled();
  type('预约截止', '');
  expect(button('保存产品草稿')).toBeEnabled();
});

test('the draft outlasts its own category, the other tab and a refused save', async () => {
  const { refuseNext } = await inEditor();
  type('产品名称', '染一匹蓝');
  // The first press names the category that is already open and must not start it afresh; the
  // other two leave the tab and return to it.
  for (const text of ['境内旅行', '资质与账户', '产品管理']) press(text);
  refuseNext('POST', '名称已被占用');
  press('保存产品草稿');
  expect(await screen.findByRole('alert')).toHaveTextContent('名称已被占用');
  expect(field('产品名称')).toHaveValue('染一匹蓝');
  expect(field('产品名称')).toBeEnabled();
});

// The new product keeps a text for each category, and the stored draft has one of its own. The
// test moves between them to show that none overwrites another.
test('what is half-written waits while another category, draft or page is looked at, until it is saved', async () => {
  const { open } = await inEditor('indigo-runner');
  type('产品名称', '染一匹蓝');
  press('民宿');
  expect(field('产品名称')).toHaveValue('');
  press('境内旅行');
  expect(field('产品名称')).toHaveValue('染一匹蓝');

  press('编辑草稿');
  expect(field('产品名称')).not.toHaveValue('染一匹蓝');
  type('产品名称', '扎染长桌旗');
  press('编辑草稿');
  expect(field('产品名称')).toHaveValue('扎染长桌旗');
  press('境内旅行');
  expect(field('产品名称')).toHaveValue('染一匹蓝');
  cleanup();
  await open();
  // Submitting is refused while the stored draft has unsaved changes, even though its editor is
  // not open after the return.
  press('确认并提交审核');
  await screen.findByText('请先保存草稿修改');
  press('编辑草稿');
  expect(field('产品名称')).toHaveValue('扎染长桌旗');
  press('保存草稿修改');
  await told('产品草稿已保存');

  // Saving the stored draft must leave the unsaved new product untouched; that one is emptied by
  // its own save.
  press('境内旅行');
  press('新建产品');
  expect(field('产品名称')).toHaveValue('染一匹蓝');
  press('保存产品草稿');
  await screen.findByText('产品草稿已创建');
  press('新建产品');
  expect(field('产品名称')).toHaveValue('');
});

test('a product whose making was never answered is not made again, but brought up to date', async () => {
  const { api, products, latest } = await inEditor();
  type('产品名称', '染一匹蓝');
  // The product is made but its answer never arrives, and the failing GET keeps the editor from
  // looking up whether it exists.
  api.faults.add({ method: 'POST', path: '/supplier/v2/products', once: true, answer: 'lost' });
  api.faults.add({ method: 'GET', path: '/supplier/v2/products', fail: { status: 503 } });
  press('保存产品草稿');
  await waitFor(() => expect(button('保存产品草稿')).toBeEnabled());
  expect(screen.queryByText('产品草稿已创建')).toBeNull();

  api.faults.clear();
  // The title changes before the second try, so finding one product with the new title proves an
  // update instead of a second creation.
  type('产品名称', '再染一匹');
  press('保存产品草稿');
  await screen.findByText('产品草稿已创建');
  expect(products.size).toBe(1);
  expect(latest()?.title).toBe('再染一匹');
});

test('a product that a colleague has made of the same name is not taken for one that was never made', async () => {
  const { api } = await inEditor();
  type('产品名称', '染一匹蓝');
  // Posted past the editor, with the same title but a story that the editor's draft lacks.
  // Comparing titles alone would mistake it for the supplier's own product.
  const colleagues = { ...emptyVersionDraft('TRAVEL_DOMESTIC'), title: '染一匹蓝', story: '先采蓝草' };
  await apiClient.post('/supplier/v2/products', buildVersionPayload(colleagues));
  // Here the request truly fails, so the colleague's product must remain the sole one and the
  // supplier must be told.
  api.faults.add({ method: 'POST', path: '/supplier/v2/products', once: true, fail: { status: 503 } });
  press('保存产品草稿');
  expect(await screen.findByRole('alert')).toHaveTextContent('没有收到');
  expect(await loadSupplierProducts()).toMatchObject([{ versions: [{ narrative: [{ body: '先采蓝草' }] }] }]);
});

// Covers two cases: a lost answer whose result can be looked up straight away, and one where the
// lookup fails as well, so that the next save has to recognise the earlier one as its own.
test('a save whose answer was lost is found, and never taken for somebody else’s', async () => {
  const { api, finishPictures, latest } = await inEditor();
  type('产品名称', '染一匹蓝');
  press('保存产品草稿');
  await told('产品草稿已创建');
  // Resolved before anything is picked, so the pictures chosen below are ready without a further
  // call.
  await finishPictures();
  const lost = { method: 'PATCH', path: '/supplier/**', once: true, answer: 'lost' } as const;

  press('编辑草稿');
  pick('首图', ...photos('首.jpg'));
  type('名称', '双人');
  api.faults.add(lost);
  press('保存草稿修改');
  await told('产品草稿已保存');

  press('编辑草稿');
  pick(/补充旅行图片/, ...photos('a.jpg'));
  const answer = api.fetch;
  // The GET fault is added only when a PATCH goes out. Reads before the save still work, while the
  // lookup after it fails.
  api.fetch = (request) => {
    if (request.method === 'PATCH') api.faults.add({ method: 'GET', path: '/supplier/**', fail: { status: 503 } });
    return answer(request);
  };
  api.faults.add(lost);
  press('保存草稿修改');
  await screen.findByText(/请核对|没有收到/);
  await waitFor(() => expect(button('保存草稿修改')).toBeEnabled());
  api.fetch = answer;
  api.faults.clear();
  // A question here would mean that the editor took its own unanswered save for a change by
  // somebody else.
  const confirm = vi.spyOn(window, 'confirm');
  type('图片短说明', '早市');
  press('保存草稿修改');
  await told('产品草稿已保存');
  expect(confirm).not.toHaveBeenCalled();
  expect(latest()?.media).toMatchObject([{}, { metadata: { caption: '早市' } }]);
});

test('half-written drafts wait while their supplier looks at another page and has to sign in again there', async () => {
  const { open, signIn } = await inEditor('indigo-runner');
  cleanup();
  await open();
  expect(screen.queryByLabelText('产品名称')).toBeNull();
  press('新建产品');
  type('产品名称', '染一匹蓝');
  press('编辑草稿');
  type('产品名称', '扎染长桌旗');
  // `dispatchEvent` returns false when a listener called `preventDefault`, which is how a page
  // asks before it is reloaded; hence the negation.
  const asksBeforeReload = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  expect(asksBeforeReload()).toBe(true);

  cleanup();
  expect(asksBeforeReload()).toBe(true);
  // Signing out keeps the drafts. While the traveller is signed in they cause no question, yet
  // they are not dropped, as the supplier finds both again afterwards.
  useAuthStore.getState().logout();
  expect(asksBeforeReload()).toBe(true);
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  expect(asksBeforeReload()).toBe(false);
  useAuthStore.getState().logout();
  await signIn(DEMO_ACCOUNTS.supplier.phone, DEMO_PASSWORD);
  await open();
  expect(field('产品名称')).toHaveValue('扎染长桌旗');
  press('境内旅行');
  expect(field('产品名称')).toHaveValue('染一匹蓝');

  cleanup();
  // Forgetting the typed texts also ends the question before a reload, and no form opens on
  // return.
  forgetAllTyped();
  expect(asksBeforeReload()).toBe(false);
  await open();
  expect(screen.queryByLabelText('产品名称')).toBeNull();
});

test('who comes back after a save reads that it is done, and finds no form', async () => {
  const { api, open } = await inEditor();
  type('产品名称', '染一匹蓝');
  // The answer is held until this promise resolves, so the page can be left while the save is
  // under way.
  const answer = Promise.withResolvers<void>();
  api.faults.add({ method: 'POST', path: '/supplier/**', delay: answer.promise });
  press('保存产品草稿');
  cleanup();
  answer.resolve();
  // Waiting for the stored product makes sure that the return happens after the save and not
  // during it.
  await waitFor(async () => expect(await loadSupplierProducts()).toHaveLength(1));
  await open();
  expect(screen.queryByLabelText('产品名称')).toBeNull();
  expect(screen.getByText('产品草稿已创建')).toBeVisible();
  // The message is shown for one visit; a second return no longer finds it.
  cleanup();
  await open();
  expect(screen.queryByText('产品草稿已创建')).toBeNull();
});

// Unlike the test before, the return comes while the answer is still held. The form is back with
// its text but locked, so the save cannot be started twice.
test('who comes back during a save finds it under way, and makes no second product', async () => {
  const { api, open, products } = await inEditor();
  type('产品名称', '染一匹蓝');
  const answer = Promise.withResolvers<void>();
  api.faults.add({ method: 'POST', path: '/supplier/**', delay: answer.promise });
  press('保存产品草稿');
  cleanup();
  await open();
  expect(field('产品名称')).toHaveValue('染一匹蓝');
  expect(field('产品名称')).toBeDisabled();
  expect(button('保存产品草稿')).toBeDisabled();
  answer.resolve();
  await screen.findByText('产品草稿已创建');
  expect(screen.queryByLabelText('产品名称')).toBeNull();
  await screen.findByText('染一匹蓝');
  expect(products.size).toBe(1);
});

// The page that began the save is gone, so the reason comes through `window.alert`, exactly once,
// and the text stays for another try.
test('who comes back during a save that is refused reads why', async () => {
  const { api, open } = await inEditor();
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  type('产品名称', '染一匹蓝');
  const answer = Promise.withResolvers<void>();
  const fail = { status: 422, body: { success: false, message: '规格编码重复' } };
  api.faults.add({ method: 'POST', path: '/supplier/**', delay: answer.promise, fail });
  press('保存产品草稿');
  cleanup();
  await open();
  answer.resolve();
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('规格编码重复')));
  expect(field('产品名称')).toHaveValue('染一匹蓝');
});

test('an editor asks before it closes on a text to which no button would lead back', async () => {
  const { products } = await inEditor('indigo-runner');
  press('编辑草稿');
  type('产品名称', '扎染长桌旗');
  // With the product gone from the store, no button could lead back to this text, so closing has
  // to ask. The first answer is no and keeps the editor open; the second lets the text go.
  products.clear();
  press('保存草稿修改');
  await told('产品版本不存在');
  const confirm = vi.spyOn(window, 'confirm').mockReturnValueOnce(false).mockReturnValueOnce(true);
  press('关闭编辑区');
  expect(field('产品名称')).toHaveValue('扎染长桌旗');
  press('关闭编辑区');
  expect(confirm).toHaveBeenCalledTimes(2);
  expect(holdsTyped()).toBe(false);
});

// Closing alone asks nothing, because the draft can be reopened. Giving it up asks: the first
// answer is no and the text stays, the second is yes. The last press finds nothing typed, so the
// count of questions remains two.
test('a closed editor sets its draft aside; only who gives it up, and says so twice, begins anew', async () => {
  await inEditor();
  const confirm = vi.spyOn(window, 'confirm').mockReturnValueOnce(false).mockReturnValueOnce(true);
  type('产品名称', '染一匹蓝');
  press('关闭编辑区');
  expect(screen.queryByLabelText('产品名称')).toBeNull();
  press('新建产品');
  expect(field('产品名称')).toHaveValue('染一匹蓝');
  press('放弃未保存内容');
  expect(field('产品名称')).toHaveValue('染一匹蓝');
  press('放弃未保存内容');
  press('新建产品');
  expect(field('产品名称')).toHaveValue('');
  press('放弃未保存内容');
  expect(confirm).toHaveBeenCalledTimes(2);
});

// The 401 signs the supplier out with the text unsaved. The same account finds it on return; for
// another account the empty list means that no form is open at all.
test.each([
  ['supplier', ['染一匹蓝']],
  ['fiveAgreements', []],
] as const)('a session runs out at the save; %s signs in and finds %j', async (account, titles) => {
  const { api, open, signIn } = await inEditor();
  type('产品名称', '染一匹蓝');
  expect(holdsTyped()).toBe(true);
  api.faults.add({ method: 'POST', path: '/supplier/**', once: true, fail: { status: 401 } });
  press('保存产品草稿');
  await waitFor(() => expect(useAuthStore.getState().user).toBeNull());
  cleanup();

  await signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  await open();
  expect(screen.queryAllByLabelText<HTMLInputElement>('产品名称').map(({ value }) => value)).toEqual(titles);
});

test('a save waits for the pictures, with the editor locked', async () => {
  const { finishPictures, latest, writes } = await inEditor();
  pick('首图', ...photos('首.jpg'));
  // Slot and day are chosen before the pick, since they apply to the pictures uploaded next; the
  // day typed as '2' arrives as the number 2.
  type('本次上传到哪个图片槽位', 'ITINERARY');
  type('对应行程日', '2');
  pick(/补充旅行图片/, ...photos('a.jpg'));
  press('保存产品草稿');
  expect(field('产品名称')).toBeDisabled();
  // Nothing may be written while a picture is pending. Afterwards the cover carries an upload
  // address in place of its data URL.
  expect(writes()).toEqual([]);
  await finishPictures();
  await screen.findByText('产品草稿已创建');
  expect(latest()?.media).toMatchObject([
    { usageType: 'COVER', url: expect.stringMatching(/^\/api\/uploads\//) },
    { usageType: 'ITINERARY', metadata: { dayNumber: 2 } },
  ]);
});

// The picture finishes with no page mounted. In the first case the save that was already waiting
// goes on by itself; in the second the picture is kept with the draft and goes out with a later
// save.
test.each([
  ['is saved with its product', true],
  ['is there again with its text', false],
])('a picture whose page was left before it was ready %s', async (_, isSaved) => {
  const { open, finishPictures, latest, products } = await inEditor();
  type('产品名称', '染一匹蓝');
  pick('首图', ...photos('首.jpg'));
  if (isSaved) press('保存产品草稿');
  cleanup();
  await finishPictures();
  if (!isSaved) {
    await open();
    press('保存产品草稿');
  }
  await waitFor(() => expect(products.size).toBe(1));
  expect(latest()?.media).toMatchObject([{ usageType: 'COVER' }]);
});

// The last row has no way back of its own, because `open` exists only once `inEditor` has run; the
// test falls back on it.
test.each([
  ['its editor was closed', () => press('关闭编辑区'), () => press('新建产品')],
  ['another category was looked at', () => press('民宿'), () => press('境内旅行')],
  ['its page was left', cleanup, undefined],
])('a picture that was being made smaller when %s is awaited by the next save', async (_, leave, comeBack) => {
  const { open, finishPictures, latest, writes } = await inEditor();
  pick('首图', ...photos('首.jpg'));
  leave();
  await (comeBack ?? open)();
  // The returned editor must know of the picture begun before it was left, or the save would go
  // out without a cover.
  expect(screen.getByText('正在优化…')).toBeVisible();
  press('保存产品草稿');
  expect(field('产品名称')).toBeDisabled();
  expect(writes()).toEqual([]);
  await finishPictures();
  await screen.findByText('产品草稿已创建');
  expect(latest()?.media).toMatchObject([{ usageType: 'COVER' }]);
});

// The mocked optimiser rejects b.gif. The other two pictures stay in the draft, but the waiting
// save is dropped instead of sending an incomplete set.
test('a picture that fails is named, keeps the others, and stops the save that waited for it', async () => {
  const { finishPictures, writes } = await inEditor();
  pick(/补充旅行图片/, ...photos('a.jpg', 'b.gif', 'c.jpg'));
  press('保存产品草稿');
  await finishPictures();
  expect(await screen.findByRole('alert')).toHaveTextContent('有 1 张未加入：b.gif：不接受 GIF');
  expect(screen.getAllByLabelText('图片短说明')).toHaveLength(2);
  expect(writes()).toEqual([]);
});

// The slot takes 5. The first three pictures are still being optimised when the next three are
// picked, yet they count already, leaving 5 - 3 = 2.
test('a batch counts the one before it against the slot', async () => {
  const { finishPictures } = await inEditor();
  pick(/补充旅行图片/, ...photos('a.jpg', 'b.jpg', 'c.jpg'));
  pick(/补充旅行图片/, ...photos('d.jpg', 'e.jpg', 'f.jpg'));
  await finishPictures();
  expect(await screen.findByRole('alert')).toHaveTextContent('快速吸引最多 5 张，当前还可上传 2 张');
});

// The cover was picked for the travel draft, so the draft of the category opened next must not
// receive it. The 48 hours are shown there without being stored, which is why `physicalCommerce`
// is missing from what was sent.
test('a pick ends with its draft; the delivery defaults are sent only once touched', async () => {
  const { finishPictures, latest } = await inEditor();
  pick('首图', ...photos('首.jpg'));
  press('文创');
  await finishPictures();
  expect(field('付款后几小时内发货')).toHaveValue('48');
  press('保存产品草稿');
  await screen.findByText('产品草稿已创建');
  expect(latest()?.media).toEqual([]);
  expect(latest()?.policies).not.toHaveProperty('physicalCommerce');
});
