import type { Plugin } from 'vite';
import { ACCEPTED, consentKey } from '#data/legal/privacyConsent.ts';

/** The modules of src/ whose paths begin with one of these, with all that they import. */
const below =
  (...starts: string[]) =>
  (id: string) =>
    starts.some((start) => id.replaceAll('\\', '/').includes(`/src/${start}`));

/** Every file costs a round trip, so there are few. A module lies in the first of these that needs it. */
const GROUPS = [
  { name: 'index', tags: ['$initial' as const] },
  // The question for consent needs these too, and must not bring the application along.
  { name: 'operator', test: below('ui/siteOperator') },
  { name: 'headStart', test: below('content/feed/headStart') },
  { name: 'application', test: below('shell/application') },

  // Left alone, every icon and small module that two screens share is a file. Rare icons stay with their screens.
  { name: 'icons', test: /lucide-react/, minShareCount: 5 },
  {
    name: 'paper',
    test: below(
      ...['money', 'calendarDay', 'texts', 'useIsShown', 'data/useWrite'].map((name) => `core/${name}`),
      ...['page/', 'dateTime', 'dialogs/SelectionSheet', 'browser/browserFeedback'].map((name) => `ui/${name}`),
      'access/useRequireAuth',
      'records/storefront/',
    ),
  },
  { name: 'layout', test: below('ui/theme/layout', 'ui/dialogs/DialogFailure') },
  { name: 'siteFrame', test: below('site/shell/', 'site/detail/') },
  {
    name: 'social',
    test: below(...['useFavorite', 'useReport', 'useConsultation', 'shareLink'].map((name) => `social/${name}`)),
  },
  { name: 'detailKit', test: below('catalogue/detailKit/') },
  { name: 'form', test: below('ui/form/fields', 'ui/form/findings', 'ui/territory/fieldLook') },
  { name: 'applicationRecord', test: below('applications/record/', 'applications/frame/storedValues') },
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

const preloadScript = (start: string[], entrances: [page: string, files: string[]][]) => `try {
  if (localStorage.getItem(${JSON.stringify(consentKey())}) === ${JSON.stringify(ACCEPTED)}) {
    const [, files] = ${JSON.stringify(entrances)}.find(([page]) => RegExp(page).test(location.pathname));
    for (const file of ${JSON.stringify(start)}.concat(files)) {
      const kind = file.endsWith('.css') ? { rel: 'preload', as: 'style', crossOrigin: '' } : { rel: 'modulepreload' };
      document.head.append(Object.assign(document.createElement('link'), kind, { href: '/' + file }));
    }
  }
} catch {}`;

/** Cuts the build into its files. On a device that has consented, the page asks for them beside the entry. */
export function startFiles(): Plugin {
  return {
    name: 'start-files',
    apply: 'build',
    config: () => ({ build: { rolldownOptions: { output: { codeSplitting: { groups: GROUPS } } } } }),
    transformIndexHtml(_, { bundle = {}, chunk: entry }) {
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

      const here = new Set([entry?.fileName ?? '']);
      const start = filesOf(
        chunks.find(({ name }) => name === 'application'),
        new Set(here),
      );
      const entrances = ENTRANCES.map(([page, modules]): [string, string[]] => {
        const files = new Set(start);
        for (const module of modules) {
          filesOf(
            chunks.find(({ facadeModuleId }) => facadeModuleId?.includes(`/src/${module}.ts`)),
            files,
          );
        }
        return [page.source, [...files.difference(start)]];
      });
      const children = preloadScript([...start.difference(here)], entrances);
      return [{ tag: 'script', injectTo: 'head', children }];
    },
  };
}
