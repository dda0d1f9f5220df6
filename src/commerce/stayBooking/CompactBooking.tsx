/*
 * Lays out the confirmation of a stay on one page: room and dates, guests, contact, cost, rules,
 * then the rail with the total and a sheet for agreeing to the rules. It keeps almost no state of
 * its own; values and actions come from `booking`, and the controls call back into it. The order
 * is confirmed from the sheet, whose button calls `confirmStayPolicy`.
 */
import { useState } from 'react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { DetailFold, DetailSection } from '#catalogue/detailKit/sections.tsx';
import { StayRuleFolds } from '#catalogue/stays/StayRuleFolds.tsx';
import { hasCancellationRule, NO_CANCELLATION_RULE } from '#catalogue/stays/selection/stayRules.ts';
import { formatYuan } from '#core/money.ts';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import {
  AmountLines,
  type BookingLayoutProps,
  BookingRail,
  contactField,
  GuestStepper,
  PriceChange,
  RuleTexts,
  ServiceNotes,
} from './bookingSections.tsx';

/**
 * Shared by the rail and the sheet, so both describe a running submission in the same words.
 */
const BUSY = '正在处理…';

/**
 * Null means that the price isn't known and reads 待确认; 0 is a real amount and is formatted as one.
 */
const yuan = (amount: number | null) => (amount === null ? '待确认' : formatYuan(amount));

export function CompactBooking({ booking, stay }: BookingLayoutProps) {
  const { selection, quote, guestLimit, rules, order } = booking;
  const { checkInDate, checkOutDate, guestCount } = selection;
  // Empty until the quote covers at least one night, and the texts below test it for that. With 2
  // nights it is "2 晚" and the cost line reads "共 2 晚"; with 0 the page shows 晚数待选择, 住宿费用 and
  // 请选择日期 instead.
  const nights = quote.nights > 0 ? `${quote.nights} 晚` : '';
  // Only the first render's value is kept. The fold starts open if a note was already there, and
  // typing a note or clearing it later doesn't change `isOpen` under the guest's hands.
  const [hadNote] = useState(booking.contact.specialRequests !== '');
  // Shown only when no cancellation rule is found. Other rules may still be listed, and then just
  // the cancellation terms are reported missing; with no rules at all the text covers check-in as
  // well.
  const missingRules = rules.length > 0 ? NO_CANCELLATION_RULE : '房源暂未提供完整入住与退改说明，请先向经营主体确认。';

  // While the order is pending, the button for changing dates and room and the one in the sheet
  // are both disabled, so neither can be pressed during a submission. The sheet's button also
  // waits for `booking.isReady`. Too many guests for the room bring up a notice here and leave the
  // chosen number as it is. Section and rail both write `quote.total` through `yuan`, so they
  // can't show different amounts. The sheet repeats the rules, with its own sentence if the
  // cancellation terms are missing, so they are on screen when the guest agrees.
  return (
    <main className="paper-page stay-booking">
      <PageHeader title="确认入住" onBack={booking.leaveStayBooking} />
      <div className="stay-booking-stay">
        {stay.coverImage && <DetailPhoto src={stay.coverImage} priority />}
        <div>
          <p className="paper-heading">{stay.name}</p>
          <p className="stay-booking-note">{stay.capacityLabel}</p>
        </div>
      </div>

      <DetailSection title="房间与日期">
        <div className="paper-card stay-booking-dates">
          {stay.roomName && <p>{stay.roomName}</p>}
          <strong>{`${checkInDate || '请选择'} 入住 → ${checkOutDate || '请选择'} 退房`}</strong>
          <div className="stay-booking-row">
            <p className="stay-booking-note">{`1 间 · ${nights || '晚数待选择'}`}</p>
            <button type="button" disabled={order.isPending} onClick={booking.editStayDates}>
              修改日期与房间 →
            </button>
          </div>
        </div>
        <PageNotice>{quote.error}</PageNotice>
      </DetailSection>

      <DetailSection title="入住人数">
        <GuestStepper booking={booking} stay={stay} count={`${guestCount} 人`} />
        {guestCount > guestLimit && <PageNotice>所选人数超过房间容量，请减少人数。</PageNotice>}
      </DetailSection>

      <DetailSection title="到达联络">
        <label className="paper-field">
          联系人姓名
          <input {...contactField(booking, 'contactName')} />
        </label>
        <label className="paper-field">
          联系人手机号
          <input {...contactField(booking, 'contactPhone')} />
        </label>
        <DetailFold title="添加到达时间或其他备注（选填）" isOpen={hadNote}>
          <textarea
            className="paper-input"
            aria-label="到达备注"
            rows={3}
            {...contactField(booking, 'specialRequests')}
          />
        </DetailFold>
      </DetailSection>

      <DetailSection title="费用明细">
        <AmountLines lines={[[nights ? `共 ${nights}` : '住宿费用', yuan(quote.total)]]} />
        {quote.entries.length > 0 && (
          <DetailFold title="查看逐晚价格">
            <AmountLines lines={quote.entries.map(({ date, priceValue }) => [date, yuan(priceValue)])} />
          </DetailFold>
        )}
      </DetailSection>

      <DetailSection title="入住与退改须知">
        <StayRuleFolds rules={rules} />
        {!hasCancellationRule(rules) && <p className="detail-text">{missingRules}</p>}
        <p className="stay-booking-note">提交前请核对住宿区间与费用，并阅读本次预订规则。</p>
      </DetailSection>

      <BookingRail
        booking={booking}
        amount={yuan(quote.total)}
        line={nights ? `共 ${nights} · ${guestCount} 人` : '请选择日期'}
        busyLabel={BUSY}
      >
        <PriceChange booking={booking} text="住宿价格已变化，请核对当前总价。" />
      </BookingRail>

      <SelectionSheet
        open={booking.isPolicyOpen}
        onClose={() => booking.setPolicyOpen(false)}
        title="确认预订规则"
        closeLabel="关闭预订规则"
        className="m31-stay-policy"
      >
        <RuleTexts rules={rules} />
        {!hasCancellationRule(rules) && (
          <p className="stay-policy-rule">该房源尚未公布具体取消、改期与退款条件，请先向经营主体确认。</p>
        )}
        <ServiceNotes stay={stay} />
        <ActionBar>
          <button
            type="button"
            className="paper-button is-primary"
            disabled={order.isPending || !booking.isReady}
            onClick={booking.confirmStayPolicy}
          >
            {order.isPending ? BUSY : '同意并去支付'}
          </button>
        </ActionBar>
      </SelectionSheet>
    </main>
  );
}
