import { recordOf } from '#core/serverValues.ts';
import { type QueuedApplication, readQueuedApplication } from '#hq/admin/applications/queuedApplication.ts';
import { asList, asRecord, readAdmin } from '#hq/kit/requests.ts';
import { type QueuedContent, readQueuedContent } from './queuedContent.ts';

export interface ReviewQueue {
  applications: QueuedApplication[];
  /** Picture stories too. */
  videos: QueuedContent[];
}

function readQueue(data: unknown): ReviewQueue {
  const { applications, videos } = asRecord(recordOf)(data) ?? {};
  return {
    applications: asList(readQueuedApplication)(applications ?? null),
    videos: asList(readQueuedContent)(videos ?? null),
  };
}

export const loadReviewQueue = (signal: AbortSignal) => readAdmin('/admin/review-queue', readQueue, { signal });

export const pendingBadgeCount = ({ applications, videos }: ReviewQueue) => applications.length + videos.length;
