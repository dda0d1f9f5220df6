import { dayInChina, isDay } from '#core/calendarDay.ts';
import { recordsOf } from '#core/serverValues.ts';
import { dotted, joinTexts } from '#core/texts.ts';
import { isFields, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { personOf } from '../people/people.ts';
import { productsOf, publishedVersionOf } from '../published/products.ts';
import { staysOf } from '../stays/stays.ts';
import { routesOf } from '../travel/routes.ts';
import type { Order } from './orders.ts';

/** The seller, and the host who receives the guests when a principal has sold the stay. */
export const receiversOf = (world: World, { sellerId, productId }: Order) => [
  ...new Set([sellerId, staysOf(world).get(productId)?.hostId ?? sellerId]),
];

const linesOf = (...lines: string[]) => joinTexts(lines, '\n');

const labelled = (label: string, text: string) => text && `${label}：${text}`;

const nicknameOf = (world: World, id: string) => personOf(world, id).profile.nickname;

/** Where and when its guests, travellers or visitors are expected, for those who have paid; empty for goods. */
export function arrivalOf(world: World, { orderType, productId, metadata }: Order): string {
  const stay = staysOf(world).get(productId);
  if (stay) {
    const { locationLabel, villageName, arrivalNote, checkInTime } = stay.facts;
    return linesOf(
      `地点：${dotted(locationLabel, villageName)}`,
      arrivalNote,
      `入住时间：${checkInTime}`,
      `接待人：${nicknameOf(world, stay.hostId)}`,
    );
  }
  const route = routesOf(world).get(productId);
  if (route) {
    const { meetingPoint = dotted(route.placeLabel, route.days[0]?.location), principalId } = route;
    return linesOf(`集合地点：${meetingPoint}`, `联系人：${nicknameOf(world, principalId)}`);
  }
  const product = orderType.startsWith('PHASE1_') && productsOf(world).get(productId);
  const { facts = {}, sessions = [] } = (product && publishedVersionOf(product)) || {};
  const fact = (name: string) => textOf(facts, name);
  if (orderType === 'PHASE1_HABITAT_STAY') {
    return linesOf(
      labelled('地点', fact('detailedAddress')),
      fact('navigation'),
      fact('arrivalNote'),
      labelled('入住时间', fact('checkInTime')),
    );
  }
  if (orderType === 'PHASE1_TRAVEL_DOMESTIC') {
    const [firstDay = {}] = recordsOf(facts.itinerary);
    return linesOf(labelled('出发地', fact('departurePlace')), labelled('第一天', textOf(firstDay, 'summary')));
  }
  // Only a show has a venue. One that was played since the last publication stands in the order alone.
  const bought = isFields(metadata?.snapshot) ? recordsOf(metadata.snapshot.sessions) : [];
  const { venueName = '', venueAddress = '' } =
    [...sessions, ...bought].find(({ id }) => id === metadata?.sessionId) ?? {};
  return labelled('地点', dotted(String(venueName), String(venueAddress)));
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
