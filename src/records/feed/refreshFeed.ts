export const REFRESH_FEED_EVENT = 'refresh-feed';

/** A feed that is open loads its first page anew. */
export const refreshFeed = () => void window.dispatchEvent(new Event(REFRESH_FEED_EVENT));
