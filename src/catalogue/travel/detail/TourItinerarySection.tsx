/*
 * Draws a route's days as collapsible cards, with a timeline of moments inside each. A moment's
 * kind comes from its time and title, and together with the day number it picks the reference
 * shown beneath: the stay for a night, a quote for a matching kind. Stays appear as buttons that
 * hand the reference back to the parent. Quotes do the same, except on the public pages, where the
 * quote's picture is drawn in place.
 */
import { ChevronDown, ChevronRight } from 'lucide-react';
import { PictureFrame } from '#catalogue/detailKit/PictureFrame.tsx';
import { Moment, Timeline } from '#catalogue/travel/page/Timeline.tsx';
import { type ItineraryDay, nodeText, type QuoteReference, splitNodeTitle } from '#catalogue/travel/route/itinerary.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import { type HabitatReference, nodeKindOf } from './references.ts';
import { TourSection } from './sections.tsx';

interface ItineraryProps {
  activePackageCode: string;
  habitatReferences: readonly HabitatReference[];
  quoteReferences: readonly QuoteReference[];
  onOpenHabitatReference: (reference: HabitatReference) => void;
  onOpenQuoteReference: (reference: QuoteReference) => void;
}

export function TourItinerarySection({ days, ...props }: ItineraryProps & { days: readonly ItineraryDay[] }) {
  const { itineraryLabel } = useI18n().copy.tourDetail;
  // Without days the whole section goes, heading included, so no empty frame is left on the page.
  if (days.length === 0) return null;
  return (
    <TourSection title={itineraryLabel}>
      <div>
        {days.map((day, position) => (
          <TourItineraryDayCard key={position} day={day} {...props} />
        ))}
      </div>
    </TourSection>
  );
}

function TourItineraryDayCard({ day, activePackageCode, ...links }: ItineraryProps & { day: ItineraryDay }) {
  // The defaults apply when a copy text is undefined; an empty string in the copy would be kept as
  // it is.
  const {
    habitatNodeTimeLabel = '夜章',
    jumpToHabitatReference,
    jumpToRouteQuote = '展开图集与题记',
  } = useI18n().copy.tourDetail;
  // On the site's public pages a quote has no page: its address leads back here. Its picture stands in the day instead.
  const showsQuotesInPlace = usePublicPages();
  // Shared by both lookups below, since stays and quotes each carry a dayNumber. It matches the
  // day's own number, not its position in the list.
  const ofThisDay = ({ dayNumber }: { dayNumber: number }) => dayNumber === day.dayNumber;
  return (
    <details className="tour-day">
      <summary>
        <span className="paper-eyebrow">第{day.dayNumber}天</span>
        <b className="paper-heading">{day.location}</b>
        {day.subtitle && <span className="travel-muted">{day.subtitle}</span>}
        <ChevronDown size={18} strokeWidth={1.6} aria-hidden="true" />
      </summary>
      <Timeline>
        {day.nodes.map((node, place) => {
          const kind = nodeKindOf(node);
          // False for anything but a night. If several stays carry the same day number, the last
          // in the list wins, and two night moments in one day lead to the same stay.
          const stay = kind === 'HABITAT' && links.habitatReferences.findLast(ofThisDay);
          // Day and kind must both match. With quotes for day 2 of kinds DINING and SCENERY, a
          // DINING moment on day 2 gets the first and a DINING moment on day 3 gets nothing.
          const quote = links.quoteReferences.findLast((reference) => ofThisDay(reference) && reference.kind === kind);
          return (
            <Moment
              key={place}
              time={kind === 'HABITAT' ? habitatNodeTimeLabel : node.time}
              title={node.title}
              text={nodeText(node, activePackageCode, 'DEFAULT', 'default')}
            >
              {stay && (
                <TourReferenceButton
                  reference={stay}
                  label={jumpToHabitatReference}
                  onClick={links.onOpenHabitatReference}
                />
              )}
              {quote && showsQuotesInPlace && <QuotePicture quote={quote} />}
              {quote && !showsQuotesInPlace && (
                <TourReferenceButton reference={quote} label={jumpToRouteQuote} onClick={links.onOpenQuoteReference} />
              )}
            </Moment>
          );
        })}
      </Timeline>
    </details>
  );
}

function QuotePicture({ quote }: { quote: QuoteReference }) {
  return (
    <PictureFrame shape="wide">
      <PlatformMediaImage src={quote.gallery[0]} alt={splitNodeTitle(quote.name)[0]} loading="lazy" />
    </PictureFrame>
  );
}

interface TourReferenceButtonProps<Reference> {
  reference: Reference;
  label: string;
  onClick: (reference: Reference) => void;
}

/**
 * The type parameter ties onClick to the kind of reference passed in, so a stay can't be sent to
 * the handler for quotes.
 */
function TourReferenceButton<Reference extends HabitatReference | QuoteReference>({
  reference,
  label,
  onClick,
}: TourReferenceButtonProps<Reference>) {
  const name = splitNodeTitle(reference.name)[0];
  // Undefined for an empty gallery. The button then leaves out the picture frame and still works
  // with its name and label.
  const [picture] = reference.gallery;
  return (
    <button type="button" className="tour-reference" aria-label={`${name} ${label}`} onClick={() => onClick(reference)}>
      {picture && (
        <span className="tour-reference-picture">
          <PlatformMediaImage src={picture} alt={name} loading="lazy" />
        </span>
      )}
      <span>
        <b>{name}</b> <span className="travel-muted">{label}</span>
      </span>
      <ChevronRight size={18} strokeWidth={1.6} aria-hidden="true" />
    </button>
  );
}
