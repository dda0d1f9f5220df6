/*
 * Tells what still ties a person to the platform and closes the account once nothing does.
 * closeAccount asks obligationsOf for its counts: while a role is active or a count is above zero
 * it only marks the account as pending, otherwise it drops the person's data. finalizeDeletion
 * runs it again later for a pending account.
 */
import type { World } from '../../world.ts';
import { forgetApplications } from '../applications/applications.ts';
import { forgetMessages } from '../messages/threads.ts';
import { isRunning } from '../orders/afterSales.ts';
import { currentOrders, type OrderStatus, type OrderType } from '../orders/orders.ts';
import { forgetConsultations } from '../published/consultations.ts';
import { forgetFavorites } from '../social/favorites.ts';
import type { Person } from './people.ts';
import { activeRolesOf } from './roles.ts';
import { endSessions } from './sessions.ts';

const OPEN: OrderStatus[] = ['PENDING_PAY', 'TO_SHIP', 'SHIPPING'];

/** What a person has bought or sold and what isn't over yet. */
export function obligationsOf(world: World, { id }: Person) {
  const orders = currentOrders(world).filter(({ buyerId, sellerId }) => buyerId === id || sellerId === id);
  const open = orders.filter(({ status }) => OPEN.includes(status));
  const count = (type: OrderType) => open.filter(({ orderType }) => orderType === type).length;
  // Travel bookings are taken out of the total so that no order counts twice: five open orders
  // with one habitat and one route booking give 3, 1 and 1. After-sales are sought in orders of
  // every status, since one can still run on an order that is no longer open.
  return {
    activeOrders: open.length - count('TRAVEL_HABITAT') - count('TRAVEL_ROUTE'),
    activeAfterSales: orders.flatMap(({ afterSales }) => afterSales).filter(isRunning).length,
    activeTravelBookings: count('TRAVEL_HABITAT'),
    activeRouteBookings: count('TRAVEL_ROUTE'),
  };
}

/** Nobody signs in or is seen any more. The record itself stays, emptied, as orders name it. */
export function closeAccount(world: World, person: Person): void {
  endSessions(world, person);
  // The sessions are gone by now, so a person left pending is signed out as well.
  if (activeRolesOf(person).length > 0 || Object.values(obligationsOf(world, person)).some(Boolean)) {
    person.accountStatus = 'DELETION_PENDING';
    return;
  }
  forgetMessages(world, person);
  forgetConsultations(world, person.id);
  forgetFavorites(world, person);
  forgetApplications(world, person);
  Object.assign(person, {
    accountStatus: 'DELETED',
    phone: undefined,
    identity: undefined,
    isRealNameVerified: false,
    profile: { nickname: '已注销用户' },
    settings: {},
  } satisfies Partial<Person>);
}
