/*
 * Tests the admission screen from the reading of server records up to whole workflows. The first
 * tests call the pure functions directly; the later ones render the page against a local API,
 * operate it as a user would, and check both what is shown and what was written. Faults and
 * delayed answers are set up before the click they are meant to hit, because a fault marked `once`
 * is used up by the first matching request.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { productsOf } from '#local-api/records/published/products.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { renderScreen } from '#testing/renderScreen.tsx';
import { signedInTo } from '#testing/signedInTo.ts';
import { actionRowOf } from './admissionDecisions.ts';
import { formatSessionTime, versionStatusLabel } from './admissionQueue.ts';
import { ProductAdmissionPage } from './ProductAdmissionPage.tsx';
import { readProductVersion } from './productVersion.ts';

const QUEUE = '/admin/v2/product-versions/review-queue';

// The last column joins the button labels in their order on the card, with disabled ones in
// parentheses. One qualification issue blocks publishing, but neither the approval nor the
// carrying out of an exit request: the DEACTIVATE and ARCHIVE rows have an issue and yet no
// parentheses.
test.each([
  ['PENDING_REVIEW', 'MODIFY', 0, '待审核', '审核并发布修改 要求补充 驳回'],
  ['PENDING_REVIEW', '', 1, '待审核', '(审核并发布) 要求补充 驳回'],
  ['PENDING_REVIEW', 'DEACTIVATE', 1, '待审核下架申请', '通过下架申请 驳回申请'],
  ['APPROVED', 'MODIFY', 0, '审核已通过，待完成发布', '完成发布修改'],
  ['APPROVED', '', 1, '审核已通过，待完成发布', '(资质未完成，暂不能发布)'],
  ['APPROVED', 'ARCHIVE', 1, '审核已通过，待归档', '确认归档'],
  ['REJECTED', '', 0, '待审核', ''],
])('%s asking "%s" with %i qualification issues', (status, action, issues, label, buttons) => {
  const preview = { lifecycleRequest: { action }, qualificationIssues: Array(issues).fill({}) };
  const item = readProductVersion({ status, preview });
  const { choices } = actionRowOf(item, false);
  expect(versionStatusLabel(item)).toBe(label);
  expect(choices.map(({ label, disabled }) => (disabled ? `(${label})` : label)).join(' ')).toBe(buttons);
});

// Text and numbers are compared as numbers, so '99.5' beats 199. A missing price is skipped, an
// empty one counts as 0, and no prices at all give null.
test.each([
  [[199, '99.5'], 99.5],
  [[undefined, 30], 30],
  [['', 30], 0],
  [[], null],
])('the lowest of the prices %j is %s', (prices, lowest) => {
  const skus = prices.map((retailPrice) => ({ retailPrice }));
  expect(readProductVersion({ skus }).lowestPrice).toBe(lowest);
});

test('the earliest session is told in Shanghai’s time, also when it is past', () => {
  // The entry without a start is dropped, and 2020 wins over 2099 although it is past. 16:05 UTC
  // is 00:05 on the next day at UTC+8, hence 03/05. The empty outer list shows that the snapshot's
  // sessions take precedence.
  const sessions = [{}, { startsAt: '2099-01-01T00:00:00Z' }, { startsAt: '2020-03-04T16:05:00Z' }];
  const { earliestStart } = readProductVersion({ sessions: [], preview: { snapshot: { sessions } } });
  expect(formatSessionTime(earliestStart)).toBe('03/05 00:05');
});

const settled = () => waitFor(() => expect(screen.queryByText('正在读取待审核产品…')).toBeNull());

async function open(search = '') {
  renderScreen(<ProductAdmissionPage />, { at: `/web/platform/products/admission${search}` });
  await settled();
}

const section = (title: string) => screen.getByText(title, { selector: 'h2' }).closest('section') as HTMLElement;
/**
 * A product can stand in both lists at once, so the lookup is confined to one section. The name
 * must match the card's label in full, which keeps the preview button with its longer label out.
 */
const card = (name: string, title = '待审核产品') => within(section(title)).getByLabelText(name);
const dialog = () => screen.getByRole('dialog');
/**
 * The selector is needed because a dialog can carry the same words as its title and on its confirm
 * button.
 */
const press = (label: string, place: HTMLElement) =>
  userEvent.click(within(place).getByText(label, { selector: 'button' }));

/**
 * Waits until the dialog has gone, so it suits only decisions that are expected to succeed.
 */
async function confirm(label: string) {
  await press(label, dialog());
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
}

test('the address chooses the category, while the attention line counts them all', async () => {
  const { writes } = await atHeadquarters();
  await open('?categoryCode=PERFORMANCE_LIVE');
  // Four and one are counts over all categories, while the list below counts the single open item
  // of the chosen category.
  expect(screen.getByText('现在需要处理：4 项待审核，1 项审核已通过但尚未发布。')).toBeVisible();
  expect(screen.getByText('1 项待处理')).toBeVisible();

  expect(card('鼓楼下的大歌')).toHaveTextContent('申请原因：鼓楼开春要换瓦');
  await press('通过下架申请', card('鼓楼下的大歌'));
  await confirm('保存结论');
  // Approving an exit request goes to `review`, not to `review-and-publish`.
  expect(writes()).toMatchObject([
    ['/admin/v2/product-versions/gulou-grand-song-v2/review', { checklist: { performanceSessionBasisMatched: true } }],
  ]);
});

test('a list that was not read is named, and is neither counted nor called empty', async () => {
  const { api } = await atHeadquarters();
  // A reply with status 200 but `success: false` must count as a failed read too. The fault hits
  // the first request only, which is the one for PENDING_REVIEW, so the published list is still
  // counted.
  api.faults.add({ path: QUEUE, once: true, fail: { status: 200, body: { success: false } } });
  await open('?categoryCode=TRAVEL_DOMESTIC');
  expect(screen.getByRole('alert')).toHaveTextContent('有数据未成功加载：待审核产品。请刷新；加载失败不代表没有待办。');
  expect(section('待审核产品')).not.toHaveTextContent(/项待处理|当前分类没有/);
  expect(screen.getByText('2 项已发布')).toBeVisible();

  await press('刷新', document.body);
  await screen.findByText('1 项待处理');
  expect(screen.queryByRole('alert')).toBeNull();
});

test('a refusal stays in the dialog with the typed note, and no earlier success beside it', async () => {
  const { api, writes } = await atHeadquarters();
  await open();
  await press('完成发布', card('烤茶小陶罐'));
  await confirm('完成发布');
  expect(screen.getByText('「烤茶小陶罐」已发布，消费者现在可以看到。')).toBeVisible();

  // Set only after the first decision has gone through, so that the refusal meets the second one
  // while the success line of the first is still on the page.
  api.faults.add({ method: 'POST', path: '/admin/**', once: true, fail: { status: 200, body: { success: false } } });
  await press('要求补充', card('侗族亮布'));
  const note = screen.getByLabelText('审核说明');
  await userEvent.clear(note);
  // A single space leaves the button disabled. The text typed after it is sent with that space, as
  // the expected note ' 补权属' shows: blankness is tested on a trimmed copy, but the note itself is
  // not trimmed.
  await userEvent.type(note, ' ');
  expect(screen.getByText('保存结论')).toBeDisabled();
  await userEvent.type(note, '补权属');
  await press('保存结论', dialog());
  expect(await within(dialog()).findByRole('alert')).toHaveTextContent('保存产品审核结论失败');
  expect(screen.queryByText(/消费者现在可以看到/)).toBeNull();

  await confirm('保存结论');
  expect(screen.queryByLabelText('侗族亮布')).toBeNull();
  const checklist = { qualificationMatched: false, performanceSessionBasisMatched: null };
  expect(writes().at(-1)).toMatchObject([
    '/admin/v2/product-versions/dong-cloth-v1/review',
    { decision: 'CHANGES_REQUIRED', note: ' 补权属', checklist },
  ]);
});

test('a decision without an answer closes its dialog if the queue shows that it was carried out', async () => {
  const { api } = await atHeadquarters();
  await open();
  // The decision takes effect but its answer is lost, so the reloaded queue is the only evidence
  // of success. The version then stands there as APPROVED, which is what the decision's `isDone`
  // looks for.
  api.faults.add({ method: 'POST', path: '/admin/**', answer: 'lost' });
  await press('通过下架申请', card('鼓楼下的大歌'));
  await press('保存结论', dialog());
  await screen.findByText('审核结论已保存');
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a decision that never arrived keeps its note, also when a colleague has decided otherwise meanwhile', async () => {
  const { api, writes } = await atHeadquarters();
  await open();
  const colleague = await signedInTo(api, 'headquarters');
  const decided = Promise.withResolvers<void>();
  const fail = { status: 502, body: {} };
  // The request is held back until the colleague has rejected the version, and then fails. The
  // version has left the queue by that time, but this must not be taken for the success of a
  // request for changes.
  api.faults.add({ method: 'POST', path: '/admin/**', once: true, delay: decided.promise, fail });
  await press('要求补充', card('侗族亮布'));
  await press('保存结论', dialog());
  await waitFor(() => expect(writes()).toHaveLength(1));
  await colleague('/admin/v2/product-versions/dong-cloth-v1/review', { decision: 'REJECTED', note: '无权属' });
  decided.resolve();
  expect(await within(dialog()).findByRole('alert')).toHaveTextContent(/没有收到「侗族亮布」的处理结果，请先核对/);
  expect(screen.getByLabelText('审核说明')).toHaveValue('请写明需要补充或修改的产品信息。');
});

test('a version that was rewritten since the page was read is shown anew, not published; a mere sale holds nothing up', async () => {
  const { api, writes } = await atHeadquarters();
  await open();
  const product = productsOf(api.world).get('jingning-bridges-journey');
  const [offer] = product?.versions[0]?.skus ?? [];
  if (!offer) throw new Error('The seed has lost its journey.');
  const publish = async () => {
    await press('审核并发布修改', card('过廊桥，到畲乡'));
    await press('审核并发布', dialog());
  };
  // Changes the record behind the page's back, after the page has read it. The settlement price is
  // part of what headquarters approves, so the attempt must end before anything is written.
  offer.settlementBaseCents *= 10;
  await publish();
  expect(await within(dialog()).findByRole('alert')).toHaveTextContent(
    /「过廊桥，到畲乡」刚刚有了变化，这次操作没有提交/,
  );
  expect(within(dialog()).getByText('审核并发布', { selector: 'button' })).toBeDisabled();
  expect(writes()).toEqual([]);
  await press('取消', dialog());

  // Stock falls with ordinary sales, so this change must not stop the second attempt.
  offer.inventory -= 1;
  await publish();
  await screen.findByText(/消费者现在可以看到/);
});

test('a decision is sent once, and its dialog can’t be left before the reload has ended', async () => {
  const { answerWith, writes } = await atHeadquarters();
  const item = { id: 'a/b', title: '甲', status: 'PENDING_REVIEW' };
  // `splice(0)` empties the array on the first read. The queue is read once per status, and
  // without this the same version would turn up in all three lists.
  const waiting = [item];
  answerWith(QUEUE, () => waiting.splice(0));
  await open();
  expect(screen.getByLabelText('查看甲的消费者页面')).toBeDisabled();
  // From here on the queue keeps returning the version unchanged, so that the decision is found
  // still valid and gets sent.
  answerWith(QUEUE, () => [item]);
  const reload = Promise.withResolvers<unknown[]>();
  // Once the decision has arrived, the following reload hangs on a promise the test controls. That
  // holds the page in the moment between success and fresh data. The path also shows that the
  // slash in the id 'a/b' is escaped.
  answerWith('/admin/v2/product-versions/a%2Fb/review-and-publish', () => {
    answerWith(QUEUE, () => reload.promise);
    return {};
  });

  await press('审核并发布', card('甲'));
  await userEvent.dblClick(within(dialog()).getByText('审核并发布', { selector: 'button' }));
  await screen.findByText('「甲」已审核并发布，消费者现在可以看到。');
  // Neither the double click nor Escape may have an effect beyond the first click: one write, and
  // the dialog still open until the reload ends.
  await userEvent.keyboard('{Escape}');
  expect(dialog()).toHaveTextContent('正在提交…');
  expect(writes()).toHaveLength(1);
  reload.resolve([]);
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});

test('a published product stays public through request and approval, until that is carried out', async () => {
  const { api } = await atHeadquarters();
  // Asks the public catalogue rather than the page, since the point is what consumers can reach.
  const isPublic = async () => (await api.request('/api/v2/catalog/products/gantong-tea')).ok;
  await open();
  // The published list starts collapsed.
  await press('展开', section('已发布产品'));
  await press('申请下架', card('苍山感通茶', '已发布产品'));
  await userEvent.type(screen.getByLabelText('申请原因'), '标签不符');
  await confirm('提交申请');
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(screen.getByText('产品处理申请已提交')).toBeVisible();
  expect(card('苍山感通茶', '已发布产品')).toHaveTextContent(/请先完成当前流程。$/);

  // The same product now also has a card in the open list, which is where `card` looks by default.
  // Approval alone leaves it public; only the separate step after it takes it down.
  await press('通过下架申请', card('苍山感通茶'));
  await confirm('保存结论');
  expect(await isPublic()).toBe(true);
  await press('确认下架', card('苍山感通茶'));
  await confirm('确认执行');
  expect(screen.queryByLabelText('苍山感通茶')).toBeNull();
  expect(await isPublic()).toBe(false);
});
