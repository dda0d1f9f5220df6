/*
 * Tests the route model from end to end: a raw payload goes through `readRoutePayload` and
 * `buildRouteDetail`, as on the pages, and the result is checked for tiers, terms, itinerary and
 * nights. Only the parsing of terms is called directly. Since many rules meet in one model, a
 * failure here can come from any module of the folder.
 */
import { describe, expect, it } from 'vitest';
import { nodeText } from './itinerary.ts';
import { buildNightStopCard } from './nightStops.ts';
import { ROUTE_BOOKING_POLICY_TEXT, ROUTE_POLICY_DEFAULTS } from './policyDefaults.ts';
import { parsePolicyBlocks } from './policyText.ts';
import { buildRouteDetail } from './routeDetail.ts';
import { readRoutePayload } from './routePayload.ts';

/**
 * `rest` lands beside the route in the payload and not inside it; the referenced stays are passed
 * that way.
 */
const detailOf = (route: object, rest: object = {}) => buildRouteDetail(readRoutePayload({ route, ...rest }));

describe('tiers', () => {
  // Columns are the case, the route's base price, its packages and the expected tiers. A made-up
  // or unpriced free tier costs 62 per cent of the base: 1999 gives 1,239.38 and 1000 gives
  // 620.00. A package with a price of its own keeps it.
  it.each([
    ['none: both made up', 1999, [], ['A 定制行 1,999.00', 'B 自由行 1,239.38']],
    [
      'the custom one first, codes of digits too',
      0,
      [
        { code: '10', name: '旷野留白', priceValue: 1 },
        { code: '20', name: '主理人定制', priceValue: 2 },
      ],
      ['20 主理人定制 2.00', '10 旷野留白 1.00'],
    ],
    ['its own price before the base price', 1000, [{ price: 1280 }], ['A 定制行 1,280.00', 'B 自由行 620.00']],
    ['a lone one as what it is', 1000, [{ code: 'B', name: '自由行' }], ['B 自由行 620.00']],
    ['no made-up one in place of a real one', 1000, [{ code: 'B', name: '小团', priceValue: 900 }], ['B 小团 900.00']],
    [
      'an unknown tier word is judged by the name; a fourth is not looked at',
      0,
      [
        { code: 'X' },
        { code: 'Y', name: 'Custom', displayTier: 'VIP', tierRole: 'FREE' },
        null,
        { displayTier: 'FREE' },
      ],
      ['X 定制行 0.00', 'Y Custom 0.00'],
    ],
  ])('%s', (_, priceValue, packages, expected) => {
    // `skus` is compared as a list, so the order counts as well: the custom tier must come before
    // the free one, even when the codes 10 and 20 suggest the reverse.
    const { skus } = detailOf({ priceValue, packages });
    expect([...skus.values()].map(({ code, name, price }) => `${code} ${name} ${price}`)).toEqual(expected);
  });

  it('fills terms left blank from the route, and terms left out from the platform', () => {
    // The blank fee text takes the route's service promise. The booking text is blank too, but the
    // route has no notice to offer, so it ends at the platform's terms like the notice that was
    // left out.
    const { policies } = detailOf({
      packages: [{ feeDetails: '', bookingPolicy: ' ' }],
      factSnapshot: { servicePromise: '全程陪同' },
    });
    expect(policies.get('A')).toEqual({ ...ROUTE_POLICY_DEFAULTS.A, feeDetails: '全程陪同' });
  });

  it('has the terms of a package beyond those two', () => {
    const packages = [{ code: 'A' }, { code: 'B' }, { code: 'C', feeDetails: '含摄影师' }];
    // C has no platform terms to fall back on; the route's one booking notice fills both its
    // notice and its booking policy.
    const { policies } = detailOf({ packages, factSnapshot: { bookingNotice: '提前一周' } });
    expect(policies.get('C')).toEqual({ feeDetails: '含摄影师', noticeDetails: '提前一周', bookingPolicy: '提前一周' });
  });
});

describe('terms', () => {
  it('are read into blocks', () => {
    // One run of text covers the awkward cases: a full-width space, a two-digit number, a Windows
    // line end, an empty line, brackets of mixed width, and a season in brackets that must not
    // become an item.
    expect(parsePolicyBlocks('【费用包含】　1、交通 12、住宿\r\n\n（旺季）(1）儿童 * 注意')).toEqual([
      { type: 'heading', text: '【费用包含】' },
      { type: 'item', text: '1、交通' },
      { type: 'item', text: '12、住宿' },
      { type: 'text', text: '（旺季）' },
      { type: 'item', text: '(1）儿童' },
      { type: 'tip', text: '注意' },
    ]);
  });

  // In the expected form each sign is one block and the spaces are for the eye only. A digit mark
  // added by accident to the platform's texts would show up as an extra `i`.
  it.each([
    ['fees', ROUTE_POLICY_DEFAULTS.A.feeDetails, 'Hiiiiii H ! iiii Hiii'],
    ['cancellation, each season above its own rules', ROUTE_BOOKING_POLICY_TEXT, '.iiii .iiii .iiiii ... !'],
  ])("keep their form in the platform's %s", (_, text, form) => {
    const marks = { heading: 'H', item: 'i', tip: '!', text: '.' };
    expect(parsePolicyBlocks(text).map(({ type }) => marks[type])).toEqual([...form.replaceAll(' ', '')]);
  });
});

describe('the itinerary', () => {
  // The numeric day 3 is there on purpose: only a textual day is kept, so these itineraries start
  // at 第1天.
  const withNodes = (nodes: object[], rest: object = {}) =>
    detailOf({ publicPresentation: { itinerary: [{ day: 3, nodes }] }, ...rest });

  // The last column is what package B reads. Noon and dusk replace the text with a note, a
  // workshop in the afternoon keeps its text and gains one, and a plain walk or a time without a
  // slot stays as it is.
  it.each([
    ['午间', '中午', '吃鱼', /^中午不安排/],
    ['暮色', '傍晚', '听歌', /^傍晚不安排统一晚餐和固定节目/],
    ['午后小憩', '下午', '扎染体验', /^扎染体验 风景和行走照旧/],
    ['下午茶', '下午', '散步', /^散步$/],
    ['自由活动', '自由活动', '体验', /^体验$/],
  ])('tells the free tier what is not arranged at %s', (time, label, content, free) => {
    const [node] = withNodes([{ time, content }]).itinerary.flatMap(({ nodes }) => nodes);
    if (!node) throw new Error('no node');
    // "constructor" is no package code; it must find nothing and let DEFAULT answer, which a
    // lookup on a plain object would not do.
    expect([node.time, nodeText(node, 'A'), nodeText(node, 'constructor', 'DEFAULT')]).toEqual([
      label,
      content,
      content,
    ]);
    expect(nodeText(node, 'B')).toMatch(free);
  });

  it("takes an editor's copy first, and quotes the moments that have a picture", () => {
    // The old text 旧文 must disappear behind the section. The afternoon has neither text nor sight,
    // so it reads as empty and gives no reference.
    const section = { slotKey: 'noon', sectionTitle: '寻味', bodyDefault: '酸汤', bodyByPackage: { B: '自己找' } };
    const { itinerary, legacyQuoteReferences } = withNodes([{ time: '中午', content: '旧文' }, { time: '下午' }], {
      copySlots: { days: [{ dayLead: '进山', sections: [section] }] },
      dayPlans: [{ dining: [{ imageUrl: 'meal.jpg' }] }],
    });
    expect(itinerary).toMatchObject([{ day: '第1天', subtitle: '进山' }]);
    expect(itinerary[0]?.nodes.map((node) => nodeText(node, 'B'))).toEqual(['自己找', '']);
    // The single meal also fills the dusk slot of the plan, but with no moment at dusk only the
    // noon reference is made.
    expect(legacyQuoteReferences).toEqual([
      { id: 'route-1-dining', kind: 'DINING', dayNumber: 1, name: '寻味', intro: '酸汤', gallery: ['meal.jpg'] },
    ]);
  });

  it('is made from the nodes of an older route', () => {
    // The day label keeps the node's own 3, while the title of the made-up moment counts by
    // position and says 第1天.
    expect(detailOf({ routeNodes: [{ day: 3, note: '过河' }] }).itinerary).toMatchObject([
      { day: '第3天', location: '路线节点 1', nodes: [{ time: '叙事', title: '第1天', content: '过河' }] },
    ]);
  });
});

describe('night stops', () => {
  // The lodgings below refer to this stay loosely, by " yurt " and "H1", so the tests also cover
  // matching regardless of case and outer spaces.
  const referencedHabitats = [{ id: 'h1', name: 'Yurt', coverImage: 'yurt.jpg', summary: '毡房' }];
  // The second day has no lodging and so no night, which is why 木屋 is day 3 but night 2.
  const dayPlans = [
    { lodging: { name: ' yurt ' } },
    { id: 'd2' },
    { id: 'd3', dayNumber: 3, lodging: { name: '木屋' } },
  ];
  const intakeTemplate = { lodgings: [{ habitatPropertyId: 'H1' }, { habitatKey: 'k' }] };

  // Each case drops the source that the one before it used. With both plans and an intake form
  // present, the plans win; the form's two lodgings stretch over three nights by repeating `k`.
  it.each([
    ['day plans', { dayPlans, intakeTemplate }, ['1 h1-night-1 Yurt', '3 d3-habitat-night-2 木屋']],
    [
      'the intake form',
      { intakeTemplate, nights: 3 },
      ['1 h1-night-1 Yurt', '2 k-night-2 第 2 夜民宿', '3 k-night-3 第 3 夜民宿'],
    ],
    ['the referenced stays', {}, ['1 h1-night-1 Yurt']],
  ])('come from %s', (_, route, expected) => {
    const { habitatChapter } = detailOf(route, { referencedHabitats });
    expect(habitatChapter.map(({ dayNumber, id, name }) => `${dayNumber} ${id} ${name}`)).toEqual(expected);
  });

  it('show the stay that they name', () => {
    const model = detailOf({ dayPlans }, { referencedHabitats });
    // The first card draws picture and intro from the stay; 木屋 matches none, so its card must
    // still be complete, with a null id and the fallback texts.
    expect(model.habitatChapter.map((stop) => buildNightStopCard(stop, model.referencedHabitats))).toMatchObject([
      { habitatId: 'h1', gallery: ['yurt.jpg'], intro: '毡房' },
      { habitatId: null, gallery: [], intro: '这处夜章仍在补充更完整的图文说明。', statusLabel: '待开放' },
    ]);
  });
});

it('shows the cover where there are no hero images', () => {
  // An empty list counts as missing; if it were taken as given, the page would open without a
  // picture.
  expect(detailOf({ coverImage: 'cover.jpg', heroImages: [] }).heroImages).toEqual(['cover.jpg']);
});
