import type { Context, Hono } from 'hono';
import { requirePublicListing } from '../../records/listings/listings.ts';
import {
  inboxOf,
  markRead,
  messagesFor,
  openPlatformThread,
  openThread,
  post,
  removeFromInbox,
  requireOwnThread,
  type Thread,
  type ThreadType,
} from '../../records/messages/threads.ts';
import { messageView, policyOf, threadView } from '../../records/messages/views.ts';
import { isPublicPerson, type Person, peopleOf } from '../../records/people/people.ts';
import { isSignedIn, requireUser } from '../../records/people/sessions.ts';
import { invalid, notFound, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import { STAND_IN_REPLIES } from '../../seed/messages/threads.ts';
import type { World } from '../../world.ts';

/**
 * The key type includes undefined so that a missing query value can be looked up directly; it
 * finds nothing and is refused.
 */
const CATEGORIES = new Map<string | undefined, ThreadType>([
  ['SYSTEM', 'PLATFORM_SUPPORT'],
  ['PRODUCT', 'PRODUCT_SUPPORT'],
  ['DIRECT', 'DIRECT'],
]);

/** Mostly nobody sits at the other end here, so a stand-in answers. Who is signed in answers for themselves. */
function answerInPlaceOfPartner(world: World, thread: Thread): void {
  const { partnerId, type, messages } = thread;
  if (partnerId !== null && isSignedIn(world, partnerId)) return;
  const replies = STAND_IN_REPLIES[type];
  // Picks the first reply whose text is not yet in the thread. With replies A, B and C, a thread
  // holding A gets B, and one holding all three gets C again. An empty list gives undefined, and
  // nothing is posted.
  const next = replies.find((text) => !messages.some(({ content }) => content === text)) ?? replies.at(-1);
  if (next) post(thread, partnerId, next);
}

export function addThreadRoutes(api: Hono, world: World) {
  const opened = (c: Context, thread: Thread, person: Person) =>
    reply(c, { thread: threadView(world, thread, person) });

  api.post('/support/threads/platform/open', (c) => {
    const person = requireUser(c, world);
    return opened(c, openPlatformThread(world, person.id), person);
  });

  api.post('/support/threads/product/open', async (c) => {
    const person = requireUser(c, world);
    const { id, name, supplierId } = requirePublicListing(world, textOf(await readBody(c), 'productId'));
    if (supplierId === person.id) throw invalid('productId', '这是你自己的物产，无需咨询');
    const subject = { openerId: person.id, partnerId: supplierId, product: { id, name } };
    return opened(c, openThread(world, { type: 'PRODUCT_SUPPORT', ...subject }), person);
  });

  api.post('/messages/threads/open', async (c) => {
    const person = requireUser(c, world);
    const other = peopleOf(world).get(textOf(await readBody(c), 'otherUserId'));
    if (!other || !isPublicPerson(other)) throw notFound('对方不存在');
    // Compares objects, not ids, so it relies on requireUser returning the same object that
    // peopleOf holds.
    if (other === person) throw invalid('otherUserId', '不能给自己发私信');
    return opened(c, openThread(world, { type: 'DIRECT', openerId: person.id, partnerId: other.id }), person);
  });

  api.get('/messages/threads', (c) => {
    const person = requireUser(c, world);
    return reply(
      c,
      inboxOf(world, person).map((thread) => threadView(world, thread, person)),
    );
  });

  api.get('/messages/threads/:id', (c) => {
    const person = requireUser(c, world);
    const thread = requireOwnThread(world, person, c.req.param('id'));
    // Marking comes before the views are built, so the reply shows the thread as already read by
    // this person.
    markRead(thread, person.id);
    const messages = messagesFor(thread, person.id).map((message) => messageView(world, message, person));
    return reply(c, { thread: threadView(world, thread, person), messages });
  });

  api.post('/messages/threads/:id/messages', async (c) => {
    const person = requireUser(c, world);
    const thread = requireOwnThread(world, person, c.req.param('id'));
    const content = requireText(await readBody(c), 'content', '消息不能为空');
    // Length counts UTF-16 units, so many emoji use two or more of the 1000.
    if (content.length > 1000) throw invalid('content', '一条消息最多 1000 字');
    const { canSendMessage, notice } = policyOf(world, thread, person);
    if (!canSendMessage) throw new Refusal(403, 'MESSAGE_NOT_ALLOWED', String(notice));
    const sent = {
      message: messageView(world, post(thread, person.id, content), person),
      messagingPolicy: policyOf(world, thread, person),
    };
    answerInPlaceOfPartner(world, thread);
    return reply(c, sent);
  });

  api.delete('/messages/threads/:id', (c) => {
    const person = requireUser(c, world);
    removeFromInbox(requireOwnThread(world, person, c.req.param('id')), person.id);
    return reply(c, null, '会话已移去');
  });

  api.delete('/messages/threads', (c) => {
    const person = requireUser(c, world);
    const type = CATEGORIES.get(c.req.query('category'));
    // Without a valid category nothing is removed, so a bare DELETE cannot empty the whole inbox.
    if (!type) throw invalid('category', '消息分类不正确');
    for (const thread of inboxOf(world, person)) if (thread.type === type) removeFromInbox(thread, person.id);
    return reply(c, null, '消息已清空');
  });
}
