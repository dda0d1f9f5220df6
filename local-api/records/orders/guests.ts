import { dotted } from '#core/texts.ts';
import { textOf } from '../../replies.ts';
import type { Order } from './orders.ts';

/** Who comes, when, and what they have asked for, in the words of whoever receives them. */
export function guestsOf({ recipient, metadata = {}, spec, quantity }: Order): string {
  const people = quantity > 1 ? `${spec} × ${quantity}` : spec;
  const nights = `${textOf(metadata, 'startDate')} 至 ${textOf(metadata, 'endDate')}`;
  const remark = recipient?.specialRequests && `备注：${recipient.specialRequests}`;
  return dotted(`${recipient?.name} ${recipient?.phone}`, nights, people, remark);
}
