/*
 * Tests the supplier's desk through the API as different demo accounts see it, covering refusals,
 * refunds and earnings, stock, access, activation and messages. Most tests act by sending requests
 * as a signed-in account, and reach into `api.world` for steps or checks that are easier to make
 * there directly. The world's records are live objects, so a change made to an order there shows
 * in the next reply. Each test starts from a newly created API.
 */
import { beforeEach, expect, test } from 'vitest';
import { toCents } from '#core/money.ts';
import { signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS } from '../../demoAccounts.ts';
import { decideOperatingAgreement, operatingAgreementOf } from '../../records/agreements/operatingAgreements.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import {
  activateSupplier,
  capabilityRequestsOf,
  decideSupplierTerritory,
  grantCapability,
} from '../../records/governance/suppliers.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { type Order, ordersOf, setSettlement } from '../../records/orders/orders.ts';
import { completePayment, openPayment } from '../../records/orders/payments.ts';
import { personOf } from '../../records/people/people.ts';

const CONTRACT = 'A11_TRANSACTION_ORDER_CONTRACT';

let api: LocalApi;
// Orders, stock and cases are changed by the tests, so each needs its own world; sharing one would
// make the sums below depend on the order of running.
beforeEach(() => {
  api = createLocalApi();
});

const askingAs = (account: keyof typeof DEMO_ACCOUNTS) => signedInTo(api, account);

// Each row names an account, a path and the code it must get. The same order path gives a
// traveller FORBIDDEN for lacking the role, but gives another supplier NOT_FOUND. The rows with
// `supplier` on orders and cases fail on their state instead.
test.each([
  ['traveller', '/supplier/orders/order-zharan/accept', 'FORBIDDEN'],
  ['migratingSupplier', '/supplier/orders/order-zharan/accept', 'NOT_FOUND'],
  ['migratingSupplier', '/supplier/after-sales/after-sales-cracked/approve', 'NOT_FOUND'],
  ['migratingSupplier', '/after-sales/after-sales-cracked/escalate', 'NOT_FOUND'],
  ['migratingSupplier', '/supplier/tickets/ticket-901/status', 'NOT_FOUND'],
  ['supplier', '/me/role-territories/role-territory-yang-wanqiu/confirm', 'NOT_FOUND'],
  ['supplier', '/supplier/orders/order-zharan/ship', 'ORDER_STATE_CONFLICT'],
  ['supplier', '/supplier/after-sales/after-sales-plums/approve', 'AFTER_SALES_CONFLICT'],
  // The show is next week.
  ['migratingSupplier', '/supplier/orders/order-chorus/start-fulfillment', 'NOT_YET_DUE'],
] as const)('the %s is refused %s', async (account, path, code) => {
  const ask = await askingAs(account);
  // One body serves all rows. It carries a note and a waybill, so the shipping row is refused for
  // the order's state and not for a missing field.
  expect(await ask(path, { note: '说明', logisticsCarrier: '顺丰速运', logisticsNo: 'SF1' })).toMatchObject({ code });
});

test('a partial refund leaves the rest with the supplier, and a later full one only takes that rest', async () => {
  const [buyer, supplier] = [await askingAs('traveller'), await askingAs('supplier')];
  // Files a request as the buyer, approves it as the supplier, and returns the amount refunded in
  // yuan.
  async function refund(request: object) {
    const { afterSales } = (await buyer('/orders/order-tea/after-sales', { ...request, reason: '破损' })).data;
    return (await supplier(`/supplier/after-sales/${afterSales.id}/approve`, {})).data.afterSales.refundAmount;
  }
  // ¥476 were paid for a base price of ¥340.
  const before = await supplier('/supplier/reconciliation');
  // Gives the change since `before` in cents, as frozen, available, reversed. Subtracting whole
  // cents avoids rounding errors, and using differences keeps the demo account's other orders out
  // of the sums.
  async function moved() {
    const { summary } = (await supplier('/supplier/reconciliation')).data;
    const names = ['frozenAmount', 'availableAmount', 'reversedAmount'];
    return names.map((name) => toCents(summary[name]) - toCents(before.data.summary[name]));
  }

  // The supplier bears the refund in proportion to the base price: 70 × 340 / 476 = 50, so 5,000
  // cents are reversed.
  await refund({ requestType: 'PARTIAL_REFUND', requestedAmount: 70 });
  // Confirming receipt releases what was frozen. Of 34,000 cents, 5,000 are already reversed,
  // which leaves 29,000 available.
  await buyer('/orders/order-tea/confirm-receipt', {});
  expect(await moved()).toEqual([-34_000, 29_000, 5000]);

  // No amount is given, so what is left of the payment is refunded: 476 − 70 = 406. The supplier's
  // part of that is 406 × 340 / 476 = 290, which empties the available amount and brings the
  // reversed one to the full 34,000.
  expect(await refund({ requestType: 'REFUND_ONLY' })).toBe(406);
  expect(await moved()).toEqual([-34_000, 0, 34_000]);
});

test('the seller of local goods hears of the payment and earns their base price, which the buyer is not told', async () => {
  const [buyer, supplier] = [await askingAs('traveller'), await askingAs('supplier')];
  const { templateVersion: agreementVersion, documentHash } = previewOf(CONTRACT);
  const orderAgreement = { accepted: true, agreementCode: CONTRACT, agreementVersion, documentHash };
  const wish = { productId: 'goods-nuodeng-huotui', spec: { size: '切片 200g' }, quantity: 2, orderAgreement };
  const { order } = (await buyer('/orders', wish)).data;
  expect(order.totalAmount).toBe(158);
  // Searches the whole reply for the base price, in yuan and in cents, so that it can't slip out
  // under some other field.
  expect(JSON.stringify(order)).not.toMatch(/110\.6|11060/);

  const { paymentOrder } = (await buyer(`/orders/${order.id}/pay`, {})).data;
  // The cashier is sent a form and not JSON, so this goes through `api.request` directly.
  await api.request(`/api/cashier/${paymentOrder.id}`, {
    method: 'POST',
    body: new URLSearchParams({ outcome: 'pay' }),
  });
  expect(openPlatformThread(api.world, 'user-supplier').messages.at(-1)?.content).toContain(order.orderNo);
  // The buyer pays 158 for two pieces, while the ledger shows 110.60, or 55.30 a piece. The newest
  // entry is expected first, here and in the operating income.
  expect((await supplier('/supplier/reconciliation')).data.ledgers[0].amount).toBe('110.60');
  expect((await supplier('/me/operating-income')).data.recentLedgers[0].amount).toBe('110.60');
});

// The last column is the stock lost at the end. Sending takes 2. A confirmed return brings 2 back,
// giving 0, and an exchange then sends 2 more, giving 2. A resend has no return, so 2 + 2 = 4.
// Completing a return without confirming it puts nothing back, so 2 stay gone.
test.each([
  ['REFUND_ONLY', 'before it was sent', [], 0],
  ['REFUND_ONLY', 'after it was sent', [], 2],
  ['PARTIAL_REFUND', 'after it was sent', [], 2],
  ['RETURN_REFUND', 'after it was sent', ['confirm-return'], 0],
  ['RETURN_REFUND', 'after it was sent', ['complete'], 2],
  ['EXCHANGE', 'after it was sent', ['confirm-return', 'ship-exchange'], 2],
  ['RESEND', 'after it was sent', ['ship-exchange'], 4],
])('%s of two pieces %s, then %j: %i have left the stock', async (requestType, when, answers, gone) => {
  const [buyer, supplier] = [await askingAs('traveller'), await askingAs('supplier')];
  const headquarters = await askingAs('headquarters');
  const { templateVersion: agreementVersion, documentHash } = previewOf(CONTRACT);
  const orderAgreement = { accepted: true, agreementCode: CONTRACT, agreementVersion, documentHash };
  const productId = 'goods-nuodeng-huotui';
  // Reads the stock afresh from the product page on each call, so it can be compared before the
  // order and after the case.
  const left = async () => {
    const { product } = (await buyer(`/products/${productId}`)).data;
    return product.intakeTemplate.saleSkus[0].stockQuantity;
  };
  const before = await left();
  const { order } = (await buyer('/orders', { productId, spec: { size: '切片 200g' }, quantity: 2, orderAgreement }))
    .data;
  // This is the order held in the world, not a copy from a reply, so its later stages and cases
  // can be read from it below.
  const sold = ordersOf(api.world).get(order.id) as Order;
  // Pays directly on the record; the cashier has its own test above.
  completePayment(sold, openPayment(sold));
  // Names the carrier and number in two ways, so that one helper serves both sending the order and
  // sending an exchange.
  const waybill = (trackingNo: string) => ({
    carrier: '顺丰速运',
    trackingNo,
    logisticsCarrier: '顺丰速运',
    logisticsNo: trackingNo,
  });
  if (when === 'after it was sent') await supplier(`/supplier/orders/${order.id}/ship`, waybill('SF1'));

  const request = { requestType, requestedAmount: 10, reason: '破损' };
  const { id } = (await buyer(`/orders/${order.id}/after-sales`, request)).data.afterSales;
  // Approval comes first in every row. `complete` is the one answer given by headquarters; the
  // others are the supplier's.
  for (const answer of ['approve', ...answers]) {
    if (answer === 'complete') await headquarters(`/admin/after-sales/${id}/complete`, {});
    else await supplier(`/supplier/after-sales/${id}/${answer}`, waybill('SF2'));
  }
  // The replies in the loop aren't looked at, so this is what shows that the answers really
  // carried the case to its end.
  expect(sold.afterSales.at(-1)?.status).toBe('COMPLETED');
  expect(before - (await left())).toBe(gone);
});

// Ending the agreement alone must not close the desk while orders are still unsettled, since the
// supplier has to finish them.
test("a supplier's desk stays open after the agreement until the last order is settled", async () => {
  const supplier = await askingAs('supplier');
  const isOpen = async () => (await supplier('/supplier/agreement')).data.operatingAccessOpen;
  const agreement = operatingAgreementOf(api.world, { id: 'user-supplier' }, 'SUPPLIER');
  if (agreement) decideOperatingAgreement(api.world, agreement, 'terminate');
  expect(await isOpen()).toBe(true);
  for (const order of ordersOf(api.world).values()) {
    // Running cases are cleared as well as settlements, so nothing is left that could keep the
    // desk open. The loop covers the orders of all sellers, which does no harm in a world made for
    // this test.
    order.afterSales = [];
    if (order.settlement) setSettlement(order, 'SETTLED');
  }
  expect(await isOpen()).toBe(false);
});

// Territory and performance capability are put in order first, so that the missing settlement
// capability is the one thing left to stop the activation.
test('a migrating supplier is activated only with all that it takes to serve their buyers', () => {
  const id = 'user-gulou-troupe';
  const requests = capabilityRequestsOf(api.world);
  // Held on to before it is deleted, so that the same request can be put back for the second
  // attempt.
  const settlement = requests.get(`${id}:SUPPLIER_SETTLEMENT`);
  decideSupplierTerritory(api.world, id, 'supplier-territory-qiandongnan', 'ACTIVE');
  grantCapability(api.world, id, 'SUPPLIER_TRAVEL_PERFORMANCE');
  requests.delete(`${id}:SUPPLIER_SETTLEMENT`);
  // Wrapped in a function because the call throws, and `expect` has to catch it. The same call
  // succeeds once the request is back.
  expect(() => activateSupplier(api.world, id)).toThrow('尚未认定');
  if (settlement) requests.set(settlement.id, settlement);
  activateSupplier(api.world, id);
  // The test never grants this capability itself, so the check covers what the supplier holds
  // beyond the one granted above.
  expect(personOf(api.world, id).supplierCapabilities).toContain('SUPPLIER_FULFILLMENT');
});

test('buyer and seller are told what the other has done about a return', async () => {
  const [buyer, supplier] = [await askingAs('traveller'), await askingAs('supplier')];
  // Looks only at the newest message in an account's platform thread, so it has to be read right
  // after the step it is about.
  const newsOf = (account: keyof typeof DEMO_ACCOUNTS) =>
    openPlatformThread(api.world, DEMO_ACCOUNTS[account].id).messages.at(-1)?.content;
  const request = { requestType: 'RETURN_REFUND', reason: '破损' };
  const { id } = (await buyer('/orders/order-tea/after-sales', request)).data.afterSales;
  await supplier(`/supplier/after-sales/${id}/approve`, { supplierNotes: '寄到桂花巷 3 号' });
  // The `$` requires the supplier's note to end the message, so nothing may follow the address.
  expect(newsOf('traveller')).toMatch(/等待寄回。寄到桂花巷 3 号$/);
  await buyer(`/after-sales/${id}/ship-back`, { logisticsCarrier: '顺丰速运', logisticsNo: 'SF7' });
  expect(newsOf('supplier')).toContain('顺丰速运 SF7');
  await supplier(`/supplier/after-sales/${id}/confirm-return`, {});
  // The request named no amount, and confirming the return refunds the full ¥476.
  expect(newsOf('traveller')).toContain('售后已完成，已退款 ¥476');
});

test('the nights that a supplier has agreed with a guest stay with the order', async () => {
  const supplier = await askingAs('supplier');
  const order = ordersOf(api.world).get('order-sold-arriving') as Order;
  // Set back by hand, so that the contact confirmation below is allowed whatever stage the demo
  // order was in.
  order.stage = 'PENDING_CONTACT_CONFIRMATION';
  await supplier(`/supplier/orders/${order.id}/confirm-contact`, { note: '住 3 月 2 日一晚' });
  // Moves the order one step further, so the check below shows that the note outlives the stage in
  // which it was written.
  await supplier(`/supplier/orders/${order.id}/start-fulfillment`, {});
  const { data } = await supplier('/supplier/orders');
  expect(data.find(({ id }: Order) => id === order.id)).toMatchObject({ agreed: '住 3 月 2 日一晚' });
});

test('a case that has been answered names no deadline any more', async () => {
  const supplier = await askingAs('supplier');
  const { data } = await supplier('/supplier/after-sales/after-sales-cracked/approve', {});
  // The key itself must be gone; a deadline of null would still fail here.
  expect(data.afterSales).not.toHaveProperty('supplierDeadlineAt');
});

test('a capability opens only when headquarters grants it', async () => {
  const supplier = await askingAs('supplier');
  const capabilityCode = 'SUPPLIER_TRAVEL_PERFORMANCE';
  // Takes the last capability in the list, where the one just requested is expected. Both checks
  // name the code, so a change of order would show up as a failure.
  const held = async () =>
    (await supplier('/auth/me')).data.user.operatingSystemV2.supplierIdentity.capabilities.at(-1);
  await supplier(`/me/supplier-capabilities/${capabilityCode}/request`, { reason: '有车队' });
  expect(await held()).toMatchObject({ capabilityCode, status: 'PENDING' });
  // Done on the world directly, in place of a request from headquarters. The signed-in supplier
  // sees the new status without signing in again.
  grantCapability(api.world, DEMO_ACCOUNTS.supplier.id, capabilityCode);
  expect(await held()).toMatchObject({ capabilityCode, status: 'ACTIVE' });
});
