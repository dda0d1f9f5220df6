import type { ReturnTarget } from '#core/navigation.ts';
import { recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';

/** A work's id travels to another page under `from`, and back to the feed under `restore`. */
export const WORK_ORIGINS = {
  theater: { from: 'fromTheater', restore: 'restoreTheater' },
  story: { from: 'fromStory', restore: 'restoreStory' },
  reel: { from: 'fromReel', restore: 'restoreReel' },
} as const;

export type WorkOrigin = keyof typeof WORK_ORIGINS;

const FEED_HOME = '/guest/feed?mobile=1&intro=done';
const FEED_PAGE = /^\/guest\/feed([?#]|$)/;
const RECORD_PAGE = /^\/(profile|creators|stories|story|guest\/content|guest\/story)\/[^/?#]+([?#]|$)/;

function returnPath(returnTo: string): string {
  if (!FEED_PAGE.test(returnTo) && !RECORD_PAGE.test(returnTo)) return FEED_HOME;
  // Pages of the web site are opened as their counterparts in the app.
  return returnTo.replace(/^\/creators\//, '/profile/').replace(/^\/(stories|story)\//, '/guest/content/');
}

/** The state that lets the feed open the work again that a page was reached from; of several, the first in `order`. */
export function restoreStateOf(navigationState: unknown, order: readonly WorkOrigin[]): ServerRecord | undefined {
  const given = recordOf(navigationState);
  const origin = order.map((name) => WORK_ORIGINS[name]).find(({ from }) => given[from]);
  return origin && { [origin.restore]: given[origin.from] };
}

/** Where "back" leads without a page below, from the navigation state of a page; `restores` lets the feed open the work again. */
export function resolveReturnTarget(navigationState: unknown, restores = false): ReturnTarget {
  const given = recordOf(navigationState);
  const path = returnPath(textOf(given.returnTo));
  const restored = restores && FEED_PAGE.test(path) && restoreStateOf(given, ['theater', 'story', 'reel']);
  return { path, state: { ...recordOf(given.returnState), ...restored } };
}
