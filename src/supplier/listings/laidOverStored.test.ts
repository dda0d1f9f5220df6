/*
 * Checks what is sent when a listing was opened, edited, and perhaps stored differently in the
 * meantime. sentFor answers the product list from a local API, opens the earlier version, runs the
 * edits over the state and hands the outcome to laidOverStored. The cases cover names that follow
 * their region's code, changes made elsewhere, the region of a show, and day plans merged row by
 * row.
 */
import { beforeEach, expect, test } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import type { FormChange } from './form/kindTemplate.ts';
import { territoryFence } from './form/territoryFence.ts';
import { updateHabitatTemplate } from './habitat/habitatTemplate.ts';
import { laidOverStored } from './laidOverStored.ts';
import { readListingProduct } from './listingProduct.ts';
import { updateTravelDayPlan } from './route/travelTemplate.ts';
import { changed, freshWorkbench, opened, prefilled, type Transition } from './workbenchState.ts';

const SICHUAN = { originProvinceName: '四川', originCityName: '成都' };
const YUNNAN = { originProvinceName: '云南', originCityName: '大理白族自治州' };
/**
 * The agreement's region in these tests has YUNNAN's names; SICHUAN is the other region, used with
 * the code 510100.
 */
const fence = territoryFence({ territoryCode: '532900', provinceName: '云南', cityName: '大理白族自治州' });

let platform: ReturnType<typeof startLocalApi>;
beforeEach(() => {
  platform = startLocalApi();
});

/** What is sent for a listing that was opened as `before`, edited, and is stored as `now` meanwhile. */
async function sentFor(before: object, edits: Transition[], now: object = before) {
  // Both versions carry the id 'a', because laidOverStored loads the list again and finds the
  // listing by its id.
  platform.answerWith('/supplier/products', () => [{ id: 'a', ...now }]);
  const open = opened(readListingProduct({ id: 'a', ...before }), 'EDIT');
  // Opening comes first, then the edits from left to right, each on the state that the one before
  // it returned.
  const { work, untouched } = [open, ...edits].reduce((state, edit) => edit(state), freshWorkbench(fence, true));
  return laidOverStored({ work, untouched, fence });
}

const set =
  (fields: object): FormChange =>
  (form) => ({ ...form, ...fields });
const inStay = (fields: object) => updateHabitatTemplate((template) => ({ ...template, ...fields }));

// The names come in through prefilled, so they count as untouched and the merge by itself would
// keep YUNNAN's. In the first row the typed code 510100 replaces 532900, in the second both sides
// have 510100 already. Either way the kept code equals the form's, so the names are taken from the
// form.
test.each([
  ['chosen anew', YUNNAN, '532900', [changed(set({ originTerritoryCode: '510100' })), prefilled(set(SICHUAN))]],
  ['stored under a wrong name', YUNNAN, '510100', [prefilled(set(SICHUAN))]],
])('the names of a region that was %s follow its code', async (_, names, code, edits) => {
  const sent = await sentFor({ ...names, originTerritoryCode: code }, edits);
  expect(sent).toMatchObject({ originTerritoryCode: '510100', ...SICHUAN });
});

test('a region that was changed elsewhere comes with its names', async () => {
  // Only the name was typed, so the stored code is kept and brings its own names along.
  const sent = await sentFor(YUNNAN, [changed(set({ name: '火腿' }))], { ...SICHUAN, originTerritoryCode: '510100' });
  expect(sent).toMatchObject({ name: '火腿', originTerritoryCode: '510100', ...SICHUAN });
});

test('the region of a stored stay is sent with province and city', async () => {
  const region = { provinceCode: '510000', provinceName: '四川', cityName: '成都' };
  const edits = [changed(inStay({ territoryCode: '510100' })), prefilled(inStay(region))];
  const { habitatTemplate } = await sentFor({ productKind: 'HABITAT' }, edits);
  expect(habitatTemplate).toMatchObject({ territoryCode: '510100', ...region });
});

test('a show takes place where the agreement says now', async () => {
  // Even without edits the stored 510100 gives way to 532900, as the fence is laid over a show
  // last.
  const sent = await sentFor({ productKind: 'PERFORMANCE', ...SICHUAN, originTerritoryCode: '510100' }, []);
  expect(sent).toMatchObject({ originTerritoryCode: '532900', performanceTemplate: { cityName: '大理白族自治州' } });
});

test('the days beside a route’s template are those of both who have changed it', async () => {
  const route = (second: string) => ({
    productKind: 'TRAVEL_ROUTE',
    intakeTemplate: { days: '2', dayPlans: [{ title: '进山' }, { title: second }] },
  });
  // Only the first day is edited. Its typed title '收菌' stays, while the second day is untouched
  // and takes the stored '看海' in place of '下山'.
  const edit = changed(updateTravelDayPlan(0, (day) => ({ ...day, title: '收菌' })));
  const { dayPlans } = await sentFor(route('下山'), [edit], route('看海'));
  expect(dayPlans?.map(({ title }) => title)).toEqual(['收菌', '看海']);
});
