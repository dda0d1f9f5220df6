/*
 * Drives the schedule page as a guest would, with today pinned to 4 May 2026, and checks the day
 * cells, the price rail and the selection kept in session storage. Data comes from the local API
 * or, where a test needs its own calendar, from a stubbed `transport.send`. Server and stored
 * selections have to be set up before `openCalendar` renders the page.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Link } from 'react-router';
import { beforeEach, expect, it, vi } from 'vitest';
import { transport } from '#core/api/transport.ts';
import { buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { todayIs } from '#testing/todayIs.ts';
import { HabitatSchedule } from './HabitatSchedule.tsx';

// From this Monday on, the cheaper room costs 368 (428 at weekends), is taken on 11 and 12 May and kept on 19 and 20.
beforeEach(() => todayIs('2026-05-04'));

const STAY = 'stay-duan-ruoxi';
/**
 * Has to equal the page's own key to the letter, or a seeded selection goes unread.
 */
const keyOf = (id: string) => `brisel:stay:${id}:::false`;
const store = (selection: object, id = STAY) => sessionStorage.setItem(keyOf(id), JSON.stringify(selection));
const stored = (id = STAY) => JSON.parse(sessionStorage.getItem(keyOf(id)) ?? '');
/**
 * Finds a day by the start of its accessible name, since what follows the date changes with the
 * day's state.
 */
const day = (date: string) => screen.getByLabelText(new RegExp(`^2026-${date} `));
const press = (text: string | RegExp) => userEvent.click(screen.getByText(text));
const rail = () => document.querySelector('.m31-stay-rail');
/**
 * `queryAllByText` gives an empty list where `getAllByText` would throw; the check after a failed
 * load needs that.
 */
const monthTitles = () => screen.queryAllByText(/^\d+年\d+月$/).map((title) => title.textContent);

/**
 * The extra link leads to the same route with another id, which lets a test switch stays without a
 * fresh render.
 */
async function openCalendar() {
  const view = renderScreen(
    <>
      <HabitatSchedule />
      <Link to="/guest/habitat/stay-li-zhema/schedule">next stay</Link>
    </>,
    { at: `/guest/habitat/${STAY}/schedule`, route: '/guest/habitat/:id/schedule' },
  );
  await screen.findByText('选择入住与离店日期');
  return view;
}

/** A server that offers every night of May at 100, of a room that belongs to another property. */
function offerAllOfMay() {
  // The nights run from 1 to 6 May, so three lie before the pinned today and three can still be
  // booked.
  const calendarWindow = ['01', '02', '03', '04', '05', '06'].map((n) => ({
    date: `2026-05-${n}`,
    status: 'AVAILABLE',
    priceValue: 100,
  }));
  const data = { id: STAY, bookableHabitats: [{ id: 'room', propertyId: 'annex', calendarWindow }] };
  // Each request gets this same answer, whichever month it asks for.
  vi.spyOn(transport, 'send').mockResolvedValue({ status: 200, text: JSON.stringify({ data }) });
}

it('lets a stay end on the morning of a taken night, and never reach across one', async () => {
  startLocalApi();
  await openCalendar();
  expect(day('05-11')).toBeDisabled();
  expect(day('05-19')).toHaveTextContent('已留给旅行');

  // From the 8th, the taken 11th may serve as the morning of leaving, but leaving on the 12th
  // would include the night of the 11th.
  await userEvent.click(day('05-08'));
  expect(day('05-11')).toHaveTextContent('可退房');
  expect(day('05-12')).toBeDisabled();
  await userEvent.click(day('05-11'));
  // Three nights, two of them at the weekend price: 2 × 428 + 368 = 1,224.
  expect(rail()).toHaveTextContent('¥1,22405-08 — 05-11 · 3 晚');
  expect(day('05-09')).toHaveAccessibleName('2026-05-09 停驻中');

  // A click after a finished stay begins a new one. The 13th can't end it, with the 11th and 12th
  // taken in between, so it becomes the new check-in.
  await userEvent.click(day('05-09'));
  await userEvent.click(day('05-13'));
  expect(day('05-13')).toHaveTextContent('入住');
  expect(rail()).toHaveTextContent('请选择退房日期');
});

it('prices the chosen room, and keeps it when the check-in puts another first', async () => {
  startLocalApi();
  await openCalendar();
  await press(/望海阁/);
  await userEvent.click(day('05-11'));
  await userEvent.click(day('05-13'));
  // Both nights are taken in the cheaper room, so the stored id shows that the choice of the other
  // room held.
  expect(stored()).toEqual({
    checkInDate: '2026-05-11',
    checkOutDate: '2026-05-13',
    selectedHabitatId: `${STAY}-2`,
    guestCount: 2,
    total: 936,
  });

  // Changing rooms keeps the dates, which now fall on taken nights; the page has to say so and
  // block the confirmation.
  await press(/石榴屋/);
  expect(screen.getByRole('alert')).toHaveTextContent('2026-05-11 房态不可用');
  expect(screen.getByText('确认日期')).toBeDisabled();
});

it('books no night that has passed, whatever the calendar and the stored selection say', async () => {
  offerAllOfMay();
  // The server calls these nights available, yet the 2nd and 3rd are over, so the stored stay must
  // not be confirmed.
  store({ checkInDate: '2026-05-02', checkOutDate: '2026-05-05' });
  await openCalendar();
  expect(screen.getByText('确认日期')).toBeDisabled();
  expect(day('05-03')).toBeDisabled();
});

it("replaces an older choice that is stored for the room's own property", async () => {
  offerAllOfMay();
  store({ checkInDate: '2026-05-04', checkOutDate: '2026-05-06' });
  // The room belongs to `annex`, so confirming writes under that key and has to overwrite this
  // older entry.
  store({ checkInDate: '2026-07-01', checkOutDate: '2026-07-02', total: 1 }, 'annex');
  const { path } = await openCalendar();
  await press('确认日期');
  expect(path()).toBe('/guest/booking/annex');
  // The nights of the 4th and 5th at 100 each make 200; the 6th is only the morning of leaving.
  expect(stored('annex')).toMatchObject({ checkInDate: '2026-05-04', checkOutDate: '2026-05-06', total: 200 });
});

it("carries nothing over into another stay's selection", async () => {
  startLocalApi();
  store({ checkInDate: '2026-05-05', checkOutDate: '2026-05-06' });
  store({ checkInDate: '2026-05-06', checkOutDate: '2026-05-08' }, 'stay-li-zhema');
  await openCalendar();
  await press('next stay');
  // Two nights for 856 belong to the second stay's own selection; waiting for that sum ensures its
  // page is in place before both entries are compared.
  await screen.findByText('¥856');
  expect([stored().checkInDate, stored('stay-li-zhema').checkInDate]).toEqual(['2026-05-05', '2026-05-06']);
});

it('opens at the chosen month, reaches those before and after, and asks for each once', async () => {
  const { api, requests } = startLocalApi();
  store({ checkInDate: '2026-06-03' });
  await openCalendar();
  // May holds today, so once it is shown there is nothing earlier to offer.
  await press('查看更早的日期');
  await waitFor(() => expect(monthTitles()).toEqual(['2026年5月', '2026年6月', '2026年7月']));
  expect(screen.queryByText('查看更早的日期')).toBeNull();
  // Comparing the whole list also proves that no month was asked for twice: June and July on
  // opening, May after the click.
  expect(requests).toEqual(
    ['06', '07', '05'].map((month) => `GET /api/habitats/${STAY}?startDate=2026-${month}-01&days=35`),
  );

  // The HTTP status is 200, so the page has to recognise the failure from the body; the months
  // already shown then give way to the message.
  api.faults.add({ path: '/habitats/*', fail: { status: 200, body: { success: false } } });
  await press('查看后两个月');
  expect(await screen.findByRole('alert')).toHaveTextContent('读取房态日历失败');
  expect(monthTitles()).toEqual([]);
});

// The switch is set before rendering, so the page starts without commerce. Asking has to be
// possible without a day having been clicked.
it('without commerce shows no price of a night and offers to ask', async () => {
  buildWith({ IOS_REVIEW_NO_COMMERCE: 'true' });
  startLocalApi();
  await openCalendar();
  expect(day('05-05')).not.toHaveTextContent('￥');
  expect(screen.getByText('咨询')).toBeEnabled();
});
