import { beforeEach, expect, test } from 'vitest';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { grantCapability } from '../../records/governance/suppliers.ts';

let api: LocalApi;
beforeEach(() => {
  api = createLocalApi();
});

/** With a body it posts. */
async function askingAs(account: keyof typeof DEMO_ACCOUNTS) {
  const ask = async (path: string, body?: object, headers = {}) =>
    (await api.request(`/api${path}`, { method: body ? 'POST' : 'GET', body: JSON.stringify(body), headers })).json();
  const { data } = await ask('/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD });
  return (path: string, body?: object) => ask(path, body, { Authorization: `Bearer ${data.token}` });
}

test.each([
  ['traveller', '/supplier/orders/order-zharan/accept', 'FORBIDDEN'],
  ['migratingSupplier', '/supplier/orders/order-zharan/accept', 'NOT_FOUND'],
  ['migratingSupplier', '/supplier/after-sales/after-sales-cracked/approve', 'NOT_FOUND'],
  ['migratingSupplier', '/after-sales/after-sales-cracked/escalate', 'NOT_FOUND'],
  ['migratingSupplier', '/supplier/tickets/ticket-901/status', 'NOT_FOUND'],
  ['supplier', '/me/role-territories/role-territory-yang-wanqiu/confirm', 'NOT_FOUND'],
  ['supplier', '/supplier/orders/order-zharan/ship', 'ORDER_STATE_CONFLICT'],
  ['supplier', '/supplier/after-sales/after-sales-plums/approve', 'AFTER_SALES_CONFLICT'],
] as const)('the %s is refused %s', async (account, path, code) => {
  const ask = await askingAs(account);
  expect(await ask(path, { note: '说明', logisticsCarrier: '顺丰速运', logisticsNo: 'SF1' })).toMatchObject({ code });
});

test('a partial refund leaves the rest with the supplier, and a later full one only takes that rest', async () => {
  const [buyer, supplier] = [await askingAs('traveller'), await askingAs('supplier')];
  async function refund(request: object) {
    const { afterSales } = (await buyer('/orders/order-tea/after-sales', { ...request, reason: '破损' })).data;
    return (await supplier(`/supplier/after-sales/${afterSales.id}/approve`, {})).data.afterSales.refundAmount;
  }
  const summary = async () => (await supplier('/supplier/reconciliation')).data.summary;
  const before = await summary();

  await refund({ requestType: 'PARTIAL_REFUND', requestedAmount: 76 });
  await buyer('/orders/order-tea/confirm-receipt', {});
  expect(await summary()).toMatchObject({
    frozenAmount: before.frozenAmount - 476,
    availableAmount: before.availableAmount + 400,
    reversedAmount: before.reversedAmount + 76,
  });

  expect(await refund({ requestType: 'REFUND_ONLY' })).toBe(400);
  expect(await summary()).toMatchObject({
    availableAmount: before.availableAmount,
    reversedAmount: before.reversedAmount + 476,
  });
});

test('a capability opens only when headquarters grants it', async () => {
  const supplier = await askingAs('supplier');
  const capabilityCode = 'SUPPLIER_TRAVEL_PERFORMANCE';
  const held = async () =>
    (await supplier('/auth/me')).data.user.operatingSystemV2.supplierIdentity.capabilities.at(-1);
  await supplier(`/me/supplier-capabilities/${capabilityCode}/request`, { reason: '有车队' });
  expect(await held()).toMatchObject({ capabilityCode, status: 'PENDING' });
  grantCapability(api.world, DEMO_ACCOUNTS.supplier.id, capabilityCode);
  expect(await held()).toMatchObject({ capabilityCode, status: 'ACTIVE' });
});
