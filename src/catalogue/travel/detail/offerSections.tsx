/*
 * Draws the parts of the page where a visitor chooses a tier and a date and sees the cost. The
 * three sections hold no state of their own: they read one offer object and report choices through
 * its selectTier and selectDate, so they agree as long as the parent gives them the same offer.
 * Prices pass through priceText, which blanks them where commerce is disabled, and the labels
 * change to an enquiry there.
 */
import { ArrowRight } from 'lucide-react';
import { MissingDate, UnreadDates } from '#catalogue/travel/page/DateNotices.tsx';
import { DateRow } from '#catalogue/travel/page/DateRow.tsx';
import { useTierLabels } from '#catalogue/travel/page/useTierLabels.ts';
import { formatMonthDay } from '#catalogue/travel/route/routeSchedule.ts';
import { formatShortMoney } from '#core/money.ts';
import { dotted } from '#core/texts.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { TourSection } from './sections.tsx';
import type { useTourOffer } from './useTourOffer.ts';

interface OfferProps {
  /**
   * Typed from the hook's return value, so a field renamed in useTourOffer shows up here as a type
   * error.
   */
  offer: ReturnType<typeof useTourOffer>;
}

/** Empty while no price is known, and where none may be shown. */
const priceText = (yuan: number) => (yuan > 0 && !isCommerceDisabled() ? `￥${formatShortMoney(yuan)}` : '');

/**
 * The pressed tier is found by object identity, not by code. That works because the offer takes
 * both tier and tiers from the same model.skus map, and it would break if either were copied on
 * the way here.
 */
export function TourTierSection({ offer: { tiers, tier, selectTier } }: OfferProps) {
  const { tierOf } = useTierLabels();
  return (
    <TourSection title={useI18n().copy.tourDetail.packagesLabel}>
      <div className="travel-tiers">
        {tiers.map((option) => (
          <button
            key={option.code}
            type="button"
            className="paper-choice"
            aria-pressed={option === tier}
            onClick={() => selectTier(option.code)}
          >
            <b>{tierOf(option)}</b> <span>{priceText(option.priceValue)}</span>
          </button>
        ))}
      </div>
      {tier.desc && <p className="travel-muted">{tier.desc}</p>}
    </TourSection>
  );
}

/**
 * When the schedule can't be read, the notice with its retry button replaces the row of dates, so
 * no date can be picked from the fallback strip. The missing-date notice stands outside that
 * choice and gets its date either way.
 */
export function TourDatePreviewSection({ offer, onOpenFullSchedule }: OfferProps & { onOpenFullSchedule: () => void }) {
  const { copy, locale } = useI18n();
  const words = copy.tourDetail;
  const { tierOf } = useTierLabels();
  // The note for a day that can be booked: its price, or an invitation to enquire where commerce
  // is disabled. Days that can't be booked show their own text and a disabled button instead.
  const openNote = (yuan: number) => (isCommerceDisabled() ? '可咨询' : priceText(yuan));
  return (
    <TourSection
      title={words.dateWindowLabel}
      action={
        <button type="button" onClick={onOpenFullSchedule}>
          {words.openFullSchedule}
          <ArrowRight size={14} strokeWidth={1.6} aria-hidden="true" />
        </button>
      }
    >
      <MissingDate date={offer.missingDate} packageName={tierOf(offer.tier)} />
      {offer.scheduleError ? (
        <UnreadDates error={offer.scheduleError} onRetry={offer.reloadSchedule} />
      ) : (
        <DateRow selectedDate={offer.selectedDate}>
          {offer.strip.map(({ date, isBookable, priceValue }) => (
            <button
              key={date}
              type="button"
              className="paper-choice"
              aria-pressed={date === offer.selectedDate}
              disabled={!isBookable}
              onClick={() => offer.selectDate(date)}
            >
              <small>{words.previewDateTag}</small> <b>{formatMonthDay(date, locale)}</b>{' '}
              <span>{isBookable ? openNote(priceValue) : '暂未开放'}</span>
            </button>
          ))}
        </DateRow>
      )}
    </TourSection>
  );
}

/**
 * The button stays enabled even with no date selected; onAction has to cope with that.
 */
export function TourBottomBar({ offer, onAction }: OfferProps & { onAction: () => void }) {
  const { copy, locale } = useI18n();
  const { tierOf } = useTierLabels();
  // Empty for a price of 0 or where commerce is disabled, and the whole price line then goes, note
  // included.
  const price = priceText(offer.finalPrice);
  return (
    <ActionBar>
      <div className="travel-bar-words" aria-live="polite">
        <p>{dotted(offer.selectedDate && formatMonthDay(offer.selectedDate, locale), tierOf(offer.tier))}</p>
        {price && (
          <p>
            <small>{copy.tourDetail.finalPriceNote}</small> <span className="paper-price">{price}</span>
          </p>
        )}
      </div>
      <button type="button" className="paper-button is-primary" onClick={onAction}>
        {isCommerceDisabled() ? '咨询' : copy.tourDetail.bookNow}
      </button>
    </ActionBar>
  );
}
