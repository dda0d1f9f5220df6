import { notFound } from '../../replies.ts';
import { unclaimedRoute } from '../../seed/governance/unclaimed.ts';
import { unlistedRoute } from '../../seed/listings/pool.ts';
import { reviewedRoutes } from '../../seed/listings/reviewed.ts';
import { ROUTES, VOLUMES } from '../../seed/travel/routes.ts';
import { byId, part, type World } from '../../world.ts';
import { publicVersionOf, type Supplied } from '../listings/intake.ts';
import type { ListingStatus } from '../listings/listings.ts';
import { isPublicPerson, personOf } from '../people/people.ts';

export const SLOT_LABELS = {
  early: '早',
  morning: '上午',
  noon: '中午',
  afternoon: '下午',
  dusk: '傍晚',
  night: '夜章',
};

export type SlotKey = keyof typeof SLOT_LABELS;

export interface RouteDay {
  location: string;
  lead: string;
  /** The stay of this day's night. */
  habitatId?: string;
  /** Where the night is spent when that is no stay of the platform's. */
  lodging?: { name: string; summary: string; imageUrl: string };
  transport?: string;
  slots: Partial<Record<SlotKey, { title: string; detail: string; imageUrl?: string }>>;
}

export interface RoutePackage {
  code: string;
  name: string;
  displayTier: 'CUSTOM' | 'FREE';
  /** Yuan per person. */
  priceValue: number;
  /** What its supplier asks of that, where they have said so. */
  supplyCents?: number;
  serviceScope?: string;
  feeDetails?: string;
  noticeDetails?: string;
  bookingPolicy?: string;
}

export interface TravelRoute extends Supplied {
  id: string;
  status: ListingStatus;
  updatedAt: string;
  volumeKey: string;
  /** Who sells it and answers for it. */
  principalId: string;
  /** The company through which they do. */
  operatorName?: string;
  /** The creators whom travellers meet; it shows on their pages too. */
  companionIds: string[];
  /** A unit of the region directory. */
  territoryCode: string;
  placeLabel: string;
  ethnicityLabel: string;
  seasonLabel: string;
  /** Where and when its travellers gather. A supplier's form asks only for the region. */
  meetingPoint?: string;
  title: string;
  intro: string;
  slogan: string;
  tags: string[];
  /** The cover first. */
  pictures: string[];
  /** The one that is offered first, first. */
  packages: RoutePackage[];
  /**
   * Sunday is 0, January 1; without months, all are open. The places of a departure are shared by all packages; a
   * Saturday or Sunday costs the extra.
   */
  departures: { months?: number[]; weekdays: number[]; places: number; weekendExtra: number };
  days: RouteDay[];
  /** Without it, one fewer than the days. */
  nights?: number;
}

/** A theme that groups routes. */
export interface RouteVolume {
  id: string;
  title: string;
  regionLabel: string;
  subtitle: string;
  intro: string;
  spirit: string;
  call: string;
}

/** Whose routes are asked for; everybody's when nobody is named. */
export interface RouteScope {
  principalId?: string;
  hostUserId?: string;
}

export const routesOf = part(() => byId([...ROUTES, unlistedRoute(), ...reviewedRoutes(), unclaimedRoute()]));

export const volumesOf = part(() => byId(VOLUMES));

const involves = ({ principalId, companionIds }: TravelRoute, personId?: string) =>
  !personId || personId === principalId || companionIds.includes(personId);

export const publicRoutes = (world: World, { principalId, hostUserId }: RouteScope = {}) =>
  [...routesOf(world).values()]
    .map(publicVersionOf)
    .filter(
      (route) =>
        route.status === 'ACTIVE' &&
        isPublicPerson(personOf(world, route.principalId)) &&
        involves(route, principalId) &&
        involves(route, hostUserId),
    );

export function requirePublicRoute(world: World, id: string): TravelRoute {
  const route = publicRoutes(world).find((candidate) => candidate.id === id);
  if (!route) throw notFound('旅行线路不存在或已下架');
  return route;
}

/** The first one when no code is given. */
export function requirePackage({ packages }: TravelRoute, code?: string): RoutePackage {
  const offer = packages.find((candidate) => !code || candidate.code === code);
  if (!offer) throw notFound('档位不存在');
  return offer;
}

/** The stays of its nights, each once. */
export const stayIdsOf = ({ days }: TravelRoute) => [...new Set(days.flatMap(({ habitatId }) => habitatId ?? []))];
