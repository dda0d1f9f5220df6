import { recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';

export interface ReturnTarget {
  path: string;
  state: ServerRecord;
}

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

/** Where "back" leads from the navigation state of a page; `restores` lets the feed open the work again. */
export function resolveReturnTarget(navigationState: unknown, restores = false): ReturnTarget {
  const given = recordOf(navigationState);
  const path = returnPath(textOf(given.returnTo));
  const origin = restores && FEED_PAGE.test(path) && Object.values(WORK_ORIGINS).find(({ from }) => given[from]);
  return { path, state: { ...recordOf(given.returnState), ...(origin && { [origin.restore]: given[origin.from] }) } };
}
