import { recordOf, recordsOf, type ServerRecord } from '#core/serverValues.ts';
import { readAdmin } from '#hq/kit/requests.ts';

export interface ReviewQueue {
  applications: ServerRecord[];
  videos: ServerRecord[];
}

function readQueue(data: unknown): ReviewQueue {
  const { applications, videos } = recordOf(data);
  return { applications: recordsOf(applications), videos: recordsOf(videos) };
}

export const loadReviewQueue = (signal: AbortSignal) => readAdmin('/admin/review-queue', readQueue, { signal });
