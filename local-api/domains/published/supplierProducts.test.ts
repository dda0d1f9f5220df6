/*
 * Plays supplier and buyer against the local API to check what becomes of a published product
 * while orders, edits and reviews overlap. callAs signs an account in, and sellPlace and modify
 * build on it to place an order or open a new version. Reviewing, publishing and carrying out a
 * removal are done directly on api.world, between the requests. The order of steps inside a test
 * matters, since most of them check what happened between handing in and publishing.
 */
import { beforeEach, expect, test } from 'vitest';
import { addDays, dayInChina, todayInChina } from '#core/calendarDay.ts';
import { draftFromVersion } from '#supplier/workspace/draft/draftFromVersion.ts';
import { removeSession } from '#supplier/workspace/draft/sessions.ts';
import { readVersion } from '#supplier/workspace/draft/storedVersion.ts';
import type { ProductVersionDraft } from '#supplier/workspace/draft/versionDraft.ts';
import { buildVersionPayload } from '#supplier/workspace/draft/versionPayload.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { productIssuesOf } from '../../records/published/checks.ts';
import { publications } from '../../records/published/products.ts';
import { applyLifecycleRequest, publishVersion, reviewVersion } from '../../records/published/versions.ts';
import { qualificationsOf } from '../../records/suppliers/qualifications.ts';

const JOURNEY = 'cangshan-indigo-journey';
/**
 * The same product as its supplier manages it and as shoppers see it.
 */
const [OWN, PUBLIC] = [`/supplier/v2/products/${JOURNEY}`, `/v2/catalog/products/${JOURNEY}`];
/**
 * The confirmation that readSelfReviewed asks for; a change sent without it is refused before it
 * takes effect.
 */
const CHECKED = { confirmed: true, confirmationScope: 'SUPPLIER_OPERATOR_SELF_REVIEW' };

/**
 * Replaced before each test, so orders and edits don't carry over. The helpers read it when they
 * are called and thus reach the current one.
 */
let api: LocalApi;
beforeEach(() => {
  api = createLocalApi();
});

/**
 * Signs in with a bare call and returns a caller that adds the token. It gives back the parsed
 * body for refusals too, so the tests look at code or success rather than at the HTTP status.
 */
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
  // Version and hash are read from the current template, so the order accepts the text as it
  // stands now.
  const { templateVersion: agreementVersion, documentHash } = previewOf(agreementCode);
  // departureDate is derived from the session, as the order route compares it with the session's
  // day in China. The answer goes back unchecked, because one test expects a refusal.
  const answer = await buyer('POST', '/v2/orders', {
    ...{ productId: JOURNEY, skuId: offers[0].id, quantity: 1, departureDate: dayInChina(sessions[0].startsAt) },
    ...{ contactName: '李远山', contactPhone: '13800000001', travelerName: '李远山' },
    orderAgreement: { accepted: true, agreementCode, agreementVersion, documentHash },
  });
  // After a refusal orderNo is the string "undefined", so it only means something when the order
  // went through.
  return { buyer, sessions, offers, answer, orderNo: String(answer.data?.orderNo) };
}

test('a new publication keeps the places that are sold and the price that was changed meanwhile', async () => {
  const { buyer, sessions, offers } = await sellPlace();
  const supplier = await callAs('supplier');
  // Carries the second date's schedule under the first one's id, which amounts to moving the date
  // that has just been sold.
  const move = { ...sessions[1], ...CHECKED, changeType: 'SESSION_SCHEDULE_UPDATE', sessionId: sessions[0].id };
  expect((await supplier('PATCH', `${OWN}/availability`, move)).code).toBe('SESSION_HAS_OPEN_ORDERS');

  const version = readVersion((await supplier('POST', `${OWN}/lifecycle-requests`, { action: 'MODIFY' })).data);
  const draft = { ...draftFromVersion(version), title: '再染一匹蓝' };
  // A marker for something internal, looked for in the public reply at the end.
  Object.assign(draft.sessions[0] ?? {}, { approvalReference: '内部文号' });
  const path = `/supplier/v2/product-versions/${version.id}`;
  // Confirmed before the edit on purpose: the edit voids the confirmation, so the first submit has
  // to fail and the preview must be confirmed again.
  await supplier('POST', `${path}/confirm-preview`);
  await supplier('PATCH', path, buildVersionPayload(draft));
  expect((await supplier('POST', `${path}/submit`)).code).toBe('PREVIEW_UNCONFIRMED');
  await supplier('POST', `${path}/confirm-preview`);
  await supplier('POST', `${path}/submit`);
  // The price changes once the version is handed in, so that version still carries the old one.
  // Publishing it must keep the 250 set here, which shoppers see as a retail price of 350.
  await supplier('PATCH', `${OWN}/availability`, { ...CHECKED, skuId: offers[0].id, settlementBasePrice: '250' });
  reviewVersion(api.world, version.id, 'APPROVED');
  publishVersion(api.world, version.id);

  const published = (await buyer('GET', PUBLIC)).data;
  // The 9 places have the one sale already taken off; publishing a new version must not give that
  // place back.
  expect([published.title, published.sessions[0].remainingCapacity]).toEqual(['再染一匹蓝', 9]);
  expect(published.offers[0]).toMatchObject({ retailPrice: 350, inventory: 7 });
  expect(JSON.stringify(published)).not.toMatch(/内部文号|settlementBase/);
});

/** A new version of the journey as its supplier's editor holds it. */
async function modify(supplier: Awaited<ReturnType<typeof callAs>>) {
  const version = readVersion((await supplier('POST', `${OWN}/lifecycle-requests`, { action: 'MODIFY' })).data);
  const path = `/supplier/v2/product-versions/${version.id}`;
  const draft = draftFromVersion(version);
  const [date] = draft.sessions;
  const [offer] = draft.offers;
  // The tests rely on a first date and a first offer, and the check also rids both types of
  // undefined.
  if (!date || !offer) throw new Error('The journey has lost its dates.');
  return {
    ...{ id: version.id, path, draft, date, offer },
    // Each save starts from the untouched draft, so changes don't pile up: saving the draft itself
    // undoes an earlier save.
    save: (changed: Partial<ProductVersionDraft>) =>
      supplier('PATCH', path, buildVersionPayload({ ...draft, ...changed })),
    // The preview is confirmed first, as submit refuses a version without that.
    async handIn() {
      await supplier('POST', `${path}/confirm-preview`);
      return supplier('POST', `${path}/submit`);
    },
  };
}

test('a new version can neither move nor drop a date that is sold, and may bring it back', async () => {
  const supplier = await callAs('supplier');
  const { id, path, draft, date, save, handIn } = await modify(supplier);
  // Nothing is sold yet, so dropping the date is still allowed and the version can be handed in.
  await save(removeSession(draft, date.clientKey));
  expect((await handIn()).success).toBe(true);

  // The sale falls between handing in and publishing, so the check made at submission isn't enough
  // and publishing has to look again.
  const { orderNo } = await sellPlace();
  expect(() => publishVersion(api.world, id, 'PENDING_REVIEW')).toThrow(`${orderNo}，不能移除`);
  // Taken back from review so that it can be edited again.
  await supplier('POST', `${path}/withdraw`, CHECKED);
  // Emptying the end counts as changing the sold date. with returns a new array, so draft keeps
  // the original for the save that brings the date back.
  await save({ sessions: draft.sessions.with(0, { ...date, endsAt: '' }) });
  const { productIssues } = (await supplier('GET', `${path}/preview`)).data;
  expect(productIssues).toMatchObject([{ group: 'SESSION', message: expect.stringContaining(orderNo) }]);

  // The untouched draft still has the sold date as it was, so nothing stands in the way any more.
  await save(draft);
  expect((await handIn()).success).toBe(true);
  publishVersion(api.world, id, 'PENDING_REVIEW');
  expect((await supplier('GET', PUBLIC)).data.sessions[0].remainingCapacity).toBe(9);
});

test('the stock that is typed is on sale, less what is sold until then, also under another code', async () => {
  // Sold before the editor opens, so this sale is already taken off the 7 that the draft shows.
  await sellPlace();
  const supplier = await callAs('supplier');
  const { id, draft, offer, save, handIn } = await modify(supplier);
  expect(offer.inventory).toBe('7');
  // The new code checks that sales are still counted against this offer when its skuCode changes.
  await save({ offers: draft.offers.with(0, { ...offer, skuCode: 'NEW', inventory: '20' }) });
  await handIn();
  await sellPlace();
  publishVersion(api.world, id, 'PENDING_REVIEW');
  // Only the sale made after typing comes off: 20 less 1 is 19. Counting the earlier sale again
  // would give 18.
  expect((await supplier('GET', PUBLIC)).data.offers[0].inventory).toBe(19);
});

test('a refused version that is taken up again doesn’t put an older price back', async () => {
  const supplier = await callAs('supplier');
  const { id, path, handIn } = await modify(supplier);
  await handIn();
  reviewVersion(api.world, id, 'REJECTED', '请补图');
  const [{ id: skuId }] = (await supplier('GET', PUBLIC)).data.offers;
  // Changed on the live product after the refusal, so the refused version still holds the older
  // price.
  await supplier('PATCH', `${OWN}/availability`, { ...CHECKED, skuId, settlementBasePrice: '250' });
  // Taking the version up again has to pick up the live price, or publishing it would undo the
  // change.
  const again = readVersion((await supplier('POST', `${path}/retry`)).data);
  expect(again.skus[0]?.settlementBasePrice).toBe(250);
});

test('nothing is sold under a licence that has expired, whatever older one there is', async () => {
  const held = [...qualificationsOf(api.world).values()].find(
    ({ qualificationType, supplierId }) =>
      qualificationType === 'TRAVEL_AGENCY_BUSINESS_LICENSE' && supplierId === 'user-supplier',
  );
  if (!held) throw new Error('The supplier has lost their licence.');
  // A copy of the licence under its own id that runs until tomorrow, so the first sale is expected
  // to go through.
  const renewal = { ...held, id: 'renewal', expiresAt: addDays(todayInChina(), 1) };
  qualificationsOf(api.world).set(renewal.id, renewal);
  expect((await sellPlace()).answer.success).toBe(true);

  // The map holds this same object, so changing it here is enough to let the stored licence
  // expire.
  renewal.expiresAt = addDays(todayInChina(), -1);
  // The licence held at first is still there, and a further one waits for review. Neither may
  // stand in for the expired renewal, and the waiting one goes with the PENDING status expected
  // below.
  qualificationsOf(api.world).set('next', { ...held, id: 'next', status: 'PENDING_REVIEW' });
  const { buyer, answer } = await sellPlace();
  expect(answer.code).toBe('QUALIFICATION_REQUIRED');
  const { commerce, operator } = (await buyer('GET', PUBLIC)).data;
  expect([commerce.orderCreationEnabled, operator.verificationStatus]).toEqual([false, 'PENDING']);
});

test('all that is on sale at first could be handed in again', () => {
  const incomplete = publications(api.world).filter(
    (publication) => productIssuesOf(api.world, publication).length > 0,
  );
  // Titles are compared rather than a count, so a failure names the products that are incomplete.
  expect(incomplete.map(({ version }) => version.title)).toEqual([]);
});

test('a copy starts with every departure open, and is not handed in with a limit that no order meets', async () => {
  const supplier = await callAs('supplier');
  const [{ id: sessionId }] = (await supplier('GET', PUBLIC)).data.sessions;
  const pause = { ...CHECKED, changeType: 'SESSION_STATUS_UPDATE', sessionId, status: 'SUSPENDED' };
  // Pauses the live departure first, so that the copy has a closed one to reopen.
  await supplier('PATCH', `${OWN}/availability`, pause);
  const copy = readVersion((await supplier('POST', `${OWN}/duplicate`)).data.version);
  expect(copy.sessions[0]?.status).toBe('ACTIVE');

  const draft = draftFromVersion(copy);
  // A limit of 0 per order can never be met, as every order is for exactly one.
  Object.assign(draft.offers[0] ?? {}, { maxPerOrder: '0' });
  const path = `/supplier/v2/product-versions/${copy.id}`;
  await supplier('PATCH', path, buildVersionPayload(draft));
  const { productIssues } = (await supplier('GET', `${path}/preview`)).data;
  expect(productIssues).toMatchObject([{ group: 'OFFER', message: expect.stringContaining('单次上限') }]);
});

test('a product stays public until its removal is carried out', async () => {
  const supplier = await callAs('supplier');
  const { id } = (await supplier('POST', `${OWN}/lifecycle-requests`, { action: 'DEACTIVATE', reason: '换季' })).data;
  // Approval alone leaves the product public; only applyLifecycleRequest takes it down.
  reviewVersion(api.world, id, 'APPROVED');
  expect((await supplier('GET', PUBLIC)).success).toBe(true);
  applyLifecycleRequest(api.world, id);
  expect((await supplier('GET', PUBLIC)).code).toBe('NOT_FOUND');
});

// The traveller is turned away for not being a supplier. The other account is told that the
// product doesn't exist, which hides that it is somebody else's.
test.each([
  ['traveller', 'FORBIDDEN'],
  ['fiveAgreements', 'NOT_FOUND'],
] as const)('%s neither reads nor changes the supplier’s product', async (account, code) => {
  const call = await callAs(account);
  expect((await call('GET', `/supplier/v2/product-versions/${JOURNEY}-v1/preview`)).code).toBe(code);
  expect((await call('POST', `${OWN}/sales-state`, { ...CHECKED, action: 'PAUSE' })).code).toBe(code);
});
