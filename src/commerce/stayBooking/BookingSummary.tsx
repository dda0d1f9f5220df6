/*
 * Confirms a booking from the server's answer and offers two ways on: back to the stay or to the
 * order list. Dates, nights, guests, amount and hold time come from `result`; the picture, the
 * names and the route come from `stay`. The storefront scope is carried along to the stay's page.
 */
import { Link } from 'react-router';
import { DetailSection } from '#catalogue/detailKit/sections.tsx';
import type { Habitat } from '#catalogue/stays/habitat/habitat.ts';
import { StayHero } from '#catalogue/stays/StayHero.tsx';
import { habitatPath } from '#catalogue/stays/stayPaths.ts';
import { formatMoney } from '#core/money.ts';
import { ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import {
  type StorefrontScope,
  storefrontScopeQuery,
  storefrontScopeState,
} from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { AmountLines } from './bookingSections.tsx';
import { formatHoldTime, formatStayDate } from './bookingTimes.ts';
import type { StayBookingResult } from './stayBookingApi.ts';

interface BookingSummaryProps {
  result: StayBookingResult;
  stay: Habitat;
  scope: StorefrontScope;
  onClose: () => void;
}

/** A booking that the server has taken without making an order of it: there is nothing to pay here. */
export function BookingSummary({ result, stay, scope, onClose }: BookingSummaryProps) {
  const { copy, locale } = useI18n();
  const { booking: words, orders, modules } = copy;
  const { bookingNo, totalAmount, checkInDate, checkOutDate, nights, guestCount, holdExpiresAt } = result;
  const { principal, route } = stay;
  // The third entry is filled only when the booking is held until a given time; a null or
  // undefined entry joins as an empty string. The entries are joined by newlines inside one
  // paragraph, so they appear as separate lines only if the style of `detail-text` preserves
  // whitespace.
  const lines = [
    words.dateRangeSummary(formatStayDate(checkInDate, locale), formatStayDate(checkOutDate, locale)),
    `${words.nightOption(nights)} · ${words.guestCountValue(guestCount)}`,
    holdExpiresAt && `${words.holdUntilLabel} ${formatHoldTime(holdExpiresAt, locale)}`,
  ];

  // Only a null total reads 价格待确认; a total of 0 is written as an amount. The link to the stay
  // prefers the property id of the answer and falls back to the stay that was shown. It carries
  // the scope both in the query and in navigation state, and the state adds the check-in date and
  // the route, so the stay's page can be given the same selection again.
  return (
    <main className="paper-page stay-booking">
      <PageHeader title={words.successTitle} backLabel="关闭" onBack={onClose} />
      <StayHero
        image={stay.coverImage}
        label={modules.habitat}
        title={stay.name || modules.habitat}
        note={words.successBody(principal.nickname || principal.realName, stay.name)}
      />
      <DetailSection title={orders.travelBookingTitle}>
        <AmountLines
          lines={[[bookingNo || '--', totalAmount === null ? '价格待确认' : `¥${formatMoney(totalAmount)}`]]}
        />
        <p className="detail-text">{lines.join('\n')}</p>
      </DetailSection>
      <ActionBar>
        <Link
          className="paper-button"
          to={habitatPath(result.propertyId || stay.id) + storefrontScopeQuery(scope)}
          state={storefrontScopeState(scope, { selectedDate: checkInDate, routeId: route.id, routeTitle: route.title })}
        >
          {orders.viewHabitat}
        </Link>
        <Link className="paper-button is-primary" to={ORDERS_PATH}>
          {words.successCta}
        </Link>
      </ActionBar>
    </main>
  );
}
