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

const SIGNED_UPLOAD = /^[^\s?]*\/uploads\/[^\s?]+\.\w+\?/;

/** A signature is taken to hold as long as an answer is kept. */
const SIGNED_FOR_MS = 300_000;

/** By file. */
export type SignedUploads = Map<string, { address: string; until: number }>;

/**
 * A platform may sign a file's address anew wherever it names it. The first one stands for all, or people would see one
 * picture twice, and a film would start over.
 */
function asFirstSigned<T>(value: T, signed: SignedUploads): T | string {
  if (typeof value !== 'string' || !value.includes('/uploads/') || !SIGNED_UPLOAD.test(value)) return value;
  // A film's still may have the film's address and one parameter more.
  const file = value.replace(/=[^&]*/g, '');
  const first = signed.get(file);
  if (first && first.until > Date.now()) return first.address;
  signed.set(file, { address: value, until: Date.now() + SIGNED_FOR_MS });
  return value;
}

/** Both, in place, for every text at any depth of a reply that nobody has read yet. */
export function rewriteUploadUrls(value: unknown, signed: SignedUploads = new Map()): unknown {
  if (typeof value !== 'object' || value === null) return asFirstSigned(rewriteUploadUrl(value), signed);
  const members = value as Record<string, unknown>;
  for (const name in members) members[name] = rewriteUploadUrls(members[name], signed);
  return value;
}
