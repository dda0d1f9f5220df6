/*
 * Prepares the document first, then loads either the application, when this device's storage holds
 * the acceptance, or the consent screen, which is handed the function that starts the application.
 */
import { ACCEPTED, consentKey } from '#data/legal/privacyConsent.ts';
import { deviceStorage } from '#platform/storage.ts';
import { prepareDocument } from './prepareDocument.ts';
import { startUnit } from './startUnit.ts';
import { surviveTranslation } from './surviveTranslation.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element.');

prepareDocument();
surviveTranslation();

/** What the first screen needs beside the application. It asks again itself, and tells if that fails. */
const fetchAhead = async () => (await import('#content/feed/headStart.ts')).takeHeadStart();

const startApplicationUnit = () => {
  // Not awaited, so that this and the application's own module load side by side; a failure here
  // must not stop the start.
  fetchAhead().catch(() => undefined);
  return startUnit(root, async () => (await import('#shell/application.tsx')).mountApplication(root));
};

if (deviceStorage.read(consentKey()) === ACCEPTED) void startApplicationUnit();
else void startUnit(root, async () => (await import('./askForConsent.ts')).askForConsent(root, startApplicationUnit));
