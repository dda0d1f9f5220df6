/*
 * Runs the commerce page against a simulated server and checks what its menu, task cards and
 * header strip say about the work that waits. The helpers at the top read these three places as
 * plain text, so that they can be compared with each other. Tests replace answers or add faults,
 * open the page and wait for the board. The common thread is that a failed read must show as
 * unknown and never as zero or as an empty list.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { dashboardLoaders } from './dashboard.ts';

/**
 * Taken from the loaders themselves, in their order, since the warning lists failed reads in that
 * order.
 */
const LABELS = Object.values(dashboardLoaders).map(({ label }) => label);

const textsOf = (selector: string) => [...document.querySelectorAll(selector)].map((element) => element.textContent);
const menu = () => textsOf('.hq-menu :is(a, button)').map((text) => text.trim());
const cards = () => textsOf('.task-card :is(strong, b, em)').join(' ');
const strip = () => textsOf('.commerce-strip a').join();
const board = () => screen.findByText('现在需要处理');
/**
 * The index keeps ids apart where a status repeats: two BOTH_SIGNED records become BOTH_SIGNED-0
 * and BOTH_SIGNED-1.
 */
const having = (...statuses: string[]) => statuses.map((status, index) => ({ id: `${status}-${index}`, status }));

test('all 29 reads are sent once and answered, and work waits in every queue', async () => {
  const hq = await atHeadquarters();
  hq.openCommerce();
  expect(screen.getByText('正在回收电商中枢数据...')).toBeVisible();
  // During the first pass the strip names the product review without any figure, and there is no
  // menu yet.
  expect([strip(), menu()]).toEqual(['产品审核', []]);

  await board();
  expect(screen.queryByRole('alert')).toBeNull();
  // Equal length and set size prove that no request was sent twice.
  expect([hq.requests.length, new Set(hq.requests).size]).toEqual([29, 29]);
  expect(textsOf('.task-card em')).toEqual(['优先处理', '优先处理', '优先处理', '优先处理', '待处理']);
});

test('menu, cards and strip count the same work', async () => {
  const hq = await atHeadquarters();
  const answers = {
    '/admin/after-sales': having('PENDING_PLATFORM', 'pending_platform', 'APPROVED'),
    '/admin/commerce/tickets': having('OPEN', 'CLOSED'),
    '/admin/v2/product-versions/review-queue': [
      ...having('pending_review'),
      { id: 'tea', status: 'PUBLISHED', categoryCode: 'GOODS_PREPACKAGED_FOOD' },
    ],
    '/admin/agreement-requirements': { items: having('BOTH_SIGNED', 'BOTH_SIGNED') },
    '/admin/supplier-agreements': having('PENDING_REVIEW', 'TERMINATION_PENDING_REVIEW', 'ACTIVE'),
    '/admin/principal-agreements': having('PENDING_REVIEW', 'TERMINATION_PENDING_REVIEW'),
    '/admin/host-habitat-agreements': [],
    '/admin/products/processing-queue': [],
    '/admin/habitats/review-queue': [],
    '/admin/travel-routes/review-queue': [],
    '/admin/products/catalog': having('ACTIVE', 'INACTIVE', 'ARCHIVED', 'DRAFT'),
    '/admin/travel-routes/catalog': [],
    '/admin/habitats/catalog': [{ commerceStatus: 'OFFLINE' }],
  };
  for (const [path, data] of Object.entries(answers)) hq.answerWith(path, () => data);
  hq.openCommerce();
  await board();

  expect(strip()).toBe('产品审核 · 1 项待处理');
  expect(cards()).toBe('订单、售后与工单 3 优先处理 产品审核 1 优先处理 协作关系审核 2 优先处理 主体与协议 3 优先处理');
  // The first entry sums up the four cards: 3 + 1 + 2 + 3 = 9. An entry with nothing to count,
  // such as 旅行资料, carries no number at all.
  expect(menu().join('|')).toBe(
    '待办 9|产品审核 1|协作关系审核 2|订单、售后与工单 3|对账与分账|支付与交易设置|主体与协议 3|物产资料 4|旅行资料|民宿资料 1',
  );
});

test('answers without data are no failures, and leave nothing to do', async () => {
  const hq = await atHeadquarters();
  // The reads succeed but bring null, which must count as empty and not as failed.
  hq.api.faults.add({ path: '/admin/**', fail: { status: 200, body: { success: true, data: null } } });
  hq.openCommerce();
  await board();
  expect(screen.queryByRole('alert')).toBeNull();
  // Four cards here and five where all reads fail: one card is left out at zero, but not while its
  // count is unknown.
  expect(textsOf('.task-card :is(b, em)').join('')).toBe('0当前无待办'.repeat(4));
  expect(textsOf('.hq-menu span')).toEqual([]);
});

// The second case carries an empty list beside success: false, so a page that looked only at the
// status or the data would show zeros. The third claims success with a value of the wrong shape.
test.each([
  ['fail', { status: 500 }],
  ['are refused with status 200', { status: 200, body: { success: false, data: [] } }],
  ['answer nonsense', { status: 200, body: { success: true, data: 'ok' } }],
])('when all reads %s, each is named and no figure is shown', async (_, fail) => {
  const hq = await atHeadquarters();
  hq.api.faults.add({ path: '/admin/**', fail });
  hq.openCommerce();
  await board();
  expect(screen.getByRole('alert')).toHaveTextContent(`有数据未成功加载：${LABELS.join('、')}。请先刷新`);
  expect(textsOf('.task-card :is(b, em)').join('')).toBe('?数量未能读取'.repeat(5));
  expect(textsOf('.hq-menu span').join('')).toBe('?'.repeat(9));
  expect(strip()).toBe('产品审核 · 数量未能读取');
});

// Each row pairs a path with the entries, separated by spaces, whose figures rest on it. The last
// one feeds no figure, so nothing may change in the menu.
test.each([
  ['/admin/after-sales', '待办 订单、售后与工单'],
  ['/admin/commerce/tickets', '待办 订单、售后与工单'],
  ['/admin/agreement-requirements', '待办 协作关系审核'],
  ['/admin/supplier-agreements', '待办 主体与协议'],
  ['/admin/host-habitat-agreements', '待办 主体与协议'],
  ['/admin/principal-agreements', '待办 主体与协议'],
  ['/admin/products/processing-queue', '待办 历史商品审核'],
  ['/admin/habitats/review-queue', '待办 历史商品审核'],
  ['/admin/travel-routes/review-queue', '待办 历史商品审核'],
  ['/admin/v2/product-versions/review-queue', '待办 产品审核 物产资料 旅行资料 民宿资料'],
  ['/admin/products/catalog', '物产资料'],
  ['/admin/travel-routes/catalog', '旅行资料'],
  ['/admin/habitats/catalog', '民宿资料'],
  ['/admin/artist-agreements', ''],
])('a failed reload of %s leaves only "%s" unknown, until it is read again', async (path, unknown) => {
  const hq = await atHeadquarters();
  hq.openCommerce();
  await board();
  const before = menu();

  hq.api.faults.add({ path, fail: { status: 500 } });
  await userEvent.click(screen.getByText('刷新待办'));
  await screen.findByText(/有数据未成功加载/);
  // Builds the expected menu from the earlier one: for a failed after-sales read "待办 9" would
  // become "待办 ?", while entries not named keep their figures. An empty string splits into one
  // empty name, which matches no entry.
  const marked = before.map((entry) =>
    unknown.split(' ').includes(entry.split(' ')[0] ?? '') ? entry.replace(/\d+/, '?') : entry,
  );
  await waitFor(() => expect(menu()).toEqual(marked));

  hq.api.faults.clear();
  await userEvent.click(screen.getByText('刷新待办'));
  await waitFor(() => expect(menu()).toEqual(before));
});

test.each(['first pass', 'reload'])(
  'after a failed %s no section shows a record, a zero or an empty list',
  async (pass) => {
    const hq = await atHeadquarters();
    // In the "reload" case the first pass succeeds, so records already on the page have to
    // disappear as well.
    const failAll = () => hq.api.faults.add({ path: '/admin/**', fail: { status: 500 } });
    if (pass === 'first pass') failAll();
    hq.openCommerce();
    await board();
    failAll();
    await userEvent.click(screen.getByText('刷新待办'));
    await screen.findByText(new RegExp(LABELS.join('、')));

    // Skips the first menu button; entries that are links are not in the selection, as they would
    // leave the page.
    for (const entry of [...document.querySelectorAll<HTMLElement>('.hq-menu button')].slice(1)) {
      await userEvent.click(entry);
      // Sections opened earlier may remain in the document but hidden, so only the visible one is
      // examined.
      const shown = document.querySelector('.commerce-content > :not([hidden])') as HTMLElement;
      await waitFor(() => expect(shown.querySelector('h2')).not.toBeNull());
      const folded = () => shown.querySelector('[aria-expanded="false"]');
      // Looks anew after each click, because an unfolded panel may hold further folded ones.
      for (let fold = folded(); fold; fold = folded()) fireEvent.click(fold);

      expect(shown).toHaveTextContent('未能读取');
      expect(shown.querySelector('article')).toBeNull();
      // The former sellers' agreements are never read: there are none.
      const text = shown.textContent.replaceAll(/0 份[^。]*历史经营协议[^。]*。/g, '');
      // Finds a zero that stands alone, as in "0 条", but not the one in "10" or "0.5". The amount
      // ¥0.00 slips through that first pattern because of its point, so it is listed by itself.
      expect(text).not.toMatch(/(?<![\d.])0(?![\d.])|¥0\.00|当前没有|暂无/);
    }
  },
);

// The last two sections cannot be addressed from outside, so the page falls back to the task
// board.
test.each([
  ['?section=aftersales', '订单、售后与工单'],
  ['?section=reconciliation', '对账与分账'],
  ['?section=legacyReviews', '待办'],
  ['?section=products', '待办'],
])('the address "%s" opens %s', async (search, label) => {
  const hq = await atHeadquarters();
  hq.openCommerce(search);
  await waitFor(() => expect(document.querySelector('.hq-menu [aria-current]')).toHaveTextContent(label));
});

test('a card opens its section without a read or a new address; the product card leaves the page', async () => {
  const hq = await atHeadquarters();
  const { path } = hq.openCommerce();
  await userEvent.click(await screen.findByText(/先处理争议/));
  await screen.findByText('平台介入售后队列');
  // Still 29 requests and the same path: the section is drawn from data that the first pass
  // brought.
  expect([path(), hq.requests.length]).toEqual(['/web/platform/commerce', 29]);

  await userEvent.click(screen.getByText('待办'));
  await userEvent.click(screen.getByText(/审核供应商提交的/));
  expect(path()).toBe('/web/platform/products/admission?status=PENDING_REVIEW');
});
