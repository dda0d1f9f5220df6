/*
 * Exercises the listing workbench through its screen against a local API: saving and submitting,
 * guarding unsaved work, the steps of the pool, filling from a commodity code, and pictures. A
 * desk is opened before each test; desk.press works the buttons, desk.alerts holds the messages
 * shown and desk.writes the requests sent, so a test can compare what the supplier was told with
 * what went out. Faults added to desk.api make a path refuse, fail or lose its answer.
 */
import { act, cleanup, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { approveListing } from '#local-api/records/listings/pool.ts';
import { atWorkbench, enter, field, poolCard } from '#testing/listingWorkbench.ts';
import { formFromProduct } from './form/listingForm.ts';
import { type ListingSku, normalizeListingSkus } from './form/saleSkus.ts';
import { saveListing } from './listingApi.ts';
import { type ListingProduct, loadListingProducts } from './listingProduct.ts';

/**
 * Assigned anew before each test. Helpers such as paths read it when they are called, so they
 * follow the current desk.
 */
let desk: Awaited<ReturnType<typeof atWorkbench>>;
beforeEach(async () => {
  desk = await atWorkbench();
  await desk.open();
});

const HAM = '诺邓三年火腿';
/**
 * Part of the question asked before unsaved work is replaced. desk.press takes such a text as a
 * key, and null as its value declines.
 */
const OVERWRITE = '当前录入尚未保存';
const paths = () => desk.writes().map(([path]) => path);
/**
 * The pool puts each card in a labelled section, so the label tells which state the listing is in.
 */
const groupOf = (name: string) => poolCard(name).closest('section')?.getAttribute('aria-label');
/**
 * Returns at once, unlike desk.press, so a test can look at the page while a held request is still
 * running.
 */
const click = (label: string) => fireEvent.click(screen.getByText(label, { selector: 'button' }));

/**
 * A name and one named, priced specification are enough for a submission to go through; the retry
 * test below shows that a name alone is refused.
 */
function enterProduct() {
  enter('商品名称', '苍山蜂蜜');
  enter('规格名称', '500g');
  enter('售价', '88');
}

/** The next answer from this path waits until what is returned is called. */
function hold(path: string) {
  const held = Promise.withResolvers<void>();
  const answer = desk.api.fetch;
  // Reads pass straight through, so the page can still load while a write is held. Once released,
  // the promise stays resolved and later writes to the path no longer wait.
  desk.api.fetch = async (request) => {
    if (request.method !== 'GET' && request.url.endsWith(path)) await held.promise;
    return answer(request);
  };
  return held.resolve;
}

describe('saving', () => {
  test('a refusal in a successful answer is a failure, and clears nothing', async () => {
    // The HTTP status is 200, so the page has to judge by success in the body. The typed name must
    // survive, or the supplier would have to enter it again.
    const fail = { status: 200, body: { success: false, message: '名称重复' } };
    desk.api.faults.add({ method: 'POST', path: '/supplier/products', fail });
    enterProduct();
    await desk.press('保存草稿');
    expect(desk.alerts).toEqual(['名称重复']);
    expect(field('商品名称')).toHaveValue('苍山蜂蜜');
  });

  test('after a failed submission the retry updates the listing that was made', async () => {
    enter('商品名称', '苍山蜂蜜');
    await desk.press('提交平台审核');
    enterProduct();
    await desk.press('提交平台审核');

    expect(desk.alerts).toEqual(['请至少填写一项带名称和售价的规格或价格', '已提交平台审核，请等待总部处理。']);
    // The second path ends in /submit, and without that ending it is the path of the listing
    // itself. The four writes are therefore creation, refused submission, update and submission; a
    // second creation would show as another '/supplier/products' in third place.
    const [, submit = ''] = paths();
    expect(paths()).toEqual(['/supplier/products', submit, submit.replace('/submit', ''), submit]);
    // The fourth write is the submission that succeeds. It still counts as CREATE with no changed
    // fields, although an update came just before it.
    expect(desk.writes()[3]?.[1]).toEqual({
      submissionMode: 'CREATE',
      submissionNote: null,
      sourceProductId: null,
      sourceProductName: null,
      changedFields: [],
    });
    expect(groupOf('苍山蜂蜜')).toBe('待平台审核');
    expect(field('商品名称')).toHaveValue('');
  });

  // Runs once with the answer to the creation lost and once with the answer to the submission
  // lost. Exactly one card may result: creating again without looking would leave two.
  test.each(['/supplier/products', '/supplier/products/*/submit'])('%s, never answered, is found', async (path) => {
    desk.api.faults.add({ method: 'POST', path, once: true, answer: 'lost' });
    enterProduct();
    await desk.press('提交平台审核');
    expect(desk.alerts).toEqual(['已提交平台审核，请等待总部处理。']);
    expect(document.querySelectorAll('article[aria-label="苍山蜂蜜"]')).toHaveLength(1);
    expect(groupOf('苍山蜂蜜')).toBe('待平台审核');
  });

  test('a listing that was found too late is not overwritten by the one that followed it', async () => {
    desk.api.faults.add({ method: 'POST', path: '/supplier/products', once: true, answer: 'lost' });
    // The read fails as well, so the page cannot find the new listing straight after the lost
    // answer. The next save, begun as a copy of another listing, must then make its own card and
    // leave the first one standing.
    desk.api.faults.add({ method: 'GET', path: '/supplier/products', once: true, fail: { status: 503 } });
    enterProduct();
    await desk.press('保存草稿');
    await desk.press('复用为新建', poolCard(HAM));
    enter('商品名称', '苍山核桃');
    await desk.press('保存草稿');
    await waitFor(() => expect(poolCard('苍山核桃')).toBeVisible());
    expect(poolCard('苍山蜂蜜')).toBeVisible();
  });

  test('an answer without an id is not told as a submission', async () => {
    // The answer succeeds but carries no id, so there is nothing to submit. The single path shows
    // that no submission was tried, and the message must say so.
    desk.api.faults.add({ method: 'POST', path: '/supplier/products', fail: { status: 200, body: { data: {} } } });
    enterProduct();
    await desk.press('提交平台审核');
    expect(desk.alerts).toEqual(['草稿已保存，但尚未提交平台审核。']);
    expect(paths()).toEqual(['/supplier/products']);
  });

  test('nothing can be typed or opened while it runs', async () => {
    // Holding the write keeps the save running while the loop checks a form field, the note and a
    // button in the pool.
    const release = hold('/supplier/products');
    enterProduct();
    click('保存草稿');
    for (const control of [
      field('商品名称'),
      field('填写给平台的说明'),
      within(poolCard(HAM)).getByText('复用为新建'),
    ]) {
      expect(control).toBeDisabled();
    }
    release();
    await waitFor(() => expect(desk.alerts).toEqual(['草稿已保存。']));
  });

  test('a change to a listing on sale goes to review with its reason and what differs', async () => {
    await desk.press('修改', poolCard(HAM));
    // The first press lacks a reason and moves the focus to the note; the second has a reason but
    // no change. Both end in an alert.
    await desk.press('提交平台复核');
    expect(field('填写给平台的说明')).toHaveFocus();
    enter('填写给平台的说明', ' 进价下调 ');
    await desk.press('提交平台复核');
    expect(desk.alerts).toEqual([expect.stringContaining('请先填写本次修改原因'), expect.stringContaining('未检测到')]);

    enter('售价', '72');
    await desk.press('提交平台复核');
    // Only the third press may write: toMatchObject also compares the length of the array, so an
    // earlier request would fail the test. The note arrives trimmed, and the changed price is
    // named as 规格 / 售价.
    expect(desk.writes()).toMatchObject([
      ['/supplier/products/goods-nuodeng-huotui', { name: HAM, freshPriceReviewMode: true }],
      [
        '/supplier/products/goods-nuodeng-huotui/submit',
        { submissionMode: 'EDIT', submissionNote: '进价下调', sourceProductName: HAM, changedFields: ['规格 / 售价'] },
      ],
    ]);
  });

  test('an edit keeps the stock and the price of now, and asks before it replaces a changed one', async () => {
    const ham = async () => (await loadListingProducts()).find(({ name }) => name === HAM) as ListingProduct;
    const skuOf = (product: ListingProduct) => normalizeListingSkus(product.intakeTemplate.saleSkus)[0];
    // Saves past the open form, as a colleague in another session would. Only the first
    // specification row changes, and the rest is sent back as just loaded.
    async function changeElsewhere(change: Partial<ListingSku>) {
      const form = formFromProduct(await ham());
      const saleSkus = form.saleSkus.map((sku, row) => (row === 0 ? { ...sku, ...change } : sku));
      await saveListing('goods-nuodeng-huotui', { ...form, saleSkus }, false);
    }
    await desk.press('修改', poolCard(HAM));
    // The form was opened before this change and touches neither value, so saving the description
    // must keep 99 and 74 and not bring back the older ones.
    await changeElsewhere({ retailPrice: '99', stockQuantity: '74' });
    enter('商品短简介', '挂足三年。');
    await desk.press('更新已获批商品');
    expect(await ham()).toMatchObject({ description: '挂足三年。' });
    expect(skuOf(await ham())).toMatchObject({ retailPrice: '99', stockQuantity: '74' });

    await desk.press('修改', poolCard(HAM));
    await changeElsewhere({ stockQuantity: '70' });
    // Now both sides have changed the stock: 70 on the server, 100 in the form. Declining leaves
    // each as it is, and pressing again stores 100.
    enter('库存', '100');
    await desk.press('更新已获批商品', document.body, { '切片 200g · 库存：现为“70”，填写的是“100”': null });
    expect(skuOf(await ham())).toMatchObject({ stockQuantity: '70' });
    expect(field('库存')).toHaveValue('100');
    await desk.press('更新已获批商品');
    expect(skuOf(await ham())).toMatchObject({ stockQuantity: '100' });
  });

  test('after a refused submission, a new picture is not taken for somebody else’s', async () => {
    const refused = { status: 409, body: { success: false, message: '请稍后再提交' } };
    desk.api.faults.add({ path: '/supplier/products/*/submit', once: true, fail: refused });
    await desk.press('修改', poolCard(HAM));
    const slot = document.querySelector('fieldset[aria-label="1. 商品全貌"] input') as HTMLElement;
    fireEvent.change(slot, { target: { files: [new File(['x'], 'ham.png', { type: 'image/png' })] } });
    enter('填写给平台的说明', '换了主图');
    await waitFor(() => expect(screen.getByText('识别到 1 项变更')).toBeVisible());
    // The first press meets the 409 and the second goes through. confirm must stay silent, because
    // the picture on the server by then came from this same form.
    for (let press = 0; press < 2; press++) await desk.press('提交平台复核');
    expect(window.confirm).not.toHaveBeenCalled();
    expect(desk.alerts).toEqual(['请稍后再提交', '已提交平台复核，请等待总部处理。']);
  });

  test('a listing that was withdrawn is handed in again as it is', async () => {
    const name = '感通寺晒青茶饼';
    await desk.press('撤回审核', poolCard(name));
    await desk.press('修改', poolCard(name));
    // Only the note is entered, no field is changed. Unlike a listing on sale, a withdrawn one may
    // be submitted without a difference.
    enter('填写给平台的说明', '资料已核对');
    await desk.press('提交平台审核');
    expect(groupOf(name)).toBe('待平台审核');
  });

  test('a draft doesn’t reach the buyers because the listing was approved meanwhile', async () => {
    const name = '感通寺晒青茶饼';
    await desk.press('修改', poolCard(name));
    enter('售价', '1');
    const id = (await loadListingProducts()).find((product) => product.name === name)?.id ?? '';
    // Approves the listing behind the open form. The next press was meant for a draft, so it must
    // send nothing, or the price of 1 would reach a listing on sale; the typed price stays, and
    // saving works under the button's new wording.
    approveListing(desk.api.world, id, '');
    await desk.press('保存草稿');
    expect(desk.writes()).toEqual([]);
    expect(field('售价')).toHaveValue('1');
    await desk.press('更新已获批商品');
    expect(desk.alerts).toEqual([expect.stringContaining('刚刚有了变化'), '商品资料已保存。']);
  });

  test('a copy is a new listing', async () => {
    await desk.press('复用为新建', poolCard(HAM));
    enter('商品名称', '火腿礼盒');
    await desk.press('保存草稿');
    expect([groupOf(HAM), groupOf('火腿礼盒')]).toEqual(['已进入统一商品池', '草稿 / 待修正']);
  });

  test('a listing of a kind that is no longer allowed keeps its kind, and is not saved', async () => {
    await desk.press('修改', poolCard('跟着收菌车绕苍山 2 天 1 晚'));
    // A new listing moves to an allowed kind, but an existing one must not change kind unasked, so
    // the form shows the closed kind and blocks the save.
    expect(field('商品类型')).toHaveValue('TRAVEL_ROUTE');
    expect(screen.getByText(/尚未获得该产品或服务类型的经营能力/)).toBeVisible();
    await desk.press('保存草稿');
    expect(desk.alerts).toEqual([expect.stringContaining('尚未获得该产品或服务类型的经营能力')]);
    expect(paths()).toEqual([]);
  });
});

test('unsaved work is overwritten only after asking, and an untouched form without', async () => {
  await desk.press('修改', poolCard('洱源雕梅'));
  // Waits until the origin has been filled in, so the next press meets a settled form. Values that
  // the page set itself must not count as unsaved work.
  await waitFor(() => expect(field('商品真实产地（市级）')).toHaveValue('532900'));
  await desk.press('修改', poolCard(HAM));
  expect(window.confirm).not.toHaveBeenCalled();

  enter('商品名称', '改过的火腿');
  await desk.press('修改', poolCard('洱源雕梅'), { [OVERWRITE]: null });
  for (const kind of ['HABITAT', 'FENGWU']) enter('商品类型', kind);
  // The one call belongs to the press that was declined; changing the kind twice asks nothing and
  // keeps the typed name.
  expect(window.confirm).toHaveBeenCalledTimes(1);
  expect(field('商品名称')).toHaveValue('改过的火腿');

  await desk.press('修改', poolCard('洱源雕梅'));
  expect(field('商品名称')).toHaveValue('洱源雕梅');
});

test('a new listing moves to the first kind that is allowed', () => {
  const { user, updateUser } = useAuthStore.getState();
  const system = user?.operatingSystemV2;
  // Leaves a single active capability. The pattern below is anchored at both ends, so the field
  // may list no other kind.
  const capabilities = [{ capabilityCode: 'SUPPLIER_HABITAT', status: 'ACTIVE' }];
  act(() =>
    updateUser({ operatingSystemV2: { ...system, supplierIdentity: { ...system?.supplierIdentity, capabilities } } }),
  );
  return waitFor(() => expect(field('商品类型')).toHaveTextContent(/^民宿 \/ 民宿$/));
});

test('an address that names a closed kind turns the supplier away once, not after every save', async () => {
  // beforeEach has already drawn a console, which must go before another is opened at a different
  // address.
  cleanup();
  await desk.open('?tab=products&kind=travel', '订单履约');
  await desk.press('产品与服务');
  await screen.findByText('商品名称');
  enterProduct();
  await desk.press('保存草稿');
  // The card can only be found if the workbench is still in view, so this also shows that the save
  // did not send the supplier away again.
  expect(groupOf('苍山蜂蜜')).toBe('草稿 / 待修正');
});

describe('the pool', () => {
  test('offers each listing the steps of its state', () => {
    // The first and last buttons of a card are cut off, which leaves the steps that vary with the
    // listing's state.
    const stepsOf = (name: string) =>
      [...poolCard(name).querySelectorAll('.console-button')].slice(1, -1).map((button) => button.textContent);
    const names = [HAM, '感通寺晒青茶饼', '漾濞泡核桃', '中秋火腿月饼礼盒', '苍山雪水 330ml', '西坡收菌人的院子'];
    expect(names.map(stepsOf)).toEqual([['停售下架', '申请归档'], ['撤回审核'], ['申请归档'], [], [], []]);
  });

  test('taking the open listing off sale clears the workbench; withdrawing its review does not', async () => {
    await desk.press('修改', poolCard('感通寺晒青茶饼'));
    await desk.press('撤回审核', poolCard('感通寺晒青茶饼'), { 撤回原因: '' });
    expect(field('商品名称')).toHaveValue('感通寺晒青茶饼');

    await desk.press('修改', poolCard(HAM));
    // null cancels the question about the reason, so no archiving request may appear among the
    // writes below.
    await desk.press('申请归档', poolCard(HAM), { 归档原因: null });
    // The answer to the deactivation is lost, yet the page must still report it as done and clear
    // the form.
    desk.api.faults.add({ path: '/supplier/products/*/deactivate', once: true, answer: 'lost' });
    await desk.press('停售下架', poolCard(HAM));
    expect(desk.alerts).toEqual(['商品审核已撤回', '商品已下架']);
    expect(desk.writes()).toEqual([
      ['/supplier/products/goods-gantong-cha/withdraw-review', { note: '' }],
      ['/supplier/products/goods-nuodeng-huotui/deactivate', { note: '供应方主动停售，商品下架留档。' }],
    ]);
    expect(groupOf(HAM)).toBe('已下架留档');
    expect(field('商品名称')).toHaveValue('');
  });
});

describe('a commodity code', () => {
  const CODE = '商品编码（条形码 / 二维码）';

  test('fills the gaps and replaces the policies', async () => {
    enter('商品名称', '我的桦树汁');
    enter('发货时效', '24');
    enter(CODE, ' 6907654321005 ');
    await desk.press('扫码 / 录码回填');
    const labels = ['商品名称', '发货地 / 出库点', '发货时效', '运费规则', CODE];
    // The typed name stays and the blank dispatch place is filled, but the typed 24 gives way to
    // 48, as policies are replaced. The code itself comes back without its spaces.
    expect(labels.map((label) => field(label).value)).toEqual([
      '我的桦树汁',
      '海拉尔仓',
      '48',
      'COLLECT',
      '6907654321005',
    ]);
  });

  test('that follows another brings its own product, and leaves what was typed since', async () => {
    for (const code of ['6901234567892', '6907654321005']) {
      enter(CODE, code);
      await desk.press('扫码 / 录码回填');
      // Typed between the two lookups, so the second one must leave it alone, while the name and
      // description left by the first code are replaced.
      if (code === '6901234567892') enter('发货地 / 出库点', '喜洲仓');
    }
    const labels = ['商品名称', '商品短简介', '发货地 / 出库点'];
    expect(labels.map((label) => field(label).value)).toEqual([
      '白桦树汁原液 325ml',
      expect.stringContaining('白桦树汁'),
      '喜洲仓',
    ]);
  });

  test('that is empty or refused says so', async () => {
    // Nothing has been entered yet, so this press leads to the first message; the second comes
    // from a 200 answer whose success is false.
    await desk.press('扫码 / 录码回填');
    desk.api.faults.add({ path: '/supplier/products/resolve-code', fail: { status: 200, body: { success: false } } });
    enter(CODE, '1');
    await desk.press('扫码 / 录码回填');
    expect(desk.alerts).toEqual(['请先输入或扫码录入商品编码', '当前未命中商品码库，请继续手工补录']);
  });

  test('does not fill the listing that was opened while it was looked up', async () => {
    const release = hold('/resolve-code');
    enter(CODE, '6907654321005');
    click('扫码 / 录码回填');
    await desk.press('修改', poolCard(HAM));
    // The answer arrives only once HAM is open, and must then be dropped. The lookup is the first
    // write, so the save checked below is the second.
    release();
    await desk.press('更新已获批商品');
    expect(desk.alerts).toEqual(['商品资料已保存。']);
    expect(desk.writes()[1]?.[1]).toMatchObject({ commodityCode: '' });
  });
});

test('fresh meat is sold by the cut, and a family by lines that grow up to their limit', () => {
  enter('物产细类', 'FRESH');
  expect(screen.getAllByText('今日售价')).toHaveLength(3);
  expect(field('日价浮动上限（%）')).toHaveValue('5');

  fireEvent.click(screen.getByText('产品族'));
  // queryByText returns null where getByText would throw, which is what a check for absence needs.
  expect(screen.queryByText('当日可售规则')).toBeNull();
  for (let press = 0; press < 6; press++) click('增加品类');
  expect(screen.getAllByText('品类名称')).toHaveLength(8);
});

test('a slot takes pictures only, and the others keep their places', async () => {
  const slot = (title: string) => document.querySelector(`fieldset[aria-label="${title}"]`) as HTMLElement;
  function pick(title: string, type: string) {
    const input = slot(title).querySelector('input') as HTMLElement;
    fireEvent.change(input, { target: { files: [new File(['x'], 'file', { type })] } });
  }
  // The PDF is turned down and fills no slot, so the count awaited below is 2 of 6 after three
  // picks.
  pick('1. 商品全貌', 'application/pdf');
  pick('2. 感官细节', 'image/png');
  pick('3. 制作 / 食用过程', 'image/png');
  await screen.findByText('2 / 6 张');
  fireEvent.click(within(slot('2. 感官细节')).getByText('移除'));
  await desk.press('保存草稿');
  expect(desk.alerts[0]).toBe('这里只支持上传图片素材。');
  // The picture from the third slot stays at index 2 after the second is removed; closing the gap
  // would put it under the wrong title.
  expect(desk.writes()[0]?.[1].rawMediaUrls).toEqual(['', '', 'data:image/png;base64,eA==', '', '', '']);
});

test('without a clipboard the prompt is offered for copying by hand', async () => {
  click('复制提示词');
  // The second argument of window.prompt is its prefilled text, which the supplier can select and
  // copy. vi.mocked only adjusts the type, so the prompt must already be a mock.
  await waitFor(() => expect(vi.mocked(window.prompt).mock.calls[0]?.[1]).toContain('基础事实：'));
});
