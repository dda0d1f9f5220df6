import { unlessRefused } from '#core/api/types.ts';
import { API_BASE_URL } from '#core/api/uploadUrl.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { WordedError } from '#core/WordedError.ts';

const FAILURE = '导出失败';

/** Fetches a file of the API as the signed-in user and hands it to the browser to save. */
export async function downloadFile(path: string, defaultName = 'export.csv'): Promise<void> {
  const address = /^https?:\/\//.test(path) ? path : `${API_BASE_URL}/${path.replace(/^\//, '')}`;
  const reply = await fetch(address, { cache: 'no-store', headers: authorizationFor(address) });
  if (!reply.ok) throw new WordedError(refusalText(await reply.text()));
  const file = await reply.blob();
  rejectDisguisedFailure(await file.text());
  save(file, fileName(reply.headers.get('Content-Disposition')) ?? defaultName);
}

/** The token is for the API alone; files that lie elsewhere are fetched without it. */
function authorizationFor(address: string): HeadersInit | undefined {
  const { token } = useAuthStore.getState();
  const isOwn = new URL(address).origin === new URL(API_BASE_URL).origin;
  return token && isOwn ? { Authorization: `Bearer ${token}` } : undefined;
}

function jsonOf(body: string): unknown {
  try {
    return JSON.parse(body);
  } catch {
    return undefined;
  }
}

function refusalText(body: string): string {
  const sent = jsonOf(body);
  if (sent === undefined) return body || FAILURE;
  const { error, message } = recordOf(sent);
  return textOf(error) || textOf(message) || FAILURE;
}

/** The API's refusal, or a gateway's page, may come with status 200. Saved, it would pass for the file. */
function rejectDisguisedFailure(body: string) {
  unlessRefused(jsonOf(body));
  if (/^\s*<(!doctype )?html/i.test(body)) throw new WordedError(FAILURE);
}

function fileName(disposition: string | null): string | undefined {
  const match = /filename\*=UTF-8''([^;]+)|filename="?([^";]+)"?/i.exec(disposition ?? '');
  const name = match?.[1] ?? match?.[2];
  try {
    return name && decodeURIComponent(name);
  } catch {
    // A plain name may hold a "%" of its own.
    return name;
  }
}

function save(file: Blob, name: string) {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = name;
  document.body.append(link);
  link.click();
  link.remove();
  URL.revokeObjectURL(link.href);
}
