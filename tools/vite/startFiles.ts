import type { Plugin } from 'vite';
import { ACCEPTED, consentKey } from '#data/legal/privacyConsent.ts';

/** The start takes few files, since each costs a round trip. A module lies in the first of these that needs it. */
const GROUPS = [
  { name: 'index', tags: ['$initial' as const] },
  // The question for consent needs these too, and must not bring the application along.
  { name: 'operator', test: /src[\\/]ui[\\/]siteOperator/ },
  { name: 'headStart', test: /src[\\/]content[\\/]feed[\\/]headStart/ },
  { name: 'application', test: /src[\\/]shell[\\/]application/ },
  // Left alone, every icon that two screens share is a file.
  { name: 'icons', test: /lucide-react/ },
];

const preloadScript = (files: string[]) => `try {
  if (localStorage.getItem(${JSON.stringify(consentKey())}) === ${JSON.stringify(ACCEPTED)})
    for (const href of ${JSON.stringify(files)})
      document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href }));
} catch {}`;

/** Cuts the start into its files. On a device that has consented, the page asks for them beside the entry. */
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
