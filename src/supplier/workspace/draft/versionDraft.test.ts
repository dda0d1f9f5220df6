/*
 * Checks that a draft survives being saved, read back and opened, and that the smaller steps on
 * this way keep their rules. The round trip goes through buildVersionPayload, saveDraft,
 * loadSupplierProducts and draftFromVersion; other tests feed readVersion unusual stored data or
 * call the session and merge functions directly. The helpers build drafts whose file names can be
 * worked out again from the stored addresses.
 */
import { expect, test } from 'vitest';
import { productFactRows } from '#catalogue/published/product/productFactLabels.ts';
import { readProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { loadSupplierProducts, saveDraft } from '#supplier/workspace/products/supplierProduct.ts';
import { inWorkspace } from '#testing/inWorkspace.tsx';
import { factFieldsOf } from './categoryFacts.ts';
import { draftFromVersion } from './draftFromVersion.ts';
import { mergeDrafts } from './mergeDrafts.ts';
import { addBlankSession, copyLastSession, removeSession } from './sessions.ts';
import { readVersion } from './storedVersion.ts';
import { emptyOffer, emptySession, emptyVersionDraft, type ProductVersionDraft } from './versionDraft.ts';
import { buildVersionPayload } from './versionPayload.ts';

const SIZES = { sourceWidth: 4000, sourceHeight: 3000, width: 1600, height: 1200, sourceBytes: 9, normalizedBytes: 5 };

/**
 * The name equals the last part of the address, because reopening takes it from there: '/p/a'
 * gives 'a'.
 */
const picture = (name: string, caption: string) => ({ clientKey: name, url: `/p/${name}`, name, caption, ...SIZES });

/**
 * A key of 'detail' fills `detail`, `detailName` and `detailMetadata`. The name is encoded in the
 * address, so fileNameFromAddress has to decode it to arrive at the same text.
 */
const place = (key: string) => ({
  [key]: `/p/${encodeURIComponent(`${key}图`)}`,
  [`${key}Name`]: `${key}图`,
  [`${key}Metadata`]: SIZES,
});

const session = (position: number) => ({
  ...emptySession(position),
  name: `第 ${position} 期`,
  startsAt: '2031-05-01T08:00',
  endsAt: '2031-05-02T17:30',
  bookingDeadlineAt: '2031-04-28T18:00',
  venueName: '古戏台',
  venueAddress: '周城村',
  approvalReference: '文号 1',
  approvalDocumentUrls: ['/p/permit.pdf'],
  approvalDocumentNames: ['permit.pdf'],
});

const DELIVERY = { shippingFee: '8', shipWithinHours: 48, noReasonReturn: 'CUSTOM', temperature: 'AMBIENT' };

/**
 * What each category adds to the common draft, with edge cases built in: a picture without caption
 * or day, and a programme without performers. TRAVEL_DOMESTIC must stay first, as a later test
 * leaves it out by position.
 */
const OWN_PARTS = {
  TRAVEL_DOMESTIC: {
    facts: {
      durationDays: '2',
      itineraryItems: [1, 2].map((day) => ({ day, title: `题${day}`, summary: `文${day}` })),
    },
    media: {
      travelImages: [
        { ...picture('a', '第二天的早市'), usageType: 'ITINERARY', dayNumber: '2' },
        { ...picture('b', ''), usageType: 'PLACE_STORY', dayNumber: '' },
      ],
    },
  },
  PERFORMANCE_LIVE: { facts: { programsText: '蝉之歌|甲、乙\n多耶|' }, media: place('detail') },
  HABITAT_STAY: {
    facts: {},
    media: { habitatImages: [{ ...picture('a', ''), sectionKey: 'HABITAT_FACILITY', sectionLabel: '设施' }] },
  },
  GOODS_PREPACKAGED_FOOD: { facts: {}, media: { ...place('detail'), ...place('label') } },
  GOODS_CULTURAL_CREATIVE: { facts: {}, media: place('detail') },
};

/** What the platform names or adds, and what the picker and the slots fill in again, is not the supplier's writing. */
function asWritten(draft: ProductVersionDraft) {
  const { territoryCode, territoryProvinceName, territoryCityName, ...facts } = draft.facts;
  // Session keys may change on saving, so an offer is compared by the position of its date, which
  // is -1 where the draft has no sessions.
  const positionOf = (key: string) => draft.sessions.findIndex(({ clientKey }) => clientKey === key);
  // Both sides of a stay get the same detail picture, which takes that slot out of the comparison:
  // mediaOf may fill it from a picture that the draft holds among its `habitatImages`.
  const media = draft.categoryCode === 'HABITAT_STAY' ? { ...draft.media, ...place('detail') } : draft.media;
  // A reviver that returns undefined deletes the key, so `clientKey` and `provinceCode` vanish at
  // every depth.
  return JSON.parse(JSON.stringify({ ...draft, facts, media }), (key, value) => {
    if (key === 'sessionKey') return positionOf(value);
    if (key.endsWith('Metadata')) return value && { ...value, sectionKey: undefined };
    return key === 'clientKey' || key === 'provinceCode' ? undefined : value;
  });
}

test.each(Object.entries(OWN_PARTS))('a draft of %s is the same draft when it is reopened', async (category, own) => {
  await inWorkspace();
  const empty = emptyVersionDraft(category);
  // A category whose blank draft has no sessions is tested without any.
  const sessions = empty.sessions.length > 0 ? [session(0), session(1)] : [];
  const offer = { name: '双人', settlementBasePrice: '71.42', inventory: '8' };
  // Offer B comes first but is given the sessions without the first one, so that swapped offers or
  // a date that falls back to the first would show.
  const draft: ProductVersionDraft = {
    categoryCode: category,
    title: '名称',
    subtitle: '副标题',
    story: '一段\n\n又一段',
    territory: { provinceCode: '530000', territoryCode: '532900', provinceName: '云南', cityName: '大理白族自治州' },
    facts: { ...Object.fromEntries(factFieldsOf(category).map(({ key, label }) => [key, label])), ...own.facts },
    media: { ...empty.media, ...place('cover'), ...own.media },
    sessions,
    offers: [
      { ...emptyOffer(sessions.slice(1)), ...offer, skuCode: 'B', maxPerOrder: '2' },
      { ...emptyOffer(sessions), ...offer, skuCode: 'A' },
    ],
    policies: {
      ...empty.policies,
      booking: '提前',
      ...(category.startsWith('GOODS') && { physicalCommerce: DELIVERY }),
    },
  };
  await saveDraft(buildVersionPayload(draft));
  const [product] = await loadSupplierProducts();
  // The list with one element also demands that a single save leaves exactly one version.
  expect(product?.versions.map(draftFromVersion).map(asWritten)).toEqual([asWritten(draft)]);
});

test.each(Object.keys(OWN_PARTS).slice(1))('buyers read all facts that are asked for of %s', (categoryCode) => {
  // The programmes of a show have a section of their own.
  const asked = factFieldsOf(categoryCode).flatMap(({ key }) => (key === 'programsText' ? [] : [key]));
  // Each fact has its own key as its value, so a failure names the fact that buyers don't see.
  // Sorting leaves the order of the rows open, but a fact shown twice still fails.
  const facts = Object.fromEntries(asked.map((key) => [key, key]));
  const shown = productFactRows(readProductSnapshot({ categoryCode, facts })).map(({ value }) => value);
  expect(shown.sort()).toEqual(asked.sort());
});

const withOffers = (...offers: object[]) => {
  const draft = emptyVersionDraft();
  return { ...draft, offers: offers.map((offer) => ({ ...emptyOffer(draft.sessions), ...offer })) };
};

test('blank rows are not sent, and blank numbers travel as 0', () => {
  // The blank offer uses up no code, so 单人 gets 'SKU-1'. It keeps the key 'session-1' although the
  // blank session itself is not sent.
  expect(buildVersionPayload(withOffers({}, { name: '单人' }))).toMatchObject({
    sessions: [],
    offers: [{ sessionKey: 'session-1', skuCode: 'SKU-1', settlementBasePrice: 0, inventory: 0, maxPerOrder: null }],
  });
});

test('an offer without a code gets one that no other holds', () => {
  // The last offer already holds 'SKU-1', so the first two get 2 and 3: codes further down the
  // list count as taken too.
  const { offers } = buildVersionPayload(withOffers({ name: '甲' }, { name: '乙' }, { skuCode: 'SKU-1' }));
  expect(offers.map(({ skuCode }) => skuCode)).toEqual(['SKU-2', 'SKU-3', 'SKU-1']);
});

// Each row holds the name of a case, the fields as stored and the part of the draft to expect. The
// address '/p/' ends in an empty part, so that picture takes the fallback name; the offer on 'c'
// finds no such date and is left without one, not moved to 'a'.
test.each([
  [
    'JSON of another shape',
    {
      factsPayload: 'null',
      narrativePayload: '{}',
      policiesPayload: '[1]',
      sessions: [{ approvalDocumentUrls: '{}' }],
    },
    { story: '', policies: { booking: '' }, sessions: [{ clientKey: 'session-1', approvalDocumentUrls: [] }] },
  ],
  [
    'only a retail price',
    { skus: [{ settlementBasePrice: 0, retailPrice: 99.99 }] },
    { offers: [{ settlementBasePrice: '71.42', sessionKey: 'session-1' }] },
  ],
  [
    'an older picture',
    { media: [{ usageType: 'GALLERY', url: '/p/', altText: '洱海' }] },
    { media: { travelImages: [{ usageType: 'HIGHLIGHT', caption: '洱海', name: '已上传旅行图片 1' }] } },
  ],
  [
    'an offer whose date is gone',
    { sessions: [{ id: 'a' }, { id: 'b' }], skus: [{ sessionId: 'c' }, { sessionId: 'b' }] },
    { offers: [{ sessionKey: '' }, { sessionKey: 'b' }] },
  ],
])('a stored version with %s opens', (_, stored, draft) => {
  // toMatchObject looks only at the fields named in the row, but a list must have the expected
  // length.
  expect(draftFromVersion(readVersion({ categoryCode: 'TRAVEL_DOMESTIC', ...stored }))).toMatchObject(draft);
});

test('a date that is removed in one window and edited in another is asked about, and never leaves its offers behind', () => {
  const offered = withOffers({ name: '单人' }, { name: '双人', sessionKey: 'session-2' });
  // Adds the date 'session-2', to which the offer 双人 already points.
  const opened = { ...offered, ...addBlankSession(offered, 7) };
  const left = removeSession(opened, 'session-2');
  const stored = { ...opened, ...left };

  // Only the title was typed here, so the removed date and its offer are taken over from `stored`
  // without a question.
  const elsewhere = mergeDrafts(opened, { ...opened, title: '染一匹蓝' }, stored);
  expect(elsewhere).toMatchObject({ merged: { title: '染一匹蓝', ...left }, clashes: [] });
  const renamed = opened.offers.map((offer) => ({ ...offer, name: `${offer.name}间` }));
  // Dates and offers are merged as one field, so what was typed is kept whole, with both dates and
  // their renamed offers. That one conflict is then told in two lines, for sessions and for
  // offers.
  const both = mergeDrafts(opened, { ...opened, offers: renamed }, stored);
  expect(both.merged.sessions).toHaveLength(2);
  expect(both.clashes).toHaveLength(2);
});

test('sessions are copied and removed with their offers, and never share a key', () => {
  const two = addBlankSession(
    withOffers({ skuCode: 'A' }, { sessionKey: 'session-2', skuCode: 'T1', inventory: '2' }),
    7,
  );
  const three = copyLastSession(two, 7);
  expect(three.offers.at(-1)).toMatchObject({ sessionKey: 'session-7', skuCode: 'T1-NEW-3-1', inventory: '20' });
  // With both offers on the last date, the copies follow the originals and get its capacity of 20
  // in place of '' and '2'.
  const seats = { ...two, offers: two.offers.map((offer) => ({ ...offer, sessionKey: 'session-2' })) };
  expect(copyLastSession(seats, 7).offers.map(({ inventory }) => inventory)).toEqual(['', '2', '20', '20']);

  // Offer A goes with its date. The remaining one holds 'session-2', the key a second blank would
  // get, so the new date moves on to 'session-3'.
  const { sessions, offers } = addBlankSession(removeSession(two, 'session-1'), 2);
  expect(sessions.map(({ clientKey }) => clientKey)).toEqual(['session-2', 'session-3']);
  expect(offers.map(({ skuCode }) => skuCode)).toEqual(['T1']);
});
