/*
 * Draws one stay of the list, building its data only when the component itself renders. What the
 * card says about dates and price depends on whether it is a display-only hotel, whether it
 * belongs to a route and whether commerce is switched off.
 */
import { useMemo } from 'react';
import { Link } from 'react-router';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { formatStayDay } from '#catalogue/stays/formatStayDay.ts';
import type { HabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';
import { StayTags } from '#catalogue/stays/StayTags.tsx';
import { isCommerceDisabled } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

interface StayCardProps {
  buildCard: () => HabitatCard;
  /** Null for a stay that has no address. */
  linkOf: (card: HabitatCard) => { to: string; state: unknown } | null;
  /** A route's stays are paid with the route. */
  isOfRoute: boolean;
}

export function StayCard({ buildCard, linkOf, isOfRoute }: StayCardProps) {
  // Relies on the list to pass the same function between renders.
  const card = useMemo(buildCard, [buildCard]);
  const link = linkOf(card);
  const { copy, locale } = useI18n();
  const words = copy.habitatList;

  // Hotels have to be asked first: their summary may still hold the stay's next date, which would
  // otherwise be announced as bookable.
  function statusLine() {
    if (card.isDisplayOnlyHotel) return card.sourceTypeLabel || '仅随线路展示';
    if (card.matchedPreferredDate) return words.matchedDateAvailable(formatStayDay(card.selectedStartDate, locale));
    if (card.nextAvailableDate) return words.nextAvailableLabel(formatStayDay(card.nextAvailableDate, locale));
    return card.todayStatusLabel;
  }
  // A hotel gets its sentence even with commerce off; for other stays the expression is then
  // `false`, which React draws as nothing. A price of 0 reads as unknown, not as ¥0.
  const price = card.isDisplayOnlyHotel ? (
    <p className="stay-card-price">由主理人统筹入住，不开放单独预订</p>
  ) : (
    !isCommerceDisabled() && (
      <p className="stay-card-price">
        {card.priceValue > 0 ? (
          <>
            {words.priceLabel} <strong className="paper-price">¥{card.price}</strong>
          </>
        ) : (
          words.priceUnknown
        )}
      </p>
    )
  );

  return (
    <li className="stay-card">
      <DetailPhoto src={card.img} />
      <div>
        <p className="paper-eyebrow">{words.cardBadge(card.location)}</p>
        <h3 className="paper-heading">{link ? <Link {...link}>{card.name}</Link> : card.name}</h3>
        <p className="stay-card-status">{statusLine()}</p>
        {card.isDisplayOnlyHotel && <p>{card.displayOnlyNotice}</p>}
        {card.routeTitle && <p>{card.routeTitle}</p>}
        <p>{card.desc}</p>
      </div>
      <StayTags tags={card.tags} />
      {!isOfRoute && price}
    </li>
  );
}
