/*
 * Checks how a travel template becomes listing fields, mostly through a table of partial templates
 * laid over the blank one. A separate test follows a stored listing through its first edit, where
 * values missing from the template could be lost.
 */
import { expect, test } from 'vitest';
import { formFromProduct } from '#supplier/listings/form/listingForm.ts';
import { readListingProduct } from '#supplier/listings/listingProduct.ts';
import { normalizeTravelDayPlan } from './dayPlans.ts';
import { createTravelRouteTemplate, projectTravelTemplate, setTravelMedia } from './travelTemplate.ts';

const { packages } = createTravelRouteTemplate();
/**
 * Completes partial days, so that a case names only the values it is about; ids and day numbers
 * follow from the position.
 */
const days = (...plans: object[]) => plans.map((plan, index) => normalizeTravelDayPlan(index, plan));
/**
 * Leaves cover, region and experience blank and repeats the meal picture in the last slot, so the
 * expected list shows that blanks and duplicates are dropped.
 */
const MEAL_AND_ROOM = ['', '', '', '/meal.png', '/room.png', '/meal.png'];

// Each row holds a title, the template values entered and the listing values expected.
test.each([
  ['nothing entered', {}, { name: '', description: '', coreSpec: '2天1晚', inventory: '12', mediaUrls: [] }],
  [
    'pictures that only illustrate',
    { mediaUrls: MEAL_AND_ROOM },
    {
      mediaUrls: ['/meal.png', '/room.png'],
      dayPlans: [
        { dining: [{ name: '午餐' }], lodging: { name: '住宿待确认', imageUrl: '/room.png' } },
        { dining: [{ name: '午餐' }], lodging: null, staysOvernight: false },
      ],
    },
  ],
  [
    'a lodging beyond the nights and an evening in place of dinner',
    {
      nights: '',
      dayPlans: days({ routeLabel: '海拉尔 → 恩和-室韦' }, { eveningPlan: '听歌', lodging: { name: '木刻楞' } }),
    },
    {
      coreSpec: '2天0晚',
      dayPlans: [
        { startLocationName: '海拉尔', endLocationName: '室韦', staysOvernight: false },
        { dining: [{}, { name: '听歌' }], hostTouches: [{ note: '听歌' }], lodging: { name: '木刻楞' } },
      ],
    },
  ],
  ['twelve days', { days: '12天' }, { dayPlans: Array(10).fill({}) }],
  ['no day', { days: '0', dayPlans: days({}, {}) }, { coreSpec: '0天1晚', dayPlans: [{}] }],
  [
    'no introduction',
    { headline: '看草原', highlights: [' 一', '', '二', '三', '四', '五', '六'], audience: '小团' },
    { description: '看草原\n一；二；三；四；五\n适合人群：小团' },
  ],
  [
    'the second package as the primary one',
    {
      packages: packages.map((offer, index) => ({ ...offer, retailPrice: `${index}80`, isPrimaryDisplay: index > 0 })),
    },
    { retailPrice: '180' },
  ],
])('a route with %s', (_, entered, listed) => {
  // toMatchObject ignores properties that are not named, but array lengths must agree. Ten empty
  // objects thus prove that twelve days are cut to ten, and a single dining entry proves that no
  // dinner was added.
  expect(projectTravelTemplate({ ...createTravelRouteTemplate(), ...entered })).toMatchObject(listed);
});

// The stored template has only its days. Any edit projects the whole template onto the form, so
// the other values survive only if reading the listing has copied them into the template.
test('the first edit keeps the name, description and places that only the listing had', () => {
  const own = { name: '草原两日', description: '旧简介', inventory: '30' };
  const form = formFromProduct(
    readListingProduct({ productKind: 'TRAVEL_ROUTE', ...own, intakeTemplate: { days: 2 } }),
  );
  expect(setTravelMedia(5, '/a.png')(form)).toMatchObject({ ...own, mediaUrls: ['/a.png'] });
});
