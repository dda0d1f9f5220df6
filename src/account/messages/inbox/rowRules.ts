/*
 * Holds the rules of an inbox row that need no rendering: its status line and the meaning of a
 * swipe.
 */
import { isDirect, type MessageThread, type MessagingPolicy } from '#account/messages/thread.ts';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';

type PolicyLabels = CopyCatalogue['messages']['policy'];

/**
 * The first rule that holds wins, so an exempt thread reads as a system channel even between
 * mutual followers.
 */
function threadPolicyLabel(policy: MessagingPolicy | null, labels: PolicyLabels): string {
  if (!policy) return '';
  if (policy.isSystemExempt) return labels.systemChannel;
  if (policy.isMutualFollow) return labels.mutualFollow;
  if (policy.isReplyUnlocked) return labels.replyUnlocked;
  return policy.canSendMessage ? labels.firstMessageOnly : labels.waitingReply;
}

export function threadStatusLine(thread: MessageThread, labels: PolicyLabels): string {
  // A thread with an empty type isn't taken for a channel and shows its policy.
  const isChannel = thread.threadType !== '' && !isDirect(thread);
  return (isChannel && thread.channelLabel) || threadPolicyLabel(thread.messagingPolicy, labels);
}

/** What a finger's way over a row does to its delete button. */
export function swipeOf(dx: number, dy: number): 'uncover' | 'cover' | null {
  // Mostly vertical movement is scrolling: 50 left and 60 down does nothing.
  if (Math.abs(dy) > Math.abs(dx)) return null;
  // Exactly 42 to the left isn't enough yet, nor is exactly 32 to the right.
  if (dx < -42) return 'uncover';
  return dx > 32 ? 'cover' : null;
}
