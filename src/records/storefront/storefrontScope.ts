import { useMemo } from 'react';
import { useLocation } from 'react-router';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';

/** Whose catalogue a visitor is looking at. It travels from page to page in the query and the navigation state. */
export interface StorefrontScope {
  principalId: string;
  hostUserId: string;
  /** Means something to the server only. */
  disableSellerFallback: boolean;
}

type ScopeLike = { [Field in keyof StorefrontScope]?: unknown };

const flagOf = (value: unknown) => ['1', 'true', 'yes', 'y', 'on'].includes(cleanText(value).toLowerCase());

/** The query goes before the navigation state. */
export function readStorefrontScope(search: string, navigationState?: unknown): StorefrontScope {
  const query = new URLSearchParams(search);
  const state = recordOf(navigationState);
  return {
    principalId: cleanText(query.get('principalId') || state.principalId || state.authorId),
    hostUserId: cleanText(query.get('hostUserId') || state.hostUserId || state.storefrontHostUserId),
    disableSellerFallback: flagOf(query.get('disableSellerFallback') ?? state.disableSellerFallback),
  };
}

/** The scope of the current page: the same record for as long as its fields are the same. */
export function useStorefrontScope(): StorefrontScope {
  const { search, state } = useLocation();
  const { principalId, hostUserId, disableSellerFallback } = readStorefrontScope(search, state);
  return useMemo(
    () => ({ principalId, hostUserId, disableSellerFallback }),
    [principalId, hostUserId, disableSellerFallback],
  );
}

/** As parameters of a request. */
export function storefrontScopeParams(scope: ScopeLike): Record<string, string> {
  const principalId = cleanText(scope.principalId);
  const hostUserId = cleanText(scope.hostUserId);
  return {
    ...(principalId && { principalId }),
    ...(hostUserId && { hostUserId }),
    ...(flagOf(scope.disableSellerFallback) && { disableSellerFallback: '1' }),
  };
}

/** What follows the path of a link, "?…" or nothing. Also the scope as one of `useServerData`'s inputs. */
export function storefrontScopeQuery(scope: ScopeLike, extra: ServerRecord = {}): string {
  const pairs = Object.entries({ ...storefrontScopeParams(scope), ...extra })
    .map(([name, value]) => [name, cleanText(value)])
    .filter(([, value]) => value);
  return pairs.length > 0 ? `?${new URLSearchParams(pairs)}` : '';
}

export function storefrontScopeState(scope: ScopeLike, extra: ServerRecord = {}): ServerRecord {
  const { principalId, hostUserId, disableSellerFallback } = storefrontScopeParams(scope);
  return {
    ...(principalId && { principalId, authorId: principalId }),
    ...(hostUserId && { hostUserId, storefrontHostUserId: hostUserId }),
    ...(disableSellerFallback && { disableSellerFallback: true }),
    ...extra,
  };
}
