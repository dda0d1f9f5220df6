/*
 * Drives the listing pages of headquarters as a user would, against the local API. A test opens a
 * page through the navigation, presses buttons on cards found by name, and then checks the alerts,
 * the requests written and what is left on screen. `answerWith` and `faults` replace single
 * answers, to hold a reload open or make it fail at a chosen moment. Many tests turn on timing:
 * what is locked, shown or closed between a press, its answer and the end of the reload.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { listingsOf } from '#local-api/records/listings/listings.ts';
import { staysOf } from '#local-api/records/stays/stays.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';

type Headquarters = Awaited<ReturnType<typeof atHeadquarters>>;

/**
 * Goes to a page by its navigation entry and waits for its heading. A card whose list may arrive
 * later has to be awaited by the test itself.
 */
async function open(hq: Headquarters, entry: string, title: string) {
  hq.openCommerce();
  // The entry's text may occur on more than one navigation button; the first is taken.
  const [button] = await screen.findAllByText(entry, { selector: 'nav button' });
  await userEvent.click(button as HTMLElement);
  await screen.findByText(title, { selector: 'h2' });
}

/**
 * Looks at once and throws if the card isn't there, so it also serves as an assertion.
 */
const card = (name: string) => screen.getByLabelText(name, { selector: 'article' });
/**
 * Finds a section by its title, so a test can tell in which list a card stands.
 */
const block = (title: string) => screen.getByText(title).closest('section') as HTMLElement;
const button = (label: string, place: HTMLElement) => within(place).getByText(label, { selector: 'button' });
const press = (label: string, place: HTMLElement) => userEvent.click(button(label, place));
/**
 * Uses `queryByLabelText`, which gives null for a missing card; a `getBy` query would throw
 * instead.
 */
const gone = (name: string) => waitFor(() => expect(screen.queryByLabelText(name)).toBeNull());

test('a listing is locked from the press to the end of the reload, and the others stay usable', async () => {
  const hq = await atHeadquarters();
  await open(hq, '历史商品审核', '历史物产审核');
  expect(block('历史演出审核')).toContainElement(card('侗年芦笙夜'));
  // Keeps the reload pending until the test resolves it, so the state in between can be examined.
  const reload = Promise.withResolvers<unknown[]>();
  // The queue's answer is replaced when the approval arrives, not before: the first load and the
  // check ahead of the decision still read the real queue.
  hq.answerWith('/admin/products/goods-gantong-cha/approve', () =>
    hq.answerWith('/admin/products/processing-queue', () => reload.promise),
  );

  const tea = card('感通寺晒青茶饼');
  // The double click tries to send the approval twice; the single entry in `writes` below shows
  // that the second press did nothing.
  await userEvent.dblClick(button('通过', tea));
  await waitFor(() => expect(hq.alert).toHaveBeenCalledWith('商品已通过审核并上架'));
  // The success has been announced, but the reload is still open: this listing stays locked while
  // its neighbour can be used.
  expect(button('驳回', tea)).toBeDisabled();
  expect(button('驳回', card('景宁惠明茶'))).toBeEnabled();
  expect(hq.writes()).toEqual([['/admin/products/goods-gantong-cha/approve', undefined]]);
  expect(hq.prompt).not.toHaveBeenCalled();

  reload.resolve([]);
  await screen.findByText('当前没有待处理物产。');
});

test('goods are judged by what buyers will read and pay', async () => {
  await open(await atHeadquarters(), '历史商品审核', '历史物产审核');
  const tea = card('感通寺晒青茶饼');
  // The sale unit comes from `readEnteredTexts`, with the price for buyers and the supplier's
  // floor price in one line.
  expect(tea).toHaveTextContent('茶饼 200g ¥168（底价 ¥');
  expect(tea).toHaveTextContent('铁锅杀青，手工揉捻，晒足两天再压饼。');
});

test('a listing that its supplier has rewritten since is shown anew, and not put on sale', async () => {
  const hq = await atHeadquarters();
  await open(hq, '历史商品审核', '历史物产审核');
  // Changes the record behind the page's back, after the list was drawn, so the card on screen is
  // out of date when it is approved.
  Object.assign(listingsOf(hq.api.world).get('goods-gantong-cha')?.intake ?? {}, { name: '特供茶饼' });
  await press('通过', card('感通寺晒青茶饼'));
  await screen.findByLabelText('特供茶饼');
  expect(hq.alert).toHaveBeenCalledWith(expect.stringMatching(/^「感通寺晒青茶饼」刚刚有了变化/));
  // The check comes before the post, so no approval was sent at all.
  expect(hq.writes()).toEqual([]);
});

// One fact is a text and the other a list, the two forms in which facts are compared.
test.each([{ checkInTime: '23:30' }, { roomFacts: ['上下铺'] }])('nor is a stay that now says %j', async (facts) => {
  const hq = await atHeadquarters();
  await open(hq, '历史商品审核', '历史民宿审核');
  // Were the id unknown, the facts would go to a throwaway object, no change would be noticed and
  // the test would fail.
  Object.assign(staysOf(hq.api.world).get('stay-bantang-xixiang')?.facts ?? {}, facts);
  await press('通过并公开', card('半塘 · 西厢'));
  await waitFor(() => expect(hq.alert).toHaveBeenCalledWith(expect.stringMatching(/^「半塘 · 西厢」刚刚有了变化/)));
  expect(hq.writes()).toEqual([]);
});

test('a stay’s dialog outlasts a refusal and a blank reason, and closes before the reload ends', async () => {
  const hq = await atHeadquarters();
  await open(hq, '历史商品审核', '历史民宿审核');
  await press('查看详情', card('半塘 · 西厢'));
  const dialog = screen.getByRole('dialog');

  // The blank answer serves both prompts: as a reason for rejecting it is refused and nothing is
  // sent, while as a note for approving it is accepted.
  hq.prompt.mockReturnValue(' ');
  await press('驳回修正', dialog);
  // The refusal comes with status 200 and `success: false`, so it has to be read from the body.
  // `once` lets the next approval through.
  hq.api.faults.add({ path: '/admin/habitats/*/approve', once: true, fail: { status: 200, body: { success: false } } });
  await press('通过并公开', dialog);
  await waitFor(() => expect(hq.alert).toHaveBeenCalledWith('通过民宿审校失败'));
  expect(dialog).toBeInTheDocument();

  // This reload never ends, so the dialog can't have waited for it when it closes.
  hq.answerWith('/admin/habitats/stay-bantang-xixiang/approve', () =>
    hq.answerWith('/admin/habitats/review-queue', () => new Promise(() => {})),
  );
  await press('通过并公开', dialog);
  await waitFor(() => expect(dialog).not.toBeInTheDocument());
  // Closing the dialog doesn't release the stay: its card remains locked while the reload runs.
  expect(button('驳回修正', card('半塘 · 西厢'))).toBeDisabled();
  // Both writes are approvals, the refused one and the accepted one; the blank rejection left no
  // trace.
  expect(hq.writes()).toEqual(Array(2).fill(['/admin/habitats/stay-bantang-xixiang/approve', { reviewNote: ' ' }]));
});

// The dialog is opened after the decision was accepted but before the queue is read again, when
// the old record is still on screen.
test('a stay that is opened while its decision is read back can’t be decided again', async () => {
  const hq = await atHeadquarters();
  await open(hq, '历史商品审核', '历史民宿审核');
  const reload = Promise.withResolvers<unknown[]>();
  hq.answerWith('/admin/habitats/stay-bantang-xixiang/approve', () =>
    hq.answerWith('/admin/habitats/review-queue', () => reload.promise),
  );
  await press('通过并公开', card('半塘 · 西厢'));
  await waitFor(() => expect(hq.alert).toHaveBeenCalled());
  await press('查看详情', card('半塘 · 西厢'));

  reload.resolve([]);
  await screen.findByText('当前没有待处理民宿。');
  // The dialog stays open once the stay has left the queue, but no longer offers the two
  // decisions.
  expect(screen.getByRole('dialog')).not.toHaveTextContent(/通过并公开|驳回修正/);
});

test('a route is reviewed by its own id, as one segment; without one nothing is asked', async () => {
  const hq = await atHeadquarters();
  // The first route has an id with a slash and an old note with blanks around it; the second has
  // no id, so there is no address to send a decision to.
  hq.answerWith('/admin/travel-routes/review-queue', () => [
    { route: { id: 'a/b', title: '甲', product: { id: 'p', reviewNote: ' 旧意见 ' } } },
    { route: { title: '乙' } },
  ]);
  await open(hq, '历史商品审核', '历史旅行产品审核');
  await press('驳回修正', card('乙'));
  expect(hq.prompt).not.toHaveBeenCalled();
  await press('驳回修正', card('甲'));
  // The rejection keeps the route locked until its reload ends; a press before that would have no
  // effect.
  await waitFor(() => expect(button('通过并公开', card('甲'))).toBeEnabled());
  await press('通过并公开', card('甲'));
  // The id is the route's and not that of its product `p`. The old note, put forward as the
  // reason, is sent trimmed, and the approval carries an explicit null.
  expect(hq.writes()).toEqual([
    ['/admin/travel-routes/a%2Fb/reject', { reviewNote: '旧意见' }],
    ['/admin/travel-routes/a%2Fb/approve', { reviewNote: null }],
  ]);
});

test('a queue whose reload fails says so, in place of the listing that was just decided', async () => {
  const hq = await atHeadquarters();
  await open(hq, '历史商品审核', '历史物产审核');
  // The fault is added when the rejection arrives, so it hits the reload and not the first load.
  // It strikes once, which lets the retry below succeed.
  hq.answerWith('/admin/products/goods-huiming-cha/reject', () =>
    hq.api.faults.add({ path: '/admin/products/processing-queue', once: true, fail: { status: 500 } }),
  );
  await press('驳回', card('景宁惠明茶'));
  await gone('景宁惠明茶');
  const goods = block('历史物产审核');
  expect(goods).toHaveTextContent('商品处理队列未能读取');
  // Neither a count nor the sentence for an empty queue may appear, as both would claim knowledge
  // of a list that wasn't read.
  expect(goods).not.toHaveTextContent(/待审 \d|当前没有/);
  // The stays have a list of their own and remain on screen.
  expect(card('半塘 · 西厢')).toBeVisible();

  await press('重新读取', goods);
  await within(goods).findByText('待审 1 条');
});

test('goods are decided on while the journeys can not be read', async () => {
  const hq = await atHeadquarters();
  // Without `once` the fault lasts for the whole test, so the routes fail on the first load and on
  // the reload alike.
  hq.api.faults.add({ path: '/admin/travel-routes/*', fail: { status: 500 } });
  await open(hq, '历史商品审核', '历史物产审核');
  await press('通过', card('感通寺晒青茶饼'));
  await waitFor(() => expect(hq.alert).toHaveBeenCalledWith('商品已通过审核并上架'));
});

test('goods move between shelf, file and archive; a request to archive takes the place of the way back', async () => {
  const hq = await atHeadquarters();
  await open(hq, '物产资料', '物产商品管理');
  await screen.findByLabelText('控拜手打银饰');
  // The note put forward by `deactivateProduct` is accepted as it stands, and turns up on the
  // archived card below.
  await press('仅下架', card('控拜手打银饰'));
  await gone('控拜手打银饰');
  // The block of listings taken down is folded at first; its cards can be found after it has been
  // opened.
  await press('展开', block('已下架留档'));
  expect(card('控拜手打银饰')).toHaveTextContent('下架备注：阶段性撤下标准品展示');
  // The card has moved with its own list's answer; it is locked until all the other reads have ended, too.
  await waitFor(() => expect(button('重新上架', card('控拜手打银饰'))).toBeEnabled());
  await press('重新上架', card('控拜手打银饰'));
  await within(block('当前上架物产')).findByLabelText('控拜手打银饰');

  // This product waits for its archiving to be settled, so it offers that decision in place of
  // putting it back on sale.
  expect(card('中秋火腿月饼礼盒')).not.toHaveTextContent('重新上架');
  await press('批准归档', card('中秋火腿月饼礼盒'));
  await gone('中秋火腿月饼礼盒');
  await press('展开', block('已归档物产'));
  expect(card('中秋火腿月饼礼盒')).toHaveTextContent('状态：已归档');
});

test('a route is archived by its product; a sum of which a part was not read is not told', async () => {
  const hq = await atHeadquarters();
  // The product's id differs from the route's, so the address written at the end tells which of
  // the two was used.
  const product = { id: 'sold-as', status: 'INACTIVE', supplierArchiveRequest: { status: 'pending' } };
  hq.answerWith('/admin/travel-routes/catalog', () => [{ route: { id: 'route', title: '甲', product } }]);
  // The platform may list what a route is sold as among the goods, too.
  hq.answerWith('/admin/products/catalog', () => [{ id: 'sold-as', name: '甲', status: 'ACTIVE' }]);
  // Takes away one of the sources of the published count, while the older routes can still be
  // read.
  hq.api.faults.add({ path: '/admin/v2/product-versions/review-queue', fail: { status: 500 } });
  await open(hq, '旅行资料', '旅行线路');
  // The public total lacks a part and shows '--', whereas the offline total needs just the older
  // routes and is known: 1.
  expect(screen.getByText('公开 -- 条 · 下架 1 条')).toBeVisible();
  expect(block('当前公开线路')).toHaveTextContent('已发布产品未能读取');
  expect(block('当前公开线路')).not.toHaveTextContent(/0 条|当前还没有/);
  expect(screen.queryByText('已归档线路')).toBeNull();

  await screen.findByText('下线留档线路');
  await press('展开', block('下线留档线路'));
  await press('驳回归档', card('甲'));
  // The decision goes to the product's address. It gets that far although the goods list calls the
  // same product ACTIVE, because the comparison is made with the routes. The empty object leaves
  // the wording of the note open.
  expect(hq.writes()).toMatchObject([['/admin/products/sold-as/archive/reject', {}]]);
});

test('a stay on file is only read, with the records in its lists as text', async () => {
  const hq = await atHeadquarters();
  // One fact for each case: a list of records, a false, a zero and an empty text.
  const factSnapshot = { beds: [{ kind: '炕' }], pets: false, floor: 0, view: '' };
  hq.answerWith('/admin/habitats/catalog', () => [{ id: 's', name: '甲', commerceStatus: 'PUBLISHED', factSnapshot }]);
  await open(hq, '民宿资料', '民宿产品管理');
  await screen.findByText('已发布民宿');
  // Decisions on published stays are made on another page, and the link opens it filtered to this
  // category and status.
  expect(within(block('已发布民宿')).getByText('查看与处置')).toHaveAttribute(
    'href',
    '/web/platform/products/admission?categoryCode=HABITAT_STAY&status=PUBLISHED',
  );
  await press('查看详情', card('甲'));
  // The pattern covers the whole text of the block: false reads 否, 0 is kept as a value, and the
  // empty `view` doesn't appear, not even by name.
  expect(block('事实快照')).toHaveTextContent(/^事实快照bedskind: 炕pets否floor0$/);
  expect(screen.getByRole('dialog')).not.toHaveTextContent('通过并公开');
});
