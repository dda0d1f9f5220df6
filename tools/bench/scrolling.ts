import type { Browser, CDPSession, Page } from '@playwright/test';
import { createLocalApi } from '#local-api/app.ts';
import { serveLocalApi } from '#local-api/server.ts';
import { serveSite } from '../builtSite.ts';
import { CPU_SLOWDOWN, FEED, openPhone } from './phone.ts';

/** How smoothly the feed scrolls: 200 cards with real clips go by. */

const CARDS = 200;
const BUDGET_MS = 10;
const FRAMES_WITHIN_BUDGET = 0.95;
/** Pixels in a flick's first frame, what is left of its speed in each next one, and the rest until the next flick. */
const FLICK = { speed: 150, friction: 0.94, restFrames: 20 };
/** So fast, and with so short a rest, that there is time to load or let go of a few films only. */
const QUICK_FLICK = { speed: 1200, friction: 0.75, restFrames: 8 };
/** The active card, five that are loaded ahead and ten that are kept behind. */
const MOST_VIDEOS = 16;

/** The demo's works over and over, each with addresses of its own: equal ones would show once and load once. */
async function serveLongFeed() {
  const api = createLocalApi();
  const { data } = await (await api.request('/api/feed/home')).json();
  const works = [...data.blockbusters, ...data.vlogs, ...data.stories].sort((a, b) => a.feedOrder - b.feedOrder);
  const vlogs = Array.from({ length: CARDS }, (_, index) => {
    const { poster, coverUrl, mediaUrl, ...item } = works[index % works.length];
    const own = (address: unknown) => address && `${address}?${index}`;
    const addresses = { poster: own(poster), coverUrl: own(coverUrl), mediaUrl: own(mediaUrl) };
    return { ...item, ...addresses, id: `bench-${index}`, feedOrder: index };
  });
  api.faults.add({ path: '/feed/home', fail: { status: 200, body: { data: { vlogs } } } });
  return serveLocalApi(0, () => api);
}

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Start and duration in microseconds of the thread's own clock, which stands still while other programs run. */
  tts?: number;
  tdur?: number;
  ts: number;
  args?: { data?: { url?: string; type?: string } };
}

const STYLE_LAYOUT_AND_GARBAGE = ['UpdateLayoutTree', 'Layout', 'MinorGC', 'MajorGC'];

/** Script without an address is this tool's, standing in for the finger. */
const isOwnWork = ({ name, args }: TraceEvent) =>
  name === 'FunctionCall' ? Boolean(args?.data?.url) : STYLE_LAYOUT_AND_GARBAGE.includes(name);

interface Frame {
  /** Script, style and layout until the next frame begins. */
  milliseconds: number;
  isScrolled: boolean;
}

function framesOf(trace: TraceEvent[]): Frame[] {
  const page = trace.find(({ name }) => name === 'FireAnimationFrame');
  const events = trace.filter(({ pid, tid }) => pid === page?.pid && tid === page.tid).sort((a, b) => a.ts - b.ts);
  const frames: Frame[] = [];
  let coveredUntil = 0;
  for (const event of events) {
    const { name, tts = 0, tdur = 0 } = event;
    if (name === 'BeginMainThreadFrame') frames.push({ milliseconds: 0, isScrolled: false });
    const frame = frames.at(-1);
    if (frame && name === 'EventDispatch' && event.args?.data?.type === 'scroll') frame.isScrolled = true;
    if (!frame || !isOwnWork(event)) continue;
    // Script that forces a layout holds it inside: what is covered already counts once.
    frame.milliseconds += Math.max(0, tts + tdur - Math.max(tts, coveredUntil)) / 1000;
    coveredUntil = Math.max(coveredUntil, tts + tdur);
  }
  return frames;
}

/** Every video element that is still alive, in the page or only in memory. */
async function countVideos(session: CDPSession): Promise<number> {
  const objectGroup = 'videos';
  const prototype = await session.send('Runtime.evaluate', { expression: 'HTMLVideoElement.prototype', objectGroup });
  const prototypeObjectId = prototype.result.objectId ?? '';
  const { objects } = await session.send('Runtime.queryObjects', { prototypeObjectId, objectGroup });
  const count = await session.send('Runtime.callFunctionOn', {
    functionDeclaration: 'function () { return this.length; }',
    objectId: objects.objectId,
    returnByValue: true,
  });
  // The answer itself would keep them alive.
  await session.send('Runtime.releaseObjectGroup', { objectGroup });
  return count.result.value;
}

/** Runs in the page. It moves frame by frame, so that a machine that paints slowly does the same work in each. */
async function flickThrough({
  distance,
  speed,
  friction,
  restFrames,
}: typeof FLICK & { distance: number }): Promise<void> {
  const nextFrame = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  let top = window.scrollY;
  const end = top + distance;
  while (top < end) {
    for (let step = speed; step > 3; step *= friction) {
      await nextFrame();
      top += step;
      window.scrollTo(0, top);
    }
    for (let frame = 0; frame < restFrames; frame += 1) await nextFrame();
  }
}

async function traceScrolling(
  browser: Browser,
  page: Page,
  session: CDPSession,
  distance: number,
): Promise<TraceEvent[]> {
  await session.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  await browser.startTracing(page, {
    categories: ['devtools.timeline', 'disabled-by-default-devtools.timeline.frame'],
  });
  await page.evaluate(flickThrough, { distance, ...FLICK });
  const trace = await browser.stopTracing();
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return JSON.parse(trace.toString()).traceEvents;
}

/** Prints the figures of these frames, and returns the share of them that is within the budget. */
function report(title: string, measured: Frame[]): number {
  const times = measured.map(({ milliseconds }) => milliseconds).sort((a, b) => a - b);
  const at = (share: number) => `${(times[Math.floor(times.length * share)] ?? 0).toFixed(1)} ms`;
  const within = times.filter((time) => time <= BUDGET_MS).length / times.length;
  const figures = `median ${at(0.5)}, 95 % within ${at(0.95)}, ${(within * 100).toFixed(1)} % within ${BUDGET_MS} ms`;
  console.log(`${times.length} frames ${title}: ${figures}`);
  return within;
}

/** Prints its figures; false over the budget. */
export async function benchScrolling(browser: Browser, build: string): Promise<boolean> {
  const api = await serveLongFeed();
  const site = await serveSite(build, api.origin);
  const { page, session } = await openPhone(browser);
  await page.goto(site.origin + FEED);
  await page.locator('[data-active="true"][data-feed-video-ready="true"]').waitFor();
  await page.waitForLoadState('networkidle');

  const wholeWay = await page.evaluate(() => document.documentElement.scrollHeight - window.innerHeight);
  const frames: Frame[] = [];
  const videos = [await countVideos(session)];
  for (let quarter = 0; quarter < 4; quarter += 1) {
    frames.push(...framesOf(await traceScrolling(browser, page, session, Math.ceil(wholeWay / 4))));
    await page.waitForTimeout(1500);
    videos.push(await countVideos(session));
  }
  await page.evaluate(() => window.scrollTo(0, 0));
  await page.evaluate(flickThrough, { distance: wholeWay, ...QUICK_FLICK });
  videos.push(await countVideos(session));
  const scrolled = await page.evaluate(
    () =>
      [...document.querySelectorAll('.feed-video-card')].filter(
        (card) => card.getBoundingClientRect().top < innerHeight,
      ).length,
  );
  await page.close();
  await site.close();
  api.close();

  console.log(`own work per frame for ${scrolled} cards, processor ${CPU_SLOWDOWN} times slower`);
  const within = report(
    'while scrolling',
    frames.filter(({ isScrolled }) => isScrolled),
  );
  report(
    'at rest, where videos load',
    frames.filter(({ isScrolled }) => !isScrolled),
  );
  console.log(`video elements alive at the start, after each quarter and after quick flicks: ${videos.join(', ')}`);
  return scrolled === CARDS && within >= FRAMES_WITHIN_BUDGET && Math.max(...videos) <= MOST_VIDEOS;
}
