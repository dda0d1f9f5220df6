/*
 * Draws the booking page of a travel route: a frame, and inside it a form whose whole state comes
 * from one hook call. That state object is handed to the sections, which read from it and call
 * back into it, so package, date, travellers and notes can't drift apart. Until a route has been
 * read, or when reading it failed, a status page takes the place of the form. The button in the
 * bar sends nothing itself: it has the fields checked and opens the booking notes.
 */
import { useLocation } from 'react-router';
import { TravelPage, type TravelScreenProps } from '#catalogue/travel/page/TravelPage.tsx';
import { TravelStatus } from '#catalogue/travel/page/TravelStatus.tsx';
import { useRouteLinks } from '#catalogue/travel/page/useRouteLinks.ts';
import { formatMonthDay } from '#catalogue/travel/route/routeSchedule.ts';
import { formatYuan } from '#core/money.ts';
import { OrderFailure } from '#records/order/OrderFailure.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import { BookingNotes, Cooperation, DateChoice, PackageChoice, TravellerFields } from './bookingSections.tsx';
import { useTourBooking } from './useTourBooking.ts';
import './tourBooking.css';

export const PublicTravelBooking = () => <TourBooking officialWebMode />;

export function TourBooking({ officialWebMode }: TravelScreenProps) {
  return (
    <TravelPage officialWebMode={officialWebMode} className="tour-booking">
      <BookingForm officialWebMode={officialWebMode} />
    </TravelPage>
  );
}

function BookingForm({ officialWebMode }: TravelScreenProps) {
  const { copy, locale } = useI18n();
  const words = copy.tourBooking;
  const { search } = useLocation();
  const { id, scope, path, goBack } = useRouteLinks(officialWebMode);
  // The query goes back on behind the path, so what it carries, such as `hostUserId`, stays in the
  // address given to `goBack`.
  const leave = () => goBack(path + search);
  const booking = useTourBooking(id, scope);
  const { model, order, selectedDate, price, isLoading, error, tryAgain } = booking;

  // Covers loading too, since `hasRoute` is false until an answer holds a route. The sections
  // below may therefore count on one.
  if (error || !booking.hasRoute) {
    const status = { isLoading, error, onRetry: tryAgain, words };
    return <TravelStatus title={words.eyebrow} onBack={leave} {...status} />;
  }
  // The bar has room for one message: a missing field is told first, an order's failure otherwise.
  // A price of 0 is left out.
  return (
    <>
      <PageHeader title={model.title} subtitle={words.eyebrow} onBack={leave} />
      <div className="tour-booking-hero">
        <PlatformMediaImage src={model.heroImage} seed={model.id} />
        <div data-photo-copy>
          <p className="paper-heading">{model.title}</p>
          <p>{model.hookIntro}</p>
        </div>
      </div>
      <PackageChoice booking={booking} />
      <DateChoice booking={booking} />
      <Cooperation booking={booking} />
      <TravellerFields booking={booking} />
      <BookingNotes booking={booking} />
      <ActionBar>
        {booking.told ? <PageNotice>{booking.told.text}</PageNotice> : <OrderFailure order={order} />}
        <div className="travel-bar-words" aria-live="polite">
          <p>
            {selectedDate ? `${formatMonthDay(selectedDate, locale)} · ${booking.packageName}` : words.pickDateFirst}
          </p>
          {price > 0 && (
            <p>
              <span className="paper-price">{formatYuan(price)}</span> <small>/ 人</small>
            </p>
          )}
        </div>
        <button type="button" className="paper-button is-primary" disabled={!booking.canPress} onClick={booking.review}>
          {order.isPending ? words.submitting : words.submit}
        </button>
      </ActionBar>
    </>
  );
}
