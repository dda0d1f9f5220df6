/*
 * Runs the stay pages as a visitor would: list, detail and galleries are rendered under real route
 * patterns against a local API, then read and clicked. A test starts the API before it opens an
 * address, because the pages may ask for data as soon as they render. Faults added to the API
 * replace single answers, to try failures or small made-up lists. Where a click leads away, the
 * resulting path and navigation state are checked instead of the next page.
 */
import { fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Route, Routes } from 'react-router';
import { beforeEach, expect, it, vi } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { todayIs } from '#testing/todayIs.ts';
import { HabitatDetail } from './detail/HabitatDetail.tsx';
import { MobileHabitatDetail } from './detail/MobileHabitatDetail.tsx';
import { HabitatGallery } from './gallery/HabitatGallery.tsx';
import { HabitatListGallery } from './gallery/HabitatListGallery.tsx';
import { HabitatList } from './list/HabitatList.tsx';

// Free nights and their order depend on the current day, so it is fixed for each test.
beforeEach(() => todayIs('2026-05-04'));

/**
 * The split looks ahead to the question mark and so leaves it with the search: "/a?b=1" gives "/a"
 * and "?b=1". Addresses without a page here fall to the empty route, where the path can still be
 * read.
 */
function open(address: string, state?: unknown) {
  const [pathname = '', search] = address.split(/(?=\?)/);
  return renderScreen(
    <Routes>
      <Route path="/guest/habitat-list" element={<HabitatList />} />
      <Route path="/guest/hotel-list" element={<HabitatList />} />
      <Route path="/guest/habitat-list/gallery" element={<HabitatListGallery />} />
      <Route path="/guest/habitat/:id" element={<HabitatDetail presentation={MobileHabitatDetail} />} />
      <Route path="/guest/habitat/:id/gallery" element={<HabitatGallery />} />
      <Route path="/plain/:id" element={<HabitatDetail />} />
      <Route path="*" element={null} />
    </Routes>,
    { at: { pathname, search, state } },
  );
}
/**
 * Waits for the text to appear, so a press also serves as the wait for a page that is still
 * loading.
 */
const press = async (text: string | RegExp) => userEvent.click(await screen.findByText(text));
const DOWN = { status: 503, body: { success: false, message: '服务维护中' } };

it('lists the stays that are free on the wished night first, under the name of the free room', async () => {
  startLocalApi();
  open('/guest/habitat-list?selectedDate=2026-05-11');
  await screen.findByRole('link', { name: '祖母的黑帐篷' });
  // Only the first and last names are compared, which leaves the order in between open.
  const names = screen.getAllByRole('link').map((link) => link.textContent);
  expect([names[0], names.at(-1)]).toEqual(['六缸小院 · 望海阁', '祖母的黑帐篷']);
  expect(screen.getByText('已为你对齐 5/11 的可锁房民宿。')).toBeVisible();
});

// The records arrive out of order, so the expected list can't come from the answer as it stands.
// One stay has a room at 300 free on 5 May and one at 200 free on 8 May. It must come between 6
// and 9 May, so its night is the 8th and not the earliest of all its rooms.
it('lists stays by the first free night of the room that speaks for them, and hotels last', async () => {
  const free = (date: string, priceValue: number) => ({ calendarWindow: [{ date, status: 'AVAILABLE', priceValue }] });
  const data = [
    { name: '旅馆', isDisplayOnlyHotel: true },
    { name: '五月九日', ...free('2026-05-09', 100) },
    { name: '五月八日', bookableHabitats: [free('2026-05-05', 300), free('2026-05-08', 200)] },
    { name: '五月六日', ...free('2026-05-06', 400) },
  ];
  // A fault may also carry a successful answer; here it puts these four records in place of the
  // list.
  startLocalApi().api.faults.add({ path: '/habitats', fail: { status: 200, body: { success: true, data } } });
  open('/guest/habitat-list');
  await screen.findByText('4 处在地民宿');
  const names = screen.getAllByRole('heading', { level: 3 }).map((heading) => heading.textContent);
  expect(names).toEqual(['五月六日', '五月八日', '五月九日', '旅馆']);
});

it.each(['/guest/hotel-list', '/guest/habitat-list?sourceType=local_hotel_supplier'])(
  'lists hotels without prices at %s',
  async (address) => {
    startLocalApi();
    open(address);
    // The count has to be awaited first: on a page still loading, the check for absent prices
    // would pass without proving anything.
    await screen.findByText('3 处在地酒店');
    expect(screen.queryByText(/¥/)).toBeNull();
  },
);

// On the way back the route's id moves from the query into the path, while hostUserId stays in the
// query.
it("shows a route's stay without a price, and leads back to the route", async () => {
  startLocalApi();
  const { path } = open('/guest/hotel-list?routeId=route-cangshan-lan&hostUserId=duan-ruoxi');
  await press(/六缸小院/);
  expect(screen.queryByText(/¥/)).toBeNull();
  await press('返回线路');
  expect(path()).toBe('/guest/tour/route-cangshan-lan?hostUserId=duan-ruoxi');
});

// A path within the site is used as it is, without the host added. A full address or one beginning
// with two slashes is passed over for the stay's own page, which does carry the host. The slash in
// the id is encoded, or it would split the id into two path segments.
it.each([
  ['/hotels/other?from=list', '/hotels/other?from=list'],
  ['https://elsewhere.example/stay', '/guest/habitat/a%2Fb?hostUserId=host'],
  ['//elsewhere.example/stay', '/guest/habitat/a%2Fb?hostUserId=host'],
])('opens a card whose own path is %s at %s', async (detailPath, address) => {
  const body = { success: true, data: [{ id: 'a/b', detailPath }] };
  startLocalApi().api.faults.add({ path: '/habitats', fail: { status: 200, body } });
  open('/guest/habitat-list?hostUserId=host');
  expect(await screen.findByRole('link')).toHaveAttribute('href', address);
});

// The second answer reports success but holds an object where a list belongs, and must count as a
// failure. Since the fault applies once, the retry gets a true answer, and only then may the page
// speak of an empty list.
it.each([
  [DOWN, '服务维护中'],
  [{ status: 200, body: { success: true, data: {} } }, '读取民宿失败，请稍后再试。'],
])('tells the answer %j from an empty list', async (fail, text) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  startLocalApi().api.faults.add({ path: '/habitats', once: true, fail });
  open('/guest/habitat-list?hostUserId=nobody');
  await screen.findByText(text);
  expect(screen.queryByText(/0 处/)).toBeNull();
  await press('重新加载');
  await screen.findByText('当前路线下还没有公开可订的民宿。');
});

// The detail request fails once, so the name seen beside the alert can only come from the card
// that was clicked. House rules and host must stay hidden until the retry succeeds. The calendar
// then gets the room in its state, and a returnTo that keeps the host query.
it("says no more than its card while the stay can't be read, then hands scope and room to the calendar", async () => {
  startLocalApi().api.faults.add({ path: '/habitats/*', fail: DOWN, once: true });
  const { path, location } = open('/guest/habitat-list?hostUserId=li-zhema');
  await press('云上蘑菇房');
  expect(await screen.findByRole('alert')).toHaveTextContent('服务维护中');
  expect(screen.getByRole('heading', { name: '云上蘑菇房' })).toBeVisible();
  expect(screen.queryByText(/须知|认识/)).toBeNull();
  await press('重新加载');
  expect(await screen.findByText('认识李者玛')).toBeVisible();
  await press('选择入住日期');
  expect(path()).toBe('/guest/habitat/stay-li-zhema/schedule?hostUserId=li-zhema');
  expect(location().state).toMatchObject({
    selectedHabitatId: 'stay-li-zhema',
    returnTo: '/guest/habitat/stay-li-zhema?hostUserId=li-zhema',
  });
});

// Opened directly, so no card can supply a name. The server's message is shown if there is one; a
// refusal without a message and a success without a stay each have their own text.
it.each([
  [DOWN, '服务维护中'],
  [{ status: 200, body: { success: false } }, '这处民宿暂时未能展开'],
  [{ status: 200, body: { success: true, data: null } }, '该民宿暂不可见。'],
])('without a card, tells of the answer %j', async (fail, text) => {
  startLocalApi().api.faults.add({ path: '/habitats/*', fail });
  open('/guest/habitat/stay-li-zhema');
  expect(await screen.findByRole('alert')).toHaveTextContent(text);
});

// Nothing is awaited, because the page must be complete on its first render. The only picture is
// an empty string, which counts as no picture and brings up the notice.
it("draws a route's night from what it is handed, and asks for nothing", () => {
  const { requests } = startLocalApi();
  open('/guest/habitat/night-1', {
    referenceMode: 'ROUTE_QUOTE',
    referencePayload: { name: '河边一夜', gallery: [''] },
  });
  expect(screen.getByText('第1天')).toBeVisible();
  expect(screen.getByText('当前图集还在补充更完整的精选画面。')).toBeVisible();
  expect(requests).toEqual([]);
});

// The address asks for 11 May, and the tap on 13 May must replace it in the state. The path
// carries the stay's id, the state the room's.
it('without a presentation, books the room on show from the tapped night', async () => {
  startLocalApi();
  const { path, location } = open('/plain/stay-duan-ruoxi?selectedDate=2026-05-11');
  await press(/^5\/13/);
  await press('预订');
  expect(path()).toBe('/guest/booking/stay-duan-ruoxi');
  expect(location().state).toMatchObject({ selectedDate: '2026-05-13', selectedHabitatId: 'stay-duan-ruoxi-2' });
});

// The section name comes with a leading space and in capitals, and must still open the host's
// part. Image errors are fired by hand, one for each picture in the list taken beforehand, so
// pictures vanishing during the loop don't upset it.
it("takes a picture that fails out of a stay's gallery", async () => {
  startLocalApi();
  open('/guest/habitat/stay-li-zhema/gallery?section=%20HOST');
  await screen.findByRole('heading', { name: '李者玛' });
  for (const picture of screen.getAllByRole('img')) fireEvent.error(picture);
  expect(screen.queryByRole('img')).toBeNull();
  expect(screen.getByText('这处民宿的图集仍在补齐。')).toBeVisible();
});

it("shows each picture of a route's stays once", async () => {
  startLocalApi();
  open('/guest/habitat-list/gallery?routeId=route-cangshan-lan');
  // A Set keeps the first of equal sources in order, so the lists differ as soon as one source
  // repeats. The awaited query fails when it finds no picture, so an empty gallery can't pass.
  const pictures = (await screen.findAllByAltText('此线路经过的民宿')).map((picture) => picture.getAttribute('src'));
  expect(pictures).toEqual([...new Set(pictures)]);
});
