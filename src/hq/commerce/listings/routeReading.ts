/*
 * Condenses a travel route into plain titles and lines: one block for each itinerary day, and one
 * for each package with its price and terms. Days and policies are both worked out from the same
 * package map, so that map has to be built first.
 */
import { buildItineraryDays, nodeText } from '#catalogue/travel/route/itinerary.ts';
import { buildPackageMap, buildPackagePolicies } from '#catalogue/travel/route/routePackages.ts';
import type { TravelRoute } from '#catalogue/travel/route/travelRoute.ts';
import { formatPlainYuan } from '#core/money.ts';
import { dotted } from '#core/texts.ts';

/** What travellers will read of a route below its head, and what they agree to when they book it. */
export function readRoutePage(route: TravelRoute) {
  const skus = buildPackageMap(route);
  // Terms are fetched by package code and are undefined where none are held under it, so whoever
  // draws them must allow for that.
  const policies = buildPackagePolicies(route, skus);
  return {
    days: buildItineraryDays(route, skus).map(({ day, location, subtitle, nodes }) => ({
      title: dotted(day, location, subtitle),
      lines: nodes.map((node) => dotted(node.time, node.title, nodeText(node, 'DEFAULT', 'A', 'B'))),
    })),
    packages: [...skus.values()].map(({ code, name, priceValue, serviceScope }) => ({
      title: dotted(name, priceValue > 0 ? formatPlainYuan(priceValue) : '价格未填写', serviceScope),
      terms: policies.get(code),
    })),
  };
}

export type RouteReading = ReturnType<typeof readRoutePage>;
