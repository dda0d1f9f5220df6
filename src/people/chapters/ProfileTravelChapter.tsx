/*
 * Feeds a travel presentation with a seller's routes and stays, keeps the choice between the two
 * views, and opens the page behind a card. The scope becomes a query string that goes into both
 * reads, decides whether they are enabled, and ends the addresses opened from here. Both card
 * handlers work out an address first and then go through `open`, which puts the way back and the
 * scope into the navigation state. The first route's village feeds the region label, so that label
 * can change once routes arrive.
 */
import { type ComponentType, type Ref, useRef } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { type Habitat, HOST_HABITAT } from '#catalogue/stays/habitat/habitat.ts';
import { loadHabitats } from '#catalogue/stays/habitat/habitatApi.ts';
import type { HabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';
import { habitatPath } from '#catalogue/stays/stayPaths.ts';
import type { RouteCardModel } from '#catalogue/travel/route/routeCard.ts';
import { loadRoutes } from '#catalogue/travel/route/routeListApi.ts';
import type { TravelRoute } from '#catalogue/travel/route/travelRoute.ts';
import { resolveRouteLink } from '#catalogue/travel/routePaths.ts';
import { addressOrNull } from '#core/address.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { pathInsideClient } from '#core/navigation.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { useEntryChoice } from '#core/useEntryChoice.ts';
import { tourRegionLabel, tourRegionTitle } from '#people/person/placeLabels.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import {
  type StorefrontScope,
  storefrontScopeQuery,
  storefrontScopeState,
} from '#records/storefront/storefrontScope.ts';
import { returnToChapter } from './chapters.ts';
import { useScrollAnchor } from './useScrollAnchor.ts';

export type TravelView = 'routes' | 'habitats';

export interface TravelProps {
  officialWebMode: boolean;
  authorName: string;
  regionLabel: string;
  regionTitle: string;
  routes: readonly TravelRoute[];
  habitats: readonly Habitat[];
  travelView: TravelView;
  /** For the switch between the two views. */
  navRef: Ref<HTMLDivElement>;
  onSelectView: (view: TravelView) => void;
  isLoading: boolean;
  isHabitatLoading: boolean;
  error: string;
  habitatError: string;
  onRetryRoutes: () => void;
  onRetryHabitats: () => void;
  onOpenRoute: (card: RouteCardModel) => void;
  onOpenHabitat: (card: HabitatCard) => void;
  noCommerceMode: boolean;
}

interface ProfileTravelChapterProps {
  presentation: ComponentType<TravelProps>;
  officialWebMode: boolean;
  scope: StorefrontScope;
  authorName: string;
  authorLocation: string;
  /** The routes that came with the page; without any they are asked for. */
  prefetchedTravelPage?: readonly TravelRoute[];
  /** The visitor has been put back where they were, which goes before the anchor. */
  isBackAtPlace: boolean;
}

const VIEW_ANCHOR = 'travelViewNav';

const TRAVEL_VIEWS: readonly TravelView[] = ['routes', 'habitats'];

/** The routes and stays of a storefront. Their pages are opened with its scope, so a booking stays with this seller. */
export function ProfileTravelChapter({
  presentation: Travel,
  officialWebMode,
  scope,
  authorName,
  authorLocation,
  prefetchedTravelPage = [],
  isBackAtPlace,
}: ProfileTravelChapterProps) {
  const location = useLocation();
  const navigate = useNavigate();
  const state = recordOf(location.state);
  const scopeQuery = storefrontScopeQuery(scope);

  // Without a seller the platform would answer with everybody's offers.
  const asksRoutes = scopeQuery !== '' && prefetchedTravelPage.length === 0;
  // Stays have no prefetched counterpart, so a seller is enough to ask for them.
  const asksStays = scopeQuery !== '';
  const sellerRoutes = useServerData([scopeQuery], () => loadRoutes(scope, { lite: true }), {
    enabled: asksRoutes,
    failure: '读取线路主链失败',
  });
  const stays = useServerData([scopeQuery], () => loadHabitats({ ...scope, sourceType: HOST_HABITAT }), {
    enabled: asksStays,
    failure: '读取民宿失败',
  });
  // An answer from the server wins even when it is an empty list, because `??` passes over null
  // and undefined only. Until then the prefetched routes stand in, or the empty default of that
  // prop.
  const routes = sellerRoutes.data ?? prefetchedTravelPage;
  // Without routes this is `recordOf(undefined)`, and the author's location is what remains to
  // name the region.
  const village = recordOf(routes[0]?.village);
  const regionLabel = tourRegionLabel(authorLocation, cleanText(village.location), cleanText(village.name));

  // Anything but the exact word 'habitats' in the returned state, a missing value included, means
  // routes.
  const viewLeft = recordOf(state.returnState).travelView === 'habitats' ? 'habitats' : 'routes';
  const [travelView, chooseView] = useEntryChoice('travelView', TRAVEL_VIEWS, viewLeft);
  const navRef = useRef<HTMLDivElement>(null);
  // The wish is the entry's key, which stays the same across renders and differs between history
  // entries, so one entry scrolls once. It is false when the state names another anchor or the
  // visitor is already back at their place.
  useScrollAnchor(navRef, state.scrollAnchor === VIEW_ANCHOR && !isBackAtPlace && location.key);
  // These fields go into the way back as extras. `chapterState` spreads extras last, so this
  // anchor replaces the chapter bar's, and a return aims at the switch between routes and stays.
  const atView = (view: TravelView) => ({ travelView: view, scrollAnchor: VIEW_ANCHOR });

  function open(address: string, handedOver: ServerRecord) {
    const wayBack = returnToChapter(location, 'tours', atView(travelView));
    // The scope's state is spread last and wins over the way back where both have a key.
    navigate(address, { state: { ...wayBack, ...storefrontScopeState(scope, handedOver) } });
  }

  function openTourRoute(card: RouteCardModel) {
    const link = resolveRouteLink(card, { officialWebMode });
    if (!link) return;
    // Without a seller `scopeQuery` is empty and the address is the bare path. The card's own
    // region goes before the label worked out for the whole chapter.
    open(link.path + scopeQuery, {
      routeId: card.id,
      routeTitle: card.title,
      regionLabel: card.region || regionLabel,
      routePreview: card,
    });
  }

  function openTourHabitat(card: HabitatCard) {
    // A published stay brings its own page.
    const path = pathInsideClient(card.detailPath) ?? addressOrNull(() => habitatPath(card.id.trim(), officialWebMode));
    // Reached without a path when the card's detail path gave none and none could be built from
    // its trimmed id; the click then has no effect.
    if (!path) return;
    // An empty `selectedStartDate` falls through to `nextAvailableDate`. With both empty, `date`
    // is `{}`, so neither the query nor the state gets a `selectedDate` key.
    const selectedDate = card.selectedStartDate || card.nextAvailableDate;
    const date = selectedDate ? { selectedDate } : {};
    // The query is built again rather than taken from `scopeQuery`, because here the date has to
    // stand in it beside the scope.
    open(path + storefrontScopeQuery(scope, date), { routeTitle: '民宿', ...date, habitatPreview: card });
  }

  return (
    <Travel
      officialWebMode={officialWebMode}
      authorName={authorName}
      regionLabel={regionLabel}
      regionTitle={tourRegionTitle(regionLabel) || regionLabel}
      routes={routes}
      habitats={stays.data ?? []}
      travelView={travelView}
      navRef={navRef}
      onSelectView={(view) => chooseView(view, { activeTab: 'tours', scrollAnchor: VIEW_ANCHOR })}
      isLoading={asksRoutes && sellerRoutes.status === 'loading'}
      isHabitatLoading={asksStays && stays.status === 'loading'}
      error={sellerRoutes.message}
      habitatError={stays.message}
      onRetryRoutes={sellerRoutes.reload}
      onRetryHabitats={stays.reload}
      onOpenRoute={openTourRoute}
      onOpenHabitat={openTourHabitat}
      noCommerceMode={isCommerceDisabled()}
    />
  );
}
