/** The login page that leads back to where the person is now. */
export function loginPathWithNext({ pathname, search, hash }: Pick<Location, 'pathname' | 'search' | 'hash'>): string {
  return `/login?mode=login&next=${encodeURIComponent(pathname + search + hash)}`;
}
