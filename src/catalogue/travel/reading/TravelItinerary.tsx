/*
 * Shows all days of one route on a single page, each day as a heading with its moments on a
 * timeline. The id from `useRouteLinks` drives the load, and the payload passes through
 * `buildRouteDetail` once it holds a route. Until then a status page covers loading, failure and
 * absence. No package is chosen here: `nodeText` gets a fixed order of codes, so a shared text
 * wins over that of a single package.
 */
import { Moment, Timeline } from '#catalogue/travel/page/Timeline.tsx';
import { TravelPage } from '#catalogue/travel/page/TravelPage.tsx';
import { TravelStatus } from '#catalogue/travel/page/TravelStatus.tsx';
import { useRouteLinks } from '#catalogue/travel/page/useRouteLinks.ts';
import { nodeText } from '#catalogue/travel/route/itinerary.ts';
import { loadRoute } from '#catalogue/travel/route/routeApi.ts';
import { buildRouteDetail } from '#catalogue/travel/route/routeDetail.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import './travelReading.css';

/** All days of a route at once, in the texts that hold for every package. */
export function TravelItinerary() {
  const { travelItinerary: words, modules } = useI18n().copy;
  const { id, goBack } = useRouteLinks();
  const { status, data, message, reload } = useServerData([id], () => loadRoute(id), { failure: words.loadFailed });

  // Tests the route and not `status`, so a load that succeeds without a route ends here too, and
  // the code below can rely on `data`.
  if (!data?.route) {
    const isLoading = status === 'loading';
    // Loading and a failure have their own display, so "unavailable" is said only when the load
    // has ended with neither a route nor a message.
    const subtitle = isLoading || message ? '' : words.unavailable;
    return (
      <TravelPage className="travel-reading">
        <TravelStatus
          title={words.eyebrow}
          subtitle={subtitle}
          onBack={() => goBack()}
          isLoading={isLoading}
          error={message}
          onRetry={reload}
          words={words}
        />
      </TravelPage>
    );
  }

  // A plain function and not a hook, so it may follow the early return; it runs again at each
  // render.
  const { title, itinerary } = buildRouteDetail(data, modules.travel);
  return (
    <TravelPage className="travel-reading">
      <PageHeader title={title} subtitle={words.eyebrow} onBack={() => goBack()} />
      <div className="travel-column">
        <div className="paper-card">
          <p className="paper-eyebrow">{words.eyebrow}</p>
          <p className="travel-prose">{words.note}</p>
        </div>
        {itinerary.length === 0 && <PageStatus kind="empty" text={words.unavailable} />}
        {itinerary.map(({ day, location, subtitle, nodes }, position) => (
          <section key={position}>
            <div>
              <p className="paper-eyebrow">{day}</p>
              <h2 className="paper-title">{location}</h2>
              {subtitle && <p className="travel-muted">{subtitle}</p>}
            </div>
            <Timeline>
              {nodes.map((node, place) => (
                <Moment
                  key={place}
                  time={node.time || words.nodeFallbackTime}
                  title={node.title || words.nodeFallbackTitle}
                  text={nodeText(node, 'DEFAULT', 'default', 'A', 'B')}
                />
              ))}
            </Timeline>
          </section>
        ))}
      </div>
    </TravelPage>
  );
}
