import { isDay } from '#core/calendarDay.ts';
import type { World } from '../../world.ts';
import { capabilitiesOf } from '../trade/configuration.ts';
import type { Order } from './orders.ts';

/** Until when a service that its buyer has confirmed is observed. A dispute about it begins that time anew. */
export function observedUntil(world: World, { metadata, settlement, receivedAt = '' }: Order): number {
  const days = capabilitiesOf(world).policies.settlementObservationDays ?? 7;
  const lastDay = metadata?.endDate;
  const end = isDay(lastDay) ? Date.parse(`${lastDay}T12:00:00+08:00`) : 0;
  const since = settlement?.status === 'FROZEN' ? settlement.updatedAt : receivedAt;
  return Math.max(end, Date.parse(since) || 0) + days * 86_400_000;
}
