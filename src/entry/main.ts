import { ACCEPTED, consentKey } from '#data/legal/privacyConsent.ts';
import { opensOnFeed } from '#platform/opensOnFeed.ts';
import { deviceStorage } from '#platform/storage.ts';
import { startUnit } from './startUnit.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element.');

/** What the first screen needs beside the application. It asks again itself, and tells if that fails. */
async function fetchAhead() {
  if (opensOnFeed()) await (await import('#content/feed/headStart.ts')).takeHeadStart();
  else await import('#shell/screens.ts');
}

const startApplicationUnit = () => {
  fetchAhead().catch(() => undefined);
  return startUnit(root, async () => (await import('#shell/application.tsx')).mountApplication(root));
};

if (deviceStorage.read(consentKey()) === ACCEPTED) void startApplicationUnit();
else void startUnit(root, async () => (await import('./askForConsent.ts')).askForConsent(root, startApplicationUnit));
