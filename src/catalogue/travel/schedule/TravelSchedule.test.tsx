/*
 * Runs the schedule screen against a local API, with today fixed at 20 October 2026. The cases
 * check which day and package the screen proposes, which season it shows and what it hands to the
 * booking page. A choice from an earlier visit is put into the tab's storage before rendering,
 * because the screen starts from what it finds there.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, it } from 'vitest';
import { keepChosen, readChosen } from '#core/orders/offerMemory.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { todayIs } from '#testing/todayIs.ts';
import { TravelSchedule } from './TravelSchedule.tsx';

const PAGE = '/guest/tour/route-gulou-dage';
const KEY = 'brisel:tour:route-gulou-dage';

beforeEach(() => todayIs('2026-10-20'));

function openPage(chosen?: object) {
  if (chosen) keepChosen(KEY, chosen);
  return renderScreen(<TravelSchedule />, { at: `${PAGE}/schedule`, route: '/guest/tour/:id/schedule' });
}

it("selects the season's first departure in the first package", async () => {
  const { requests } = startLocalApi();
  const { path, location } = openPage();
  await screen.findByText('2026-10-21 · 定制行');
  // October is still inside the season, so the window starts in June of the same year and spans
  // five months.
  expect(requests[0]).toMatch(/schedule\?month=2026-06&windowMonths=5$/);
  await userEvent.click(screen.getByText('预订'));
  expect([path(), location().state]).toMatchObject([
    `${PAGE}/booking`,
    { packageCode: 'A', selectedDate: '2026-10-21' },
  ]);
  // What the tab has stored goes before what is handed over.
  expect(readChosen(KEY)).toMatchObject({ selectedDate: '2026-10-21' });
});

it.each([
  // It may well be on sale, only not here.
  ['2026-11-02', '请选择行期¥1,980'],
  ['2027-06-01', '2027-06-01 · 自由行暂不可订'],
])("shows next year's season for %s, and books only a day that is on sale there", async (selectedDate, told) => {
  startLocalApi();
  openPage({ packageCode: 'B', selectedDate });
  // Matches either the prompt to pick a day or a line ending in the package name, since the two
  // rows of the table lead to different texts. The parent also holds the price or the unavailable
  // mark.
  const choice = await screen.findByText(/^请选择行期|自由行$/);
  expect(choice.parentElement).toHaveTextContent(told);
  expect(screen.getByText('预订')).toBeDisabled();
  expect(screen.getByLabelText('2027-6-1 暂不可订')).toBeDisabled();
  await userEvent.click(screen.getByLabelText('2027-6-5 ¥2,180'));
  expect(screen.getByText('预订')).toBeEnabled();
});

it('books the package that it shows when the chosen one is unknown', async () => {
  const offer = { code: 'S', name: '小团', priceValue: 900 };
  const calendar = [{ date: '2026-10-25', isBookable: true }];
  const data = { route: { title: '大歌' }, package: offer, packages: [offer], month: '2026-10', calendar };
  // The answer has status 200, so the screen takes it as ordinary data in which S is the only
  // package, while the stored choice still says A.
  startLocalApi().api.faults.add({ path: '/travel-routes/*/schedule', fail: { status: 200, body: { data } } });
  const { location } = openPage({ packageCode: 'A' });
  await screen.findByText('2026-10-25 · 小团');
  await userEvent.click(screen.getByText('预订'));
  expect(location().state).toMatchObject({ packageCode: 'S' });
});
