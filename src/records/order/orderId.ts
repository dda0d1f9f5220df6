import { recordOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';

/** By itself, so that an order form doesn't bring the reader of whole orders along. */
export function orderIdOf(record: unknown): string {
  const { id, orderId } = recordOf(record);
  return firstCleanText(id, orderId);
}

/** What people call it. The id stands in for a missing number. */
export const orderNoOf = (record: unknown): string => firstCleanText(recordOf(record).orderNo, orderIdOf(record));
