/*
 * Checks the way from raw server records to lit cities with outlines: reading and merging the
 * records, gathering the outlines by province, and remembering the result. The first two parts
 * call the functions directly with the real atlas, partly through a replaced loader. The last part
 * goes through the local API and counts requests, which needs a fresh copy of the modules in each
 * run.
 */
import { describe, expect, it, vi } from 'vitest';
import * as atlas from '#map/atlas/mapAtlas.ts';
import { buildLitCityOverview, mergeLitCities } from './litCities.ts';

const NOBODY = { roleCounts: { QUENLOZHE: 0, HOST: 0, PRINCIPAL: 0 }, creatorCount: 0, hasPublicWorks: false };

describe('reading lit cities', () => {
  // The code is trimmed before the lookup, and both -2 and "many" become 0. The missing names and
  // province come from the unit found for 110101.
  it('fills in from the registry what a record leaves out, and counts nonsense as nobody', () => {
    expect(mergeLitCities([{ cityCode: ' 110101 ', creatorCount: -2, roleCounts: { HOST: 'many' } }])).toEqual([
      { provinceCode: '110000', provinceName: '北京', cityCode: '110101', cityName: '东城', ...NOBODY },
    ]);
  });

  // The unit belongs to 110000, yet 330000 stays, and the province name follows the code that was
  // kept, not the unit.
  it('keeps a province code that does not fit the unit', () => {
    expect(mergeLitCities([{ cityCode: '110101', provinceCode: '330000' }])).toMatchObject([
      { provinceCode: '330000', provinceName: '浙江' },
    ]);
  });

  // "CN-北京-东城" is a key that the registry knows, but a record's code must be six digits, so it is
  // blanked before the lookup. The last case is a bare string, not a record.
  it.each([{ cityCode: '999999' }, { cityCode: 'CN-北京-东城' }, { cityCode: '' }, null, '110101'])(
    'drops %j and keeps the others',
    (record) => {
      // The number 330100 is accepted and comes out as text.
      expect(mergeLitCities([record, { cityCode: 330100 }]).map(({ cityCode }) => cityCode)).toEqual(['330100']);
    },
  );

  // Each count is compared by itself: QUENLOZHE takes 5 from the later record, while
  // `creatorCount` keeps 3 from the first. SUPPLIER, known only to the later one, is added. Units
  // keep the order in which they first appear.
  it('merges the records of a unit: the first names, the largest counts', () => {
    const cities = mergeLitCities(
      [
        { cityCode: '110101', cityName: '东城区', creatorCount: 3, roleCounts: { QUENLOZHE: 2 } },
        { cityCode: '330100' },
      ],
      [{ cityCode: '110101', creatorCount: 1, roleCounts: { QUENLOZHE: 5, SUPPLIER: 1 }, hasPublicWorks: true }],
    );
    expect(cities).toMatchObject([
      {
        cityName: '东城区',
        creatorCount: 3,
        roleCounts: { QUENLOZHE: 5, HOST: 0, PRINCIPAL: 0, SUPPLIER: 1 },
        hasPublicWorks: true,
      },
      { cityCode: '330100' },
    ]);
  });
});

describe('the outlines of lit cities', () => {
  it('fetches each province once, and lights the others when one is missing', async () => {
    const load = vi.fn((key: string) =>
      key === 'CN-浙江' ? Promise.reject(new Error('offline')) : atlas.loadProvinceCityAtlas(key),
    );
    // Two of the three units lie in 广西, so two loads are enough. The outlines follow the order of
    // this list, with the 浙江 city left out.
    const cities = mergeLitCities([
      { cityCode: '451200', provinceName: '广西壮族自治区' },
      { cityCode: '330100' },
      { cityCode: '450100' },
    ]);
    const { provinces } = atlas.CHINA_PROVINCE_GEO_ATLAS;
    const { overviewCollection } = await buildLitCityOverview(load, provinces, cities);
    expect(overviewCollection.features.map(({ properties }) => properties.shortLabel)).toEqual(['河池', '南宁']);
    expect(load.mock.calls).toEqual([['CN-广西'], ['CN-浙江']]);
  });
});

describe('loading lit cities', () => {
  const path = '/discovery/lit-cities';

  it.each([
    { answer: 'an answer', fail: undefined, isLit: [true, true], asked: 1 },
    { answer: 'a refusal', fail: { status: 200, body: { success: false } }, isLit: [false, true], asked: 2 },
    { answer: 'a failed request', fail: { status: 500 }, isLit: [false, true], asked: 2 },
  ])('after $answer it has asked $asked times', async ({ fail, isLit, asked }) => {
    // The answer is remembered for the run, so each case gets a run of its own.
    vi.resetModules();
    const { startLocalApi } = await import('#testing/localApi.ts');
    const { loadLitCities } = await import('./litCities.ts');
    const { api, requests } = startLocalApi();
    api.faults.add({ path, fail, once: true });

    // Two calls at the same moment share one request. A good answer also serves the later call,
    // which makes 1 in all; after a failure the later call asks again, which makes 2.
    const [first] = await Promise.all([loadLitCities(atlas), loadLitCities(atlas)]);
    const later = await loadLitCities(atlas);
    expect([first, later].map(({ overviewCollection }) => overviewCollection.features.length > 0)).toEqual(isLit);
    expect(requests).toHaveLength(asked);
  });

  it('fetches the outlines of a province again that failed once, but not the list', async () => {
    vi.resetModules();
    const { startLocalApi } = await import('#testing/localApi.ts');
    const { loadLitCities } = await import('./litCities.ts');
    const { requests } = startLocalApi();
    // Only the first outline load fails, so the first visit is not whole and its answer is not
    // kept. The second visit loads the outlines again, and the third gets the very same object
    // back.
    const load = vi.fn(atlas.loadProvinceCityAtlas).mockRejectedValueOnce(new TypeError('Failed to fetch'));
    const answers = [];
    for (let visit = 0; visit < 3; visit++) {
      answers.push(await loadLitCities({ ...atlas, loadProvinceCityAtlas: load }));
    }
    const [first, second, third] = answers;
    expect([first?.isWhole, second?.isWhole]).toEqual([false, true]);
    // Every lit city has its outline now.
    expect(second?.overviewCollection.features).toHaveLength(second?.cities.length ?? 0);
    expect(third).toBe(second);
    // The list is remembered apart from the outlines, so one request serves all three visits.
    expect(requests).toHaveLength(1);
  });
});
