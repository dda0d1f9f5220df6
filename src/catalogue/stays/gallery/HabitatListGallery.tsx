/*
 * Joins the pictures of several stays into one essay. The route and principal ids come from what
 * was handed to the page and decide which stays loadHabitats fetches. The stays become cards, and
 * the cards' pictures become one list without repeats. A route id also switches the title and the
 * lead to the route's wording.
 */
import { useNavigate } from 'react-router';
import { galleryTiles } from '#catalogue/detailKit/PictureFrame.tsx';
import { loadHabitats } from '#catalogue/stays/habitat/habitatApi.ts';
import { buildHabitatCard, type HabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';
import { StayStatusPage } from '#catalogue/stays/StayStatusPage.tsx';
import { useHandedText } from '#catalogue/stays/useHandedText.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { uniqueValues } from '#core/texts.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PictureEssay } from './PictureEssay.tsx';

/**
 * A card's main picture may be among its hero images too, so repeats are dropped: a card with a
 * and [a, b], then one with b and [c], give a, b and c once each.
 */
const collectHabitatImages = (cards: HabitatCard[]) =>
  uniqueValues(cards.flatMap((card) => [card.img, ...card.heroImages]));

/** One wall of pictures of all the stays of a route or of a principal. */
export function HabitatListGallery() {
  const { habitatList: words, habitatGallery, modules } = useI18n().copy;
  const navigate = useNavigate();
  const handed = useHandedText();
  const routeId = handed('routeId');
  const principalId = handed('principalId');
  // The selected date isn't part of the request; it matters just for the cards built from the
  // answer.
  const stays = useServerData([routeId, principalId], () => loadHabitats({ routeId, principalId }), {
    failure: words.loadFailed,
  });
  const header = {
    title: modules.habitat,
    subtitle: words.heroLabel,
    onBack: () => goBackOrFallback(navigate, '/guest/habitat-list'),
  };

  if (stays.status === 'loading') return <StayStatusPage header={header} kind="loading" text={words.loading} />;
  // Past this check stays.data can be read directly. A route without stays is no failure: it
  // reaches the essay, which shows its empty text.
  if (stays.status === 'failed')
    return <StayStatusPage header={header} kind="failed" text={stays.message} onRetry={stays.reload} />;

  // The wished night can decide which room speaks for a stay, as habitat.test.ts shows, so it is
  // passed along here.
  const cards = stays.data.map((stay) => buildHabitatCard(stay, handed('selectedDate')));
  const title = routeId ? words.routeHeroTitle(handed('routeTitle')) : words.heroTitle;
  return (
    <main className="paper-page">
      <PageHeader {...header} isHeading={false} />
      <PictureEssay
        label={habitatGallery.titleLabel}
        title={title}
        lead={`“${routeId ? words.routeHeroNote(handed('routeTitle')) : words.heroNote}”`}
        narrative={[words.sectionEyebrow, words.homeNote]}
        gallery={{
          label: habitatGallery.galleryLabel,
          tiles: galleryTiles(collectHabitatImages(cards)),
          alt: title,
          empty: habitatGallery.empty,
        }}
      />
    </main>
  );
}
