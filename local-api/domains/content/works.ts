/*
 * Serves single works with their comments and lets users add them to or remove them from their
 * collection. Reading goes through readableWork, which tries the visitor's own works before the
 * public ones. Collecting goes through requireWork alone, so it accepts public works only, and
 * answers with the state after the change.
 */
import type { Context, Hono } from 'hono';
import type { Person } from '../../records/people/people.ts';
import { requireUser, visitor } from '../../records/people/sessions.ts';
import { toggleFavorite } from '../../records/social/favorites.ts';
import { commentViews } from '../../records/works/comments.ts';
import { collectionState, workView } from '../../records/works/views.ts';
import { findOwnWork, publicWorks, type Work } from '../../records/works/works.ts';
import { notFound, readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addWorkRoutes(api: Hono, world: World) {
  function requireWork(id: string, kind: Work['content']['contentKind']): Work {
    const work = publicWorks(world).find((candidate) => candidate.id === id);
    // An unknown id and a work of another kind get the same answer, so a story's id does not open
    // under /videos.
    if (work?.content.contentKind !== kind) throw notFound('内容不存在或已下线');
    return work;
  }

  function toggleCollection(person: Person, work: Work) {
    // The favourite is stored under the work's contentKind, so VIDEO and IMAGE_STORY entries stay
    // apart even if two ids were equal.
    toggleFavorite(world, person, { targetType: work.content.contentKind, targetId: work.id });
    return collectionState(world, work, person);
  }

  /** Its author also reads a work that waits or was rejected. */
  function readableWork(c: Context, kind: Work['content']['contentKind']): Work {
    const id = c.req.param('id') ?? '';
    const own = findOwnWork(world, visitor(c, world), id);
    // An own work of another kind is not returned but goes on to requireWork, which tests the kind
    // again.
    return own?.content.contentKind === kind ? own : requireWork(id, kind);
  }

  api.get('/videos/:id', (c) => {
    const work = readableWork(c, 'VIDEO');
    return reply(c, { video: workView(world, work, visitor(c, world)), comments: commentViews(world, work.id) });
  });

  api.get('/image-stories/:id', (c) => {
    const work = readableWork(c, 'IMAGE_STORY');
    return reply(c, { story: workView(world, work, visitor(c, world)), comments: commentViews(world, work.id) });
  });

  api.post('/social/collections/toggle', async (c) => {
    const person = requireUser(c, world);
    const videoId = requireText(await readBody(c), 'videoId', '缺少作品');
    return reply(c, toggleCollection(person, requireWork(videoId, 'VIDEO')));
  });

  api.post('/image-stories/:id/collections/toggle', (c) => {
    const person = requireUser(c, world);
    return reply(c, toggleCollection(person, requireWork(c.req.param('id'), 'IMAGE_STORY')));
  });
}
