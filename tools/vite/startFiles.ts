import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { minifySync, type Plugin, transformWithOxc } from 'vite';
import { ACCEPTED, consentKey } from '#data/legal/privacyConsent.ts';
import type { StartFiles } from '#entry/start.ts';

const SOURCES = join(import.meta.dirname, '../../src');

/** The modules of src/ whose paths begin with one of these, with all that they import. */
function below(...starts: string[]) {
  const gone = starts.filter((start) => globSync(`${start}*`, { cwd: SOURCES }).length === 0);
  if (gone.length > 0) throw new Error(`No module's path begins with src/${gone.join(' or src/')}: where is it now?`);
  return (id: string) => starts.some((start) => id.replaceAll('\\', '/').includes(`/src/${start}`));
}

/**
 * Left alone, every small module that two screens share is a file. So what the pages of `ENTRANCES` need together lies
 * in one. Each takes along all that its modules import, but for what stands above it: what other screens need without
 * the rest has a line of its own. `npm run size` tells who fetches too much in vain.
 */
const PACKS: [name: string, ...modules: string[]][] = [
  [
    'paper',
    ...['money', 'calendarDay', 'texts', 'dialledPhone', 'useIsShown', 'data/useWrite'].map((name) => `core/${name}`),
    ...[
      'page/',
      'dateTime',
      'dialogs/SelectionSheet',
      'browser/browserFeedback',
      'browser/tellFailure',
      'browser/useTold',
    ].map((name) => `ui/${name}`),
    'access/useRequireAuth',
    'records/storefront/',
    'records/order/orderId',
    'records/person/personName',
    'records/person/personPaths',
  ],
  ['typedNotes', 'ui/console/typedNotes'],
  ['layout', 'ui/theme/layout', 'ui/dialogs/DialogFailure'],
  ['siteFrame', 'site/shell/', 'site/detail/'],
  [
    'social',
    ...['useFavorite', 'useReport', 'useConsultation', 'shareLink'].map((name) => `social/${name}`),
    'core/useEntryChoice',
    'records/person/withoutPeoples',
    'records/order/paymentHandoff',
    'catalogue/published/product/catalogPaths',
  ],
  ['detailKit', 'catalogue/detailKit/'],
  ['number', 'ui/form/NumberInput'],
  ['form', 'ui/form/fields', 'ui/form/findings'],
  ['applicationRecord', 'applications/record/', 'applications/frame/storedValues'],
  ['agreementCodes', 'core/agreements/agreementCodes'],
  ['edits', 'core/data/expectUnchanged', 'core/data/overStored'],
  ['console', ...['actions', 'ReadBlock', 'findOut', 'asShown', 'ConsoleCard'].map((name) => `ui/console/${name}`)],

  ['offer', 'core/orders/offerMemory', 'core/orders/useOffer'],
  ['orderForm', 'core/orders/useOrder', 'core/orders/orderFate', 'records/order/OrderFailure', 'access/useOrderForm'],
  ['contract', 'records/order/OrderAgreementConsent', 'core/session/storeAddressId'],
  ['orderTypes', 'core/orders/orderTypes'],
  ['order', 'records/order/order.ts'],
  ['orders', 'records/order/orderApi', 'records/order/orderKinds', 'commerce/orderWords'],

  ['goods', 'catalogue/products/model/productCard', 'catalogue/products/model/localProduct'],
  [
    'goodsOffer',
    ...['model/productApi', 'QuantityField', 'StockWord', 'detail/productChoice'].map((n) => `catalogue/products/${n}`),
  ],
  ['published', 'catalogue/published/product/productSnapshot', 'catalogue/published/product/formats'],
  ['bookingRules', 'catalogue/published/product/bookingRules'],
  [
    'publishedFacts',
    ...['productFactLabels', 'sectionTitles', 'noticePresentation', 'travelPresentation', 'physicalTradePolicy'].map(
      (name) => `catalogue/published/product/${name}`,
    ),
  ],
  [
    'shows',
    ...[
      'record/performance',
      'record/builtInShow',
      'record/showFacts',
      'presentation/TicketPrice',
      'performancePaths',
    ].map((name) => `catalogue/performances/${name}`),
  ],
  ['person', 'records/person/personProfile', 'records/person/personBio'],

  ['lists', 'ui/list/PlacedList', 'ui/tabs/PageTabs'],
  ['notice', 'ui/dialogs/NoticeDialog'],
  ['account', 'ui/dialogs/ask', 'account/Avatar', 'account/messages/threadApi'],
  ['ownWorks', 'account/me/works/myWork', 'account/publish/submitter'],
  ['player', ...['DetailPlayerController', 'useStall', 'toggleVideo'].map((name) => `content/detail/player/${name}`)],
  ['seekBar', 'content/detail/player/SeekBar'],
  [
    'workParts',
    ...['parts/WorkActions', 'player/Video.tsx', 'player/useManagedPlayer'].map((name) => `content/detail/${name}`),
  ],
];

/** Every file costs a round trip, so there are few. A module lies in the first of these that needs it. */
const GROUPS = [
  { name: 'index', tags: ['$initial' as const] },
  // The question for consent needs these too, and must not bring the application along.
  { name: 'operator', test: below('ui/siteOperator') },
  { name: 'headStart', test: below('content/feed/headStart') },
  { name: 'application', test: below('shell/application') },

  // Rare icons stay with their screens, but for those that the account page and the player have many of.
  { name: 'icons', test: /lucide-react/, minShareCount: 5 },
  { name: 'menuIcons', test: /lucide-react.*\/(bell|minus|package|settings|shopping-bag|ticket|trash)\./ },
  { name: 'playerIcons', test: /lucide-react.*\/(pause|minimize|maximize|maximize-2)\./ },
  ...PACKS.map(([name, ...modules]) => ({ name, test: below(...modules) })),
];

/** What a page needs beside the application, for those that people open by a link or a bookmark. The first that fits. */
const ENTRANCES: [page: RegExp, modules: string[]][] = [
  [/^\/(guest\/feed\/?)?$/, []],
  [/^\/guest\/content\//, ['content/feed/openWorks/OpenWorks', 'content/feed/openWorks/mobileDetails']],
  [/^\/profile\//, ['shell/screens', 'people/MobileCreator']],
  [/^\/guest\/catalog\//, ['shell/screens', 'catalogue/published/CatalogDetailRoutes']],
  [/^\/guest\/product\/[^/]+$/, ['shell/screens', 'catalogue/products/CommerceProductDetail']],
  [/^\/guest\/checkout/, ['shell/screens', 'commerce/checkout/CheckoutPage']],
  [/^\/guest\/orders/, ['shell/screens', 'commerce/orders/MyOrdersPage']],
  [/^\/guest\/me/, ['shell/screens', 'account/me/MePage']],
  [/^/, ['shell/screens']],
];

const START_SCRIPT = join(SOURCES, 'entry/start.ts');

/** The same in every build, so that a content security policy can name its hash once: the files stand beside it. */
async function startScript(): Promise<string> {
  const { code } = await transformWithOxc(readFileSync(START_SCRIPT, 'utf8'), START_SCRIPT);
  return minifySync(START_SCRIPT, code, { module: true }).code;
}

const addressesOf = (files: Set<string>) => [...files].map((file) => `/${file}`);

/** Cuts the build into its files. On a device that has consented, the page asks for them beside the entry. */
export function startFiles(): Plugin {
  return {
    name: 'start-files',
    apply: 'build',
    config: () => ({ build: { rolldownOptions: { output: { codeSplitting: { groups: GROUPS } } } } }),
    async transformIndexHtml(_, { bundle = {}, chunk: entry }) {
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');

      /** All that a chunk needs, itself last, beside what is in `known`. */
      function filesOf(chunk: (typeof chunks)[number] | undefined, known: Set<string>): Set<string> {
        if (!chunk) throw new Error('The build lacks a file of the start.');
        if (known.has(chunk.fileName)) return known;
        const imported = chunks.filter(({ fileName }) => chunk.imports.includes(fileName));
        for (const other of imported) filesOf(other, known);
        for (const sheet of chunk.viteMetadata?.importedCss ?? []) known.add(sheet);
        return known.add(chunk.fileName);
      }

      if (!entry) throw new Error('The build has no entry.');
      const here = new Set([entry.fileName]);
      const start = filesOf(
        chunks.find(({ name }) => name === 'application'),
        new Set(here),
      );
      const pages = ENTRANCES.map(([page, modules]): [string, string[]] => {
        const files = new Set(start);
        for (const module of modules) {
          filesOf(
            chunks.find(({ facadeModuleId }) => facadeModuleId?.includes(`/src/${module}.ts`)),
            files,
          );
        }
        return [page.source, addressesOf(files.difference(start))];
      });
      const files: StartFiles = {
        entry: `/${entry.fileName}`,
        consent: { key: consentKey(), value: ACCEPTED },
        application: addressesOf(start.difference(here)),
        pages,
      };
      const data = { id: 'start-files', type: 'application/json' };
      return [
        { tag: 'script', injectTo: 'head', attrs: data, children: JSON.stringify(files) },
        { tag: 'script', injectTo: 'head', attrs: { type: 'module', async: true }, children: await startScript() },
      ];
    },
  };
}
