import { randomBytes } from 'node:crypto';
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser } from '@playwright/test';
import { serveLocalApi } from '#local-api/server.ts';
import { FIRST_VIEW_BUDGET_KB } from '../budgets.ts';
import { serveSite } from '../builtSite.ts';
import { CPU_SLOWDOWN, FEED, openPhone } from './phone.ts';
import { type Account, signIn } from './signIn.ts';

/**
 * How soon a screen that is opened by its address shows what it is for, cold, on a slow network. Each limit is measured
 * in the same run: a static page that loads as many bytes as the screen has by then, and then the same picture.
 */

const NETWORK = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 };
const RUNS = 3;

interface Entrance {
  name: string;
  account?: Account;
  path: string;
  /** What must stand: a picture or a film's poster. */
  content: string;
  /** And with it a sum. */
  sum?: string;
  /** What the page before has handed over. */
  state?: unknown;
  /** What the limit loads, where the screen has a budget. */
  kb?: number;
  /** Times the limit. */
  atMost: number;
}

const ENTRANCES: Entrance[] = [
  { name: 'the feed', path: FEED, content: '.feed-video-card img', kb: FIRST_VIEW_BUDGET_KB, atMost: 1.3 },
  { name: 'a film', path: '/guest/content/film-gulou-wange', content: '.web-video-detail video', atMost: 1.45 },
  { name: 'a picture story', path: '/guest/content/image-story-geshi', content: '.story-strip img', atMost: 1.45 },
  { name: 'a person', path: '/profile/duan-ruoxi', content: '.creator-hero img', atMost: 1.45 },
  { name: 'a published product', path: '/guest/catalog/gantong-tea', content: '.detail-photo img', atMost: 1.45 },
  {
    name: 'a local product',
    path: '/guest/product/goods-zhoucheng-zharan',
    content: '.detail-photo img',
    atMost: 1.45,
  },
  {
    name: 'the checkout',
    account: 'traveller',
    path: '/guest/checkout',
    state: { productId: 'goods-zhoucheng-zharan', spec: { skuId: 'fangjin-50', productLineId: 'fangjin' } },
    content: '.checkout-item img',
    sum: '.checkout-total',
    atMost: 1.45,
  },
  { name: 'the orders', account: 'traveller', path: '/guest/orders', content: '.order-card-item img', atMost: 1.45 },
  { name: 'my area', account: 'traveller', path: '/guest/me', content: '.me-menu-header img', atMost: 1.45 },
];

/** Runs in the page: notes when the frame is over in which its content is there to be seen. */
function watchContent({ content, sum, state }: Pick<Entrance, 'content' | 'sum' | 'state'>): void {
  if (state) history.replaceState({ usr: state, idx: 0 }, '');
  const stands = (detail: string) => setTimeout(() => performance.mark('stands', { detail }));
  requestAnimationFrame(function look() {
    const found = document.querySelector<HTMLImageElement | HTMLVideoElement>(content);
    const isSumThere = !sum || document.querySelector(sum)?.textContent.includes('¥');
    if (!found || !isSumThere) return void requestAnimationFrame(look);
    const picture = new Image();
    picture.src = found instanceof HTMLVideoElement ? found.poster : found.src;
    void picture.decode().then(() => requestAnimationFrame(() => stands(picture.src)));
  });
}

async function visit(browser: Browser, origin: string, { account, path, ...entrance }: Entrance) {
  const { page, session } = await openPhone(browser);
  if (account) await signIn(page, origin, account);
  await page.addInitScript(watchContent, entrance);
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', NETWORK);
  await session.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  await page.goto(origin + path, { waitUntil: 'commit' });
  const mark = await page.waitForFunction(() => performance.getEntriesByName('stands')[0], null, { polling: 200 });
  const figures = await mark.evaluate((entry) => {
    const { startTime: stands, detail: picture } = entry as PerformanceMark;
    const before = (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).filter(
      ({ name, responseEnd }) => responseEnd <= stands && name !== picture,
    );
    const bytes = before.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
    return { stands, picture: String(picture), files: before.length, kb: Math.round(bytes / 1024) };
  });
  await page.close();
  return figures;
}

async function medianVisit(browser: Browser, origin: string, entrance: Entrance) {
  const visits = [];
  for (let run = 0; run < RUNS; run += 1) visits.push(await visit(browser, origin, entrance));
  const median = visits.sort((a, b) => a.stands - b.stands)[Math.floor(RUNS / 2)];
  if (!median) throw new Error('Nothing was measured.');
  return median;
}

/** Its address names the bytes and the picture. */
function writeLimitPage(build: string): void {
  // Random bytes don't compress.
  writeFileSync(join(build, 'limit.bin'), randomBytes(4 * 1024 * 1024));
  const script = `const [kb, picture] = location.hash.slice(1).split(',');
fetch('/limit.bin', { headers: { Range: 'bytes=0-' + (kb * 1024 - 1) } }).then((reply) => reply.arrayBuffer()).then(() => {
  document.body.innerHTML = '<img width="390" src="' + picture + '">';
});`;
  // A file of its own, as the site's policy runs no other.
  writeFileSync(join(build, 'limit.js'), script);
  const page =
    '<!doctype html><meta name="viewport" content="width=device-width"><body><script src="/limit.js"></script>';
  writeFileSync(join(build, 'limit.html'), page);
}

const seconds = (milliseconds: number) => `${(milliseconds / 1000).toFixed(2)} s`;

/** Prints its figures; false over a limit. */
export async function benchFirstPicture(browser: Browser, build: string): Promise<boolean> {
  const api = await serveLocalApi();
  const site = await serveSite(build, api.origin);
  writeLimitPage(build);
  console.log(`opened cold, 1.6 Mbit/s, 150 ms, processor ${CPU_SLOWDOWN} times slower, median of ${RUNS}`);
  let isWithin = true;
  for (const entrance of ENTRANCES) {
    const { name, atMost } = entrance;
    const { stands, picture, files, kb } = await medianVisit(browser, site.origin, entrance);
    const path = `/limit.html#${entrance.kb ?? kb},${picture}`;
    const limit = await medianVisit(browser, site.origin, { name, path, content: 'img', atMost });
    const times = stands / limit.stands;
    isWithin &&= times <= atMost;
    console.log(
      `${times.toFixed(2)} times the limit, of ${atMost}: ${name}, ${seconds(stands)} after ${files} files of ${kb} KB`,
    );
  }
  await site.close();
  api.close();
  return isWithin;
}
