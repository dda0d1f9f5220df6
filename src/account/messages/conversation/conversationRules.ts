/*
 * Decides, from a thread's policy and parties, what the empty reply field says and how each
 * message is placed and signed. Both rules are pure functions, so equal input gives equal output.
 */
import {
  isBarred,
  type MessageThread,
  type MessagingPolicy,
  type Party,
  type ThreadMessage,
} from '#account/messages/thread.ts';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';

/**
 * The order counts: a barred thread gets the waiting text even if it is a service thread.
 */
export function placeholderOf(policy: MessagingPolicy | null, copy: CopyCatalogue['conversation']): string {
  if (isBarred(policy)) return copy.waitingPlaceholder;
  if (policy?.isServiceThread) {
    return policy.serviceType === 'PLATFORM_SUPPORT' ? copy.servicePlatformPlaceholder : copy.serviceProductPlaceholder;
  }
  // One of the three is enough for the open text.
  const isOpen = policy?.isMutualFollow || policy?.isSystemExempt || policy?.isReplyUnlocked;
  return isOpen ? copy.openPlaceholder : copy.firstMessageOnly;
}

export interface Scene {
  thread: MessageThread;
  policy: MessagingPolicy | null;
  me: Party | null;
}

/** Who wrote a message, and where it stands. */
export function writerOf({ isMine, sender, senderId }: ThreadMessage, { thread, policy, me }: Scene) {
  const { counterpart, displayTitle } = thread;
  const person = isMine ? me : (sender ?? counterpart);
  // A seller who reads along sees all who answer for them on their own side.
  const isMirror = policy?.mirrorMode === 'SELLER_PRODUCT_READONLY';
  // An empty sender id never counts as a match, even if the counterpart's id were empty too.
  const isFromCounterpart = senderId !== '' && senderId === counterpart?.id;
  // In a mirrored thread a colleague's message stands right although `isMine` is false, and the
  // counterpart's stands left.
  return {
    side: isMine || (isMirror && !isFromCounterpart) ? 'right' : 'left',
    name: person?.name || (isMine ? '我' : displayTitle || '对方'),
    avatar: person?.avatar ?? '',
  };
}
