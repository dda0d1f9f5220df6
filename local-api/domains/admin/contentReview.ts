/*
 * Carries out headquarters' decisions on submitted works, with the same approve and reject routes
 * for videos and image stories. A single decision passes through `workToDecide`, which finds the
 * waiting work of the right kind and reports to the audit before the change is made. Approvals and
 * rejections are told to the makers; a new classification or a packaging retry is not.
 */
import type { Context, Hono } from 'hono';
import {
  approveWork,
  isReady,
  reclassifyWork,
  rejectWork,
  requireWaitingWork,
  retryPackaging,
  waitingWorks,
} from '../../records/works/review.ts';
import { tellMakers } from '../../records/works/submitters.ts';
import type { Work } from '../../records/works/works.ts';
import { readBody, reply, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

const KINDS = [
  ['videos', 'VIDEO'],
  ['image-stories', 'IMAGE_STORY'],
] as const;

/** Headquarters' decisions on the works that were handed in. */
export function addContentReviewRoutes(api: Hono, world: World) {
  function workToDecide(c: Context, kind: Work['content']['contentKind'], deed: string): Work {
    const work = requireWaitingWork(world, c.req.param('id') ?? '', kind);
    audit(c, { summary: `${deed}：${work.content.title}`, domainType: kind });
    return work;
  }

  // Shared by the single and the bulk approval, so makers get the same notice either way. The work
  // is approved first, and no notice goes out if that throws.
  function approve(work: Work) {
    approveWork(work);
    tellMakers(world, work, '已通过审核，现在公开可见。');
  }

  for (const [segment, kind] of KINDS) {
    api.post(`/admin/${segment}/:id/approve`, (c) => {
      approve(workToDecide(c, kind, '内容审核通过'));
      return reply(c, null, '内容已通过');
    });

    api.post(`/admin/${segment}/:id/reject`, async (c) => {
      const note = textOf(await readBody(c), 'adminNotes');
      const work = workToDecide(c, kind, '内容审核驳回');
      // A reason is optional here. A blank one is stored as undefined, and the notice then ends
      // without a colon and an empty reason.
      rejectWork(work, note || undefined);
      tellMakers(world, work, note ? `未通过审核：${note}` : '未通过审核。');
      return reply(c, null, '内容已驳回');
    });
  }

  api.post('/admin/videos/approve-all-pending', (c) => {
    const videos = waitingWorks(world).filter(({ content }) => content.contentKind === 'VIDEO');
    // Videos that are not ready are left waiting rather than failing the request. With five
    // waiting and three ready, `approvedCount` is 3 and the message adds that two remain in the
    // queue.
    const ready = videos.filter(isReady);
    for (const video of ready) approve(video);
    // One audit call covers the whole batch, where single approvals make one for each work.
    audit(c, { summary: `批量通过 ${ready.length} 条待审视频`, domainType: 'VIDEO', domainRefId: '' });
    const left = videos.length - ready.length;
    const rest = left > 0 ? `，另有 ${left} 条尚未处理完成，仍在队列中` : '';
    return reply(c, { approvedCount: ready.length }, `已通过 ${ready.length} 条视频${rest}`);
  });

  api.patch('/admin/videos/:id/classification', async (c) => {
    const body = await readBody(c);
    reclassifyWork(workToDecide(c, 'VIDEO', '修正视频分类'), body);
    return reply(c, null);
  });

  api.post('/admin/videos/:id/render-retry', (c) => {
    retryPackaging(workToDecide(c, 'VIDEO', '重试风格化包装'));
    return reply(c, null);
  });
}
