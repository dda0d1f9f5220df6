import type { ServerRecord } from '#core/serverValues.ts';
import { type QueuedApplication, readQueuedApplication } from '#hq/admin/applications/queuedApplication.ts';
import { asList, asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';
import { type QueuedContent, readQueuedContent } from './queuedContent.ts';

export interface ReviewQueue {
  applications: QueuedApplication[];
  /** Picture stories too. */
  videos: QueuedContent[];
}

function readQueue({ applications, videos }: ServerRecord): ReviewQueue {
  return {
    applications: asList(readQueuedApplication)(applications ?? null),
    videos: asList(readQueuedContent)(videos ?? null),
  };
}

export const loadReviewQueue = (signal: AbortSignal) =>
  readAdmin('/admin/review-queue', asRecordOrEmpty(readQueue), { signal });

export const pendingBadgeCount = ({ applications, videos }: ReviewQueue) => applications.length + videos.length;
