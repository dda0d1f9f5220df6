import type { Page } from '@playwright/test';
import { expect, expectAccessible } from './fixtures.ts';

/** `anchor` is what a press on its tab brings to the top of the window. */
const OFFERS = [
  { chapter: /^旅行/, view: /^线路/, card: /^查看线路：/, opens: /\/travel\/route-/, anchor: '线路与民宿' },
  { chapter: /^旅行/, view: /^民宿/, card: /^查看民宿：/, opens: /\/habitats\/stay-/, anchor: '线路与民宿' },
  { chapter: /^演出/, card: /^查看演出：/, opens: /\/performances\/show-/, anchor: '人物专题章节' },
  { chapter: /^物产/, view: /^文创$/, card: /^查看详情：/, opens: /\/products\/goods-/, anchor: '人物专题章节' },
];

/** From the page of a person who has offers of every kind, into one of each and back, by both ways. */
export async function visitEveryOffer(page: Page, personPath: string): Promise<void> {
  for (const { chapter, view, card, opens, anchor } of OFFERS) {
    const place = page.getByLabel(anchor, { exact: true });
    // It has arrived when it stands as far down as the headers above it reach.
    const distanceFromPlace = () =>
      place.evaluate((element) => {
        const mark = element.matches('nav') ? (element.previousElementSibling ?? element) : element;
        return Math.abs(mark.getBoundingClientRect().top - Number.parseFloat(getComputedStyle(mark).scrollMarginTop));
      });

    await page.getByRole('tab', { name: chapter }).click();
    const panel = page.getByRole('tabpanel', { name: chapter }).first();
    if (view)
      await panel
        .getByRole('tab', { name: view })
        .or(panel.getByRole('button', { name: view }))
        .click();
    await expect.poll(distanceFromPlace).toBeLessThan(2);
    const offer = panel.getByRole('button', { name: card }).first();
    const name = (await offer.getAttribute('aria-label')) ?? '';
    await expectAccessible(page);

    const topOfOffer = () => offer.evaluate((element) => element.getBoundingClientRect().top);
    for (const goBack of [() => page.goBack(), () => page.getByRole('button', { name: /^返回/ }).first().click()]) {
      await offer.evaluate((element) => element.scrollIntoView({ block: 'end', behavior: 'instant' }));
      const top = await topOfOffer();
      // Playwright's own click may scroll first.
      await offer.dispatchEvent('click');
      await expect(page).toHaveURL(opens);
      await expect(place).toBeHidden();
      await expect(page.getByRole('heading', { name: name.replace(card, '') }).first()).toBeVisible();
      await goBack();

      await expect(page).toHaveURL(personPath);
      await expect.poll(async () => Math.abs((await topOfOffer()) - top)).toBeLessThan(2);
    }
  }
}
