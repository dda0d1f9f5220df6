/*
 * Asks the server for a route or its schedule and reads the answers into the models of this
 * folder. `loadRoute` and `peekRoute` share path, options and reader, so a cached answer gives the
 * same model as a fresh one.
 */
import { address, addressOrNull } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import type { Month } from '#core/calendarDay.ts';
import { type StorefrontScope, storefrontScopeParams } from '#records/storefront/storefrontScope.ts';
import { type RoutePayload, readRoutePayload } from './routePayload.ts';
import { readRouteSchedule } from './routeSchedule.ts';

/**
 * Used by both load and peek: if their parameters differed, the peek would ask for another entry
 * than the load had made.
 */
const optionsOf = (scope: Partial<StorefrontScope>) => ({ params: storefrontScopeParams(scope) });

export async function loadRoute(id: string, scope: Partial<StorefrontScope> = {}): Promise<RoutePayload> {
  return dataOf(apiClient.get(address`/travel-routes/${id}`, optionsOf(scope)), readRoutePayload);
}

/** What `loadRoute` would answer from the cache, without waiting. */
export function peekRoute(id: string, scope: StorefrontScope): RoutePayload | undefined {
  // An id that gives no address ends as undefined here, like an entry that isn't cached.
  const path = addressOrNull(() => address`/travel-routes/${id}`);
  const cached = path && apiClient.peekGetCache(path, optionsOf(scope));
  return cached ? readRoutePayload(cached.data) : undefined;
}

export interface ScheduleWindow {
  /** The first one. */
  month: Month;
  windowMonths?: number;
}

interface ScheduleQuestion extends ScheduleWindow {
  /** Empty leaves the choice to the server. */
  packageCode: string;
}

export async function loadSchedule(id: string, scope: StorefrontScope, question: ScheduleQuestion) {
  // The question is spread after the scope and so wins on a shared name; an empty package code
  // goes out as null.
  const params = { ...storefrontScopeParams(scope), ...question, packageCode: question.packageCode || null };
  // The answer carries the code it was asked with, so a caller can tell which question it belongs
  // to; empty means that the server chose.
  return dataOf(apiClient.get(address`/travel-routes/${id}/schedule`, { params }), (data) => ({
    ...readRouteSchedule(data),
    askedCode: question.packageCode,
  }));
}
