/*
 * Gives a route's pages their shared navigation: the id and scope from the address, the route's
 * base path, and ways to open a subpage and return from it. openPage stores the current location
 * in the state, and goBack on the opened page uses it, or else a fallback.
 */
import { useLocation, useNavigate, useParams } from 'react-router';
import { routePath } from '#catalogue/travel/routePaths.ts';
import { addressOrNull } from '#core/address.ts';
import { buildReturnState, goBackToReturnTarget } from '#core/navigation.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import { withOwner } from '#core/session/ownState.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { storefrontScopeQuery, storefrontScopeState, useStorefrontScope } from '#records/storefront/storefrontScope.ts';

/** The route that the address names, and the ways between its pages. The seller's scope goes along. */
export function useRouteLinks(officialWebMode = false) {
  const { id = '' } = useParams();
  const navigate = useNavigate();
  const location = useLocation();
  const scope = useStorefrontScope();
  const scopeQuery = storefrontScopeQuery(scope);
  // An id that makes no valid address leads to the home path instead of breaking the render. The
  // path carries no query, so that a page name can still be added to it.
  const path = addressOrNull(() => routePath(id, officialWebMode)) ?? resolveHomePath();
  return {
    id,
    scope,
    scopeQuery,
    path,
    openPage(page: 'gallery' | 'schedule' | 'booking', extra?: ServerRecord) {
      // Only handed-over data is marked with its owner; without `extra` the state holds just the
      // scope and the way back.
      const state = buildReturnState(location, storefrontScopeState(scope, extra && withOwner(extra)));
      navigate(`${path}/${page}${scopeQuery}`, { state });
    },
    /** From a page that `openPage` opened. */
    goBack: (fallback = path + scopeQuery) => goBackToReturnTarget(navigate, location, fallback),
  };
}
