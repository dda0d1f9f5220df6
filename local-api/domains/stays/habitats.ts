/*
 * Lists public stays and shows a single one, each with a calendar for the days asked for. Both
 * routes take the days from askedDays. The list narrows the stays by the filters given, then may
 * add what publishedStaysOf returns.
 */
import type { Context, Hono } from 'hono';
import { daysFrom, isDay, todayInChina } from '#core/calendarDay.ts';
import { peopleOf } from '../../records/people/people.ts';
import { visitor } from '../../records/people/sessions.ts';
import { publishedStaysOf } from '../../records/published/personPage.ts';
import { isHotel, publicStays, requirePublicStay, sellerIdOf } from '../../records/stays/stays.ts';
import { stayView } from '../../records/stays/views.ts';
import { requirePublicRoute, stayIdsOf } from '../../records/travel/routes.ts';
import { invalid, reply } from '../../replies.ts';
import type { World } from '../../world.ts';

const MOST_DAYS = 62;

function askedDays(c: Context): string[] {
  const { startDate = todayInChina(), days = '30' } = c.req.query();
  // Text that is no number becomes NaN, and an empty value becomes 0; both fail the check below.
  const count = Number(days);
  if (!isDay(startDate)) throw invalid('startDate', '起始日期不正确');
  if (!Number.isInteger(count) || count < 1 || count > MOST_DAYS) throw invalid('days', '查询天数不正确');
  return daysFrom(startDate, count);
}

export function addHabitatRoutes(api: Hono, world: World) {
  api.get('/habitats', (c) => {
    const { routeId, principalId, hostUserId, sourceType } = c.req.query();
    const days = askedDays(c);
    const ofRoute = routeId ? stayIdsOf(requirePublicRoute(world, routeId)) : null;
    // A filter that is absent lets each stay pass, and those given must all hold.
    const stays = publicStays(world).filter(
      (stay) =>
        (!ofRoute || ofRoute.includes(stay.id)) &&
        // A supplier's own stay is listed among the hosts'.
        (!sourceType || isHotel(stay) === (sourceType === 'LOCAL_HOTEL_SUPPLIER')) &&
        (!hostUserId || stay.hostId === hostUserId) &&
        (!principalId || sellerIdOf(stay) === principalId),
    );
    const seller = hostUserId || principalId;
    const person = seller ? peopleOf(world).get(seller) : undefined;
    // A seller id that belongs to nobody must not reach publishedStaysOf, where undefined would
    // look like a request without a seller. A route's list and the hotel suppliers' list leave
    // these entries out.
    const showsPublished = !ofRoute && sourceType !== 'LOCAL_HOTEL_SUPPLIER' && (person || !seller);
    return reply(c, [
      ...stays.map((stay) => stayView(world, stay, days, visitor(c, world))),
      ...(showsPublished ? publishedStaysOf(world, person) : []),
    ]);
  });

  api.get('/habitats/:id', (c) =>
    reply(c, stayView(world, requirePublicStay(world, c.req.param('id')), askedDays(c), visitor(c, world))),
  );
}
