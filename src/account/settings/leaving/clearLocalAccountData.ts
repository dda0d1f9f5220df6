import { deviceStorage } from '#platform/storage.ts';
import { BRISEL_APP_LOCALE } from '#ui/i18n/locale.ts';

/** What belongs to the device stays: its language, and the keys with dots and colons, such as the privacy consent. */
export function clearLocalAccountData(): void {
  for (const key of deviceStorage.keys()) {
    if (/^(BRISEL|brisel)_/.test(key) && key !== BRISEL_APP_LOCALE) deviceStorage.write(key, null);
  }
}
