import { ACCEPTED, consentKey } from '#data/legal/privacyConsent.ts';
import { opensOnFeed } from '#platform/opensOnFeed.ts';
import { deviceStorage } from '#platform/storage.ts';
import { startUnit } from './startUnit.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element.');

const startApplicationUnit = () => {
  if (opensOnFeed()) import('#content/feed/headStart.ts').then((feed) => feed.takeHeadStart()).catch(() => undefined);
  return startUnit(root, async () => (await import('#shell/application.tsx')).mountApplication(root));
};

if (deviceStorage.read(consentKey()) === ACCEPTED) void startApplicationUnit();
else void startUnit(root, async () => (await import('./askForConsent.ts')).askForConsent(root, startApplicationUnit));
