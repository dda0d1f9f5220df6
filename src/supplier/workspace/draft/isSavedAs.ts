/*
 * Tells whether a stored version has the content of a payload. The stored one goes through
 * draftFromVersion and buildVersionPayload first, so that both sides have the same format and can
 * be compared as JSON text.
 */
import { unsigned } from '#core/isSame.ts';
import { draftFromVersion } from './draftFromVersion.ts';
import type { SupplierProductVersion } from './storedVersion.ts';
import { imageSizesOf } from './versionDraft.ts';
import { buildVersionPayload, type VersionPayload } from './versionPayload.ts';

/** A payload without what the platform makes anew of it: ids, addresses of files, names of regions. */
function substanceOf({ territory, facts, media, sessions, offers, ...texts }: VersionPayload): string {
  // Offers are matched to their sessions by position, since the keys may differ after a save. An
  // offer without a session gives -1.
  const keys = sessions.map(({ clientKey }) => clientKey);
  const substance = {
    ...texts,
    territory: territory.territoryCode,
    facts: Object.entries(facts)
      .filter(([key]) => !key.startsWith('territory'))
      .sort(([one], [other]) => one.localeCompare(other)),
    media: media.map(({ usageType, url, metadata }) => {
      const { sectionKey, caption = '', dayNumber = null } = metadata;
      // A picture with known sizes is recognised by them, as its address may be new; otherwise the
      // address decides, passed through `unsigned`.
      const sizes = imageSizesOf(metadata);
      return [usageType, sectionKey, caption, dayNumber, sizes.normalizedBytes ? sizes : unsigned(url)];
    }),
    sessions: sessions.map(({ clientKey, approvalDocumentNames, approvalDocumentUrls, ...session }) => ({
      ...session,
      papers: approvalDocumentUrls.length,
    })),
    offers: offers.map(({ sessionKey, ...offer }) => ({ ...offer, session: keys.indexOf(sessionKey ?? '') })),
  };
  return JSON.stringify(substance, (_, value) => (typeof value === 'string' ? value.trim() : value));
}

/** Whether a save was carried out whose answer was lost. */
export const isSavedAs = (payload: VersionPayload, stored: SupplierProductVersion) =>
  substanceOf(payload) === substanceOf(buildVersionPayload(draftFromVersion(stored)));
