import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf, textOf } from '#core/serverValues.ts';

/** The platform's support, the seller of a product, or a person. */
export type ThreadPartner = 'platform' | { productId: string; sellerId: string | null } | { otherUserId: string };

export const conversationPath = (threadId: string) => address`/guest/messages/${threadId}`;

function request(partner: ThreadPartner) {
  if (partner === 'platform') return apiClient.post('/support/threads/platform/open');
  return apiClient.post('productId' in partner ? '/support/threads/product/open' : '/messages/threads/open', partner);
}

/** The id of the conversation, a new one or the one that exists. */
export function openThread(partner: ThreadPartner): Promise<string> {
  return dataOf(request(partner), (data) => {
    const id = textOf(recordOf(recordOf(data).thread).id).trim();
    if (!id) throw new TypeError('Unreadable answer: the thread has no id.');
    return id;
  });
}
