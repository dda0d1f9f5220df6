import type { Browser, Locator, Page } from '@playwright/test';
import { consentKey } from '#data/legal/privacyConsent.ts';
import { createLocalApi } from '#local-api/app.ts';
import { serveLocalApi } from '#local-api/server.ts';
import { buildSite, serveSite } from '../builtSite.ts';
import { WEB_SETTINGS } from '../webSettings.ts';
import { CPU_SLOWDOWN } from './phone.ts';
import { type Account, signIn } from './signIn.ts';

/**
 * How soon the web site answers a key in its largest forms, a console or the phone a change of section, and how soon
 * a public list is drawn.
 */

const DESKTOP = { width: 1440, height: 900 };
const RECORDS = 500;
const MOST_MS = 200;
/** A list's 500 records have to be understood first. */
const MOST_LIST_MS = 300;
const KEYS = 'abcdefg';
const VISITS = 3;
/** Between two changes. */
const REST_MS = 1500;

interface Place {
  name: string;
  account: Account;
  path: string;
  viewport?: { width: number; height: number };
}

interface Form extends Place {
  /** Opens it as large as it gets, and returns a field. */
  open: (page: Page) => Promise<Locator>;
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const FORMS: Form[] = [
  {
    name: "the supplier's application, with every category and all that is missing",
    account: 'traveller',
    path: '/Apply/supplier',
    async open(page) {
      await page.locator('.scope-choices button:enabled').first().waitFor();
      for (const scope of await page.locator('.scope-choices button').all()) await scope.click();
      await page.getByLabel('银行账号').waitFor();
      await button(page, '提交完整入驻表').click();
      return page.getByLabel('经营主体法定名称');
    },
  },
  {
    name: `a listing in the workbench, beside ${RECORDS} others`,
    account: 'supplier',
    path: '/web/supplier/legacy?tab=products',
    open: async (page) => page.getByRole('textbox', { name: '商品名称', exact: true }),
  },
  {
    name: `the product editor, above ${RECORDS} products`,
    account: 'supplier',
    path: '/web/supplier/dashboard?tab=products&from=operating-center',
    async open(page) {
      await button(page, '新建产品').click();
      return page.getByLabel('产品名称', { exact: true }).first();
    },
  },
  {
    name: "headquarters' capability configuration",
    account: 'headquarters',
    path: '/web/platform/commerce?section=overview',
    async open(page) {
      await page.getByText('高级配置与历史版本', { exact: true }).click();
      return page.getByLabel('变更原因');
    },
  },
];

const CONSOLES: Place[] = [
  { name: "headquarters' commerce console", account: 'headquarters', path: '/web/platform/commerce' },
  { name: 'the administration console', account: 'headquarters', path: '/admin/dashboard' },
  { name: "the supplier's console", account: 'supplier', path: '/web/supplier/legacy' },
];

const PHONE = { width: 390, height: 844 };

const PHONE_LISTS: Place[] = [
  { name: 'the favourites', account: 'traveller', path: '/guest/me?section=favorites&mobile=1', viewport: PHONE },
  { name: 'the orders', account: 'traveller', path: '/guest/orders?mobile=1', viewport: PHONE },
];

/** From where the public lists are opened. */
const START: Omit<Place, 'name'> = { account: 'traveller', path: '/guest/settings?mobile=1', viewport: PHONE };

/** Each with what draws one of its records. */
const PUBLIC_LISTS = [
  { name: 'the stays', path: '/guest/habitat-list', entry: '.stay-card' },
  { name: 'the journeys', path: '/guest/travel-list', entry: '.route-card' },
  { name: 'the published products', path: '/guest/catalog', entry: '.offer-card' },
];

/** What changes the section of a page. */
const ENTRIES =
  '.hq-menu button, [aria-label="板块"] button, .me-categories button, [aria-label="订单业务分类"] button';

interface Listed {
  id?: string;
  productId?: string;
}

/** The demo's records over and over, each with an id of its own. What has none is no list of records. */
function lengthened(list: Listed[]) {
  const idName = (['id', 'productId'] as const).find((name) => list[0]?.[name]);
  if (!idName) return list;
  return Array.from({ length: RECORDS }, (_, index) => {
    const record = list[index % list.length];
    return index < list.length ? record : { ...record, [idName]: `${record?.[idName]}-${index}` };
  });
}

/** What the sections list first. */
const LONG_LISTS =
  /\/(admin|supplier|me)\/.*(queue|collections|catalog|users|orders|products|after-sales|requirements|supplier-agreements|merchant-profiles|reconciliation)(\?|$)|\/api\/(habitats|travel-routes|v2\/catalog\/products)(\?|$)/;

/** A platform that answers with one long list wherever a section has any. */
function serveLongLists() {
  const api = createLocalApi();
  async function answer(request: Request): Promise<Response> {
    if (request.method !== 'GET' || !LONG_LISTS.test(request.url)) return api.fetch(request);
    const headers = new Headers(request.headers);
    headers.delete('Accept-Encoding');
    const { data, ...rest } = await (await api.request(request.url, { headers })).json();
    if (Array.isArray(data)) return Response.json({ ...rest, data: lengthened(data) });
    const [[key, list] = ['', []]] = Object.entries<unknown>(data ?? {})
      .filter((entry): entry is [string, Listed[]] => Array.isArray(entry[1]))
      .sort(([, a], [, b]) => b.length - a.length);
    return Response.json({ ...rest, data: { ...data, [key]: lengthened(list) } });
  }
  return serveLocalApi(0, () => ({ fetch: answer }) as typeof api);
}

async function openAs(browser: Browser, origin: string, { account, path, viewport = DESKTOP }: Place) {
  const page = await browser.newPage({ viewport, locale: 'zh-CN' });
  await page.addInitScript((key) => localStorage.setItem(key, 'accepted'), consentKey());
  await signIn(page, origin, account);
  await page.addInitScript(measureAnswers);
  await page.goto(origin + path);
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  return page;
}

/** Runs in the page: measures from each key or click until the frame that answers it has been drawn. */
function measureAnswers(): void {
  for (const type of ['keydown', 'click']) {
    addEventListener(
      type,
      ({ timeStamp: start }) =>
        requestAnimationFrame(() =>
          // Ahead of pictures that have arrived: the demo's are drawings, which the page itself reads.
          scheduler.postTask(() => performance.measure('answer', { start }), { priority: 'user-blocking' }),
        ),
      true,
    );
  }
}

async function answerTime(page: Page, act: () => Promise<unknown>): Promise<number> {
  await page.evaluate(() => performance.clearMeasures('answer'));
  await act();
  const answer = await page.waitForFunction(() => performance.getEntriesByName('answer')[0]?.duration);
  return (await answer.jsonValue()) ?? Number.NaN;
}

const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? Number.NaN;

async function timeKey(browser: Browser, origin: string, form: Form) {
  const page = await openAs(browser, origin, form);
  // An alert of a new order would stand before the form.
  await page.route('**/api/supplier/orders', (route) => route.fulfill({ json: { data: [] } }));
  await page.reload();
  const field = await form.open(page);
  await field.click();
  await page.waitForLoadState('networkidle');
  const times = [];
  for (const key of KEYS) times.push(await answerTime(page, () => page.keyboard.press(key)));
  if (!(await field.inputValue()).includes(KEYS)) throw new Error(`The keys did not reach ${form.name}.`);
  await page.close();
  return { name: form.name, time: median(times) };
}

/** The slowest of its sections. Their files are there: each has been opened before. */
async function timeSections(browser: Browser, origin: string, place: Place) {
  const page = await openAs(browser, origin, place);
  const entries = page.locator(ENTRIES);
  await entries.first().waitFor();
  const sections = (await entries.all()).map((entry) => ({ entry, times: [] as number[] }));
  for (let visit = 0; visit <= VISITS; visit += 1) {
    for (const { entry, times } of sections) {
      const time = await answerTime(page, () => entry.evaluate((entry: HTMLElement) => entry.click()));
      if (visit > 0) times.push(time);
      await page.waitForLoadState('networkidle');
      // The rest of a long list follows its beginning, in steps.
      await page.waitForTimeout(REST_MS);
    }
  }
  const slowest = sections
    .map(({ entry, times }) => ({ entry, time: median(times) }))
    .sort((a, b) => b.time - a.time)[0];
  const label = await slowest?.entry.innerText();
  await page.close();
  return { name: `${place.name}, slowest "${label?.split('\n')[0]?.trim()}"`, time: slowest?.time ?? Number.NaN };
}

/** Runs in the page: opens a list as a link would, and measures from when the answer has been read until it is drawn. */
async function openList({ path, entry }: (typeof PUBLIC_LISTS)[number]): Promise<number> {
  // Later than the page keeps an answer, so that each visit gets one.
  const now = Date.now.bind(Date);
  Date.now = () => now() + 600_000;
  let start = performance.now();
  const { text } = Response.prototype;
  Response.prototype.text = async function () {
    const body = await text.call(this);
    if (body.length > 100_000) start = performance.now();
    return body;
  };
  history.pushState({ idx: history.state.idx + 1, key: String(start) }, '', path);
  dispatchEvent(new PopStateEvent('popstate', { state: history.state }));
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector(entry));
  await scheduler.postTask(() => {}, { priority: 'user-blocking' });
  Response.prototype.text = text;
  return performance.now() - start;
}

async function timeList(browser: Browser, origin: string, list: (typeof PUBLIC_LISTS)[number]) {
  const page = await openAs(browser, origin, { ...START, name: list.name });
  await page.locator('.settings-row').first().waitFor();
  const times = [];
  for (let visit = 0; visit <= VISITS; visit += 1) {
    const time = await page.evaluate(openList, list);
    if (visit > 0) times.push(time);
    await page.waitForTimeout(REST_MS);
    await page.goBack();
    await page.locator(list.entry).first().waitFor({ state: 'detached' });
    await page.waitForLoadState('networkidle');
  }
  await page.close();
  return { name: list.name, time: median(times) };
}

/** Prints its figures; false over the budget. */
export async function benchAnswers(browser: Browser, build: string): Promise<boolean> {
  const api = await serveLongLists();
  const site = await serveSite(await buildSite(WEB_SETTINGS), api.origin);
  const phone = await serveSite(build, api.origin);
  let isWithin = true;
  const tell = ({ name, time }: { name: string; time: number }, atMost = MOST_MS) => {
    isWithin &&= time <= atMost;
    console.log(`${time.toFixed(0).padStart(5)} ms of ${atMost}  ${name}`);
  };
  console.log(`until a key is answered, processor ${CPU_SLOWDOWN} times slower, median of ${KEYS.length}`);
  for (const form of FORMS) tell(await timeKey(browser, site.origin, form));
  console.log(`and a change of section, with ${RECORDS} records in a list, median of ${VISITS}`);
  for (const place of CONSOLES) tell(await timeSections(browser, site.origin, place));
  for (const place of PHONE_LISTS) tell(await timeSections(browser, phone.origin, place));
  console.log(`and from the platform's answer until ${RECORDS} records are listed`);
  for (const list of PUBLIC_LISTS) tell(await timeList(browser, phone.origin, list), MOST_LIST_MS);
  await site.close();
  await phone.close();
  api.close();
  return isWithin;
}
