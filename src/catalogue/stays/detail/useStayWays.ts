import { useLocation, useNavigate } from 'react-router';
import { habitatGalleryPath } from '#catalogue/stays/stayPaths.ts';
import { useHandedText } from '#catalogue/stays/useHandedText.ts';
import { routePath } from '#catalogue/travel/routePaths.ts';
import { addressOrNull } from '#core/address.ts';
import { buildReturnState, goBackToReturnTarget, stepBackToOpener } from '#core/navigation.ts';
import type { ServerRecord } from '#core/serverValues.ts';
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
  const routeAddress = addressOrNull(() => routePath(routeId) + scopeQuery) ?? GUEST_FEED_PATH;

  return {
    routeId,
    routeTitle,
    goBack: () => goBackToReturnTarget(navigate, location, routeAddress),
    leaveNight: () => stepBackToOpener(navigate, location, routeAddress),
    returnToRoute: () => navigate(routeAddress, { state: storefrontScopeState(scope, { routeId, routeTitle }) }),
    openGallery: (section?: 'host' | 'landscape') =>
      navigate(habitatGalleryPath(id) + storefrontScopeQuery(scope, { section }), {
        state: storefrontScopeState(scope),
      }),
    /** Opens a page whose back button leads here. */
    visit: (path: string, state: ServerRecord) =>
      navigate(path + scopeQuery, { state: buildReturnState(location, storefrontScopeState(scope, state)) }),
  };
}
