/*
 * Lets people list, edit and delete the works that are theirs, whether as author or as the one who
 * handed them in. What counts as one's own is decided by findOwnWork and ownWorksOf, and an
 * administrator may also delete works of others. Depending on who deletes, the platform's log, the
 * makers or the author hear of it.
 */
import type { Context, Hono } from 'hono';
import { postNotice } from '../../records/messages/threads.ts';
import { logGovernance } from '../../records/people/governanceLog.ts';
import { hasRole } from '../../records/people/roles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { possibleAuthors, tellMakers } from '../../records/works/submitters.ts';
import { ownWorkView } from '../../records/works/views.ts';
import { findOwnWork, ownWorksOf, reviseWork, type Work, worksOf } from '../../records/works/works.ts';
import { invalid, notFound, Refusal, readBody, reply, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addOwnWorkRoutes(api: Hono, world: World) {
  function requireOwnWork(c: Context): Work {
    const work = findOwnWork(world, requireUser(c, world), c.req.param('id') ?? '');
    if (!work) throw notFound('作品不存在，或不属于当前账号');
    return work;
  }

  api.get('/content/user/:id', (c) => {
    const person = requireUser(c, world);
    const id = c.req.param('id');
    // The id may be one's own or that of an author one may hand in for. With one's own id the
    // filter below lets all of one's works through; with another, just those by that author.
    if (!possibleAuthors(world, person).some((author) => author.id === id)) {
      throw new Refusal(403, 'FORBIDDEN', '只能查看自己的作品');
    }
    // One's own come with what one has handed in for others; of somebody else's, only the latter are told.
    const works = ownWorksOf(world, person)
      .filter(({ authorId }) => [person.id, authorId].includes(id))
      .sort((a, b) => b.createdAt.localeCompare(a.createdAt));
    return reply(
      c,
      works.map((work) => ownWorkView(world, work)),
    );
  });

  api.patch('/content/:id', async (c) => {
    const work = requireOwnWork(c);
    const body = await readBody(c);
    if (work.content.contentKind !== 'VIDEO') throw invalid('id', '图文请在图文编辑器里修改');
    // An empty or missing text keeps the present value, so a field can be replaced but not cleared
    // this way.
    const title = textOf(body, 'title') || work.content.title;
    const caption = textOf(body, 'desc') || work.content.caption;
    const locationLabel = textOf(body, 'location') || work.locationLabel;
    const { id, status } = reviseWork(work, { content: { ...work.content, title, caption }, locationLabel });
    return reply(c, { id, title, caption, locationLabel, status, reviewNote: null });
  });

  api.on('DELETE', ['/videos/:id', '/content/:id'], (c) => {
    const operator = requireUser(c, world);
    // An administrator gets the work directly from all works. For everybody else, and for an id
    // that isn't there, requireOwnWork decides and throws if nothing is found.
    const work = (hasRole(operator, 'ADMIN') && worksOf(world).get(c.req.param('id') ?? '')) || requireOwnWork(c);
    // An administrator who deletes a work of their own is treated like any owner, with no entry in
    // the governance log.
    if (!findOwnWork(world, operator, work.id)) {
      const reason = `删除「${work.content.title}」`;
      logGovernance(world, { personId: work.authorId, operatorId: operator.id, actionType: 'DELETE_VIDEO', reason });
      tellMakers(world, work, '已被平台删除。');
    } else if (work.authorId !== operator.id) {
      // Reached when the one who handed the work in deletes it. Authors who delete their own work
      // cause no notice.
      const { nickname } = operator.profile;
      postNotice(world, work.authorId, `主理人“${nickname}”删除了你的作品「${work.content.title}」。`);
    }
    // Deleted last, because the check for ownership above still has to find the work in the world.
    worksOf(world).delete(work.id);
    return reply(c, null, '作品已删除');
  });
}
