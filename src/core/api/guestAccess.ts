const STORAGE_KEY = 'brisel.guest-access';
export const GUEST_ACCESS_EVENT = 'brisel:guest-access-changed';

export function readGuestAccessToken(): string {
  try {
    return localStorage.getItem(STORAGE_KEY) ?? '';
  } catch {
    return '';
  }
}

export const hasGuestAccessToken = () => readGuestAccessToken() !== '';

export function clearGuestAccessToken(): void {
  if (!hasGuestAccessToken()) return;
  localStorage.removeItem(STORAGE_KEY);
  window.dispatchEvent(new CustomEvent(GUEST_ACCESS_EVENT, { detail: { token: '' } }));
}
