import { randomBytes } from 'node:crypto';
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser } from '@playwright/test';
import { serveLocalApi } from '#local-api/server.ts';
import { FIRST_VIEW_BUDGET_KB } from '../budgets.ts';
import { serveSite } from '../builtSite.ts';
import { CPU_SLOWDOWN, FEED, openPhone } from './phone.ts';

/**
 * How soon the feed's first cover stands, cold, on a slow network. The limit is measured in the same run: a static
 * page that loads as much as the first view may weigh, and then the same cover.
 */

const NETWORK = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 };
const MOST_TIMES_THE_LIMIT = 1.7;
const RUNS = 5;

/** Runs in the page: notes when the frame is over in which its first picture is there to be seen. */
function watchFirstPicture(): void {
  requestAnimationFrame(function look() {
    const picture = document.querySelector<HTMLImageElement>('.feed-video-card:first-child img');
    if (!picture?.complete || picture.naturalWidth === 0) return void requestAnimationFrame(look);
    void picture.decode().then(() => setTimeout(() => performance.mark('stands', { detail: picture.src })));
  });
}

async function visit(browser: Browser, address: string) {
  const { page, session } = await openPhone(browser);
  await page.addInitScript(watchFirstPicture);
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', NETWORK);
  await session.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  await page.goto(address, { waitUntil: 'commit' });
  const mark = await page.waitForFunction(() => performance.getEntriesByName('stands')[0], null, { polling: 200 });
  const figures = await mark.evaluate((entry) => {
    const { startTime: stands, detail: cover } = entry as PerformanceMark;
    const before = (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).filter(
      ({ responseEnd }) => responseEnd <= stands,
    );
    const kb = before.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1024;
    const asked = before.find(({ name }) => name.includes('/feed/home'))?.startTime ?? 0;
    return { stands, cover: String(cover), asked, files: before.length, kb };
  });
  await page.close();
  return figures;
}

async function medianVisit(browser: Browser, address: string) {
  const visits = [];
  for (let run = 0; run < RUNS; run += 1) visits.push(await visit(browser, address));
  const median = visits.sort((a, b) => a.stands - b.stands)[Math.floor(RUNS / 2)];
  if (!median) throw new Error('Nothing was measured.');
  return median;
}

function writeLimitPage(build: string, cover: string): void {
  // Random bytes don't compress.
  writeFileSync(join(build, 'limit.bin'), randomBytes(FIRST_VIEW_BUDGET_KB * 1024));
  const script = `fetch('/limit.bin').then((reply) => reply.arrayBuffer()).then(() => { cover.src = '${cover}'; })`;
  const page = `<!doctype html><meta name="viewport" content="width=device-width"><body><div class="feed-video-card"><img id="cover" width="390"></div><script>${script}</script>`;
  writeFileSync(join(build, 'limit.html'), page);
}

const seconds = (milliseconds: number) => `${(milliseconds / 1000).toFixed(2)} s`;

/** Prints its figures; false over the budget. */
export async function benchFirstPicture(browser: Browser, build: string): Promise<boolean> {
  const api = await serveLocalApi();
  const site = await serveSite(build, api.origin);
  const feed = await medianVisit(browser, site.origin + FEED);
  writeLimitPage(build, feed.cover);
  const limit = await medianVisit(browser, `${site.origin}/limit.html`);
  await site.close();
  api.close();

  const times = feed.stands / limit.stands;
  console.log(`first picture, cold, 1.6 Mbit/s, 150 ms, processor ${CPU_SLOWDOWN} times slower, median of ${RUNS}`);
  console.log(
    `the feed is asked for at ${seconds(feed.asked)}; its cover stands at ${seconds(feed.stands)}, after ${feed.files} answers of ${feed.kb.toFixed(0)} KB`,
  );
  console.log(
    `the limit is ${seconds(limit.stands)}: ${times.toFixed(2)} times that, of at most ${MOST_TIMES_THE_LIMIT}`,
  );
  return times <= MOST_TIMES_THE_LIMIT;
}
