import { randomUUID } from 'node:crypto';
import { notFound } from '../../replies.ts';
import { seedThreads } from '../../seed/messages/threads.ts';
import { byId, part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';

export type ThreadType = 'PLATFORM_SUPPORT' | 'PRODUCT_SUPPORT' | 'DIRECT';

export interface Message {
  id: string;
  /** Null: the platform. */
  senderId: string | null;
  content: string;
  createdAt: string;
}

export interface Thread {
  id: string;
  type: ThreadType;
  openerId: string;
  /** Null: the platform. */
  partnerId: string | null;
  /** What a consultation is about, under the name that it had then. */
  product?: { id: string; name: string };
  /** Oldest first. */
  messages: Message[];
  /** By person: how many messages they have read. */
  read: Record<string, number>;
  /** By person: how many there were when they removed it from their inbox. The other side keeps them. */
  removed: Record<string, number>;
}

type Subject = Pick<Thread, 'type' | 'openerId' | 'partnerId' | 'product'>;

const threadsOf = part(() => byId(seedThreads()));

const isMember = ({ openerId, partnerId }: Subject, id: string | null) => id === openerId || id === partnerId;

export const otherSideOf = ({ openerId, partnerId }: Thread, id: string) => (id === openerId ? partnerId : openerId);

/** The thread of these two on this subject, a new one or the one that exists. */
export function openThread(world: World, subject: Subject): Thread {
  const threads = threadsOf(world);
  const thread = [...threads.values()].find(
    (known) =>
      known.type === subject.type &&
      known.product?.id === subject.product?.id &&
      isMember(known, subject.openerId) &&
      isMember(known, subject.partnerId),
  ) ?? { ...subject, id: `thread-${randomUUID()}`, messages: [], read: {}, removed: {} };
  threads.set(thread.id, thread);
  return thread;
}

export const openPlatformThread = (world: World, personId: string) =>
  openThread(world, { type: 'PLATFORM_SUPPORT', openerId: personId, partnerId: null });

export function post(thread: Thread, senderId: string | null, content: string): Message {
  const message = { id: `message-${randomUUID()}`, senderId, content, createdAt: new Date().toISOString() };
  thread.messages.push(message);
  return message;
}

/** The platform tells somebody what has become of an order, an application or their account. */
export const postNotice = (world: World, personId: string, content: string) =>
  post(openPlatformThread(world, personId), null, content);

/** A question about a product, asked somewhere else than in the conversation itself. */
export function postConsultation(
  world: World,
  about: { askerId: string; sellerId: string; product: { id: string; name: string } },
  content: string,
): Message {
  const { askerId, sellerId, product } = about;
  return post(
    openThread(world, { type: 'PRODUCT_SUPPORT', openerId: askerId, partnerId: sellerId, product }),
    askerId,
    content,
  );
}

export const messagesFor = ({ messages, removed }: Thread, id: string) => messages.slice(removed[id] ?? 0);

export function markRead(thread: Thread, id: string): void {
  thread.read[id] = thread.messages.length;
}

export function removeFromInbox(thread: Thread, id: string): void {
  markRead(thread, id);
  thread.removed[id] = thread.messages.length;
}

/** For an account that is deleted: the other side keeps the thread, without this person's words. */
export function forgetMessages(world: World, { id }: Person): void {
  for (const thread of threadsOf(world).values()) {
    if (!isMember(thread, id)) continue;
    if (thread.partnerId === null) threadsOf(world).delete(thread.id);
    for (const message of thread.messages) if (message.senderId === id) message.content = '这条消息已随账号注销删除。';
  }
}

/** The latest first. A thread that is still empty shows only to who opened it; a removed one returns with a message. */
export function inboxOf(world: World, { id }: Person): Thread[] {
  const lastAt = ({ messages }: Thread) => messages.at(-1)?.createdAt ?? new Date().toISOString();
  return [...threadsOf(world).values()]
    .filter((thread) => isMember(thread, id))
    .filter((thread) => messagesFor(thread, id).length > 0 || (thread.openerId === id && !(id in thread.removed)))
    .sort((a, b) => lastAt(b).localeCompare(lastAt(a)));
}

/** Somebody else's thread doesn't exist. */
export function requireOwnThread(world: World, { id }: Person, threadId: string): Thread {
  const thread = threadsOf(world).get(threadId);
  if (!thread || !isMember(thread, id)) throw notFound('会话不存在');
  return thread;
}
