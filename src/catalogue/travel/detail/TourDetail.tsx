/*
 * Shows a travel route and decides how much of it can be shown yet. The outer component reads the
 * route and, until the answer is there, makes do with a cached one or with the preview from the
 * navigation state. Once a payload holds a route, the inner component takes over with tiers,
 * dates, itinerary, favourite and consultation. Tier and date live in one offer object shared by
 * its sections and the bottom bar, and are settled on the way to schedule or booking.
 */
import { useMemo } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import { habitatPath } from '#catalogue/stays/stayPaths.ts';
import { TravelPage, type TravelScreenProps } from '#catalogue/travel/page/TravelPage.tsx';
import { TravelStatus } from '#catalogue/travel/page/TravelStatus.tsx';
import { useRouteLinks } from '#catalogue/travel/page/useRouteLinks.ts';
import { loadRoute, peekRoute } from '#catalogue/travel/route/routeApi.ts';
import { buildRouteDetail, type RouteDetailModel } from '#catalogue/travel/route/routeDetail.ts';
import { type RoutePayload, readRoutePreview } from '#catalogue/travel/route/routePayload.ts';
import { quotePath, volumePath } from '#catalogue/travel/routePaths.ts';
import { addressOrNull } from '#core/address.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { buildReturnState, goBackToReturnTarget } from '#core/navigation.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { cleanText, cutText } from '#core/texts.ts';
import { GUEST_FEED_PATH, isCommerceDisabled, isUgcDisabled, SHOP_PATH } from '#platform/surface.ts';
import { storefrontScopeQuery } from '#records/storefront/storefrontScope.ts';
import { DetailSocialSection } from '#social/DetailSocialSection.tsx';
import { getDetailSocial } from '#social/detailSocialStore.ts';
import { useConsultation } from '#social/useConsultation.ts';
import { useFavorite } from '#social/useFavorite.ts';
import { useReport } from '#social/useReport.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { TourBottomBar, TourDatePreviewSection, TourTierSection } from './offerSections.tsx';
import { habitatReferencesOf } from './references.ts';
import {
  TourBookingNotesSection,
  TourDetailHeader,
  TourHabitatEmptyNote,
  TourHeroSection,
  TourManifestoSection,
} from './sections.tsx';
import { TourItinerarySection } from './TourItinerarySection.tsx';
import { useTourOffer } from './useTourOffer.ts';
import './tourDetail.css';

export function PublicTravelDetail() {
  return (
    <TravelPage officialWebMode className="tour-detail" pageClassName="official-travel-detail-page">
      <TourDetail officialWebMode />
    </TravelPage>
  );
}

function TourDetail({ officialWebMode }: TravelScreenProps) {
  const { modules, tourDetail } = useI18n().copy;
  const navigate = useNavigate();
  const location = useLocation();
  const { id, scope, scopeQuery, openPage } = useRouteLinks(officialWebMode);
  const read = useServerData([id, storefrontScopeQuery(scope)], () => loadRoute(id, scope), {
    failure: tourDetail.loadFailed,
    isPublic: true,
  });
  const cached = useMemo(() => peekRoute(id, scope), [id, scope]);
  // The fresh answer wins; the cached one fills the time until it comes and remains if reading
  // fails.
  const payload = read.data ?? cached;
  // Looked for only without a payload. An answer that holds no route therefore hides the preview
  // too, and the page says that the route isn't published.
  const preview = useMemo(() => !payload && readRoutePreview(location.state), [payload, location.state]);
  // Memoised because the list of habitat references further down is rebuilt whenever the model is
  // a new object.
  const model = useMemo(
    () => buildRouteDetail(payload ?? (preview || undefined), modules.travel),
    [payload, preview, modules],
  );

  // The address passed along depends on the site: the shop on the official one, elsewhere the
  // volume named in the navigation state or, if none can be made of it, the guest feed.
  function exit() {
    const volume = addressOrNull(() => volumePath(cleanText(recordOf(location.state).volumeKey)) + scopeQuery);
    goBackToReturnTarget(navigate, location, officialWebMode ? SHOP_PATH : (volume ?? GUEST_FEED_PATH));
  }

  // Comes before any look at the error, so a failed read doesn't take away a route that is already
  // at hand.
  if (payload?.route)
    return <ReadTour payload={payload} model={model} onExit={exit} officialWebMode={officialWebMode} />;
  // With neither error nor loading left, the route is missing, and `unavailable` says so.
  const status = {
    isLoading: read.status === 'loading',
    error: read.message,
    onRetry: read.reload,
    words: { loading: tourDetail.loading, unavailable: tourDetail.unpublished },
  };
  // Tiers, dates and terms aren't known before the route has been read.
  return (
    <TravelStatus title={preview ? '' : modules.travel} onBack={exit} {...status}>
      {preview && <TourHeroSection model={model} onOpenGallery={() => openPage('gallery')} />}
    </TravelStatus>
  );
}

interface ReadTourProps extends TravelScreenProps {
  payload: RoutePayload;
  model: RouteDetailModel;
  onExit: () => void;
}

/**
 * A component of its own because its hooks need the model of a route that has been read, and hooks
 * can't follow the early return above.
 */
function ReadTour({ payload, model, onExit, officialWebMode }: ReadTourProps) {
  const navigate = useNavigate();
  const location = useLocation();
  const { id, scope, scopeQuery, path, openPage } = useRouteLinks(officialWebMode);
  // `settle` is called at the press and not while drawing. What it returns becomes the state of
  // the schedule or booking page, for example package 'B' with '2026-08-01'.
  const offer = useTourOffer(id, scope, model);
  const { tier, selectedDate } = offer;
  const habitatReferences = useMemo(() => habitatReferencesOf(model), [model]);
  const consult = useTourConsultation(payload.contactId);
  // The saved address includes the scope, so a favourite leads back to the route under the same
  // seller.
  const { favorite, toggle: toggleRouteFavorite } = useFavorite({
    targetType: 'TRAVEL_ROUTE',
    targetId: id,
    url: path + scopeQuery,
    title: model.title,
    desc: cutText(model.hookIntro, 80),
    img: model.heroImage,
  });

  // Common way to a stay or a quote. The state carries the route, the chosen date and the way
  // back; `extra` is spread last and would win over a key of the same name. If no address can be
  // built, the press does nothing.
  function openReference(buildPath: () => string, extra: ServerRecord) {
    const target = addressOrNull(buildPath);
    const state = buildReturnState(location, { routeId: id, routeTitle: model.title, selectedDate, ...extra });
    if (target) navigate(target, { state });
  }

  // Without commerce the bar's action is the same consultation that the header offers, and no
  // booking is opened.
  return (
    <>
      <TourDetailHeader isFavorited={favorite} onExit={onExit} onConsult={consult} onFavorite={toggleRouteFavorite} />
      <TourHeroSection model={model} onOpenGallery={() => openPage('gallery')} />
      <TourManifestoSection model={model} />
      <TourTierSection offer={offer} />
      <TourDatePreviewSection offer={offer} onOpenFullSchedule={() => openPage('schedule', offer.settle())} />
      <TourItinerarySection
        days={model.itinerary}
        activePackageCode={tier.code}
        habitatReferences={habitatReferences}
        quoteReferences={model.legacyQuoteReferences}
        onOpenHabitatReference={(stay) =>
          openReference(() => habitatPath(stay.id, officialWebMode), {
            referenceMode: 'ROUTE_QUOTE',
            referencePayload: stay,
          })
        }
        onOpenQuoteReference={(quote) => openReference(() => quotePath(quote.id), { referencePayload: quote })}
      />
      {habitatReferences.length === 0 && <TourHabitatEmptyNote />}
      <TourSocialSection id={id} model={model} authorId={payload.authorId} />
      <TourBookingNotesSection policy={model.policies.get(tier.code)} />
      <TourBottomBar
        offer={offer}
        onAction={isCommerceDisabled() ? consult : () => openPage('booking', offer.settle())}
      />
    </>
  );
}

/** With the principal; with the platform's support where people may not write to one another. */
function useTourConsultation(principalId: string) {
  const { consultUnavailable } = useI18n().copy.tourDetail;
  // Undefined for a visitor who isn't signed in, which never equals a principal's id, so such a
  // visitor passes on to `consult`.
  const userId = useAuthStore((session) => session.user?.id);
  const { consult } = useConsultation(consultUnavailable);
  return function openTourConsultation() {
    // Stands first because support needs no principal. After that, a route without one, or one
    // whose principal is the visitor, only gets a message: nobody can consult themselves.
    if (isUgcDisabled()) consult('platform');
    else if (!principalId || principalId === userId) browserFeedback.alert(consultUnavailable);
    else consult({ otherUserId: principalId });
  };
}

/**
 * Sharing, comments and reporting for the route. The comment summary is hidden where visitors'
 * content is disabled.
 */
function TourSocialSection({ id, model, authorId }: { id: string; model: RouteDetailModel; authorId: string }) {
  const requireAuth = useRequireAuth();
  const report = useReport({
    blockOffer: '投诉已收到。是否同时拉黑这位作者？拉黑后将减少看到其内容。',
    blocked: '已投诉并拉黑。',
  });
  // The id from the address steps in when the model has none. It runs through `requireAuth` below,
  // as a report needs a signed-in sender.
  const reportRoute = () => report({ targetType: 'TRAVEL_ROUTE', targetId: model.id || id, targetUserId: authorId });
  // Looked up again only when the id changes, so other renders keep the same comments.
  const { comments } = useMemo(() => getDetailSocial('tour', id), [id]);
  return (
    <DetailSocialSection
      shareTitle={model.title}
      shareText={model.hookIntro || model.regionLabel}
      onReportContent={() => requireAuth(reportRoute)}
      visualTone="ludrak"
      comments={comments}
      showCommentSummary={!isUgcDisabled()}
    />
  );
}
