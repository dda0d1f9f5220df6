/*
 * Loads one volume by the key in the address and the seller's scope, then goes one of three ways.
 * If the first route with an id yields a path, the visitor is redirected there. Without a volume
 * in the answer, a status page stands for loading, failure or absence. Otherwise the volume's own
 * page is drawn from its pictures and cards. The redirect is tried before the volume is looked at,
 * so routes alone are enough for it. Both the redirect and an opened card hand the volume's key
 * and title on in the navigation state.
 */
import { Navigate, useLocation, useNavigate, useParams } from 'react-router';
import { Mosaic } from '#catalogue/travel/page/Mosaic.tsx';
import { TravelPage } from '#catalogue/travel/page/TravelPage.tsx';
import { TravelStatus } from '#catalogue/travel/page/TravelStatus.tsx';
import { buildRouteCard, type RouteCardModel } from '#catalogue/travel/route/routeCard.ts';
import { loadVolume } from '#catalogue/travel/route/routeListApi.ts';
import type { TravelRoute } from '#catalogue/travel/route/travelRoute.ts';
import { resolveRouteLink } from '#catalogue/travel/routePaths.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { buildReturnState, goBackToReturnTarget } from '#core/navigation.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import { storefrontScopeQuery, storefrontScopeState, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { RouteShelf, volumeMosaicImages } from './RouteShelf.tsx';

/** A link to a volume is one to its first route. Only a volume without any has a page of its own. */
export function TravelVolume() {
  const words = useI18n().copy.travelVolume;
  const navigate = useNavigate();
  const location = useLocation();
  const { volumeKey = '' } = useParams();
  const scope = useStorefrontScope();
  const scopeQuery = storefrontScopeQuery(scope);
  // The scope belongs in the key because the same volumeKey can hold routes for one seller and
  // none for another.
  const { status, data, message, reload } = useServerData([volumeKey, scopeQuery], () => loadVolume(volumeKey, scope), {
    failure: words.loadFailed,
  });
  const goBack = () => goBackToReturnTarget(navigate, location, GUEST_FEED_PATH);

  function pathOf(route: TravelRoute | undefined) {
    const link = resolveRouteLink(route);
    // A missing link is passed through as it is, so both callers test the result before they
    // navigate. Only a LEGACY_ROUTE link gets the scope as a query.
    return link && link.path + (link.kind === 'LEGACY_ROUTE' ? scopeQuery : '');
  }

  // Routes with a blank id are passed over. Just this one candidate is tried: if it yields no
  // path, the page below is drawn and lists the routes.
  const lead = data?.routes.find(({ id }) => cleanText(id));
  const leadPath = pathOf(lead);
  if (lead && leadPath) {
    const routeTitle = firstCleanText(lead.title, lead.fullTitle);
    const extra = { volumeKey, volumeTitle: data?.ownTitle, routeId: lead.id, routeTitle, routePreview: lead };
    // `replace` keeps this address out of the history; otherwise going back from the route would
    // land here and redirect forward again.
    return <Navigate to={leadPath} replace state={storefrontScopeState(scope, extra)} />;
  }

  if (!data?.volume) {
    return (
      <TravelPage className="travel-list">
        <TravelStatus
          title={words.eyebrow}
          onBack={goBack}
          isLoading={status === 'loading'}
          error={message}
          onRetry={reload}
          words={words}
        />
      </TravelPage>
    );
  }

  const { key, title, subtitle, intro } = data.volume;
  // Each card is a function, so it isn't built until something calls it. The volume's title goes
  // in with each route.
  const cards = data.routes.map((route) => () => buildRouteCard(route, title));

  // A card without a path does nothing when opened. With one, the current location is stored in
  // the state, so that the next page can return here.
  function open(card: RouteCardModel) {
    const path = pathOf(card);
    const extra = storefrontScopeState(scope, { volumeKey, volumeTitle: title, routePreview: card });
    if (path) navigate(path, { state: buildReturnState(location, extra) });
  }

  return (
    <TravelPage className="travel-list">
      <PageHeader title={title} subtitle={words.eyebrow} onBack={goBack} />
      <Mosaic images={volumeMosaicImages(data.volume, cards)} title={title} seed={key || title}>
        <p>{words.heroLabel}</p>
        <p className="paper-title">{title}</p>
        {subtitle && <p>{subtitle}</p>}
        <p className="travel-volume-intro">{intro}</p>
      </Mosaic>
      <RouteShelf
        words={words}
        cards={cards}
        emptyText={words.empty}
        ctaLabelOf={() => words.enterRoute}
        onOpen={open}
      />
    </TravelPage>
  );
}
