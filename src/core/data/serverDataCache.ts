import { QueryClient } from '@tanstack/react-query';

/**
 * The one cache of the run. The hooks name it themselves, where a provider around the frame would load the
 * library before the feed, which has no use for it.
 */
export const serverDataCache = new QueryClient();
