import { baseLegalDocuments } from '../data/legal/baseLegalDocuments.ts';
import { SITE_OPERATOR_INFO } from '../ui/siteOperator.ts';
import { PrivacyConsentGate } from './privacyConsentGate.ts';
import { startApplicationUnit } from './startApplicationUnit.ts';

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element.');

PrivacyConsentGate({
  root,
  documents: baseLegalDocuments(SITE_OPERATOR_INFO),
  get storage() {
    return window.localStorage;
  },
  start: () => startApplicationUnit(root, () => import('../shell/application.tsx')),
});
