/*
 * Turns stored threads and messages into what one viewer gets to see, and decides whether that
 * viewer may write. The same thread looks different from each side, so the viewer decides the
 * counterpart, the visible messages, the unread count and the messaging policy. Both views
 * describe a person through the same small party view, in which a null id stands for the platform.
 */
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { isPublicPerson, type Person, personOf } from '../people/people.ts';
import { hasBlocked } from '../social/blocks.ts';
import { followedBy } from '../social/follows.ts';
import { type Message, messagesFor, otherSideOf, type Thread } from './threads.ts';

function partyView(world: World, id: string | null): Fields {
  if (id === null) return { nickname: 'QuenloTavrin 客服', avatar: '/assets/quenlo-logo.png' };
  const { nickname, avatar, locationLabel } = personOf(world, id).profile;
  return { id, nickname, avatar, locationLabel };
}

/** What this person may send now. A stranger has one direct message, until it is answered or they follow each other. */
export function policyOf(world: World, thread: Thread, viewer: Person): Fields & { canSendMessage: boolean } {
  const otherId = otherSideOf(thread, viewer.id);
  const other = otherId === null ? null : personOf(world, otherId);
  if (other && !isPublicPerson(other)) return { canSendMessage: false, notice: '对方的账号已停用，无法再收到消息。' };
  // Service threads return here, before blocks and follows are looked at, so neither can cut off a
  // consultation.
  if (!other || thread.type !== 'DIRECT') {
    return { canSendMessage: true, isServiceThread: true, serviceType: thread.type, isSystemExempt: !other };
  }
  if (hasBlocked(world, other, viewer.id)) return { canSendMessage: false, notice: '暂时无法给对方发私信。' };
  // The lists are searched by object identity, so they must hold the very objects that personOf
  // returns, not copies.
  if (followedBy(world, viewer).includes(other) && followedBy(world, other).includes(viewer)) {
    return { canSendMessage: true, isMutualFollow: true };
  }
  if (thread.messages.some(({ senderId }) => senderId === other.id)) {
    return { canSendMessage: true, isReplyUnlocked: true };
  }
  // Counts the whole thread, including what the viewer removed from the inbox, so removing it
  // doesn't earn a second opening message.
  return thread.messages.length === 0
    ? { canSendMessage: true, notice: '对方回复之前，你只能发一条私信。' }
    : { canSendMessage: false, notice: '私信已送达，对方回复后就可以继续聊。' };
}

export function threadView(world: World, thread: Thread, viewer: Person): Fields {
  const { id, type, product, messages, read } = thread;
  const last = messagesFor(thread, viewer.id).at(-1);
  // The read figure is a count that serves as an index: with 5 messages and 3 read, only the last
  // two are looked at, less the viewer's own.
  const unreadCount = messages.slice(read[viewer.id] ?? 0).filter(({ senderId }) => senderId !== viewer.id).length;
  return {
    id,
    threadType: type,
    counterpart: partyView(world, otherSideOf(thread, viewer.id)),
    ...(type === 'PLATFORM_SUPPORT' && {
      contextScope: 'SYSTEM_NOTICES',
      displayTitle: '平台通知与客服',
      subtitle: '订单、支付与售后',
      channelLabel: '官方服务通道',
    }),
    ...(product && { subtitle: product.name, channelLabel: `咨询 · ${product.name}` }),
    lastMessage: last && { content: last.content },
    lastMessageAt: last?.createdAt,
    unreadCount,
    ...(unreadCount > 99 && { unreadLabel: '99+' }),
    messagingPolicy: policyOf(world, thread, viewer),
  };
}

export const messageView = (world: World, message: Message, viewer: Person): Fields => ({
  ...message,
  isMine: message.senderId === viewer.id,
  sender: partyView(world, message.senderId),
});
