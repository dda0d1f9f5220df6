/*
 * Makes the HTTP calls of the message screens and hands back the shapes of thread.ts in place of
 * raw answers. In each call dataOf gets the request and a function that reads its payload.
 * withMessage then joins what sendThreadMessage gave to a loaded conversation, without another
 * request.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, recordOf, requireList } from '#core/serverValues.ts';
import {
  type MessageThread,
  type MessagingPolicy,
  readMessage,
  readPolicy,
  readThread,
  type ThreadCategory,
  type ThreadMessage,
} from './thread.ts';

export const loadThreads = (signal?: AbortSignal): Promise<MessageThread[]> =>
  dataOf(apiClient.get('/messages/threads', { signal }), (data) => requireList(data).map(readThread));

export const removeThread = (id: string) => dataOf(apiClient.delete(address`/messages/threads/${id}`), () => true);

/**
 * Same path as the list itself, so the category is all that limits what is deleted.
 */
export const clearThreadCategory = (category: ThreadCategory) =>
  dataOf(apiClient.delete('/messages/threads', { params: { category } }), () => true);

export interface ThreadWithMessages {
  thread: MessageThread;
  messages: ThreadMessage[];
}

export const loadConversation = (id: string, signal?: AbortSignal): Promise<ThreadWithMessages> =>
  dataOf(apiClient.get(address`/messages/threads/${id}`, { signal }), (data) => {
    const { thread, messages } = recordOf(data);
    // Has to come before readThread, which would turn an absent thread into an empty one.
    if (!isRecord(thread)) throw new TypeError('Unreadable answer: the thread is missing.');
    return { thread: readThread(thread), messages: requireList(messages).map(readMessage) };
  });

interface SentMessage {
  message: ThreadMessage;
  policy: MessagingPolicy | null;
}

/**
 * Builds new objects and leaves the given conversation as it was. Without a new policy the old one
 * stays in force.
 */
export const withMessage = (
  { thread, messages }: ThreadWithMessages,
  { message, policy }: SentMessage,
): ThreadWithMessages => ({
  thread: { ...thread, messagingPolicy: policy ?? thread.messagingPolicy },
  messages: [...messages, message],
});

/** Gives the message as it was kept, and the policy that holds after it. */
export const sendThreadMessage = (id: string, content: string): Promise<SentMessage | null> =>
  dataOf(apiClient.post(address`/messages/threads/${id}/messages`, { content }), (data) => {
    const { message, messagingPolicy } = recordOf(data);
    // Null means that the answer held no message record, so there is nothing to give to
    // withMessage.
    return isRecord(message) ? { message: readMessage(message), policy: readPolicy(messagingPolicy) } : null;
  });
