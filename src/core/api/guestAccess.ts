/*
 * Reads and clears the guest token in device storage; a missing one counts as an empty string.
 */
import { deviceStorage } from '#platform/storage.ts';

const STORAGE_KEY = 'brisel.guest-access';
export const GUEST_ACCESS_EVENT = 'brisel:guest-access-changed';

export const readGuestAccessToken = (): string => deviceStorage.read(STORAGE_KEY) ?? '';

export const hasGuestAccessToken = () => readGuestAccessToken() !== '';

export function clearGuestAccessToken(): void {
  if (!hasGuestAccessToken()) return;
  deviceStorage.write(STORAGE_KEY, null);
  // Sent after the write, so a listener that reads the token again finds none.
  window.dispatchEvent(new CustomEvent(GUEST_ACCESS_EVENT, { detail: { token: '' } }));
}
