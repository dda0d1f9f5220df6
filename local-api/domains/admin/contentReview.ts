import type { Hono } from 'hono';
import {
  approveWork,
  isReady,
  reclassifyWork,
  rejectWork,
  requireWaitingWork,
  retryPackaging,
  waitingWorks,
} from '../../records/works/review.ts';
import { readBody, reply, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

const KINDS = [
  ['videos', 'VIDEO'],
  ['image-stories', 'IMAGE_STORY'],
] as const;

/** Headquarters' decisions on the works that were handed in. */
export function addContentReviewRoutes(api: Hono, world: World) {
  for (const [segment, kind] of KINDS) {
    api.post(`/admin/${segment}/:id/approve`, (c) => {
      approveWork(requireWaitingWork(world, c.req.param('id'), kind));
      return reply(c, null, '内容已通过');
    });

    api.post(`/admin/${segment}/:id/reject`, async (c) => {
      const note = textOf(await readBody(c), 'adminNotes');
      rejectWork(requireWaitingWork(world, c.req.param('id'), kind), note || undefined);
      return reply(c, null, '内容已驳回');
    });
  }

  api.post('/admin/videos/approve-all-pending', (c) => {
    const videos = waitingWorks(world).filter(({ content }) => content.contentKind === 'VIDEO');
    const ready = videos.filter(isReady);
    for (const video of ready) approveWork(video);
    const left = videos.length - ready.length;
    const rest = left > 0 ? `，另有 ${left} 条尚未处理完成，仍在队列中` : '';
    return reply(c, { approvedCount: ready.length }, `已通过 ${ready.length} 条视频${rest}`);
  });

  api.patch('/admin/videos/:id/classification', async (c) => {
    const body = await readBody(c);
    reclassifyWork(requireWaitingWork(world, c.req.param('id'), 'VIDEO'), body);
    return reply(c, null);
  });

  api.post('/admin/videos/:id/render-retry', (c) => {
    retryPackaging(requireWaitingWork(world, c.req.param('id'), 'VIDEO'));
    return reply(c, null);
  });
}
