/*
 * Checks the selection and order rules as plain functions, with no rendering and no server. Stored
 * choices are run through restoreSelection and resolveSelection, as the page does after a login,
 * and then drafts are run through the fault checks and the request builder. The fixtures are
 * shared by the tables below, so a change to a session, an offer name or the contact moves the
 * expected values of several tests at once.
 */
import { expect, test } from 'vitest';
import { isGoods, type ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { DELIVERY, productOf, sentOffer, sentSession } from '#testing/publishedProducts.ts';
import { catalogOrderRequest, departureFault, entryFault, type OrderDraft } from './catalogOrder.ts';
import { resolveSelection, restoreSelection, type TravelSelection } from './selection.ts';

/**
 * One session lies far in the past and two far in the future, so which of them are open doesn't
 * depend on the day of the run. Midnight UTC is eight in the morning in Shanghai, so the calendar
 * day is the same in both. The name 'a' is offered in each session and 'b' only in june, which the
 * cases about namesakes rely on.
 */
const DATED = {
  sessions: [
    sentSession('past', '2001-01-01T00:00:00Z'),
    sentSession('may', '2099-05-01T00:00:00Z'),
    sentSession('june', '2099-06-01T00:00:00Z'),
  ],
  offers: [
    sentOffer('past-a', 'past', 1, { name: 'a' }),
    sentOffer('may-a', 'may', 1, { name: 'a' }),
    sentOffer('june-a', 'june', 1, { name: 'a' }),
    sentOffer('june-b', 'june', 2, { name: 'b' }),
  ],
};
const JOURNEY = productOf('TRAVEL_DOMESTIC', DATED);
const SHOW = productOf('PERFORMANCE_LIVE', DATED);
const goods = (policy: object = {}) =>
  productOf('GOODS_PREPACKAGED_FOOD', {
    contentHash: 'hash',
    offers: [sentOffer('jar', null, 49)],
    policies: { physicalCommerce: { ...DELIVERY, ...policy } },
  });

const JUNE = { sessionId: 'june', skuId: 'june-b', departureDate: '2099-06-01' };

// Each row expects a session, an offer and a day. In june the offer may-a isn't sold, so its name
// 'a' leads to june-a; may has nothing named 'b', so june-b leads to no offer there. The past
// session gives way to may, the first open one, and so does null. The day survives only in the
// first row, where it fits both session and offer.
test.each([
  ['still holds', JUNE, ['june', 'june-b', '2099-06-01']],
  ['has another day', { ...JUNE, departureDate: '2099-06-02' }, ['june', 'june-b', '']],
  ['has an offer of another session', { ...JUNE, skuId: 'may-a' }, ['june', 'june-a', '']],
  ['has one that its session lacks', { ...JUNE, sessionId: 'may' }, ['may', undefined, '']],
  ['has closed', { sessionId: 'past', skuId: 'past-a', departureDate: '2001-01-01' }, ['may', 'may-a', '']],
  ['is null', null, ['may', 'may-a', '']],
])('a stored selection that %s', (_, stored, expected) => {
  const { selectedSession, selectedSku, departureDate } = resolveSelection(JOURNEY, restoreSelection(JOURNEY, stored));
  expect([selectedSession?.id, selectedSku?.id, departureDate]).toEqual(expected);
});

// A show, unlike a journey, doesn't fall back to another session. An unknown 'april' or a changed
// start leaves no session, and as these offers all belong to one, none is available. The unknown
// 'june-c' was stored without a name, so no namesake can be looked up.
test.each([
  ['an evening', { sessionId: 'april', skuId: 'june-b' }],
  ['an offer', { sessionId: 'june', skuId: 'june-c' }],
  ['an evening that was moved', { sessionId: 'june', startsAt: '2099-06-02T00:00:00Z', skuId: 'june-b' }],
])('%s that is gone is replaced by no other', (_, stored) => {
  expect(resolveSelection(SHOW, restoreSelection(SHOW, stored)).selectedSku).toBeUndefined();
});

// The id 'earlier' matches no offer, so the stored name decides: 'b' finds june-b. The stored
// start has to equal that of the session, or the evening would count as moved and the offer would
// be lost with it.
test.each([
  [goods(), { skuId: 'earlier', offerName: 'jar' }, 'jar'],
  [SHOW, { sessionId: 'june', startsAt: '2099-06-01T00:00:00Z', skuId: 'earlier', offerName: 'b' }, 'june-b'],
])('what was chosen before a product was published anew is still chosen', (product, stored, id) => {
  expect(resolveSelection(product, restoreSelection(product, stored)).selectedSku?.id).toBe(id);
});

/**
 * The blanks and the punctuated phone number are deliberate: the request test below expects them
 * cleaned, down to the special requests, whose single blank becomes the empty text.
 */
const CONTACT = {
  contactName: ' 远山 ',
  contactPhone: ' +86 138-0000 0001 ',
  travelerName: ' 小满 ',
  specialRequests: ' ',
};
const HOME = {
  id: 'home',
  label: '家',
  recipientName: '远山',
  recipientPhone: null,
  shippingAddress: '浙江省杭州市',
  isDefault: true,
};

/**
 * The overrides are merged one level deep, so a case that changes the consent or the contact has
 * to pass the whole object. A wish replaces the default one entirely.
 */
function draftOf(
  product: ProductSnapshot,
  buyer: Partial<OrderDraft['buyer']> = {},
  wish?: TravelSelection,
): OrderDraft {
  // Goods have no session. Without a skuId resolveSelection takes the first available offer, here
  // the jar.
  const chosen = isGoods(product) ? { departureDate: '' } : JUNE;
  return {
    product,
    selection: resolveSelection(product, wish ?? chosen),
    buyer: {
      contact: CONTACT,
      addresses: [HOME],
      address: HOME,
      consent: { canSubmit: true, error: '', payload: null },
      ...buyer,
    },
    isExceptionConfirmed: false,
  };
}

// The fourth row lacks both consent and address and expects the message about consent, which pins
// the order of the checks. A show passes without a traveler, while a journey with a blank one
// doesn't.
test.each([
  [draftOf(JOURNEY), ''],
  [draftOf(JOURNEY, {}, { ...JUNE, sessionId: 'past' }), '当前没有可预约班期'],
  [draftOf(JOURNEY, {}, { ...JUNE, departureDate: '' }), '请明确选择出发日期。'],
  [draftOf(goods(), { address: undefined, consent: { canSubmit: false, error: '', payload: null } }), '请先阅读并同意'],
  [draftOf(SHOW, { contact: { ...CONTACT, contactPhone: '12800000001' } }), '请填写联系人及有效的中国大陆手机号。'],
  [draftOf(SHOW, { contact: { ...CONTACT, travelerName: '' } }), ''],
  [draftOf(JOURNEY, { contact: { ...CONTACT, travelerName: ' ' } }), '请填写出行人姓名。'],
  [draftOf(goods(), { address: undefined }), '请选择收货地址。'],
  [draftOf(goods(), { address: undefined, addresses: [] }), '请先在账号设置中保存完整收货地址。'],
  [draftOf(goods({ deliveryProvinces: '云南' })), '该商品暂不配送到所选地区'],
  [draftOf(goods({ noReasonReturn: 'SEALED', exceptionReason: '食品' })), '请阅读并主动确认此商品的退货例外说明'],
])('what stops an order, %#', (draft, beginning) => {
  // Joined with || as on a press of the button, where the departure is judged first. The empty
  // expectation needs a pattern of its own, since '^' alone would match any message.
  expect(departureFault(draft) || entryFault(draft)).toMatch(beginning ? new RegExp(`^${beginning}`) : /^$/);
});

const COMMON = { surface: 'IOS', productId: 'p', quantity: 1, storefrontHostUserId: null, orderAgreement: null };
const SERVICE = {
  skuId: 'june-b',
  sessionId: 'june',
  contactName: '远山',
  contactPhone: '13800000001',
  specialRequests: '',
  addressId: null,
};

test.each([
  [JOURNEY, { ...SERVICE, departureDate: '2099-06-01', travelerName: '小满' }],
  [SHOW, { ...SERVICE, travelerName: null }],
  [
    goods(),
    {
      skuId: 'jar',
      sessionId: null,
      contactName: null,
      contactPhone: null,
      travelerName: null,
      specialRequests: null,
      addressId: 'home',
      physicalPolicyAcceptance: { confirmed: false, contentHash: 'hash' },
    },
  ],
])('an order of $categoryCode sends what its kind needs, and no more', (product, fields) => {
  // toStrictEqual also counts keys that hold undefined, so a departureDate on a show would fail
  // even without a value. The empty host id is passed to see it become null.
  expect(catalogOrderRequest(draftOf(product), 'IOS', '')).toStrictEqual({ ...COMMON, ...fields });
});
