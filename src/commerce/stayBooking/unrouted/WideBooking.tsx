/*
 * Lays out the booking as one long page for wide screens: stay, dates, guests, contact, price and
 * rules, with the booking bar and the rules sheet at the end. It holds no state; input goes
 * through the booking object, and a change comes back as new props with a new quote. The sheet
 * opens in two ways, from the bar after the checks have passed or from its own button without any
 * check. That is why the sheet judges the form again by itself.
 */
import { DetailSection } from '#catalogue/detailKit/sections.tsx';
import { formatStayWeekday } from '#catalogue/stays/formatStayDay.ts';
import { StayHero } from '#catalogue/stays/StayHero.tsx';
import { StayRuleFolds } from '#catalogue/stays/StayRuleFolds.tsx';
import { StayTags } from '#catalogue/stays/StayTags.tsx';
import { CANCELLATION_LABEL, hasCancellationRule, NO_CANCELLATION_RULE } from '#catalogue/stays/selection/stayRules.ts';
import {
  AmountLines,
  type BookingLayoutProps,
  BookingRail,
  contactField,
  GuestStepper,
  PriceChange,
  RuleTexts,
  ServiceNotes,
} from '#commerce/stayBooking/bookingSections.tsx';
import { formatStayDate } from '#commerce/stayBooking/bookingTimes.ts';
import { formatMoney } from '#core/money.ts';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';

/**
 * The stay given here has the chosen room's nights as its calendar, so the price per night belongs
 * to that room. Most texts from the server may be empty and fall through a chain of || to a
 * general wording.
 */
export function WideBooking({ booking, stay }: BookingLayoutProps) {
  const { copy, locale } = useI18n();
  const { booking: words, modules } = copy;
  const { selection, quote, guestLimit, rules } = booking;
  const { checkInDate, checkOutDate, guestCount } = selection;
  const { route, principal } = stay;
  const yuan = (amount: number | null) => `¥${formatMoney(amount)}`;
  // A null total means that the nights could not be priced, which must not read as an amount. The
  // same text serves the price notice, the summary and the bar, so these three agree.
  const total = quote.total === null ? '价格待确认' : yuan(quote.total);
  // Prices the line "per night" by the first night of the stay. For a Wednesday at 398.50 and a
  // Friday at 438.50 it shows 398.50, and the summary lists each night separately. If the check-in
  // day is not in the calendar, or has no price, the base price stands in; a price of 0 is kept,
  // as ?? passes over just null and undefined. Should a date occur twice, the later entry counts.
  const firstNight = stay.calendarWindow.findLast(({ date }) => date === checkInDate);
  // Stays empty when either day is missing, so that the summary and the bar fall back to their own
  // wording instead of showing half a range.
  const dates =
    checkInDate && checkOutDate && `${formatStayDate(checkInDate, locale)} - ${formatStayDate(checkOutDate, locale)}`;

  return (
    <main className="paper-page stay-booking">
      <PageHeader
        title={stay.name || modules.habitat}
        subtitle={words.headerEyebrow}
        backLabel="返回民宿"
        onBack={booking.leaveStayBooking}
      />
      <StayHero
        image={stay.coverImage || stay.gallery[0]}
        label={`${stay.village.location || route.title || modules.travel} · ${words.heroLabel}`}
        title={stay.name}
        note={`“${stay.bookingNotice || stay.description || words.notePlaceholder}”`}
      />
      <DetailSection title={`${words.routeLabel} · ${route.title || modules.travel}`}>
        <StayTags tags={stay.tags.slice(0, 4)} />
        <AmountLines
          lines={[
            [
              `${words.principalLabel} · ${principal.nickname || principal.realName || modules.travel}`,
              `${yuan(firstNight?.priceValue ?? stay.basePriceValue)} / 间 / 晚`,
            ],
          ]}
        />
        <p className="stay-booking-note">{stay.capacityLabel || words.roomModeNote}</p>
      </DetailSection>

      <DetailSection title="房间与住宿日期">
        {stay.roomName && <p>{stay.roomName}</p>}
        <strong>{`${checkInDate || '待选择'} 入住 → ${checkOutDate || '待选择'} 退房`}</strong>
        <p className="stay-booking-note">{`${quote.nights > 0 ? `1 间 · 共 ${quote.nights} 晚` : '请选择完整入住与退房区间'} · 退房当天不计住宿晚数`}</p>
        <button
          type="button"
          className="paper-button"
          disabled={booking.order.isPending}
          onClick={booking.editStayDates}
        >
          修改入住与退房日期
        </button>
        <PageNotice>{quote.error}</PageNotice>
        <PriceChange booking={booking} text={`住宿价格已变化，请核对当前总价 ${total}。`} />
        {guestCount > guestLimit && <PageNotice>{`该房间最多接待${guestLimit}人，请减少入住人数。`}</PageNotice>}
      </DetailSection>

      <DetailSection title={words.guestLabel}>
        <GuestStepper booking={booking} stay={stay} count={words.guestCountValue(guestCount)} />
      </DetailSection>

      <DetailSection title={words.contactSectionLabel}>
        {(['contactName', 'contactPhone'] as const).map((name) => (
          <label key={name} className="paper-field">
            {words[`${name}Label`]}
            <input placeholder={words[`${name}Placeholder`]} {...contactField(booking, name)} />
          </label>
        ))}
        <label className="paper-field">
          {words.specialRequestsLabel}
          <textarea
            rows={4}
            placeholder={words.specialRequestsPlaceholder}
            {...contactField(booking, 'specialRequests')}
          />
        </label>
      </DetailSection>

      <DetailSection title={words.summaryTitle}>
        <AmountLines
          lines={[
            [
              words.selectionTitle,
              `${dates || words.dateRangeUnavailable} · ${words.nightsGuestsSummary(quote.nights, guestCount)}`,
            ],
            ...quote.entries.map(({ date, priceValue }): [string, string] => [
              formatStayWeekday(date, locale),
              yuan(priceValue),
            ]),
            [words.totalLabel, total],
          ]}
        />
      </DetailSection>

      <DetailSection title="预订与退改">
        <div className="stay-booking-row">
          支付前请先阅读预订须知。
          <button type="button" className="paper-button" onClick={() => booking.setPolicyOpen(true)}>
            查看须知
          </button>
        </div>
        <StayRuleFolds rules={rules} />
        {!hasCancellationRule(rules) && <p className="detail-text">{NO_CANCELLATION_RULE}</p>}
      </DetailSection>

      <BookingRail
        booking={booking}
        amount={total}
        line={dates || words.pendingSelectionLabel}
        busyLabel={words.processing}
      />
      <PolicyOverlay booking={booking} stay={stay} />
    </main>
  );
}

/** Can be opened before anything was checked, so its button looks at everything itself. */
function PolicyOverlay({ booking, stay }: BookingLayoutProps) {
  // The button needs a signed-in buyer, no pending order and no fault. hasFault is worked out at
  // each render, so correcting the phone unlocks it without a press on the booking bar. Confirming
  // runs the checks once more before anything is sent. If the stay has no cancellation rule, a row
  // saying so is added to a copy of the list and the shared one stays as it is.
  const words = useI18n().copy.booking;
  const { rules, order, isSignedIn, hasFault } = booking;
  // Closing changes nothing but the sheet: contact, guests and price acceptance live in the hook
  // and are still there when it opens again.
  const close = () => booking.setPolicyOpen(false);
  return (
    <SelectionSheet
      open={booking.isPolicyOpen}
      onClose={close}
      title="支付前请先阅读预订须知"
      closeLabel="关闭预订须知"
      className="m31-stay-policy"
    >
      <p className="paper-eyebrow">预订与退改</p>
      <p className="stay-policy-rule">同意后将按本次预订规则执行。</p>
      <RuleTexts rules={hasCancellationRule(rules) ? rules : [...rules, [CANCELLATION_LABEL, NO_CANCELLATION_RULE]]} />
      <ServiceNotes stay={stay} />
      <ActionBar>
        <small>同意后继续支付。</small>
        <button type="button" className="paper-button" onClick={close}>
          返回
        </button>
        <button
          type="button"
          className="paper-button is-primary"
          disabled={order.isPending || !isSignedIn || hasFault}
          onClick={booking.confirmStayPolicy}
        >
          {order.isPending ? words.processing : '同意并去支付'}
        </button>
      </ActionBar>
    </SelectionSheet>
  );
}
