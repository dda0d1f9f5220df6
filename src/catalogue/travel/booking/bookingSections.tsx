/*
 * The sections of the booking form, drawn from the shared `booking` object and without state of
 * their own. Picking a package or date and typing into a field go straight to that object's
 * callbacks, and the new values come back with the next render. The dates may fail or lag behind
 * on their own without taking the other sections with them. The sheet in the last section holds
 * the one button here that can send the order.
 */
import type { ChangeEvent, ReactNode } from 'react';
import { MissingDate, UnreadDates } from '#catalogue/travel/page/DateNotices.tsx';
import { DateRow } from '#catalogue/travel/page/DateRow.tsx';
import { PolicySections } from '#catalogue/travel/page/PolicySections.tsx';
import { useTierLabels } from '#catalogue/travel/page/useTierLabels.ts';
import { formatMonthDay, priceText } from '#catalogue/travel/route/routeSchedule.ts';
import { formatDay } from '#core/calendarDay.ts';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { NumberInput } from '#ui/form/NumberInput.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { guestCountOf, type Travellers } from './routeBooking.ts';
import type { TourBookingState } from './useTourBooking.ts';

interface BookingProps {
  booking: TourBookingState;
}

function BookingSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="travel-section">
      <h2 className="paper-eyebrow">{title}</h2>
      {children}
    </section>
  );
}

/**
 * Always shown, also while the dates of a package are being read or have failed, so that another
 * package can be picked to get out of either state.
 */
export function PackageChoice({ booking }: BookingProps) {
  const { nameOf } = useTierLabels();
  return (
    <BookingSection title={useI18n().copy.tourBooking.packageLabel}>
      <div className="travel-tiers">
        {booking.packages.map((option) => (
          <button
            key={option.code}
            type="button"
            className="paper-choice"
            aria-pressed={option.code === booking.packageCode}
            onClick={() => booking.selectPackage(option.code)}
          >
            <b>{nameOf(option)}</b> <span>{priceText(option.priceValue)}</span>
          </button>
        ))}
      </div>
    </BookingSection>
  );
}

export function DateChoice({ booking }: BookingProps) {
  const { dateStrip, selectedDate, missingDate, packageName, packagePrice } = booking;
  const { selectDate, isScheduleDue, scheduleError } = booking;
  const { copy, locale } = useI18n();
  // Only this section gives way to the error. Its retry reads the schedule again, not the route.
  if (scheduleError) {
    return (
      <BookingSection title={copy.tourBooking.dateLabel}>
        <UnreadDates error={scheduleError} onRetry={booking.reloadSchedule} />
      </BookingSection>
    );
  }
  // While the schedule is due, the strip may still hold days that were shown before. They keep
  // their place, but can't be pressed and show '…' for a price, so that no amount is taken for
  // that of the newly picked package. `DateRow` gets '' for that time, though the button of the
  // selected day stays pressed.
  return (
    <BookingSection title={copy.tourBooking.dateLabel}>
      <MissingDate date={missingDate} packageName={packageName} />
      <DateRow selectedDate={isScheduleDue ? '' : selectedDate}>
        {dateStrip.map(({ date, priceValue }) => (
          <button
            key={date}
            type="button"
            className="paper-choice"
            aria-pressed={date === selectedDate}
            disabled={isScheduleDue}
            onClick={() => selectDate(date)}
          >
            <b>{formatMonthDay(date, locale)}</b> <small>{formatDay(date, { weekday: 'short' }, locale)}</small>{' '}
            <span>{isScheduleDue ? '…' : priceText(priceValue, packagePrice)}</span>
          </button>
        ))}
      </DateRow>
    </BookingSection>
  );
}

export function Cooperation({ booking: { cooperation } }: BookingProps) {
  const { tourBooking: words, modules } = useI18n().copy;
  // A route without cooperation data gets no section at all. With data but an empty name, the name
  // of the travel module stands in, for each of the two names separately.
  if (!cooperation) return null;
  return (
    <BookingSection title={words.cooperationTitle}>
      <div className="paper-card tour-booking-card">
        <p>{`${words.principalEntityLabel}：${cooperation.principalEntityName || modules.travel}`}</p>
        <p>{`${words.invoiceIssuerLabel}：${cooperation.invoiceIssuerName || modules.travel}`}</p>
        <p className="travel-muted">{words.principalOnlyNote}</p>
      </div>
    </BookingSection>
  );
}

export function TravellerFields({ booking: { travellers, editTravellers } }: BookingProps) {
  const words = useI18n().copy.tourBooking;
  // Ties a plain text field to its key in `Travellers`. The guest count can't use this:
  // `NumberInput` hands over the value itself, not a change event.
  const bind = (name: keyof Travellers) => ({
    value: travellers[name],
    // Sends a patch with one key, for instance `{ contactPhone: '138' }`, and leaves the merging
    // with the other fields to `editTravellers`.
    onChange: ({ target }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      editTravellers({ [name]: target.value }),
  });
  // Put right when the field is left: done at every key, a 3 typed into the emptied field would make 13.
  const count = guestCountOf(travellers.guestCount);
  // Rewrites the field to the number that would be ordered: '2.7' becomes '2', while '0' and '-3'
  // count as 0 and leave the field empty. An empty field is allowed here and caught by the check
  // before the order.
  const settleCount = () => editTravellers({ guestCount: count ? String(count) : '' });
  return (
    <div className="travel-section tour-booking-fields">
      <label className="paper-field">
        {words.guestCountLabel}
        <NumberInput
          min={1}
          value={travellers.guestCount}
          onChange={(guestCount) => editTravellers({ guestCount })}
          onBlur={settleCount}
        />
      </label>
      <label className="paper-field">
        {words.contactNameLabel}
        <input type="text" autoComplete="name" {...bind('contactName')} />
      </label>
      <label className="paper-field">
        {words.contactPhoneLabel}
        <input type="tel" autoComplete="tel" {...bind('contactPhone')} />
      </label>
      <label className="paper-field">
        {words.specialRequestsLabel}
        <textarea rows={4} {...bind('specialRequests')} />
      </label>
    </div>
  );
}

/**
 * The sheet shows the policy of the package picked at that moment, looked up by its code, so what
 * is agreed to changes with the package. Its agree button is blocked while an order is under way,
 * against a second one, and while the schedule is due, as the date can't be checked without it.
 */
export function BookingNotes({ booking }: BookingProps) {
  const { tourBooking: words, tourDetail } = useI18n().copy;
  const { isPending } = booking.order;
  // Closing the sheet and going back from it are the same: nothing is sent and nothing that was
  // typed is lost.
  const close = () => booking.setNotesOpen(false);
  return (
    <BookingSection title={tourDetail.bookingNotesLabel}>
      <div className="paper-card tour-booking-card tour-booking-notes">
        <p>{words.policyConsentLead}</p>
        <button type="button" className="paper-button" onClick={() => booking.setNotesOpen(true)}>
          {words.policyReviewAction}
        </button>
        <p className="travel-muted">{words.policyConsentHint}</p>
      </div>
      <SelectionSheet
        open={booking.areNotesOpen}
        onClose={close}
        title={words.policyConsentTitle}
        closeLabel="关闭预订须知"
        className="tour-booking-sheet"
      >
        <p className="paper-eyebrow">{tourDetail.bookingNotesLabel}</p>
        <p>{words.policyConsentBody}</p>
        <PolicySections policy={booking.model.policies.get(booking.packageCode)} />
        <p className="travel-muted">{words.policyAgreementStatement}</p>
        <ActionBar>
          <button type="button" className="paper-button" onClick={close}>
            {words.policyBackAction}
          </button>
          <button
            type="button"
            className="paper-button is-primary"
            disabled={isPending || booking.isScheduleDue}
            onClick={booking.agree}
          >
            {isPending ? words.submitting : words.policyAgreeAction}
          </button>
        </ActionBar>
      </SelectionSheet>
    </BookingSection>
  );
}
