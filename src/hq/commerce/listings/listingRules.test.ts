/*
 * Checks the pure rules behind the listing pages, without a page or a server. Raw records go
 * through the same readers that the loaders use, and the results are compared with what cards and
 * catalogues should hold. Covered are telling shows from goods, composing a show's card, choosing
 * a stay's copy, and dividing products among the catalogues.
 */
import { expect, test } from 'vitest';
import { readProductVersion } from '#hq/admission/productVersion.ts';
import { copyGroupsOf } from './habitatCopy.ts';
import { readHabitatReview } from './habitatReview.ts';
import { isPerformanceReviewItem, readLegacyProduct } from './legacyProduct.ts';
import { performanceReviewOf } from './performanceReview.ts';
import { splitCatalogues } from './splitCatalogues.ts';
import { readTravelRouteReview } from './travelRouteReview.ts';

// The last two rows are the counterexamples: the supplier's own kind outranks `productKind`, and a
// template at the top level doesn't make a show. The first row has the code trimmed and
// upper-cased.
test.each([
  [{ productKind: ' performance ' }, true],
  [{ curationPayload: { intakeTemplate: { productCategory: 'PERFORMANCE' } } }, true],
  [{ productKind: 'FENGWU', curationPayload: { intakeTemplate: { performanceTemplate: {} } } }, true],
  [{ supplierListingKind: 'FENGWU', productKind: 'PERFORMANCE' }, false],
  [{ performanceTemplate: { productTitle: '夜' } }, false],
])('%j is a show: %s', (sent, isShow) => {
  expect(isPerformanceReviewItem(readLegacyProduct(sent))).toBe(isShow);
});

test('a show’s card takes each picture once, five at most, and numbers what has no title', () => {
  // Six different pictures are offered: hero, second, third, a, b and c. Hero comes twice, once
  // with blanks around it, and counts once; c falls to the limit of five. The frame titled 空 has
  // no picture and yields no entry.
  const performanceTemplate = {
    galleryFrames: [{ title: '空' }, { image: ' hero ' }],
    images: { hero: 'hero' },
    programSections: [{ copy: '一' }, { title: ' ' }, { subtitle: '二', image: 'second' }, { image: 'third' }],
    featureItems: 'a\n\n b ',
    priceStrategy: { rule: '老人半价' },
    bookingNotice: ['一人一票', ' '],
    noticeItems: [{ label: '入场', text: '提前到' }, { text: '禁烟' }, {}],
  };
  const show = performanceReviewOf(
    readLegacyProduct({ name: '夜', inventory: 120, price: 98, images: ['a', 'b', 'c'], performanceTemplate }),
  );
  expect(show.gallery.map(({ title }) => title)).toEqual(['演出图 1', '二', '演出图 3', '夜', '演出图 2']);
  // The two parts of the schedule that weren't sent show as '--' beside the 120 seats, and the
  // empty notice and the blank one are gone.
  expect(show).toMatchObject({
    lead: { title: '暮色入场', copy: '一' },
    programme: [{ title: '流程 2' }, { title: '流程 3' }],
    features: ['a', 'b'],
    notices: ['一人一票', '入场：提前到', '禁烟'],
    schedule: '-- / -- / 120 席',
    tickets: ['售价：¥98', '老人半价', '票价包含项未填写'],
  });
});

test('of a stay’s copy the first source that has a group decides, even with blank texts', () => {
  // The blank title in the copy in force decides the hero group, so the host's 小院 isn't used and
  // the group vanishes. The service group is first found in the draft, which wins over the host's
  // 一人.
  const stay = readHabitatReview({
    effectiveCopySlots: { hero: { habitatTitle: ' ' } },
    principalEditedDraft: { service: { guestFit: ' 两人 ', constructor: '自拟', rooms: 2 } },
    copySlots: { hero: { habitatTitle: '小院' }, service: { guestFit: '一人' } },
  });
  // `rooms` is missing because 2 is no text, and `constructor` appears under its own name because
  // it has no label.
  const fields = [
    ['适合客群', '两人'],
    ['constructor', '自拟'],
  ];
  expect(copyGroupsOf(stay)).toEqual([{ label: '履约说明', fields }]);
});

test('a published product is listed once, and not beside the older listing that it is', () => {
  // The id doubles as the title, so the expected lists can be read as ids; `more` comes last and
  // can override title or status.
  const version = (productId: string, categoryCode: string, more = {}) =>
    readProductVersion({ productId, title: productId, categoryCode, status: 'published', ...more });
  // `nuts` and `trip` are already known as an older product and as what an older route is sold as,
  // so their published versions are left out, whatever the older status. `kite` isn't published.
  const split = splitCatalogues({
    catalogProducts: [
      { id: 'tea', status: 'active' },
      { id: 'nuts', status: 'PENDING_REVIEW' },
    ].map((sent) => readLegacyProduct(sent)),
    travelRouteCatalog: [readTravelRouteReview({ route: { id: 'r', product: { id: 'trip', status: 'ARCHIVED' } } })],
    governedPublishedProducts: [
      version('nuts', 'GOODS_FOOD'),
      version('trip', 'TRAVEL_DOMESTIC'),
      version('hike', 'travel_domestic'),
      version('fan', 'GOODS_CRAFT'),
      version('pot', 'GOODS_CRAFT'),
      version('fan', 'GOODS_CRAFT', { title: 'later fan' }),
      version('kite', 'GOODS_CRAFT', { status: 'APPROVED' }),
    ],
  });
  // `fan` is sent twice: the later version supplies the title but keeps the place of the first,
  // ahead of `pot`.
  expect(split.governedGoodsProducts.map(({ title }) => title)).toEqual(['later fan', 'pot']);
  // `tea` is active although its status was sent in lower case, and `nuts`, still pending, is in
  // neither of the two catalogues.
  expect(split).toMatchObject({
    activeCatalogProducts: [{ id: 'tea' }],
    inactiveCatalogProducts: [],
    archivedTravelRouteCatalog: [{ id: 'r' }],
    governedTravelProducts: [],
  });
});
