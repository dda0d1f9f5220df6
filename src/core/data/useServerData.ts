import { useQuery } from '@tanstack/react-query';
import { useCallback, useId } from 'react';
import { type ApiError, failureMessage } from '#core/api/types.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { serverDataCache } from './serverDataCache.ts';

export type ServerData<T> = { reload: () => void } & (
  | { status: 'loading'; data: undefined; message: '' }
  | { status: 'failed'; data: undefined; message: string; error: ApiError }
  /** `message` tells why the last reload failed; the data are those from before it. */
  | { status: 'ready'; data: T; message: string; isReloading: boolean }
);

interface ServerDataOptions {
  /** False holds the request back; the status stays "loading". */
  enabled?: boolean;
  /** Shown when the failure brings no words of its own. */
  failure?: string;
}

/**
 * What a screen reads from the server: loading, failed or ready, with a way to ask again. `inputs` are
 * the values that `load` depends on; an answer to earlier inputs, or to another user, is never shown.
 * Nothing is retried or refetched unasked. An empty answer is the screen's own case of "ready".
 */
export function useServerData<T>(
  inputs: readonly unknown[],
  load: (signal: AbortSignal) => Promise<T>,
  { enabled = true, failure }: ServerDataOptions = {},
): ServerData<T> {
  const screen = useId();
  const viewer = useAuthStore((session) => session.user?.id ?? session.token ?? null);
  const query = useQuery<T, ApiError>(
    {
      queryKey: [screen, viewer, ...inputs],
      queryFn: ({ signal }) => load(signal),
      enabled,
      retry: false,
      staleTime: Number.POSITIVE_INFINITY,
      gcTime: 0,
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
      networkMode: 'always',
    },
    serverDataCache,
  );
  const { refetch } = query;
  const reload = useCallback(() => void refetch(), [refetch]);

  const error = query.isFetching ? null : query.error;
  const message = error ? failureMessage(error, failure) : '';
  if (query.data !== undefined) {
    return { status: 'ready', data: query.data, message, isReloading: query.isFetching, reload };
  }
  if (error) return { status: 'failed', data: undefined, message, error, reload };
  return { status: 'loading', data: undefined, message: '', reload };
}
