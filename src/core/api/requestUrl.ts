import { RefusedAddress } from '#core/address.ts';
import { API_BASE_URL } from './uploadUrl.ts';

/** Query values; one that is null or undefined is left out. */
export type Params = Readonly<Record<string, string | number | boolean | null | undefined>> | URLSearchParams;

/** All that a request asks: the query in its address, then its `params`. */
export function queryOf(url: string, params: Params = {}): URLSearchParams {
  const query = new URLSearchParams(/^[^?#]*\?([^#]*)/.exec(url)?.[1]);
  for (const [name, value] of params instanceof URLSearchParams ? params : Object.entries(params)) {
    if (value !== undefined && value !== null) query.append(name, String(value));
  }
  return query;
}

/** The whole address of a request. One that leads outside the API is refused: the token would go along. */
export function requestUrl(url: string, params?: Params): string {
  const isAbsolute = /^([a-z][a-z\d+.-]*:|\/\/)/i.test(url);
  const target = new URL(isAbsolute ? url : `${API_BASE_URL}/${url.replace(/^\//, '')}`, API_BASE_URL);
  if (!target.href.startsWith(`${API_BASE_URL}/`)) throw new RefusedAddress();
  target.search = queryOf(url, params).toString();
  return target.href;
}
