/*
 * Loads the review queue and reads its applications and its works, each with their own reader.
 */
import type { ServerRecord } from '#core/serverValues.ts';
import { readQueuedApplication } from '#hq/admin/applications/queuedApplication.ts';
import { asList, asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';
import { readQueuedContent } from './queuedContent.ts';

/**
 * A list that is undefined is handed on as null, so both cases take one path through asList.
 */
const readQueue = ({ applications, videos }: ServerRecord) => ({
  applications: asList(readQueuedApplication)(applications ?? null),
  /** Picture stories too. */
  videos: asList(readQueuedContent)(videos ?? null),
});

export type ReviewQueue = ReturnType<typeof readQueue>;

export const loadReviewQueue = (signal: AbortSignal) =>
  readAdmin('/admin/review-queue', asRecordOrEmpty(readQueue), { signal });

/**
 * Counts picture stories too, since they come among the videos.
 */
export const pendingBadgeCount = ({ applications, videos }: ReviewQueue) => applications.length + videos.length;
