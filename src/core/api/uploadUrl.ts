import { setting } from '#platform/buildSettings.ts';

/** The API's base address without a trailing slash; a deployment on the site's own origin may leave out the host. */
export const API_BASE_URL = new URL(
  setting('API_BASE_URL'),
  typeof window === 'undefined' ? 'http://localhost' : window.location.origin,
).href.replace(/\/+$/, '');

/**
 * Behind the site's own address an upload has no host: what is sent back would name this site's, of which another one
 * of the platform shows no picture.
 */
const UPLOADS_BASE_URL = setting('API_BASE_URL').startsWith('/') ? new URL(API_BASE_URL).pathname : API_BASE_URL;

const UPLOAD_PATH = /^\/api\/uploads\//i;

/** Uploads are served by the API's host, whichever of the site's addresses the server wrote down. */
export function rewriteUploadUrl<T>(value: T): T | string {
  // Nearly every text of a long list has none; an expression would take several times as long to tell.
  if (typeof value !== 'string' || !value.includes('/')) return value;
  const path = officialUploadPath(value) ?? value;
  return UPLOAD_PATH.test(path) ? UPLOADS_BASE_URL + path.slice('/api'.length) : path;
}

function officialUploadPath(text: string): string | null {
  const domain = setting('OFFICIAL_WEB_DOMAIN').trim().toLowerCase();
  const parts = /^https?:\/\/([^/?#]+)(\/.*)$/i.exec(text);
  const host = parts?.[1]?.toLowerCase();
  const path = parts?.[2];
  if (!domain || !host || !path || !UPLOAD_PATH.test(path)) return null;
  return host === domain || host === `www.${domain}` ? path : null;
}

/** The same, in place, for every text at any depth of a reply that nobody has read yet. */
export function rewriteUploadUrls(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return rewriteUploadUrl(value);
  const members = value as Record<string, unknown>;
  for (const name in members) members[name] = rewriteUploadUrls(members[name]);
  return value;
}
