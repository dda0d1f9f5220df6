/*
 * Checks the picture pages and their rules, the pages by rendering them at a route against the
 * local API and the rules by direct calls. The page tests start the API before rendering, wait for
 * loaded content, then click back and look at the resulting path.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { galleryTiles } from '#catalogue/detailKit/PictureFrame.tsx';
import { buildProductDetail } from '#catalogue/products/model/productDetail.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { pickBrandIntroImages, showcaseRegionLabel } from './galleryRules.ts';
import { ProductBrandIntro } from './ProductBrandIntro.tsx';
import { ProductGallery } from './ProductGallery.tsx';
import { ShowcaseGallery } from './ShowcaseGallery.tsx';

// The first row has a blank and capitals in its section, and the third an unknown one that must
// fall back on the product's title.
it.each([
  ['gallery?section=%20PEOPLE', '段若溪', ProductGallery],
  ['gallery?section=land', '大理 · 周城', ProductGallery],
  ['gallery?section=other', '周城板蓝根扎染', ProductGallery],
  ['brand', '段若溪', ProductBrandIntro],
])('opened by a link, %s shows %s and has a way out', async (page, title, Page) => {
  startLocalApi();
  const { path } = renderScreen(<Page />, {
    at: `/guest/product/goods-zhoucheng-zharan/${page}`,
    route: '/guest/product/:id/:page',
  });
  await screen.findByRole('heading', { name: title });
  // The pattern fits both 返回 and 返回商品, and the brand page has two such buttons; the first is the
  // one in the header. With no earlier page to return to, it must lead to the feed.
  await userEvent.click(screen.getAllByRole('button', { name: /^返回/ })[0] as HTMLElement);
  expect(path()).toBe('/guest/feed');
});

it("shows a person's goods under their region, and returns to that chapter", async () => {
  startLocalApi();
  // The tab "tours" is there to be overwritten, and the field a to show that the rest of the state
  // survives the way back.
  const state = { profileId: 'li-zhema', returnPath: '/creators/li-zhema', returnState: { activeTab: 'tours', a: 1 } };
  const { path, location } = renderScreen(<ShowcaseGallery />, {
    at: { pathname: '/gallery', state },
    route: '/gallery',
  });
  // Each picture carries the page title as its name, so this checks the region and the number of
  // pictures at once.
  expect(await screen.findAllByRole('img', { name: '元阳Tavrin好物' })).toHaveLength(3);
  await userEvent.click(screen.getByRole('button', { name: '返回' }));
  expect([path(), location().state]).toEqual([
    state.returnPath,
    { a: 1, activeTab: 'goods', scrollAnchor: 'chapterNav' },
  ]);
});

// The city wins over the location, a trailing dot is ignored, and with nothing known the label
// stays empty.
it.each([
  ['大理市', '云南 · 昆明', '大理'],
  ['', '云南 · 大理白族自治州 ·', '大理'],
  ['', '', ''],
])('names the region of %j and %j %s', (city, location, label) => {
  expect(showcaseRegionLabel(city, location)).toBe(label);
});

// The empty address yields no tile and uses up no shape, so the first real picture is still the
// portrait.
it('varies the shapes of a gallery without counting gaps', () => {
  const shapes = galleryTiles(['', ...'abcdefg']).map(({ shape }) => shape);
  expect(shapes).toEqual(['portrait', 'square', 'square', 'wide', 'square', 'portrait', 'wide']);
});

// The hero pictures already take in the proof pictures, and c stands in both lists. Without
// duplicates that makes a to f, and the limit of five cuts off f.
it("falls back on five of the product's pictures for a brand without any", () => {
  const detail = buildProductDetail({ product: { images: [...'abc'], proofMediaUrls: [...'cdef'] } });
  expect(pickBrandIntroImages(detail).map(({ url }) => url)).toEqual([...'abcde']);
});
