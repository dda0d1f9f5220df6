/*
 * Shows a creator's routes and stays as two tabs, with one list visible at a time. The chosen
 * view, the loading states, the errors and the retries all arrive as props, so the panel keeps no
 * state of its own. viewsOf turns those props into one description per tab; the panel takes the
 * chosen one for its body and reads both for the tab counts. A click, or a key handled by
 * moveAmongTabs, which clicks the tab it moves to, reports back through onSelectView.
 */
import { WholeListLink } from '#catalogue/detailKit/WholeListLink.tsx';
import type { TravelProps } from '#people/chapters/ProfileTravelChapter.tsx';
import { setting } from '#platform/buildSettings.ts';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { TripCard } from './TripCard.tsx';
import { moveAmongTabs } from './tabKeys.ts';
import { buildRouteTrip, buildStayTrip } from './trips.ts';
import '#catalogue/detailKit/offerCards.css';
import '#ui/tabs/tabs.css';
import './creatorTravelPanel.css';

export function CreatorTravelPanel(props: TravelProps) {
  const { regionTitle, travelView, navRef, onSelectView } = props;
  // Both views are built on every render, since each tab also shows its own number of cards, or a
  // dash while its list is loading or has failed.
  const views = viewsOf(props);
  const { label, isLoading, error, onRetry, emptyText, cards } = views[travelView];

  return (
    <section className="creator-travel">
      <header className="offer-heading">
        <p className="paper-eyebrow">旅行 · {regionTitle}</p>
        <h2>{regionTitle}</h2>
        <p>
          在这里走一程，住几晚。
          <br />
          看看沿途的人、风景与日常生活。
        </p>
      </header>
      <div className="paper-switch" role="tablist" aria-label="线路与民宿" ref={navRef}>
        {(['routes', 'habitats'] as const).map((key) => (
          <button
            key={key}
            type="button"
            role="tab"
            id={`creator-travel-tab-${key}`}
            aria-controls={`creator-travel-list-${key}`}
            aria-selected={key === travelView}
            tabIndex={key === travelView ? 0 : -1}
            onClick={() => onSelectView(key)}
            onKeyDown={moveAmongTabs}
          >
            {views[key].label} <small>{views[key].isLoading || views[key].error ? '—' : views[key].cards.length}</small>
          </button>
        ))}
      </div>
      <div
        role="tabpanel"
        id={`creator-travel-list-${travelView}`}
        aria-labelledby={`creator-travel-tab-${travelView}`}
        aria-busy={isLoading}
      >
        {isLoading && <PageStatus kind="loading" text={`正在加载${label}…`} />}
        {error && <PageStatus kind="failed" text={`${label}暂时无法加载`} onRetry={onRetry} />}
        {!isLoading && !error && (cards.length > 0 ? cards : <PageStatus kind="empty" text={emptyText} />)}
        <WholeListLink kind={label} />
      </div>
    </section>
  );
}

/**
 * Gives both tabs the same members, so the panel can render either without asking which it is. A
 * card without an id uses its place in the list as key, so such cards are told apart by order
 * only.
 */
function viewsOf({ routes, habitats, regionTitle, noCommerceMode, ...props }: TravelProps) {
  // A blank setting hides nothing. The filter runs before the cards are built, so the hidden stay
  // is missing from the tab's count too, and hiding the only stay brings up the empty text.
  const hiddenId = setting('HIDDEN_STAY_ID').trim();
  return {
    routes: {
      label: '线路' as const,
      emptyText: '还没有公开的旅行线路。',
      isLoading: props.isLoading,
      error: props.error,
      onRetry: props.onRetryRoutes,
      cards: routes
        .map(buildRouteTrip)
        .map((card, place) => (
          <TripCard
            key={card.id || place}
            kind="route"
            card={card}
            onOpen={props.onOpenRoute}
            noCommerceMode={noCommerceMode}
          />
        )),
    },
    habitats: {
      label: '民宿' as const,
      emptyText: '还没有公开的民宿。',
      isLoading: props.isHabitatLoading,
      error: props.habitatError,
      onRetry: props.onRetryHabitats,
      cards: habitats
        .filter(({ id }) => !hiddenId || id !== hiddenId)
        .map((habitat) => buildStayTrip(habitat, regionTitle))
        .map((card, place) => (
          <TripCard
            key={card.id || place}
            kind="stay"
            card={card}
            onOpen={props.onOpenHabitat}
            noCommerceMode={noCommerceMode}
          />
        )),
    },
  };
}
