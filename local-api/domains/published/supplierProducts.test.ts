import { beforeEach, expect, test } from 'vitest';
import { dayInChina } from '#core/calendarDay.ts';
import { draftFromVersion } from '#supplier/workspace/draft/draftFromVersion.ts';
import { removeSession } from '#supplier/workspace/draft/sessions.ts';
import { readVersion } from '#supplier/workspace/draft/storedVersion.ts';
import { buildVersionPayload } from '#supplier/workspace/draft/versionPayload.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { productIssuesOf } from '../../records/published/checks.ts';
import { publications } from '../../records/published/products.ts';
import { applyLifecycleRequest, publishVersion, reviewVersion } from '../../records/published/versions.ts';

const JOURNEY = 'cangshan-indigo-journey';
const [OWN, PUBLIC] = [`/supplier/v2/products/${JOURNEY}`, `/v2/catalog/products/${JOURNEY}`];
const CHECKED = { confirmed: true, confirmationScope: 'SUPPLIER_OPERATOR_SELF_REVIEW' };

let api: LocalApi;
beforeEach(() => {
  api = createLocalApi();
});

async function callAs(account: keyof typeof DEMO_ACCOUNTS) {
  const call = async (method: string, path: string, body?: object, headers = {}) =>
    (await api.request(`/api${path}`, { method, body: body && JSON.stringify(body), headers })).json();
  const { data } = await call('POST', '/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD });
  return (method: string, path: string, body?: object) =>
    call(method, path, body, { Authorization: `Bearer ${data.token}` });
}

/** Somebody pays for a place on the first date. */
async function sellPlace() {
  const buyer = await callAs('traveller');
  const { sessions, offers } = (await buyer('GET', PUBLIC)).data;
  const agreementCode = 'A11_TRANSACTION_ORDER_CONTRACT';
  const { templateVersion: agreementVersion, documentHash } = previewOf(agreementCode);
  const { data } = await buyer('POST', '/v2/orders', {
    ...{ productId: JOURNEY, skuId: offers[0].id, quantity: 1, departureDate: dayInChina(sessions[0].startsAt) },
    ...{ contactName: '李远山', contactPhone: '13800000001', travelerName: '李远山' },
    orderAgreement: { accepted: true, agreementCode, agreementVersion, documentHash },
  });
  return { buyer, sessions, offers, orderNo: String(data.orderNo) };
}

test('a new publication keeps the places that are sold and the price that was changed meanwhile', async () => {
  const { buyer, sessions, offers } = await sellPlace();
  const supplier = await callAs('supplier');
  const move = { ...sessions[1], ...CHECKED, changeType: 'SESSION_SCHEDULE_UPDATE', sessionId: sessions[0].id };
  expect((await supplier('PATCH', `${OWN}/availability`, move)).code).toBe('SESSION_HAS_OPEN_ORDERS');

  const version = readVersion((await supplier('POST', `${OWN}/lifecycle-requests`, { action: 'MODIFY' })).data);
  const draft = { ...draftFromVersion(version), title: '再染一匹蓝' };
  Object.assign(draft.sessions[0] ?? {}, { approvalReference: '内部文号' });
  const path = `/supplier/v2/product-versions/${version.id}`;
  await supplier('POST', `${path}/confirm-preview`);
  await supplier('PATCH', path, buildVersionPayload(draft));
  expect((await supplier('POST', `${path}/submit`)).code).toBe('PREVIEW_UNCONFIRMED');
  await supplier('POST', `${path}/confirm-preview`);
  await supplier('POST', `${path}/submit`);
  await supplier('PATCH', `${OWN}/availability`, { ...CHECKED, skuId: offers[0].id, settlementBasePrice: '250' });
  reviewVersion(api.world, version.id, 'APPROVED');
  publishVersion(api.world, version.id);

  const published = (await buyer('GET', PUBLIC)).data;
  expect([published.title, published.sessions[0].remainingCapacity]).toEqual(['再染一匹蓝', 9]);
  expect(published.offers[0]).toMatchObject({ retailPrice: 350, inventory: 7 });
  expect(JSON.stringify(published)).not.toMatch(/内部文号|settlementBase/);
});

test('a new version can neither move nor drop a date that is sold', async () => {
  const supplier = await callAs('supplier');
  const version = readVersion((await supplier('POST', `${OWN}/lifecycle-requests`, { action: 'MODIFY' })).data);
  const path = `/supplier/v2/product-versions/${version.id}`;
  const draft = draftFromVersion(version);
  const [first] = draft.sessions;
  if (!first) throw new Error('The journey has lost its dates.');
  await supplier('PATCH', path, buildVersionPayload({ ...draft, ...removeSession(draft, first.clientKey) }));
  await supplier('POST', `${path}/confirm-preview`);
  expect((await supplier('POST', `${path}/submit`)).success).toBe(true);

  const { orderNo } = await sellPlace();
  expect(() => publishVersion(api.world, version.id, 'PENDING_REVIEW')).toThrow(`${orderNo}，不能移除`);
  await supplier('POST', `${path}/withdraw`, CHECKED);
  await supplier(
    'PATCH',
    path,
    buildVersionPayload({ ...draft, sessions: draft.sessions.with(0, { ...first, endsAt: '' }) }),
  );
  const { productIssues } = (await supplier('GET', `${path}/preview`)).data;
  expect(productIssues).toMatchObject([{ group: 'SESSION', message: expect.stringContaining(orderNo) }]);
});

test('all that is on sale at first could be handed in again', () => {
  const incomplete = publications(api.world).filter(
    (publication) => productIssuesOf(api.world, publication).length > 0,
  );
  expect(incomplete.map(({ version }) => version.title)).toEqual([]);
});

test('a copy starts with every departure open, and is not handed in with a limit that no order meets', async () => {
  const supplier = await callAs('supplier');
  const [{ id: sessionId }] = (await supplier('GET', PUBLIC)).data.sessions;
  const pause = { ...CHECKED, changeType: 'SESSION_STATUS_UPDATE', sessionId, status: 'SUSPENDED' };
  await supplier('PATCH', `${OWN}/availability`, pause);
  const copy = readVersion((await supplier('POST', `${OWN}/duplicate`)).data.version);
  expect(copy.sessions[0]?.status).toBe('ACTIVE');

  const draft = draftFromVersion(copy);
  Object.assign(draft.offers[0] ?? {}, { maxPerOrder: '0' });
  const path = `/supplier/v2/product-versions/${copy.id}`;
  await supplier('PATCH', path, buildVersionPayload(draft));
  const { productIssues } = (await supplier('GET', `${path}/preview`)).data;
  expect(productIssues).toMatchObject([{ group: 'OFFER', message: expect.stringContaining('单次上限') }]);
});

test('a product stays public until its removal is carried out', async () => {
  const supplier = await callAs('supplier');
  const { id } = (await supplier('POST', `${OWN}/lifecycle-requests`, { action: 'DEACTIVATE', reason: '换季' })).data;
  reviewVersion(api.world, id, 'APPROVED');
  expect((await supplier('GET', PUBLIC)).success).toBe(true);
  applyLifecycleRequest(api.world, id);
  expect((await supplier('GET', PUBLIC)).code).toBe('NOT_FOUND');
});

test.each([
  ['traveller', 'FORBIDDEN'],
  ['fiveAgreements', 'NOT_FOUND'],
] as const)('%s neither reads nor changes the supplier’s product', async (account, code) => {
  const call = await callAs(account);
  expect((await call('GET', `/supplier/v2/product-versions/${JOURNEY}-v1/preview`)).code).toBe(code);
  expect((await call('POST', `${OWN}/sales-state`, { ...CHECKED, action: 'PAUSE' })).code).toBe(code);
});
