/*
 * Loads the travel home, the route list and one volume, each within a storefront scope that goes
 * along as query parameters. Each loader hands `dataOf` a callback that shapes the answer. Volumes
 * become models here, while routes stay raw records.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, listOf, recordOf, requireList, requireRecord } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { type StorefrontScope, storefrontScopeParams } from '#records/storefront/storefrontScope.ts';
import { buildVolume, readGalleryPreview } from './routeVolume.ts';
import type { TravelRoute } from './travelRoute.ts';

/** What the travel home says about its region; all empty when it says nothing. */
export type RegionIntro = ReturnType<typeof readRegionIntro>;

export function readRegionIntro(sent: unknown) {
  const intro = recordOf(sent);
  // The hero image keeps the first place in `pictures` even when blank: no hero and two gallery
  // pictures give three entries, the first an empty string.
  return {
    routeListTitle: cleanText(intro.routeListTitle),
    region: cleanText(intro.regionLabel) || cleanText(intro.title),
    summary: cleanText(intro.summary),
    quote: cleanText(intro.quote),
    pictures: [cleanText(intro.heroImage), ...readGalleryPreview(intro.galleryPreview).map(({ url }) => url)],
  };
}

export function loadTravelHome(scope: StorefrontScope) {
  return dataOf(apiClient.get('/travel-home', { params: { ...storefrontScopeParams(scope), lite: 1 } }), (data) => {
    const { themes, regionIntro } = requireRecord(data);
    // A theme that isn't a record still yields a volume, made of fallbacks.
    return { themes: listOf(themes).map(buildVolume), regionIntro: readRegionIntro(regionIntro) };
  });
}

/** `lite` leaves out what no card shows. */
export function loadRoutes(scope: StorefrontScope, { lite = false } = {}): Promise<TravelRoute[]> {
  const params = { ...storefrontScopeParams(scope), lite: lite ? 1 : null };
  // Entries that aren't records are dropped, so the result can be shorter than the list sent.
  return dataOf(apiClient.get('/travel-routes', { params }), (data) => requireList(data).filter(isRecord));
}

export async function loadVolume(key: string, scope: StorefrontScope) {
  return dataOf(apiClient.get(address`/travel-volumes/${key}`, { params: storefrontScopeParams(scope) }), (data) => {
    const { volume, routes } = requireRecord(data);
    // `ownTitle` stays empty when the server sent no title, whereas the volume's `title` then
    // holds the default, so a caller can tell the two apart.
    return {
      volume: isRecord(volume) ? buildVolume(volume) : null,
      ownTitle: cleanText(recordOf(volume).title),
      routes: listOf(routes).filter(isRecord),
    };
  });
}
