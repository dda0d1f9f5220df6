/*
 * Decides which view of a booking is on screen and gives it fresh state for each stay, scope and
 * history entry. Data and actions come from useStayBooking and go down to one of two layouts as a
 * single booking object. Until the stay has loaded a status page stands in, and a result kept in
 * the hook replaces the form with a summary.
 */
import { useLocation, useParams } from 'react-router';
import { StayStatusPage } from '#catalogue/stays/StayStatusPage.tsx';
import { staySelectionKey } from '#catalogue/stays/selection/staySelection.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { isMobileLayout } from '#platform/surface.ts';
import { type StorefrontScope, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { BookingSummary } from './BookingSummary.tsx';
import { CompactBooking } from './CompactBooking.tsx';
import { useStayBooking } from './useStayBooking.ts';
import './stayBooking.css';

const WideBooking = lazyScreen(() => import('./unrouted/WideBooking.tsx'), 'WideBooking');

/** Prices the chosen nights once more, takes guests and contact, and places the order. */
export function StayBookingPage() {
  const { id = '' } = useParams();
  const scope = useStorefrontScope();
  // The hook reads the stored choice and the history state once, when it mounts. Without a new
  // key, another stay or history entry would go on with the old dates, guests and contact.
  return <Booking key={`${staySelectionKey(id, scope)} ${useLocation().key}`} id={id} scope={scope} />;
}

function Booking({ id, scope }: { id: string; scope: StorefrontScope }) {
  const words = useI18n().copy.booking;
  const booking = useStayBooking(id, scope);
  const { read, result, leaveStayBooking } = booking;
  const stay = read.data;

  if (!stay) {
    const header = { title: '确认入住', backLabel: '返回民宿', onBack: leaveStayBooking };
    if (read.status === 'loading') return <StayStatusPage header={header} kind="loading" text={words.loading} />;
    // The read can also end without a message and without a stay, when the loader returns null;
    // the general text covers that.
    const text = read.message || words.unavailable;
    return <StayStatusPage header={header} kind="failed" text={text} onRetry={read.reload} />;
  }
  if (result) return <BookingSummary result={result} stay={stay} scope={scope} onClose={leaveStayBooking} />;
  const Layout = isMobileLayout() ? CompactBooking : WideBooking;
  return <Layout booking={booking} stay={stay} />;
}
