/*
 * Checks when something can be bought and when it can't, as headquarters changes the trade
 * configuration, merchants, agreements and roles. The setup before each test opens an API with a
 * headquarters and a buyer session. Many tests make one change and then call `orderShow`, which
 * sets what the product page promises beside what an order really gets. Changes go in through
 * admin endpoints where the endpoint is under test, and straight into the records in `api.world`
 * where only the resulting state matters. Later tests follow merchant onboarding and payout
 * submission step by step.
 */
import { beforeEach, expect, test } from 'vitest';
import { addDays, daysFrom, todayInChina, weekdayOf } from '#core/calendarDay.ts';
import { type Ask, signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import {
  type AgreementDecision,
  decideOperatingAgreement,
  operatingAgreementOf,
  signOperatingAgreement,
} from '../../records/agreements/operatingAgreements.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { auditOf } from '../../records/governance/audit.ts';
import { merchantProfilesOf } from '../../records/merchants/merchantProfiles.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { personOf } from '../../records/people/people.ts';
import { grantRole } from '../../records/people/roles.ts';
import { amendConfiguration, type Capabilities, capabilitiesOf } from '../../records/trade/configuration.ts';

const CONFIGS = '/admin/commerce/capability-configs';
const SWITCH = '/admin/commerce/transaction-switch';
const MERCHANTS = '/admin/payment-merchant-profiles';

const agreementCode = 'A11_TRANSACTION_ORDER_CONTRACT';
/**
 * Version and hash are taken from the current template, so the consent sent with orders keeps
 * matching when the template's text changes.
 */
const { templateVersion: agreementVersion, documentHash } = previewOf(agreementCode);
const orderAgreement = { accepted: true, agreementCode, agreementVersion, documentHash };
const CONTACT = { contactName: '远山', contactPhone: '13800000001' };

/**
 * Sent as it is, this places an order; with `mode: 'CART'` added it goes into the bag instead.
 */
const SACK = { productId: 'goods-xianghe-nuo', spec: { skuId: '5kg' }, quantity: 1, orderAgreement };

let api: LocalApi;
let hq: Ask;
let buyer: Ask;
beforeEach(async () => {
  api = createLocalApi();
  hq = await signedInTo(api, 'headquarters');
  buyer = await signedInTo(api, 'traveller');
});

/** Whether the show's page offers it, and what an order for it leads to. */
async function orderShow(ask = buyer) {
  // The page is read first because the order needs the id of its first offer. The result pairs the
  // page's promise with the refusal code, so `[true, undefined]` means offered and accepted, and
  // `[true, 'TRADE_LIMIT_EXCEEDED']` means offered but refused at the order.
  const { productId, offers, commerce } = (await ask('/v2/catalog/products/zhoucheng-ballad-night')).data;
  const { code } = await ask('/v2/orders', { productId, skuId: offers[0].id, quantity: 1, orderAgreement, ...CONTACT });
  return [commerce.orderCreationEnabled, code];
}

test('the switch closes every way to a new order, and leaves those that were placed', async () => {
  // Both are created while trade is open. Once it closes, the placed order can still be paid, but
  // paying for the one in the bag counts as a new order and is refused.
  const placed = (await buyer('/orders', SACK)).data.order;
  const inBag = (await buyer('/orders', { ...SACK, mode: 'CART' })).data.order;
  await hq(SWITCH, { enabled: false });
  // The newest audit entry stands first.
  expect(auditOf(api.world)[0]?.summary).toContain('关闭新交易');
  expect(await hq(SWITCH, { enabled: false })).toMatchObject({ code: 'SWITCH_UNCHANGED' });

  expect((await buyer('/v2/platform-commerce-capabilities')).data.webMode).toBe('CONSULTATION');
  expect(await orderShow()).toEqual([false, 'TRADE_CLOSED']);
  // Days 40 and 41 from today make a stay of one night.
  const [checkInDate, checkOutDate] = [40, 41].map((days) => addDays(todayInChina(), days));
  const stay = { propertyId: 'stay-duan-ruoxi', selectedHabitatId: 'stay-duan-ruoxi-1', checkInDate, checkOutDate };
  // A direct order, a payment from the bag and a stay booking each take a different way in, and
  // all three must give the same code.
  const refusals = [
    await buyer('/orders', SACK),
    await buyer(`/orders/${inBag.id}/pay`, { orderAgreement }),
    await buyer('/travel-bookings', { ...stay, ...CONTACT, guestCount: 1, policyConsentAccepted: true }),
  ];
  expect(refusals.map(({ code }) => code)).toEqual(Array(3).fill('TRADE_CLOSED'));
  // No agreement is sent here, unlike the payment from the bag: this order carried its consent
  // when it was placed.
  expect(await buyer(`/orders/${placed.id}/pay`, {})).toMatchObject({ success: true });

  await hq(SWITCH, { enabled: true });
  expect(await orderShow()).toEqual([true, undefined]);
});

/**
 * Limits high enough that no whitelist row meets them by accident; the last row of the table
 * lowers only `maxOrderAmount`, to 1.
 */
const WIDE = { maxOrderAmount: 9999, dailyOrderCount: 99, dailyGrossAmount: 999_999 };
const ONLY_BUYER = { runtimeMode: 'WHITELIST', whitelist: { userIds: ['user-traveller'] }, limits: WIDE } as const;

// The code tells who is shut out. A buyer on a surface that isn't enabled or missing from the
// whitelist gets TRADE_CLOSED, while a category or supplier left out gives SALES_PAUSED. The
// amount limit is the one case where the page still offers the show, and the refusal comes only
// with the order.
test.each([
  [{ enabledSurfaces: ['IOS'] }, false, 'TRADE_CLOSED'],
  [{ transactionCategoryCodes: ['HABITAT_STAY'] }, false, 'SALES_PAUSED'],
  [ONLY_BUYER, true, undefined],
  [{ ...ONLY_BUYER, whitelist: { userIds: ['somebody'] } }, false, 'TRADE_CLOSED'],
  [{ ...ONLY_BUYER, whitelist: { ...ONLY_BUYER.whitelist, supplierIds: ['lan-caiyue'] } }, false, 'SALES_PAUSED'],
  [{ ...ONLY_BUYER, limits: { ...WIDE, maxOrderAmount: 1 } }, true, 'TRADE_LIMIT_EXCEEDED'],
])('an order under %j', async (changes, isOffered, code) => {
  // Amends the configuration in force directly, without the draft, approval and publication that
  // the admin endpoints ask for.
  amendConfiguration(api.world, changes as Partial<Capabilities>, '验收');
  expect(await orderShow()).toEqual([isOffered, code]);
});

test('wording reaches the public only once it is approved and published, and never with the whitelist', async () => {
  const supplierOnboarding = { applicationIntro: '欢迎入驻', productInfoJson: '[]' };
  // The payload must be a whole set of capabilities, so the current ones are spread in and only
  // the wording is replaced.
  const payload = { ...capabilitiesOf(api.world), supplierOnboarding };
  const { id } = (await hq(CONFIGS, { payload, changeReason: '更新供应商申请页的说明' })).data;
  // Publishing takes only an approved configuration, so a draft is refused here.
  expect(await hq(`${CONFIGS}/${id}/publish`, {})).toMatchObject({ code: 'CONFIG_STATE_CONFLICT' });
  await hq(`${CONFIGS}/${id}/approve`, {});
  // Approval alone changes nothing for the public; the wording is still empty until publication.
  expect((await buyer('/commerce/capabilities')).data.supplierOnboarding).toEqual({});

  await hq(`${CONFIGS}/${id}/publish`, {});
  const { data } = await buyer('/commerce/capabilities');
  // `toEqual` is exact: `productInfoJson`, which was published as an empty list, must not appear
  // in the answer.
  expect(data.supplierOnboarding).toEqual({ applicationIntro: '欢迎入驻' });
  expect(data).not.toHaveProperty('whitelist');
});

test('the longest observation leaves orders readable, and a longer one is refused', async () => {
  // Only the observation period varies between the two drafts. The reason is long enough to pass
  // the minimum of eight characters, so a refusal can't come from there.
  const draft = (settlementObservationDays: number) => {
    const payload = { ...capabilitiesOf(api.world), policies: { settlementObservationDays } };
    return hq(CONFIGS, { payload, changeReason: '暂不自动结算，等待核对' });
  };
  // A JavaScript date reaches 100,000,000 days from 1970 at most. Adding 999,999,999 days
  // therefore gives no valid date, while 999,999 days still does.
  expect(await draft(999_999_999)).toMatchObject({ code: 'VALIDATION_FAILED' });
  const { id } = (await draft(999_999)).data;
  for (const step of ['approve', 'publish']) await hq(`${CONFIGS}/${id}/${step}`, {});
  // Receipt is confirmed after the publication, so the order is handled under the longest period
  // before the list is read.
  await buyer('/orders/order-indigo/confirm-receipt', {});
  expect(await buyer('/me/orders')).toMatchObject({ success: true });
});

test('an approved supplier becomes a merchant step by step, follows it, and is counted', async () => {
  const supplier = await signedInTo(api, 'earlierSupplier');
  // The supplier's own view is read afresh each time, so the test sees the progress the supplier
  // would see.
  const own = async () => (await supplier('/me/payment-merchant-profiles')).data[0].profiles[0];
  const counted = async () =>
    (await hq('/admin/commerce/launch-readiness')).data.commerce.summary.supplierAccountReadyCount;
  // Other suppliers may already be counted, so the test compares with this starting number instead
  // of a fixed one.
  const before = await counted();
  const operatingEntityId = 'business-user-supplier-earlier';
  const { id } = (await hq(`${MERCHANTS}/prepare-approved-supplier`, { operatingEntityId })).data;
  const take = (step: string) => hq(`${MERCHANTS}/${id}/${step}`, {});

  // One submission and two syncs bring the application to the supplier's signature.
  for (const step of ['submit', 'sync', 'sync']) await take(step);
  expect((await own()).requiredAction).toMatchObject({ kind: 'SIGNATURE' });
  // While the signature is outstanding, neither submitting again nor moving on to the web product
  // is possible.
  for (const step of ['submit', 'web-products/submit']) {
    expect(await take(step)).toMatchObject({ code: 'MERCHANT_STATE_CONFLICT' });
  }
  for (const step of ['sync', 'sync', 'web-products/submit', 'web-products/sync']) await take(step);
  await take('channel-authorizations/WECHAT/submit');
  // An active application isn't yet a ready merchant: a payment channel must also be authorised,
  // and a submitted authorisation counts only after its sync.
  expect(await own()).toMatchObject({ applicationStatus: 'ACTIVE', ready: false });
  await take('channel-authorizations/WECHAT/sync');
  expect(await own()).toMatchObject({ ready: true, authorizedPaymentChannels: ['WECHAT'] });
  expect(await counted()).toBe(before + 1);
});

test('a supplier sells nothing before the provider has opened their merchant', async () => {
  const merchant = merchantProfilesOf(api.world).find(({ id }) => id === 'merchant-user-supplier');
  // If no profile had this id, the change would land on a throwaway object and the next
  // expectation would fail.
  Object.assign(merchant ?? {}, { stage: 'BUSINESS_OPENING' });
  expect(await orderShow()).toEqual([false, 'SALES_PAUSED']);
  Object.assign(merchant ?? {}, { stage: 'COMPLETED' });
  expect(await orderShow()).toEqual([true, undefined]);
});

test('a suspended merchant sells nothing more, and is told why', async () => {
  await hq(`${MERCHANTS}/merchant-user-supplier/status`, { status: 'SUSPENDED', failureReason: '执照过期' });
  expect(await orderShow()).toEqual([false, 'SALES_PAUSED']);
  expect(openPlatformThread(api.world, 'user-supplier').messages.at(-1)?.content).toContain('执照过期');
});

test('a supplier whose agreement has ended sells nothing more until the next one is in force', async () => {
  const supplier = { id: 'user-supplier' };
  // The agreement is looked up at every call, so `approve` acts on the one signed after the
  // termination and not on the one that ended.
  const decide = (decision: AgreementDecision) => {
    const agreement = operatingAgreementOf(api.world, supplier, 'SUPPLIER');
    if (agreement) decideOperatingAgreement(api.world, agreement, decision);
  };
  decide('terminate');
  signOperatingAgreement(api.world, supplier, 'SUPPLIER');
  // Signing alone doesn't reopen sales; headquarters must also approve the new agreement.
  expect(await orderShow()).toEqual([false, 'SALES_PAUSED']);
  decide('approve');
  expect(await orderShow()).toEqual([true, undefined]);
});

// The actions are functions because the table is built before the setup has run, when `hq` has no
// value yet.
test.each([
  ['role', () => hq('/admin/users/shen-zhiyuan/roles/PRINCIPAL/terminate', { reason: '核实属实' })],
  [
    'agreement',
    async () => {
      const { id } = operatingAgreementOf(api.world, { id: 'shen-zhiyuan' }, 'PRINCIPAL') ?? {};
      await hq(`/admin/principal-agreements/${id}/terminate`, {});
    },
  ],
])('a principal whose %s headquarters has ended sells no more journeys', async (_, end) => {
  // Any seven days in a row contain weekday 6 exactly once, so `find` always has a result, between
  // 30 and 36 days ahead.
  const startDate = daysFrom(addDays(todayInChina(), 30), 7).find((day) => weekdayOf(day) === 6);
  const journey = { routeId: 'route-songyang-gudao', packageCode: 'A', startDate, guestCount: 1 };
  const order = () => buyer('/travel-route-bookings', { ...journey, ...CONTACT, policyConsentAccepted: true });
  // The same order succeeds first, so the later refusal can only come from what was ended in
  // between.
  expect(await order()).toMatchObject({ success: true });
  await end();
  expect(await order()).toMatchObject({ code: 'SALES_PAUSED' });
});

test.each([
  ['an earlier business as a supplier', 'SUPPLIER', true],
  ['the stay', 'HOST', false],
] as const)(
  'a host whose agreement for %s has ended: what the calendar shows can be ordered',
  async (_, family, sells) => {
    const host = { id: 'duan-ruoxi' };
    // The host gets a supplier role and agreement next to the stay, so `family` decides which of
    // the two agreements ends. Ending the SUPPLIER one leaves the stay AVAILABLE and bookable;
    // ending the HOST one makes it UNAVAILABLE and the booking SALES_PAUSED.
    grantRole(personOf(api.world, host.id), 'SUPPLIER');
    signOperatingAgreement(api.world, host, 'SUPPLIER');
    const agreement = operatingAgreementOf(api.world, host, family);
    Object.assign(agreement ?? {}, { status: 'TERMINATED' });
    // Check-in is today, so the booking asks for the first day of the calendar window, and both
    // answers concern the same night.
    const [checkInDate, checkOutDate] = daysFrom(todayInChina(), 2);
    const { calendarWindow } = (await buyer('/habitats/stay-duan-ruoxi')).data;
    expect(calendarWindow[0].status).toBe(sells ? 'AVAILABLE' : 'UNAVAILABLE');
    const stay = { propertyId: 'stay-duan-ruoxi', selectedHabitatId: 'stay-duan-ruoxi-1', checkInDate, checkOutDate };
    const answer = await buyer('/travel-bookings', { ...stay, ...CONTACT, guestCount: 1, policyConsentAccepted: true });
    expect(answer.code).toBe(sells ? undefined : 'SALES_PAUSED');
  },
);

test('who no longer is a supplier sells no published journey, though they are a host and sell others', async () => {
  const isOnSale = async () =>
    (await buyer('/v2/catalog/products/cangshan-indigo-journey')).data.commerce.orderCreationEnabled;
  // With the host role added, the person still holds a selling role after SUPPLIER ends. The
  // product must go off sale all the same.
  grantRole(personOf(api.world, 'user-supplier'), 'ARTIST_HOST');
  expect(await isOnSale()).toBe(true);
  await hq('/admin/users/user-supplier/roles/SUPPLIER/terminate', { reason: '核实属实' });
  expect(await isOnSale()).toBe(false);
});

test("a card goes to the provider once, and only after headquarters' review", async () => {
  const submit = (ownerId: string) => hq(`/admin/natural-payout-profiles/payout-${ownerId}/submit`, {});
  expect(await submit('ma-shihua')).toMatchObject({ code: 'REVIEW_PENDING' });
  // This answer isn't checked; the refusal of the repeat with PAYOUT_PROFILE_SUBMITTED shows that
  // the first submission went through.
  await submit('tian-xilan');
  expect(await submit('tian-xilan')).toMatchObject({ code: 'PAYOUT_PROFILE_SUBMITTED' });
  const payee = await signedInTo(api, 'unsentPayee');
  const { profile } = (await payee('/identity/natural-payout-profile')).data;
  expect(profile).toMatchObject({ applicationStatus: 'SUCCESS', externalRecipientId: expect.any(String) });
});
