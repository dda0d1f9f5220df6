/*
 * Runs the pages of a show together on their real routes, mostly against a local API, and follows
 * a visitor by button names and the resulting path. The main concern is what survives between
 * pages: the way back, the handed record and the stored snapshot. Other cases cover failures,
 * prices, trade being off and the carousel.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Route, Routes } from 'react-router';
import { expect, it, vi } from 'vitest';
import { loadPublishedProduct } from '#catalogue/published/product/catalogApi.ts';
import { transport } from '#core/api/transport.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { PerformanceGallery } from './gallery/PerformanceGallery.tsx';
import { PublicPerformanceDetail } from './PublicPerformanceDetail.tsx';
import { BUILT_IN_PERFORMANCE_ID } from './record/builtInShow.ts';
import { normalizePerformance, publishedProductIdOf } from './record/performance.ts';
import { loadPublicPerformance } from './record/performanceApi.ts';
import { savePerformanceSnapshot } from './record/performanceSnapshot.ts';
import { PerformanceBooking } from './sessions/PerformanceBooking.tsx';
import { FocusCarousel } from './unrouted/FocusCarousel.tsx';
import { PerformanceDetail } from './unrouted/PerformanceDetail.tsx';

function open(address: string, state?: unknown) {
  // The host only makes a relative address parseable; just the path and the query are used.
  const { pathname, search } = new URL(address, 'http://client');
  return renderScreen(
    <Routes>
      <Route path="/guest/performance/:id" element={<PublicPerformanceDetail />} />
      <Route path="/guest/performance/:id/booking" element={<PerformanceBooking />} />
      <Route path="/guest/performance/:id/gallery" element={<PerformanceGallery />} />
      <Route path="/alone/:id" element={<PerformanceDetail />} />
      <Route path="*" element={null} />
    </Routes>,
    { at: { pathname, search, state } },
  );
}

/**
 * Presses in turn, waiting for each button, since a later one may appear only after the press
 * before it.
 */
async function press(...names: (string | RegExp)[]) {
  for (const name of names) await userEvent.click(await screen.findByRole('button', { name }));
}

it('still knows the person after a look at sessions that are not published yet', async () => {
  startLocalApi();
  const { path, location } = open('/guest/performance/show-xingge-zuoye', {
    returnTo: '/creators/yang-wanqiu',
    returnState: { fromStory: 's1' },
  });
  await press(/查看场次/);
  expect(screen.getByRole('heading', { name: '场次待公布' })).toBeVisible();
  // The first press leaves the sessions for the show, the second leaves the show for the person.
  await press('返回演出详情', '返回');
  expect(path()).toBe('/creators/yang-wanqiu');
  // `fromStory` was handed in at the start and has outlived both pages; the other two fields are
  // added by the show's own way back.
  expect(location().state).toEqual({ fromStory: 's1', activeTab: 'performances', scrollAnchor: 'chapterNav' });
});

it('finds the sale from the stored snapshot after a reload', () => {
  savePerformanceSnapshot(normalizePerformance({ id: 'a', raw: { publishedProductId: 'the sale' } }));
  // No state is given here, so the id of the sale can come only from the stored snapshot. Its
  // space shows that the id is encoded for the path.
  expect(open('/guest/performance/a/booking').path()).toBe('/guest/catalog/the%20sale');
});

it.each(['show-gulou-yege', 'show-dabenqu'])('promises for %s the price at which its tickets begin', async (id) => {
  startLocalApi();
  const show = await loadPublicPerformance(id, '');
  const sale = await loadPublishedProduct(publishedProductIdOf(show), 'WEB');
  // Without any offers the minimum is Infinity, so a missing sale fails the check below instead of
  // slipping through.
  const lowest = Math.min(...(sale?.offers ?? []).map(({ retailPrice }) => Number(retailPrice)));
  expect(normalizePerformance(show).price).toBe(`¥${lowest}起`);
});

it('takes a stored "null" for nothing', () => {
  // This is valid JSON: parsing gives null without throwing, so catching parse errors alone would
  // not cover it.
  sessionStorage.setItem('performance-snapshot:a', 'null');
  open('/guest/performance/a/booking');
  expect(screen.getByRole('heading', { name: '演出场次' })).toBeVisible();
});

// Columns are the address, the message and where the way back leads. The first names no person and
// ends at the general place for creators; the second names one in `via` and returns to that page,
// though the show wasn't found there.
it.each([
  ['goods-meigui-tang', '未找到这场演出', '/shop#creators'],
  ['show-changdiao?via=yang-wanqiu', '这位人物的专题中没有找到该演出', '/creators/yang-wanqiu'],
])('opened at %s, says %s and leads to %s', async (address, message, target) => {
  startLocalApi();
  const { path } = open(`/guest/performance/${address}`);
  expect(await screen.findByRole('alert')).toHaveTextContent(message);
  await press('返回人物专题');
  expect(path()).toBe(target);
});

it('loads again after a failure, and reports the show to its owner', async () => {
  const { api, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  // Fails a single request, so the page first offers a retry and the retry succeeds.
  api.faults.add({ path: '/products/*', once: true, fail: { status: 500 } });
  // The spaces around the reason are there to be trimmed: the body below holds it without them.
  vi.spyOn(window, 'prompt').mockReturnValue(' 时间不对 ');
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  open('/guest/performance/show-changdiao');
  await press('重新加载', '举报此演出');
  // The alert marks the end of the report, so the last request sent is then the one to look at.
  await waitFor(() => expect(alert).toHaveBeenCalled());
  expect(JSON.parse(String(vi.mocked(transport.send).mock.lastCall?.[0].body))).toEqual({
    targetType: 'USER',
    targetId: 'suhe',
    targetUserId: 'suhe',
    reason: '时间不对',
    detail: 'PERFORMANCE:show-changdiao',
  });
});

it('shows a handed show without a request, and asks the platform while trade is off', async () => {
  buildWith({ IOS_REVIEW_NO_COMMERCE: 'true' });
  const { requests, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  // Both kinds of price are filled in, so their absence from the page below is due to trade being
  // off, not to missing data.
  const performanceExperience = { price: '¥328起', priceStrategy: { base: { regular: 468 } } };
  const performanceItem = { productId: 'a', title: '夜歌', performanceExperience };
  const { path } = open('/guest/performance/a', { performanceItem });
  const consultation = await screen.findByRole('button', { name: /咨询演出/ });
  // The notice that prices are still to come must be gone as well as the prices.
  expect(screen.queryByText(/¥|票价待公布/)).toBeNull();
  await userEvent.click(consultation);
  await waitFor(() => expect(path()).toMatch(/^\/guest\/messages\/./));
  // The handed record has the id of the address, which switches the page's own request off.
  expect(requests.join()).not.toContain('/products');
});

it('captions the frames of a gallery by their place among all', () => {
  // The second frame has no image and is dropped, yet still counts: the third, without a title, is
  // captioned with the show's title and 3.
  const galleryFrames = [{ title: '开场', image: '/a' }, { title: '无图' }, { image: '/c' }];
  open('/guest/performance/a/gallery', { performanceExperience: { title: '夜歌', galleryFrames } });
  expect(screen.getAllByRole('figure').map(({ textContent }) => textContent)).toEqual(['开场', '夜歌 图 3']);
});

it('alone, finds the built-in show and leads to its eight pictures and back', async () => {
  const { path } = open(`/alone/${BUILT_IN_PERFORMANCE_ID}`);
  await press('查看图集');
  expect(screen.getAllByRole('figure')).toHaveLength(8);
  await press('返回演出');
  // The way back ends at the address it started from, not at the guest route of the same show.
  expect(path()).toBe(`/alone/${BUILT_IN_PERFORMANCE_ID}`);
});

it('in the wide carousel, focuses a stage at the first press and opens it at the second', async () => {
  const onOpenDetail = vi.fn();
  const shows = ['甲', '乙'].map((id) => normalizePerformance({ id, title: id }));
  renderScreen(<FocusCarousel performances={shows} onOpenDetail={onOpenDetail} />);
  // One stage answers to two names: the first press focuses it, and only then is it called by the
  // name that opens it.
  await press('聚焦演出：乙', '查看演出：乙');
  // A single call proves that the focusing press opened nothing.
  expect(onOpenDetail.mock.calls).toEqual([['乙']]);
  // The focused show is the last of the two, so there is no button for a next one.
  expect(screen.queryByRole('button', { name: '下一场演出' })).toBeNull();
});
