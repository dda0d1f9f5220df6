/*
 * Draws the travel list: a theme's opening with its mosaic and texts, then a shelf of published
 * products followed by routes. The theme key and title come from the address or the navigation
 * state; load uses them to pick the theme and then fetches routes and products side by side. Cards
 * stay as builder functions until they are needed. Opening one resolves its link and navigates,
 * carrying the storefront scope along for anything but a published product.
 */
import { useMemo } from 'react';
import { Navigate, useLocation, useNavigate } from 'react-router';
import { loadPublishedProducts } from '#catalogue/published/product/catalogApi.ts';
import { Mosaic } from '#catalogue/travel/page/Mosaic.tsx';
import { TravelPage, type TravelScreenProps } from '#catalogue/travel/page/TravelPage.tsx';
import { TravelStatus } from '#catalogue/travel/page/TravelStatus.tsx';
import { buildRouteCard, type RouteCardModel } from '#catalogue/travel/route/routeCard.ts';
import { loadRoutes, loadTravelHome, type RegionIntro } from '#catalogue/travel/route/routeListApi.ts';
import type { VolumeModel } from '#catalogue/travel/route/routeVolume.ts';
import type { TravelRoute } from '#catalogue/travel/route/travelRoute.ts';
import { resolveRouteLink } from '#catalogue/travel/routePaths.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';
import { nativePlatformSurface, resolveHomePath } from '#platform/surface.ts';
import { ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { storefrontScopeQuery, storefrontScopeState, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { buildPublishedTravelCard } from './publishedTravelCard.ts';
import { type LateCards, RouteShelf, volumeMosaicImages } from './RouteShelf.tsx';
import { buildRouteListTitle, pickTheme, themeIntroParagraphs, travelRegionLabel } from './themeTexts.ts';

export const PublicTravelList = () => <TravelList officialWebMode />;

export function TravelList({ officialWebMode }: TravelScreenProps) {
  // Visits marked as orders leave before TravelHome mounts, so nothing is loaded for them. Using
  // replace keeps this address out of the history, so going back doesn't land on the redirect
  // again.
  if (recordOf(useLocation().state).isOrder) return <Navigate to={ORDERS_PATH} replace />;
  return (
    <TravelPage officialWebMode={officialWebMode} className="travel-list">
      <TravelHome officialWebMode={officialWebMode} />
    </TravelPage>
  );
}

function TravelHome({ officialWebMode }: TravelScreenProps) {
  const words = useI18n().copy.travelList;
  const navigate = useNavigate();
  const { search, state } = useLocation();
  const handed = recordOf(state);
  const scope = useStorefrontScope();
  // The address is tried before the navigation state, so a shared or reloaded address with a
  // volumeKey decides the theme by itself.
  const volumeKey = firstCleanText(new URLSearchParams(search).get('volumeKey'), handed.volumeKey);
  const themeTitle = firstCleanText(handed.themeTitle, handed.theme);

  async function load() {
    const { themes, regionIntro } = await loadTravelHome(scope);
    // Has to be settled before the requests below, because whether routes are loaded, and whether
    // a failure of the products matters, both depend on it.
    const theme = pickTheme(themes, volumeKey, themeTitle);
    const [routes, products] = await Promise.all([
      theme ? loadRoutes(scope) : [],
      loadPublishedProducts(officialWebMode ? 'WEB' : nativePlatformSurface(), 'TRAVEL_DOMESTIC').catch((error) => {
        // The routes are worth showing without them.
        if (theme) return [];
        // Without a theme no routes are loaded and the products are all there is to show, so their
        // failure becomes the failure of the whole load.
        throw error;
      }),
    ]);
    const published = products.map(({ productId, read }) => ({
      productId,
      // Reading and building wait until the card is drawn. The function is made once per load and
      // lives in the data, so ShelfCard's memo holds across renders.
      buildCard: () => buildPublishedTravelCard(read()),
    }));
    return { regionIntro, theme, routes, published };
  }
  // The values that load takes from this render. Anything new that load comes to depend on belongs
  // here too.
  const inputs = [storefrontScopeQuery(scope), volumeKey, themeTitle, officialWebMode];
  const { status, data, message, reload } = useServerData(inputs, load, { failure: words.loadFailed });

  // Before the data arrives there is no regionIntro, so the title rests on the handed theme title
  // or the general one. It may change once the load is done.
  const title = buildRouteListTitle(data?.regionIntro, themeTitle || words.routeSectionTitle);
  // Memoised so that the builders keep their identity between renders, which ShelfCard relies on
  // to avoid rebuilding cards. There is one builder per route, in the same order; the filter below
  // depends on that.
  const routeCards = useMemo(
    () => (data?.routes ?? []).map((route) => () => buildRouteCard(route, title)),
    [data, title],
  );
  const header = { title, subtitle: words.themeEyebrow, onBack: () => goBackOrFallback(navigate, resolveHomePath()) };
  // A theme alone is enough to show the page, even with no routes, as the shelf has its own empty
  // text. Published products alone are enough too, and the opening is then left out.
  if (!data || (!data.theme && data.published.length === 0)) {
    const isLoading = status === 'loading';
    return <TravelStatus {...header} isLoading={isLoading} error={message} onRetry={reload} words={words} />;
  }

  const { regionIntro, theme, routes, published } = data;
  const listed = new Set(published.map(({ productId }) => productId));
  // A route is matched by its publishedProductId, or by its own id when it has none.
  const isListed = (route?: TravelRoute) => listed.has(firstCleanText(route?.publishedProductId, route?.id));
  // Published products come first, and a route that is already among them is dropped. With routes
  // A, B, C and B published, the shelf shows B's product card, then A and C. The filter looks up
  // the route by place, so that no card has to be built for it.
  const cards = [
    ...published.map(({ buildCard }) => buildCard),
    ...routeCards.filter((_, place) => !isListed(routes[place])),
  ];

  function open(card: ReturnType<(typeof cards)[number]>) {
    // The public-site mode is passed on just for cards that have a published product; other cards
    // resolve as they would in the app. When no link comes back, the click does nothing.
    const link = resolveRouteLink(card, { officialWebMode: officialWebMode && Boolean(card.publishedProductId) });
    if (link?.kind === 'PUBLISHED_PRODUCT') navigate(link.path);
    else if (link) {
      // The route page gets the card as a preview along with the theme it was opened from. The
      // scope travels in both the query and the state.
      const extra = { volumeKey: theme?.key, volumeTitle: title, routePreview: card };
      navigate(link.path + storefrontScopeQuery(scope), { state: storefrontScopeState(scope, extra) });
    }
  }

  return (
    <>
      <PageHeader {...header} />
      {theme && <ThemeOpening title={title} theme={theme} regionIntro={regionIntro} routeCards={routeCards} />}
      <RouteShelf
        words={words}
        cards={cards}
        emptyText={words.emptyRoutes}
        ctaLabelOf={(card) => (card.publishedProductId ? '查看已发布产品' : words.enterRoute)}
        onOpen={open}
      />
    </>
  );
}

interface ThemeOpeningProps {
  title: string;
  theme: VolumeModel;
  regionIntro: RegionIntro;
  routeCards: LateCards<RouteCardModel>;
}

/**
 * Region texts take precedence over the theme's own, field by field: a region with a summary but
 * no quote shows its summary beside the theme's quote. The region's pictures likewise go first
 * into the mosaic, and routeCards are built just as far as it still lacks pictures.
 */
function ThemeOpening({ title, theme, regionIntro, routeCards }: ThemeOpeningProps) {
  const { heroLabel } = useI18n().copy.travelList;
  const region = travelRegionLabel(regionIntro, theme);
  const paragraphs = themeIntroParagraphs({
    title,
    region,
    intro: regionIntro.summary || theme.intro,
    quote: regionIntro.quote || theme.quote,
    routeCount: routeCards.length,
  });
  return (
    <>
      <Mosaic images={volumeMosaicImages(theme, routeCards, regionIntro.pictures)} title={title} seed={title}>
        <p>{heroLabel}</p>
        <p className="paper-title">{title}</p>
      </Mosaic>
      <div className="travel-section travel-theme">
        {region && <p className="paper-eyebrow">{region}</p>}
        {paragraphs.map((paragraph) => (
          <p key={paragraph} className="travel-prose">
            {paragraph}
          </p>
        ))}
      </div>
    </>
  );
}
