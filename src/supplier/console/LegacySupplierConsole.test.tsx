/*
 * Runs the whole console page against answers that the tests control, and checks which sections
 * open, what is asked for and what is shown after a failure. A new desk is awaited before each
 * test. A test first sets its answers and faults, then opens the page or causes a reload, because
 * a change only reaches the loads that come after it. Expectations find sections and cards by
 * their visible headings, and writes and alerts are read back from the desk.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Link } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { SUPPLIER_ORDER_LIST_URL } from '#applications/orderAlert/orderAlerts.ts';
import { readPageAnew } from '#core/data/lateWrites.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { atSupplierDesk, cardOf, sectionOf } from '#testing/supplierDesk.tsx';
import { LegacySupplierConsole } from './LegacySupplierConsole.tsx';

/**
 * Assigned anew before each test, so answers and faults set by one test are not carried over
 * through this variable.
 */
let desk: Awaited<ReturnType<typeof atSupplierDesk>>;
beforeEach(async () => {
  desk = await atSupplierDesk();
});

/**
 * Looked up at each call, since the set of chips shrinks and grows with the capabilities while a
 * test runs.
 */
const chips = () => [...screen.getByLabelText('板块').querySelectorAll('button')];
const activeChip = () => chips().find((chip) => chip.getAttribute('aria-pressed') === 'true');
/**
 * A refusal that arrives with status 200: only `success: false` in the body tells that it failed.
 * A loader that looked at the status alone would take it for an answer.
 */
const refusing = (path: string) => ({ path, fail: { status: 200, body: { success: false, message: '不行' } } });

/**
 * Merges the change into the identity already stored, so successive calls add up: a later change
 * of `operatingStatus` leaves the granted capabilities in place.
 */
function changeIdentity(change: object) {
  const { user, updateUser } = useAuthStore.getState();
  const system = user?.operatingSystemV2;
  updateUser({ operatingSystemV2: { ...system, supplierIdentity: { ...system?.supplierIdentity, ...change } } });
}

const granting = (...codes: string[]) => ({
  capabilities: codes.map((capabilityCode) => ({ capabilityCode, status: 'ACTIVE' })),
});

// A tab is found despite a leading blank and a capital letter. `constructor` is a name that plain
// objects inherit, so it must not pass for a known tab. Where a `kind` is given it outweighs the
// tab: `tab=orders` with `kind=stay` opens the products, and `tab=agreement` with
// `kind=travel-route` opens the orders.
test.each([
  ['', '订单与售后'],
  ['?tab=%20Finance', '对账结算'],
  ['?tab=agreement', '主体与协议'],
  ['?tab=constructor', '订单与售后'],
  ['?tab=orders&kind=stay', '产品与服务'],
  ['?tab=agreement&kind=travel-route', '订单与售后'],
])('the address "%s" opens %s', async (search, label) => {
  await desk.open(search);
  await waitFor(() => expect(activeChip()).toHaveTextContent(label));
});

test('an alert that leads to the open console brings its new order along', async () => {
  const alert = <Link to={SUPPLIER_ORDER_LIST_URL}>立即处理订单</Link>;
  renderScreen(
    <>
      {alert}
      <LegacySupplierConsole />
    </>,
    { at: SUPPLIER_ORDER_LIST_URL },
  );
  await desk.settled();
  await desk.press('对账结算');
  // Set only after the first load has settled, so QT-NEW can reach the page through a reload
  // alone. The link leads to the address at which the page was opened, which makes this a revisit
  // and no new mount.
  desk.answerWith('/supplier/orders', () => [{ id: 'new', orderNo: 'QT-NEW' }]);
  await userEvent.click(screen.getByText('立即处理订单'));
  await waitFor(() => expect(sectionOf('订单履约')).toHaveTextContent('QT-NEW'));
});

test('only what the capabilities open is asked for and shown, and a new grant follows at once', async () => {
  changeIdentity(granting('SUPPLIER_FULFILLMENT'));
  // Finance is asked for but not granted, so the console falls back to the orders, and neither
  // reconciliation nor merchants nor products may be requested.
  await desk.open('?tab=finance');
  expect(activeChip()).toHaveTextContent('订单与售后');
  expect(desk.requests.join()).not.toMatch(/reconciliation|merchant|products/);
  expect(screen.queryByText('冻结供货款')).toBeNull();

  // The store is changed outside any React event, so `act` is needed to have the resulting render
  // and effects done before the next line.
  act(() => changeIdentity(granting('SUPPLIER_FULFILLMENT', 'SUPPLIER_SETTLEMENT')));
  await desk.settled();
  expect(sectionOf('结算冻结与对账')).toHaveTextContent('供应商应收');

  // The earlier grants are still there, yet a suspended supplier keeps only the agreement's chip.
  act(() => changeIdentity({ operatingStatus: 'SUSPENDED' }));
  expect(chips().map((chip) => chip.textContent)).toEqual(['主体与协议']);
});

test('what could not be read is named, and is neither empty nor ¥0', async () => {
  // Two refusals with status 200 and one plain 500 must all end up in the same warning, listed by
  // the names of their sections.
  desk.api.faults.add(refusing('/supplier/orders'));
  desk.api.faults.add({ path: '/supplier/reconciliation', fail: { status: 500 } });
  desk.api.faults.add(refusing('/me/payment-merchant-profiles'));
  await desk.open();
  expect(screen.getByText(/加载失败：订单履约、支付机构商户准入、对账与结算。/)).toBeVisible();
  expect(sectionOf('订单履约')).not.toHaveTextContent('当前没有');
  // The tickets were read, so they stay on show beside the sections that failed.
  expect(sectionOf('服务工单')).toHaveTextContent('包裹三天没有新动态');
  await desk.press('对账结算');
  expect(document.body).not.toHaveTextContent(/¥0|当前还没有进入|尚未形成/);

  desk.api.faults.clear();
  await desk.press('重试');
  expect(sectionOf('结算冻结与对账')).toHaveTextContent('回冲金额¥70.00');
});

test('a card that could not be read anew does not offer its action a second time', async () => {
  await desk.open();
  // The look that comes before the acceptance is answered.
  desk.api.faults.add({ path: '/supplier/orders', once: true });
  // This refusal and the next meet the reload that follows the acceptance. Drawing the old orders
  // again would bring back a button for an order already accepted, so the section gives up its
  // cards and the total turns to "--".
  desk.api.faults.add(refusing('/supplier/orders'));
  desk.api.faults.add(refusing('/supplier/reconciliation'));
  await desk.press('确认接单');
  expect(screen.queryByText('确认接单')).toBeNull();
  expect(sectionOf('供应链交易总览')).toHaveTextContent('冻结供货款--');
});

test('what was typed outlasts a retry', async () => {
  desk.api.faults.add(refusing('/supplier/tickets'));
  await desk.open();
  await userEvent.type(screen.getByLabelText('地域依据'), '有仓库');
  // The retry loads everything again while the desk stays mounted. Were it taken down during the
  // load, the typed text would go with it.
  await desk.press('重试');
  expect(screen.getByLabelText('地域依据')).toHaveValue('有仓库');
});

test('a slow older load does not undo a newer one', async () => {
  await desk.open();
  // Opened by hand near the end of the test, which decides when the older answer arrives.
  const { promise: late, resolve: arrive } = Promise.withResolvers<void>();
  const answer = desk.api.fetch;
  // Holds back one answer for the orders. The reply is fetched before the wait, so it still shows
  // the order as not accepted, and the original `fetch` is put back so that later requests pass
  // undelayed.
  desk.api.fetch = async (request) => {
    const reply = await answer(request);
    if (!request.url.endsWith('/supplier/orders')) return reply;
    desk.api.fetch = answer;
    return late.then(() => reply);
  };
  // A bare `click()` returns at once, so the test can go on while the reload that it starts is
  // still hanging.
  within(cardOf('服务工单', '婚礼回礼')).getByText('标记解决').click();
  // The original `fetch` being back is the sign that the older reply has been taken and is now
  // waiting.
  await waitFor(() => expect(desk.api.fetch).toBe(answer));
  expect(sectionOf('订单履约').closest('[data-reloading]')).not.toBeNull();
  screen.getByText('确认接单').click();
  await waitFor(() => expect(screen.queryByText('确认接单')).toBeNull());
  // The stale reply lands after the newer load is done; if it were applied, the accept button
  // would return.
  await act(async () => arrive());
  await desk.settled();
  expect(screen.queryByText('确认接单')).toBeNull();
});

// Each row gives the agreement's state, a part of the blocking message, and what the agreement
// section then says. The terminated one even carries `canRequestTermination`, but no button to end
// it may appear.
test.each([
  [{ canSign: true }, '尚未签署', '签署协议'],
  [{ canSign: true, canRequestTermination: true, agreement: { status: 'TERMINATED' } }, '尚未签署', '重新签署协议'],
  [{ canSign: true, agreement: { status: 'PENDING_REVIEW' } }, '当前等待平台审核', '协议已提交，等待总部确认'],
  [{ agreement: { status: 'REJECTED', adminNotes: '缺公章' } }, '尚未放行', '协议待修正：缺公章'],
  [{ publicBetaMode: true, canSign: true }, '公测邀请期', '公测期不生成协议编号'],
])('the agreement %j keeps the business closed', async (state, message, agreementText) => {
  desk.answerWith('/supplier/agreement', () => state);
  await desk.open();
  expect(sectionOf('经营入口拦截')).toHaveTextContent(message);
  expect(screen.queryByText('订单履约')).toBeNull();
  await desk.press('主体与协议');
  expect(document.body).toHaveTextContent(agreementText);
  expect(screen.queryByText('申请解除协议')).toBeNull();
});

// Open access outweighs a status that is still pending, and a status in small letters counts as
// active too.
test.each([
  { operatingAccessOpen: true, agreement: { status: 'PENDING_REVIEW' } },
  { agreement: { status: 'active' } },
])('the agreement %j opens the business', async (state) => {
  desk.answerWith('/supplier/agreement', () => state);
  await desk.open();
  expect(sectionOf('订单履约')).toBeVisible();
  expect(screen.queryByText('经营入口拦截')).toBeNull();
});

test('an agreement that could not be read closes nothing, and is not called unsigned', async () => {
  desk.api.faults.add(refusing('/supplier/agreement'));
  await desk.open('?tab=agreement');
  expect(screen.queryByText('经营入口拦截')).toBeNull();
  expect(document.body).toHaveTextContent('数据加载失败：供应商协议');
  expect(document.body).not.toHaveTextContent('未签署');
  await desk.press('订单与售后');
  expect(sectionOf('订单履约')).toBeVisible();
});

test('what was read of an agreement stands while it cannot be read anew', async () => {
  desk.answerWith('/supplier/agreement', () => ({ canSign: true }));
  await desk.open();
  // The refusal starts only after one good read, so the message expected below can come only from
  // the agreement kept from before.
  desk.api.faults.add(refusing('/supplier/agreement'));
  readPageAnew();
  await desk.settled();
  expect(sectionOf('经营入口拦截')).toHaveTextContent('尚未签署');
});

test('an agreement in force arrives folded, and its end needs a reason', async () => {
  await desk.open('?tab=agreement');
  await desk.press('展开协议');
  // An empty reason ends the action before anything is sent; the next press, with no answer given
  // here, goes through.
  await desk.press('申请解除协议', document.body, { 原因: '' });
  expect(desk.writes()).toEqual([]);
  await desk.press('申请解除协议');
  expect(desk.alerts).toEqual(['供应商协议解除申请已提交，等待平台确认']);
  expect(sectionOf('协议正文与服务边界')).toHaveTextContent('确认前会保留当前协议留档');
});

test('the ledger shows twelve entries with their amounts as sent, and a failed export tells why', async () => {
  // Thirteen entries for a list that draws twelve: the chip still counts 13. The amounts are
  // strings and keep their decimals, so "10.50" shows as ¥10.50.
  const ledgers = Array.from({ length: 13 }, (_, id) => ({ id, amount: '10.50', flowType: 'BONUS' }));
  desk.answerWith('/supplier/reconciliation', () => ({ summary: { frozenAmount: '0.00' }, ledgers }));
  await desk.open('?tab=reconciliation');
  // The amount sent as "0.00" keeps its form, amounts absent from the summary show as ¥0, and the
  // missing count shows as "--".
  expect(sectionOf('结算冻结与对账')).toHaveTextContent('冻结供货款¥0.00可结算金额¥0回冲金额¥0冻结单数--');
  expect(screen.getAllByText('¥10.50')).toHaveLength(12);
  expect(activeChip()).toHaveTextContent('13');

  // The export's answer is replaced at `window.fetch`; its `error` text must reach the supplier
  // word for word.
  vi.spyOn(window, 'fetch').mockResolvedValue(Response.json({ error: '账期未结束' }, { status: 409 }));
  await desk.press('导出对账单');
  expect(desk.alerts).toEqual(['账期未结束']);
});

// The `javascript:` address is passed over for the route. A route that begins with two slashes
// would be read by a browser as another host, so the link falls back to `/Apply/supplier`. A
// pending platform review outweighs even an https address.
test.each([
  [{ url: 'https://pay.example/sign' }, '现在处理', 'https://pay.example/sign'],
  [{ url: 'javascript:alert(1)', route: '/account/settlement' }, '现在处理', '/account/settlement'],
  [{ route: '//elsewhere.example', actionLabel: '去补充' }, '去补充', '/Apply/supplier'],
  [{ url: 'https://pay.example/sign', pendingPlatformReview: true }, '查看审核状态', '/Apply/supplier'],
])('the provider’s request %j links to a safe place', async (requiredAction, label, href) => {
  desk.answerWith('/me/payment-merchant-profiles', () => [{ operatingEntityId: 'e', profiles: [{ requiredAction }] }]);
  await desk.open('?tab=reconciliation');
  const link = screen.getByText<HTMLAnchorElement>(label);
  // Only the https address opens in a new tab; `target` reads as an empty string where the
  // attribute is absent.
  expect([link.getAttribute('href'), link.target]).toEqual([href, href.startsWith('https') ? '_blank' : '']);
});
