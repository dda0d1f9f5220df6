/*
 * Draws the travel chapter: a picture with an intro, two buttons that choose between routes and
 * stays, and the chosen list. The page holds the choice in travelView and loads the two lists
 * separately, each with its own loading and error values. Both lists are turned into cards here,
 * and a press hands the built card back to the page.
 */
import { buildHabitatCard, type HabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';
import { EditorialRouteCard } from '#catalogue/travel/card/EditorialRouteCard.tsx';
import { buildRouteCard } from '#catalogue/travel/route/routeCard.ts';
import { cleanText } from '#core/texts.ts';
import type { TravelProps } from '#people/chapters/ProfileTravelChapter.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import { SeeDetails } from './SeeDetails.tsx';
import { tourFallbackIntro, tourHeroImage, trimIntroSentences } from './tourTexts.ts';

export function ProfileTravel(props: TravelProps) {
  const { officialWebMode, authorName, regionLabel, regionTitle, routes, habitats, travelView } = props;
  // The first route speaks for the chapter. With no routes, or with an intro that cleans to
  // nothing, a sentence made from the author and region takes its place.
  const intro = cleanText(routes[0]?.intro) || tourFallbackIntro(authorName, regionLabel, officialWebMode);
  // Both counts show whichever list is open. Loading wins over an error: '...' while waiting, '—'
  // after a failure, otherwise the number, which may be 0. The const assertion keeps each key a
  // literal, as onSelectView and travelView need it.
  const views = [
    { key: 'routes', label: '线路', count: props.isLoading ? '...' : props.error ? '—' : routes.length },
    {
      key: 'habitats',
      label: '民宿',
      count: props.isHabitatLoading ? '...' : props.habitatError ? '—' : habitats.length,
    },
  ] as const;
  // The ref sits on the row of buttons and not on the section, so the page can bring the choice
  // into view below the tall picture. Any travelView other than 'routes' shows the stays.
  return (
    <section className="plain-list">
      <div className="plain-picture is-tall">
        <PlatformMediaImage src={tourHeroImage(regionLabel, routes[0])} seed={authorName + regionLabel} />
        <div className="plain-caption">
          <em>旅行∙{regionTitle}</em>
          <h2>{regionTitle}</h2>
          <p>{trimIntroSentences(intro)}</p>
        </div>
      </div>
      <div className="plain-tiles" ref={props.navRef}>
        {views.map(({ key, label, count }) => (
          <button
            key={key}
            type="button"
            className="paper-choice"
            aria-pressed={key === travelView}
            onClick={() => props.onSelectView(key)}
          >
            {label} {count}
          </button>
        ))}
      </div>
      {travelView === 'routes' ? <Routes {...props} /> : <Stays {...props} />}
    </section>
  );
}

/**
 * The hook runs before the early returns, so that its place in the order of hooks is the same on
 * every render.
 */
function Routes({ routes, isLoading, error, regionLabel, officialWebMode, onOpenRoute }: TravelProps) {
  const { loading } = useI18n().copy.travelList;
  if (isLoading) return <PageStatus kind="loading" text={loading} />;
  if (error) return <PageStatus kind="failed" text={error} />;
  // The empty notice stands under the heading, which then says 0 条. A card without a region of its
  // own takes the page's region label, and only the official web mode supplies a text for a
  // missing narrative.
  return (
    <>
      <header>
        <h2 className="paper-heading">线路</h2>
        <span>{routes.length} 条</span>
      </header>
      {routes.length === 0 && <PageStatus kind="empty" text="此作者名下的线路仍在补齐。" />}
      {routes
        .map((route) => buildRouteCard(route, '线路'))
        .map((card) => (
          <EditorialRouteCard
            key={card.id}
            route={card}
            ctaLabel="查看详情"
            fallbackLocation={card.region || regionLabel}
            narrativeFallback={officialWebMode ? '请查看具体行程、费用与预订条件。' : undefined}
            onClick={() => onOpenRoute(card)}
          />
        ))}
    </>
  );
}

/**
 * Loading comes first, then the error, then the list, as for the routes, but with this list's own
 * values; a failure of the routes doesn't hide the stays.
 */
function Stays({ habitats, isHabitatLoading, habitatError, noCommerceMode, onOpenHabitat }: TravelProps) {
  if (isHabitatLoading) return <PageStatus kind="loading" text="正在读取民宿..." />;
  if (habitatError) return <PageStatus kind="failed" text={habitatError} />;
  // A stay that is only on display names its source, or says that it is shown just with a route.
  // Other stays use their status label, then today's.
  const statusOf = (card: HabitatCard) =>
    card.isDisplayOnlyHotel ? card.sourceTypeLabel || '仅随线路展示' : card.statusLabel || card.todayStatusLabel;
  // A card without an id can't be opened, so its button is disabled. The price gives way to
  // 由主理人统筹入住 for a display-only stay or when commerce is off; otherwise a price of 680 reads ￥680
  // 起. At most three tags are shown.
  return (
    <>
      <h2 className="paper-heading">民宿</h2>
      {habitats.length === 0 && <PageStatus kind="empty" text="当前还没有公开的民宿。" />}
      {habitats
        .map((habitat) => buildHabitatCard(habitat))
        .map((card) => (
          <button
            key={card.id}
            type="button"
            className="plain-offer paper-card"
            disabled={!card.id}
            onClick={() => onOpenHabitat(card)}
          >
            <span className="plain-picture">
              <PlatformMediaImage src={card.img} seed={card.id} loading="lazy" />
              <span className="plain-badge">{card.location}</span>
            </span>
            <span className="paper-eyebrow">{statusOf(card)}</span>
            <strong className="paper-heading">{card.name}</strong>
            <span>{card.desc}</span>
            <small>{card.tags.slice(0, 3).join(' · ')}</small>
            <b>{card.isDisplayOnlyHotel || noCommerceMode ? '由主理人统筹入住' : `￥${card.price} 起`}</b>
            <SeeDetails />
          </button>
        ))}
    </>
  );
}
