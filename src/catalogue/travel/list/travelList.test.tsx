/*
 * Checks the travel list and the volume page as rendered screens against a local API, and the text
 * and card builders as plain functions. The screen tests start the API, add faults for the paths
 * they want to answer differently, and only then render, because loading begins with the render.
 * Paths without a fault get the local API's own records, which is where names such as 'highlands'
 * come from.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { readProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { cardTexts } from '#catalogue/travel/card/cardTexts.ts';
import { readRegionIntro } from '#catalogue/travel/route/routeListApi.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { buildPublishedTravelCard } from './publishedTravelCard.ts';
import { TravelList } from './TravelList.tsx';
import { TravelVolume } from './TravelVolume.tsx';
import { buildRouteListTitle, themeIntroParagraphs } from './themeTexts.ts';

/**
 * A fault needn't be a failure: with status 200 and a `data` body it serves as a prepared answer.
 */
const answerWith = (data: unknown) => ({ status: 200, body: { data } });
const openList = (at = '/travel') => renderScreen(<TravelList officialWebMode />, { at, route: '/travel' });
/**
 * Waits until there is at least one card, then reads the titles in the order shown.
 */
const cardTitles = async () =>
  (await screen.findAllByRole('article')).map((card) => card.querySelector('h3')?.textContent);

// Route r1 carries the publishedProductId of the product p/1, so it gives way to the product's
// card. The slash in the id also shows that it is encoded in the path as %2F.
it('lists published journeys first, and none twice', async () => {
  const { api } = startLocalApi();
  api.faults.add({ path: '/v2/catalog/products', fail: answerWith([{ productId: 'p/1', title: '新' }]) });
  const routes = [
    { id: 'r1', title: '旧', publishedProductId: 'p/1' },
    { id: 'r2', title: '别的' },
  ];
  api.faults.add({ path: '/travel-routes', fail: answerWith(routes) });
  const { path } = openList();
  expect(await cardTitles()).toEqual(['新', '别的']);
  await userEvent.click(screen.getByRole('button', { name: '查看已发布产品：新' }));
  expect(path()).toBe('/catalog/p%2F1');
});

// The two sources fail separately: a 503 from the catalogue leaves the routes on show. The
// seller's query must survive the click, and the state must carry both the volume and the card.
it("shows a seller's routes although the catalogue fails, and hands the card to its page", async () => {
  startLocalApi().api.faults.add({ path: '/v2/catalog/products', fail: { status: 503 } });
  const { path, location } = openList('/travel?hostUserId=yang-wanqiu');
  expect(await cardTitles()).toEqual(['鼓楼下，学一首大歌']);
  await userEvent.click(screen.getByRole('button', { name: /进入此程/ }));
  expect(path()).toBe('/guest/tour/route-gulou-dage?hostUserId=yang-wanqiu');
  expect(location().state).toMatchObject({ volumeKey: 'southwest', routePreview: { id: 'route-gulou-dage' } });
});

// r1 has no picture, so r2 and r3 supply them. The shared '/2.jpg' counts once, which leaves two
// pictures for three tiles, and the first fills the last tile.
it('a theme without pictures of its own shows those of its first routes that have any', async () => {
  const { api } = startLocalApi();
  api.faults.add({
    path: '/travel-home',
    fail: answerWith({ themes: [{ key: 'north' }], regionIntro: { routeListTitle: '北行' } }),
  });
  const routes = [{ id: 'r1' }, { id: 'r2', coverImage: '/2.jpg' }, { id: 'r3', heroImages: ['/2.jpg', '/3.jpg'] }];
  api.faults.add({ path: '/travel-routes', fail: answerWith(routes) });
  openList();
  const tiles = await screen.findAllByRole('img', { name: /^北行/ });
  expect(tiles.map((tile) => tile.getAttribute('src'))).toEqual(['/2.jpg', '/3.jpg', '/2.jpg']);
});

// The HTTP status is 200 here; `success: false` in the body alone has to count as a failure.
it('tells failed routes as a failure', async () => {
  startLocalApi().api.faults.add({ path: '/travel-routes', fail: { status: 200, body: { success: false } } });
  openList();
  expect(await screen.findByRole('alert')).toHaveTextContent('读取主题线路失败');
});

// The same volume is opened for two principals: one has a route there and is redirected, the other
// has none and sees the empty text. The redirect has to be awaited, as it follows the load.
it('a volume leads to its first route, and has a page only without one', async () => {
  startLocalApi();
  const openVolume = (at: string) => renderScreen(<TravelVolume />, { at, route: '/guest/volume/:volumeKey' });
  const { path } = openVolume('/guest/volume/highlands?principalId=yeerlan');
  await waitFor(() => expect(path()).toBe('/guest/tour/route-zhuanchang?principalId=yeerlan'));
  openVolume('/guest/volume/highlands?principalId=suhe');
  expect(await screen.findByText('当前主题下还没有公开线路。')).toBeVisible();
});

// HERO wins although it comes last, then COVER. With neither, the DETAIL picture is taken rather
// than the LABEL.
it.each([
  [['DETAIL', 'COVER', 'HERO'], 'HERO'],
  [['DETAIL', 'COVER'], 'COVER'],
  [['DETAIL', 'LABEL'], 'DETAIL'],
])('of the media %j, the cover is %s', (usages, cover) => {
  // Each url is its own usage type, so the resulting cover names the medium that was picked.
  const media = usages.map((usageType) => ({ usageType, url: usageType }));
  expect(buildPublishedTravelCard(readProductSnapshot({ media })).cover).toBe(cover);
});

// The rows follow the order of precedence: an explicit list title, the special region, the
// preferred title, and the region's name. The last row leaves just the common ending, because '在地'
// isn't used as a name.
it.each([
  [{ routeListTitle: '去  远方', title: '呼伦贝尔' }, '主题', '去 远方'],
  [{ title: '呼伦贝尔长歌' }, '主题', '呼伦贝尔旅行线路'],
  [{ regionLabel: '云南' }, '主题', '主题'],
  [{ regionLabel: '云南长歌' }, 'QuenloTavrin线路', '云南旅行线路'],
  [{ regionLabel: '在地' }, '', '旅行线路'],
])('the region %j with the title "%s" is listed as %s', (intro, preferred, title) => {
  expect(buildRouteListTitle(readRegionIntro(intro), preferred)).toBe(title);
});

// The call holds a second colon and ends in an exclamation mark: the colon must stay and the mark
// must become a full stop. The given quote must not appear, since the intro has a call.
it("takes spirit and call from the intro's facts", () => {
  const intro = '精神属性：辽阔\n号召与世界观：出发：现在！';
  expect(themeIntroParagraphs({ title: '北行', region: '草原', intro, quote: '别的', routeCount: 0 })).toEqual([
    '北行写的不是景点清单，而是草原里那股辽阔的气息如何在行路中慢慢成形。',
    '出发：现在。这条线路仍在继续补齐。',
  ]);
});

// toMatchObject compares only the fields named in a row. A price of 0 is shown as '¥0' and isn't
// taken for a missing one, and a rallying call equal to the intro isn't repeated as the quote.
it.each([
  [{}, { title: '未命名路线', eyebrow: '旅行∙未知旷野', price: '价格待定', highlights: [] }],
  [
    { village: { location: '云南 / 大理' }, price: 0, routeNodes: [{ nodes: [{ time: '早' }] }], tags: ['蓝'] },
    { eyebrow: '旅行∙大理', price: '¥0', highlights: ['早'] },
  ],
  [
    { narrativeTerritoryAlias: '呼伦贝尔 · 根河', price: '¥9', intro: '鹿', intakeTemplate: { rallyingCall: '鹿' } },
    { eyebrow: '旅行∙呼伦贝尔', price: '¥9', narrative: '鹿', quote: '' },
  ],
])('the card of %j', (route, texts) => expect(cardTexts(route)).toMatchObject(texts));
