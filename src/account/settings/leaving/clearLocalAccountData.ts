import { deviceStorage } from '#platform/storage.ts';
import { deleteDraftsOf } from '#records/drafts/draftDatabases.ts';
import { BRISEL_APP_LOCALE } from '#ui/i18n/locale.ts';

/** What belongs to the device stays: its language, and the keys with dots and colons, such as the privacy consent. */
export function clearLocalAccountData(userId: string | null | undefined): void {
  for (const key of deviceStorage.keys()) {
    if (/^(BRISEL|brisel)_/.test(key) && key !== BRISEL_APP_LOCALE) deviceStorage.write(key, null);
  }
  // Not waited for: a database that never answers must not keep the account signed in.
  if (userId) void deleteDraftsOf(userId);
}
