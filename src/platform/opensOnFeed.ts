/** The page was opened on the feed itself, with the opening already seen. The entry asks this, so it imports nothing. */
export function opensOnFeed(): boolean {
  const { pathname, search } = window.location;
  return /^\/(guest\/feed\/?)?$/.test(pathname) && new URLSearchParams(search).get('intro') === 'done';
}
