/*
 * Answers the public travel pages: home, route lists, single routes with schedule and pictures,
 * and themed volumes. Handlers resolve the route or volume first, then pass it to the view
 * builders. The request's query goes into the listing of routes, so one filter decides both what a
 * volume shows and whether it appears at home.
 */
import type { Context, Hono } from 'hono';
import { addMonths, daysOfMonth, isDay, monthOf, todayInChina } from '#core/calendarDay.ts';
import { countsFor } from '../../records/orders/orders.ts';
import { visitor } from '../../records/people/sessions.ts';
import { departureOn } from '../../records/travel/departures.ts';
import { publicRoutes, requirePackage, requirePublicRoute, volumesOf } from '../../records/travel/routes.ts';
import {
  galleryOf,
  packageView,
  routePageView,
  routeView,
  schedulePreview,
  volumeView,
} from '../../records/travel/views.ts';
import { invalid, notFound, reply } from '../../replies.ts';
import type { World } from '../../world.ts';

function askedMonths(c: Context): string[] {
  // Defaults apply only to an absent parameter; an empty windowMonths turns into 0 and is refused
  // below.
  const { month = monthOf(todayInChina()), windowMonths = '1' } = c.req.query();
  const length = Number(windowMonths);
  // With a first day added, the day check can judge the month: 2026-13 becomes 2026-13-01 and
  // fails.
  if (!isDay(`${month}-01`)) throw invalid('month', '月份不正确');
  if (!Number.isInteger(length) || length < 1 || length > 12) throw invalid('windowMonths', '查询月数不正确');
  // The asked month comes first: 2026-11 with a window of 3 gives 2026-11, 2026-12 and 2027-01.
  return Array.from({ length }, (_, index) => addMonths(month, index));
}

export function addTravelRoutes(api: Hono, world: World) {
  const routesIn = (c: Context, volumeKey: string) =>
    publicRoutes(world, c.req.query()).filter((route) => route.volumeKey === volumeKey);

  function askedVolume(c: Context) {
    const volume = volumesOf(world).get(c.req.param('key') ?? '');
    if (!volume) throw notFound('主题不存在');
    // Routes are matched by the volume's id, not by the key in the address.
    return { volume, routes: routesIn(c, volume.id) };
  }

  api.get('/travel-home', (c) => {
    const volumes = [...volumesOf(world).values()].filter(({ id }) => routesIn(c, id).length > 0);
    // Set only when a single volume is left; with none or several the intro falls back to the
    // general text, which has no quote.
    const [only] = volumes.length === 1 ? volumes : [];
    const regionIntro = only
      ? {
          regionLabel: only.regionLabel,
          routeListTitle: only.title,
          summary: `精神属性：${only.spirit}`,
          quote: only.call,
        }
      : { regionLabel: '山野', routeListTitle: '去他们的家乡', summary: '精神属性：不慌不忙' };
    return reply(c, { themes: volumes.map((volume) => volumeView(volume, routesIn(c, volume.id))), regionIntro });
  });

  api.get('/travel-routes', (c) => {
    // Only the exact value "1" switches this on; "true" does not.
    const lite = c.req.query('lite') === '1';
    const routes = publicRoutes(world, c.req.query()).map((route) => routeView(world, route, { lite }));
    return reply(c, routes);
  });

  api.get('/travel-routes/:id', (c) => reply(c, routePageView(world, requirePublicRoute(world, c.req.param('id')))));

  api.get('/travel-routes/:id/schedule', (c) => {
    const route = requirePublicRoute(world, c.req.param('id'));
    const offer = requirePackage(route, c.req.query('packageCode'));
    const isCounted = countsFor(route.id, visitor(c, world));
    // Works out a departure for each day of each month, so a window of 12 means about 365 of them
    // in one request.
    const months = askedMonths(c).map((month) => ({
      month,
      calendar: daysOfMonth(month).map((date) => departureOn(world, route, offer, date, isCounted)),
    }));
    // The spread repeats the first month and its calendar at the top level, beside the full list.
    // That entry exists because askedMonths refuses a length below 1.
    return reply(c, {
      route: { id: route.id, title: route.title },
      package: packageView(offer),
      packages: route.packages.map(packageView),
      ...months[0],
      months,
      preview: schedulePreview(world, route, offer, isCounted),
    });
  });

  api.get('/travel-routes/:id/gallery', (c) => {
    const route = requirePublicRoute(world, c.req.param('id'));
    return reply(c, { route: { id: route.id, title: route.title, intro: route.intro }, images: galleryOf(route) });
  });

  api.get('/travel-volumes/:key', (c) => {
    const { volume, routes } = askedVolume(c);
    return reply(c, { volume: volumeView(volume, routes), routes: routes.map((route) => routeView(world, route)) });
  });

  api.get('/travel-volumes/:key/gallery', (c) => {
    const { volume, routes } = askedVolume(c);
    // A route gives its first picture or nothing: flatMap removes the empty array, so there may be
    // fewer images than routes.
    return reply(c, {
      volume: volumeView(volume, routes),
      images: routes.flatMap((route) => galleryOf(route)[0] ?? []),
    });
  });
}
