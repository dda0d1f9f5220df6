/*
 * Puts the privacy consent gate in front of the app's `start`, with the legal documents built once
 * at import.
 */
import { baseLegalDocuments } from '#data/legal/baseLegalDocuments.ts';
import { SITE_OPERATOR_INFO } from '#ui/siteOperator.ts';
import { PrivacyConsentGate } from './privacyConsentGate.ts';

const BASE_LEGAL_DOCUMENTS = baseLegalDocuments(SITE_OPERATOR_INFO);

export function askForConsent(root: HTMLElement, start: () => Promise<void>): void {
  PrivacyConsentGate({
    root,
    documents: BASE_LEGAL_DOCUMENTS,
    // A getter, because merely reading `localStorage` can throw where the browser blocks storage;
    // the read waits until the gate asks.
    get storage() {
      return window.localStorage;
    },
    start,
  });
}
