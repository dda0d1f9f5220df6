/*
 * Lists the stays of a route or seller, or the hotels, as the address and the handed-over values
 * decide. The raw records are loaded once per choice, and `orderCards` turns them into sorted
 * builder functions that `StayCard` calls when it is drawn. Only the first card is built here too,
 * for the picture and note at the top. `linkOf` gives each card its target together with the state
 * needed to come back.
 */
import { useMemo } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { formatStayDay } from '#catalogue/stays/formatStayDay.ts';
import { HOST_HABITAT, LOCAL_HOTEL_SUPPLIER } from '#catalogue/stays/habitat/habitat.ts';
import { loadHabitatRecords } from '#catalogue/stays/habitat/habitatApi.ts';
import type { HabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';
import { StayHero } from '#catalogue/stays/StayHero.tsx';
import { habitatPath } from '#catalogue/stays/stayPaths.ts';
import { useHandedText } from '#catalogue/stays/useHandedText.ts';
import { addressOrNull } from '#core/address.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { buildReturnState, goBackToReturnTarget, pathInsideClient } from '#core/navigation.ts';
import { codeOf } from '#core/serverValues.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import { storefrontScopeQuery, storefrontScopeState, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PlacedList } from '#ui/list/PlacedList.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { orderCards } from './orderCards.ts';
import { StayCard } from './StayCard.tsx';
import './habitatList.css';

const HOTEL_NOTE = '这里收拢的是主理人可引用的在地酒店，只展示环境、设备与夜章文案，不开放房态、价目与单独预订。';

/** The public stays of a seller or of a route; in its second form, the hotels that routes may cite. */
export function HabitatList() {
  const { copy, locale } = useI18n();
  const words = copy.habitatList;
  const location = useLocation();
  const navigate = useNavigate();
  const scope = useStorefrontScope();
  const handed = useHandedText();
  const routeId = handed('routeId');
  const selectedDate = handed('selectedDate');
  const asksForHotels = codeOf(new URLSearchParams(location.search).get('sourceType')) === LOCAL_HOTEL_SUPPLIER;
  // A route wins: with a `routeId`, neither the query nor the path turns the page into the hotel
  // list.
  const showsHotels = !routeId && (asksForHotels || location.pathname === '/guest/hotel-list');
  const kind = showsHotels ? '在地酒店' : '在地民宿';
  const title = handed('routeTitle') || kind;

  const { principalId, hostUserId } = scope;
  const sourceType = showsHotels ? LOCAL_HOTEL_SUPPLIER : HOST_HABITAT;
  // `selectedDate` is not among the keys, since another wished night only reorders records already
  // loaded. With a `routeId` the request leaves out seller and source type.
  const stays = useServerData(
    [routeId, sourceType, principalId, hostUserId],
    () => loadHabitatRecords({ routeId, sourceType, principalId, hostUserId }),
    { failure: words.loadFailed },
  );
  // Besides saving the sort, the memo keeps each builder the same function between renders;
  // `StayCard` caches by that identity and would otherwise rebuild its card each time.
  const cards = useMemo(() => orderCards(stays.data ?? [], selectedDate), [stays.data, selectedDate]);
  // Built anew on each render, which costs a single card; calling all builders here would undo the
  // late reading of long lists.
  const firstCard = cards[0]?.();

  function stayNote() {
    if (!selectedDate || stays.status !== 'ready') return words.heroNote;
    // Asking the first card is enough, as stays free on the wished night are sorted to the front.
    // An empty list gets the fallback wording.
    const say = firstCard?.matchedPreferredDate ? words.selectedDateReady : words.selectedDateFallback;
    return say(formatStayDay(selectedDate, locale));
  }
  const hero = showsHotels
    ? { label: 'HOTEL SHOWCASE', title, note: HOTEL_NOTE }
    : { label: words.heroLabel, title: words.heroTitle, note: stayNote() };

  function linkOf(card: HabitatCard) {
    // Within a route the link carries the night the card found, or else the wished one. If 7 May
    // was wished and the 9th is the first open night, it carries the 9th.
    const ofRoute = routeId ? { routeId, routeTitle: title, selectedDate: card.selectedStartDate || selectedDate } : {};
    // A path sent by the server goes first, if it lies inside the client; otherwise one is built
    // from the id. When neither works, the answer is null and the card shows its name without a
    // link.
    const to =
      pathInsideClient(card.detailPath) ??
      addressOrNull(() => habitatPath(card.id) + storefrontScopeQuery(scope, ofRoute));
    const state = buildReturnState(location, storefrontScopeState(scope, { ...ofRoute, habitatPreview: card }));
    return to ? { to, state } : null;
  }

  // The place serves as key because a builder reveals no id before it is called. After a reorder
  // the place receives another builder, which makes its card rebuild.
  return (
    <main className="paper-page habitat-list">
      <PageHeader
        title={title}
        subtitle={words.eyebrow}
        onBack={() => goBackToReturnTarget(navigate, location, GUEST_FEED_PATH)}
      />
      <StayHero image={firstCard?.heroImages[0]} {...hero} />
      <div className="habitat-list-heading">
        <h2 className="paper-heading">{kind}</h2>
        {stays.status === 'ready' && <p>{`${cards.length} 处${kind}`}</p>}
      </div>
      {stays.status === 'loading' && <PageStatus kind="loading" text={words.loading} />}
      {stays.status === 'failed' && <PageStatus kind="failed" text={stays.message} onRetry={stays.reload} />}
      {stays.data?.length === 0 && (
        <PageStatus kind="empty" text={showsHotels ? '当前还没有公开的在地酒店。' : words.empty} />
      )}
      {stays.data && (
        <PlacedList as="ul" className="habitat-list-cards">
          {cards.map((buildCard, place) => (
            <StayCard key={place} buildCard={buildCard} linkOf={linkOf} isOfRoute={Boolean(routeId)} />
          ))}
        </PlacedList>
      )}
    </main>
  );
}
