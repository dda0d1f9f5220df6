/*
 * Builds the navigation out of a stay's page: back, to the route, to the gallery, and to pages
 * that should return here. The route's id and title are read from what was handed to this page.
 * The route's addresses serve both as the fallback for going back and as the targets of
 * returnToRoute.
 */
import { useLocation, useNavigate } from 'react-router';
import { habitatGalleryPath } from '#catalogue/stays/stayPaths.ts';
import { useHandedText } from '#catalogue/stays/useHandedText.ts';
import { routePaths } from '#catalogue/travel/routePaths.ts';
import { addressOrNull } from '#core/address.ts';
import { buildReturnState, goBackToReturnTarget, returnToPage } from '#core/navigation.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import { withOwner } from '#core/session/ownState.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import { storefrontScopeQuery, storefrontScopeState, useStorefrontScope } from '#records/storefront/storefrontScope.ts';

/** The ways out of a stay's page; each carries the seller's scope along. */
export function useStayWays(id: string) {
  const location = useLocation();
  const navigate = useNavigate();
  const scope = useStorefrontScope();
  const handed = useHandedText();
  const routeId = handed('routeId');
  const routeTitle = handed('routeTitle');
  const scopeQuery = storefrontScopeQuery(scope);
  // When addressOrNull gives null, the guest feed stands in as a list of one, so routeAddresses[0]
  // has a value either way.
  const routeAddresses = addressOrNull(() => routePaths(routeId, scopeQuery)) ?? ([GUEST_FEED_PATH] as const);

  return {
    routeId,
    routeTitle,
    goBack: () => goBackToReturnTarget(navigate, location, routeAddresses[0]),
    returnToRoute: () =>
      returnToPage(navigate, routeAddresses, { state: storefrontScopeState(scope, { routeId, routeTitle }) }),
    // The section has to go into the query, so this builds its own instead of using scopeQuery.
    // Unlike visit, it sends no return state.
    openGallery: (section?: 'host' | 'landscape') =>
      navigate(habitatGalleryPath(id) + storefrontScopeQuery(scope, { section }), {
        state: storefrontScopeState(scope),
      }),
    /** Opens a page whose back button leads here. */
    visit: (path: string, state: ServerRecord) =>
      navigate(path + scopeQuery, { state: buildReturnState(location, storefrontScopeState(scope, withOwner(state))) }),
  };
}
