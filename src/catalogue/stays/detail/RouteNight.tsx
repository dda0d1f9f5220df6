/*
 * Renders one night of a route as a picture essay, between a header with a back button and a rail
 * that leads back to the route. The texts shown come from the payload through cleanText, while the
 * route's title and both ways out come from useStayWays. Without a route title, the header falls
 * back to a general label.
 */
import { galleryTiles, openingShapeAt } from '#catalogue/detailKit/PictureFrame.tsx';
import { PictureEssay } from '#catalogue/stays/gallery/PictureEssay.tsx';
import { StayRail } from '#catalogue/stays/StayRail.tsx';
import { listOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText, dayLabel } from '#core/texts.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { useStayWays } from './useStayWays.ts';

/** A night of a route, drawn from what the route's page hands over: no stay is loaded. */
export function RouteNight({ id, payload }: { id: string; payload: ServerRecord }) {
  const { habitatDetail: words, travelGallery } = useI18n().copy;
  const { routeTitle, goBack, returnToRoute } = useStayWays(id);
  const name = cleanText(payload.name);
  const day = dayLabel(cleanText(payload.dayNumber));
  // With a route title the essay's label is the reference label, a bar, the title and then the day
  // after a line break; without one it is the day alone.
  return (
    <div className="paper-page">
      <PageHeader
        title={words.nightChapterLabel}
        subtitle={routeTitle || words.routeReferenceLabel}
        isHeading={false}
        onBack={goBack}
      />
      <PictureEssay
        label={routeTitle ? `${words.routeReferenceLabel} | ${routeTitle}\n${day}` : day}
        title={name}
        lead={words.routeReferenceNote}
        narrative={[words.narrativeLabel, cleanText(payload.intro) || words.statementFallback]}
        gallery={{
          label: travelGallery.routeEyebrow,
          tiles: galleryTiles(listOf(payload.gallery).map(cleanText), openingShapeAt),
          alt: name,
          empty: travelGallery.empty,
        }}
      />
      <StayRail
        line={words.routeReferenceFooter}
        action={{ label: words.returnToRoute, onClick: returnToRoute, hasArrow: false }}
      />
    </div>
  );
}
