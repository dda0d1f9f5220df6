import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf, recordsOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';

/** The platform's support, the seller of a product, or a person. */
export type ThreadPartner = 'platform' | { productId: string; sellerId: string | null } | { otherUserId: string };

export const conversationPath = (threadId: string) => address`/guest/messages/${threadId}`;

function request(partner: ThreadPartner) {
  if (partner === 'platform') return apiClient.post('/support/threads/platform/open');
  return apiClient.post('productId' in partner ? '/support/threads/product/open' : '/messages/threads/open', partner);
}

/** Whether one of the user's conversations, that about this product, ends with the question. A visitor has none. */
export async function isLastQuestion(productTitle: string, question: string): Promise<boolean> {
  const asked = question.trim();
  if (!asked || !useAuthStore.getState().token) return false;
  const threads = await dataOf(apiClient.get('/messages/threads'), recordsOf);
  return threads.some(
    ({ subtitle, lastMessage }) => subtitle === productTitle && textOf(recordOf(lastMessage).content).trim() === asked,
  );
}

/** The id of the conversation, a new one or the one that exists. */
export function openThread(partner: ThreadPartner): Promise<string> {
  return dataOf(request(partner), (data) => {
    const id = textOf(recordOf(recordOf(data).thread).id).trim();
    if (!id) throw new TypeError('Unreadable answer: the thread has no id.');
    return id;
  });
}
