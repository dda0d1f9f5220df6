/*
 * Checks what the account view model concludes from a user, and the one line that sums up their
 * orders. The rows hold raw records and pass through normalizeUser or readOrder first, so a change
 * in those can fail here too. Consoles are compared as pairs of key and route, in the order in
 * which they are shown.
 */
import { expect, it } from 'vitest';
import { normalizeUser } from '#core/session/userRecord.ts';
import { readOrder } from '#records/order/order.ts';
import { buildWith } from '#testing/buildWith.ts';
import { ZH_CN_COPY } from '#ui/i18n/zhCN/zhCnCopy.ts';
import { meViewModel } from './meViewModel.ts';
import { orderStatusOverview } from './web/orderStatusOverview.ts';

/**
 * The id is only a default: a row that names its own replaces it, as the user is spread last.
 */
const modelOf = (user: object) => meViewModel(normalizeUser({ id: 'someone', ...user }), ZH_CN_COPY);
const entrances = (...managementEntrances: object[]) => ({ managementEntrances });
const SUPPLIER = ['SUPPLIER_CONSOLE', '/web/supplier/dashboard'];

// The entrance with visible false must win over the supplier role, which alone would open the
// console. Under version 2 that role by itself opens nothing.
it.each([
  ['a traveller', { roles: ['user'] }, []],
  ['a host without entrances', { roles: ['artist_host'] }, [SUPPLIER]],
  ["a host's entrance", entrances({ key: 'HOST_CONSOLE', route: '/x' }), [['SUPPLIER_CONSOLE', '/x']]],
  ['a hidden entrance', { roles: ['supplier'], ...entrances({ key: 'SUPPLIER_CONSOLE', visible: false }) }, []],
  ['a version 2 supplier without entrance', { roles: ['supplier'], operatingSystemV2: { version: 2 } }, []],
  ['both roles', { roles: ['supplier', 'principal'] }, [['PRINCIPAL_CONSOLE', '/creator/collaborators'], SUPPLIER]],
])('the consoles of %s', (_, user, entries) => {
  expect(modelOf(user).visibleOperatingEntries.map(({ key, route }) => [key, route])).toEqual(entries);
});

// The principal role takes away the management of works even from someone who is also an
// artist_host, yet leaves them the right to submit.
it.each([
  [['artist_basic'], true, true],
  [['principal', 'artist_host'], true, false],
  [['supplier'], false, false],
])('%j may submit: %s, may manage works: %s', (roles, canSubmitPgcContent, canManageExistingWorks) => {
  expect(modelOf({ roles })).toMatchObject({ canSubmitPgcContent, canManageExistingWorks });
});

// The first expectation needs the setting still empty, so it has to stand before buildWith. The
// spaces around the phone show that it is trimmed before the comparison.
it('takes the test phone for an operator, and no missing phone for an empty setting', () => {
  expect(modelOf({}).isHqOperator).toBe(false);
  buildWith({ HQ_TEST_ACCOUNT_PHONE: '13900000000' });
  expect(modelOf({ phone: ' 13900000000 ' }).isHqOperator).toBe(true);
});

const DISPUTED = { status: 'DELIVERED', latestAfterSales: { id: '1', status: 'PENDING_SUPPLIER' } };

// The rows fix the precedence: one unpaid order is told before two disputed ones, a dispute before
// a shipment. With none of these the line gives the total, here 2 for one order to ship and one
// completed.
it.each([
  [[], '暂无标准商品订单'],
  [[DISPUTED, DISPUTED, { status: 'PENDING_PAY' }], '待支付 1 单'],
  [[DISPUTED, { status: 'SHIPPING' }], '售后处理中 1 单'],
  [[{ status: 'SHIPPING' }, { status: 'COMPLETED' }], '运输中 1 单'],
  [[{ status: 'TO_SHIP' }, { status: 'COMPLETED' }], '标准商品 2 单'],
])('the orders %j are told as %j', (orders, line) => {
  expect(orderStatusOverview(orders.map(readOrder))).toBe(line);
});
