import { recordOf, type ServerRecord } from '#core/serverValues.ts';
import { useAuthStore } from './sessionStore.ts';

export const currentUserId = (): string => useAuthStore.getState().user?.id ?? '';

/**
 * The history keeps what one page hands to the next, also for whoever signs in later. So what somebody has chosen or
 * typed names them there…
 */
export const withOwner = (handed: ServerRecord): ServerRecord => ({ ...handed, ownerId: currentUserId() });

/** …and anybody else finds nothing. */
export function ownState(state: unknown, readerId = currentUserId()): ServerRecord {
  const handed = recordOf(state);
  return handed.ownerId === undefined || handed.ownerId === readerId ? handed : {};
}
