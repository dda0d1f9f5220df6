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

const preloadScript = (files: string[]) => `try {
  if (localStorage.getItem(${JSON.stringify(consentKey())}) === ${JSON.stringify(ACCEPTED)})
    for (const href of ${JSON.stringify(files)})
      document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href }));
} catch {}`;

/** Cuts the build into its files. On a device that has consented, the page asks for them beside the entry. */
export function startFiles(): Plugin {
  return {
    name: 'start-files',
    apply: 'build',
    config: () => ({ build: { rolldownOptions: { output: { codeSplitting: { groups: GROUPS } } } } }),
    transformIndexHtml(_, { bundle = {}, chunk: entry }) {
      const application = Object.values(bundle).find(({ type, name }) => type === 'chunk' && name === 'application');
      if (application?.type !== 'chunk') throw new Error('The build has no application file.');
      const files = [...application.imports, application.fileName].filter((file) => file !== entry?.fileName);
      return [{ tag: 'script', injectTo: 'head', children: preloadScript(files.map((file) => `/${file}`)) }];
    },
  };
}
