/*
 * Gives threads, messages and sending policies one shape on the client and turns untyped server
 * answers into it. readThread and readMessage build a full object even from an answer with gaps,
 * while readParty and readPolicy give null for what is no record, so that "none sent" stays
 * distinct from "sent but empty". The functions at the end work on these shapes alone and settle
 * category, bar and title.
 */
import { countOf, isRecord, recordOf, textOf } from '#core/serverValues.ts';
import { personNameOf } from '#records/person/personName.ts';

export type ThreadCategory = 'SYSTEM' | 'PRODUCT' | 'DIRECT';

/** Somebody who writes in a thread. */
export interface Party {
  id: string;
  /** Empty when the server names none. */
  name: string;
  avatar: string;
  locationLabel: string;
}

/** What this user may send in a thread now. The server decides it; the client only shows and obeys. */
export interface MessagingPolicy {
  /** Null where the server doesn't say, which forbids nothing. */
  canSendMessage: boolean | null;
  isSystemExempt: boolean;
  isMutualFollow: boolean;
  isReplyUnlocked: boolean;
  isServiceThread: boolean;
  serviceType: string;
  notice: string;
  /**
   * Kept as the server's own text: writerOf uses it to choose the side on which a message stands.
   */
  mirrorMode: string;
}

export interface MessageThread {
  id: string;
  threadType: string;
  contextScope: string;
  counterpart: Party | null;
  displayTitle: string;
  subtitle: string;
  channelLabel: string;
  /**
   * The text alone, although the server nests it in a message record.
   */
  lastMessage: string;
  /**
   * Unparsed and possibly empty; formatThreadTime gives an empty text for what it can't read.
   */
  lastMessageAt: string;
  unreadCount: number;
  unreadLabel: string;
  messagingPolicy: MessagingPolicy | null;
}

export interface ThreadMessage {
  id: string;
  content: string;
  createdAt: string;
  isMine: boolean;
  senderId: string;
  sender: Party | null;
}

export function readParty(sent: unknown): Party | null {
  if (!isRecord(sent)) return null;
  return {
    id: textOf(sent.id),
    name: personNameOf(sent),
    avatar: textOf(sent.avatar),
    locationLabel: textOf(sent.locationLabel),
  };
}

export function readPolicy(sent: unknown): MessagingPolicy | null {
  if (!isRecord(sent)) return null;
  // Only a real boolean counts for canSendMessage; a string or a number becomes null. The other
  // flags are simply false when absent.
  return {
    canSendMessage: typeof sent.canSendMessage === 'boolean' ? sent.canSendMessage : null,
    isSystemExempt: Boolean(sent.isSystemExempt),
    isMutualFollow: Boolean(sent.isMutualFollow),
    isReplyUnlocked: Boolean(sent.isReplyUnlocked),
    isServiceThread: Boolean(sent.isServiceThread),
    serviceType: textOf(sent.serviceType),
    notice: textOf(sent.notice),
    mirrorMode: textOf(sent.mirrorMode),
  };
}

/**
 * Doesn't fail on an absent thread. A caller for whom that is an error has to check first, as
 * loadConversation does.
 */
export function readThread(sent: unknown): MessageThread {
  const thread = recordOf(sent);
  return {
    id: textOf(thread.id),
    threadType: textOf(thread.threadType),
    contextScope: textOf(thread.contextScope),
    counterpart: readParty(thread.counterpart),
    displayTitle: textOf(thread.displayTitle),
    subtitle: textOf(thread.subtitle),
    channelLabel: textOf(thread.channelLabel),
    lastMessage: textOf(recordOf(thread.lastMessage).content),
    lastMessageAt: textOf(thread.lastMessageAt),
    unreadCount: countOf(thread.unreadCount),
    unreadLabel: textOf(thread.unreadLabel),
    messagingPolicy: readPolicy(thread.messagingPolicy),
  };
}

export function readMessage(sent: unknown): ThreadMessage {
  const message = recordOf(sent);
  return {
    id: textOf(message.id),
    content: textOf(message.content),
    createdAt: textOf(message.createdAt),
    isMine: Boolean(message.isMine),
    senderId: textOf(message.senderId),
    sender: readParty(message.sender),
  };
}

/**
 * DIRECT is also the fallback: a thread with an empty type is filed there, yet isDirect denies it.
 */
export function threadCategory({ threadType }: MessageThread): ThreadCategory {
  if (threadType === 'PLATFORM_SUPPORT') return 'SYSTEM';
  return threadType === 'PRODUCT_SUPPORT' ? 'PRODUCT' : 'DIRECT';
}

/** Stricter than its category, which also takes threads of an unknown type. */
export const isDirect = ({ threadType }: MessageThread) => threadType === 'DIRECT';

/**
 * Compares with false itself, so neither a null policy nor a null canSendMessage bars anyone.
 */
export const isBarred = (policy: MessagingPolicy | null) => policy?.canSendMessage === false;

/**
 * Uses || because the readers give an empty string for absent text, at which ?? would stop.
 */
export const threadTitle = ({ displayTitle, counterpart }: MessageThread, fallback: string) =>
  displayTitle || counterpart?.name || fallback;
