/*
 * Runs the listing form from typing to what buyers receive, once each for a stay, a show and a
 * travel route. `starting` opens the workbench on a kind and waits for its editor; `publish` then
 * submits the form, finds the stored entry by name and approves it. After that each test reads the
 * result through the buyers' side and compares it with what was typed.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { normalizePerformance } from '#catalogue/performances/record/performance.ts';
import { priceTiers } from '#catalogue/performances/record/ticketPrices.ts';
import { HOST_HABITAT } from '#catalogue/stays/habitat/habitat.ts';
import { loadHabitats } from '#catalogue/stays/habitat/habitatApi.ts';
import { approveListing, poolEntries } from '#local-api/records/listings/pool.ts';
import { atWorkbench, enter, field } from '#testing/listingWorkbench.ts';

// Compiling what the page fetches late can outlast a test's patience on a busy machine.
import './habitat/HabitatEditor.tsx';
import './performance/PerformanceEditor.tsx';
import './route/TravelEditor.tsx';

async function starting(kind: string, firstLabel: string) {
  const bench = await atWorkbench('migratingSupplier');
  await bench.open(`?tab=products&kind=${kind}`);
  // The editor is loaded lazily, so its first label has to appear before a field can be filled.
  await screen.findByText(firstLabel, { selector: 'label' });
  return {
    ...bench,
    /** Resolves with the listing's id once headquarters has approved it. */
    async publish(name: string) {
      await bench.press('提交平台审核');
      // The pool is searched only after this alert, for the entry does not have to exist while the
      // submission is still under way.
      await waitFor(() => expect(bench.alerts.join()).toContain('已提交平台审核'));
      const id = poolEntries(bench.api.world).find(({ intake }) => intake?.name === name)?.id ?? '';
      approveListing(bench.api.world, id);
      return id;
    },
    asBuyer: async (path: string) => (await (await bench.api.request(`/api${path}`)).json()).data,
  };
}

test('a stay’s facts are typed line by line and reach the list of stays', async () => {
  const { publish } = await starting('habitat', '房源名称');
  enter('房源名称', '河畔小院');
  enter('基础日历价', '680');
  enter('取消退款规则', '三天前免费');
  // Typed key by key on purpose: a field that tidied its lines after each key would swallow the
  // line break just entered. The blank line and the space after 独卫 are gone in the result, while
  // the space within "1 间" stays.
  await userEvent.type(field('房型 / 床型事实（每行一条）'), '1 间{Enter}{Enter}独卫 ');
  const id = await publish('河畔小院');

  const stays = await loadHabitats({ sourceType: HOST_HABITAT });
  expect(stays.find((stay) => stay.id === id)).toMatchObject({
    basePriceValue: 680,
    intakeTemplate: { roomFacts: ['1 间', '独卫'] },
    houseRules: { cancellation: '三天前免费' },
  });
});

test('a show reaches buyers with the typed price alone and its notices as typed', async () => {
  const { publish, asBuyer } = await starting('performance', '产品标题');
  enter('产品标题', '鼓楼夜歌');
  enter('标准正价票（元）', '128');
  const notices = field('详情页赴约须知（每行格式：标题：内容）');
  // Typing adds to what a field already holds, so the notices are emptied first; the result must
  // then have the one typed notice and no other.
  await userEvent.clear(notices);
  await userEvent.type(notices, '开演：周六');

  const show = normalizePerformance((await asBuyer(`/products/${await publish('鼓楼夜歌')}`)).product);
  expect(show).toMatchObject({ title: '鼓楼夜歌', price: '¥128起', noticeItems: [{ label: '开演', text: '周六' }] });
  // Both price lists are joined, so a leftover price in either of them would show up beside 128.
  const tiers = [...priceTiers(show.priceStrategy, 'base'), ...priceTiers(show.priceStrategy, 'peak')];
  expect(tiers.map(([, price]) => price)).toEqual(['128']);
});

test('a route keeps the days that a lower count hides, and buyers get the others with lodging and terms', async () => {
  const { publish, asBuyer, writes, press, alerts } = await starting('travel', '线路标题');
  // Several cards have fields with the same label, so the search is confined to the parent of the
  // card's title.
  function enterIn(title: string, label: string, value: string) {
    const card = screen.getByText(title).parentElement as HTMLElement;
    fireEvent.change(within(card).getByLabelText(label), { target: { value } });
  }
  enter('线路标题', '侗寨两日');
  enter('线路售价', '1680');
  enter('线路成本价', '1177');
  enter('安全提示', '山路湿滑');
  enter('天数', '3');
  enterIn('第 2 天', '日程标题', '看梯田');
  enterIn('第 3 天', '日程标题', '不去了');
  // An emptied count must leave the first day's card in place, since the next line types into it.
  // When the count becomes 2, day 2 still has 看梯田 from before, and day 3 is hidden again.
  enter('天数', '');
  enterIn('第 1 天', '住宿名称', '歌师家');
  enter('天数', '2');
  await press('提交平台审核');
  // The whole list is compared: the missing price of the second package stops the submission with
  // this single alert, and no success message has come before it.
  await waitFor(() => expect(alerts).toEqual(['请为两个方案都填写线路售价']));
  enterIn('方案二', '线路售价', '980');

  const { route } = await asBuyer(`/travel-routes/${await publish('侗寨两日')}`);
  // Day 3 was filled in and then hidden, so its title must be in none of the requests, not merely
  // out of the buyers' answer.
  expect(JSON.stringify(writes())).not.toContain('不去了');
  expect(route).toMatchObject({
    durationLabel: '2天1晚',
    dayPlans: [{ lodging: { name: '歌师家' } }, { locationName: '看梯田' }],
    packages: [{ priceValue: 1680, noticeDetails: expect.stringContaining('山路湿滑') }, { priceValue: 980 }],
  });
  // The cost price is the supplier's own figure and must not reach buyers. The word boundaries
  // keep a longer number such as 11770 from counting as a match.
  expect(JSON.stringify(route)).not.toMatch(/\b1177\b/);
  expect((await asBuyer('/travel-home')).themes).toContainEqual(
    expect.objectContaining({ key: route.themeMeta.volumeKey }),
  );
});
