import { dayInChina, isDay } from '#core/calendarDay.ts';
import { dotted, joinTexts } from '#core/texts.ts';
import { textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { personOf } from '../people/people.ts';
import { productsOf, publishedVersionOf } from '../published/products.ts';
import { staysOf } from '../stays/stays.ts';
import type { Order } from './orders.ts';

/** The seller, and the host who receives the guests when a principal has sold the stay. */
export const receiversOf = (world: World, { sellerId, productId }: Order) => [
  ...new Set([sellerId, staysOf(world).get(productId)?.hostId ?? sellerId]),
];

const linesOf = (...lines: string[]) => joinTexts(lines, '\n');

/** Where a stay is and how one gets there, for guests who have paid; empty for any other order. */
export function arrivalOf(world: World, { orderType, productId }: Order): string {
  const stay = staysOf(world).get(productId);
  if (stay) {
    const { locationLabel, villageName, arrivalNote, checkInTime } = stay.facts;
    const host = personOf(world, stay.hostId).profile.nickname;
    return linesOf(
      `地点：${dotted(locationLabel, villageName)}`,
      arrivalNote,
      `入住时间：${checkInTime}`,
      `接待人：${host}`,
    );
  }
  const product = orderType === 'PHASE1_HABITAT_STAY' && productsOf(world).get(productId);
  const facts = (product && publishedVersionOf(product)?.facts) || {};
  const text = (name: string, label = '') => textOf(facts, name) && label + textOf(facts, name);
  return linesOf(
    text('detailedAddress', '地点：'),
    text('navigation'),
    text('arrivalNote'),
    text('checkInTime', '入住时间：'),
  );
}

/** Who comes, when, and what they have asked for, in the words of whoever receives them. */
export function guestsOf(order: Order): string {
  const { recipient, spec, quantity } = order;
  const people = quantity > 1 ? `${spec} × ${quantity}` : spec;
  const remark = recipient?.specialRequests && `备注：${recipient.specialRequests}`;
  return dotted(`${recipient?.name} ${recipient?.phone}`, daysOf(order), people, remark);
}

/** Who was moved to another session has its days. */
function daysOf({ metadata = {}, rescheduled }: Order): string {
  const { rescheduledStartAt: start = '', rescheduledEndAt: end = start } = rescheduled ?? {};
  const [from, until] = isDay(metadata.startDate)
    ? [metadata.startDate, textOf(metadata, 'endDate')]
    : [dayInChina(start), dayInChina(end)];
  return from === until ? from : `${from} 至 ${until}`;
}
