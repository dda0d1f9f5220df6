/*
 * Holds the pieces from which a booking layout is put together: contact fields, guest stepper,
 * price notice, amount and rule lists, and the bar with the booking button. They keep no state of
 * their own; they read the booking object from useStayBooking and call its actions, so that a
 * layout adds just wording and arrangement. Inputs lock while an order is pending, which keeps the
 * form equal to what was sent.
 */
import { Minus, Plus } from 'lucide-react';
import type { ChangeEvent, ReactNode } from 'react';
import { DetailFold } from '#catalogue/detailKit/sections.tsx';
import type { Habitat } from '#catalogue/stays/habitat/habitat.ts';
import { StayRail } from '#catalogue/stays/StayRail.tsx';
import type { StayRule } from '#catalogue/stays/selection/stayRules.ts';
import { OrderFailure } from '#records/order/OrderFailure.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import type { BookingContact } from './bookingChecks.ts';
import type { StayBooking } from './useStayBooking.ts';

export interface BookingLayoutProps {
  booking: StayBooking;
  stay: Habitat & { roomName: string };
}

const ICON = { size: 18, strokeWidth: 1.6, 'aria-hidden': true } as const;

const USUAL_NOTICE =
  '支付后，商家会联系你确认到达时间、入住安排和特殊需求；入住结束后，房款会保留 7 天，无争议后再结算。';

const STAY_SERVICE_NOTES: StayRule[] = [
  ['入住确认', '支付后，商家会在 1 个工作日内联系你，确认到达时间、入住安排和特殊需求。'],
  ['结算说明', '支付后，这笔订单会先保留；入住完成后进入 7 天观察期，如无取消或争议再结算。'],
];

/** What a contact field needs, wherever it stands. */
export function contactField({ contact, changeContact, order }: StayBooking, name: keyof BookingContact) {
  const kinds = {
    contactName: { autoComplete: 'name' },
    contactPhone: { type: 'tel', autoComplete: 'tel-national' },
    specialRequests: {},
  };
  // Returns props to spread onto an input or a textarea. The change is keyed by the field's name,
  // so one handler serves the three fields and the others keep their text.
  return {
    ...kinds[name],
    value: contact[name],
    readOnly: order.isPending,
    onChange: ({ target }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      changeContact({ [name]: target.value }),
  };
}

/**
 * A count handed over may exceed the limit, say 3 where 2 are allowed. Minus stays enabled then so
 * the guest can come down, while plus is off at the limit and above. The wording of the count is
 * left to the caller.
 */
export function GuestStepper({ booking, stay, count }: BookingLayoutProps & { count: string }) {
  const { selection, guestLimit, setGuestCount, order } = booking;
  const { guestCount } = selection;
  return (
    <div className="stay-booking-row">
      <p className="stay-booking-note">{stay.capacityLabel || '接待人数以房源确认信息为准'}</p>
      <div className="stay-booking-stepper">
        <button
          type="button"
          className="paper-icon-button"
          aria-label="减少入住人数"
          disabled={guestCount <= 1 || order.isPending}
          onClick={() => setGuestCount(guestCount - 1)}
        >
          <Minus {...ICON} />
        </button>
        <output>{count}</output>
        <button
          type="button"
          className="paper-icon-button"
          aria-label="增加入住人数"
          disabled={guestCount >= guestLimit || order.isPending}
          onClick={() => setGuestCount(guestCount + 1)}
        >
          <Plus {...ICON} />
        </button>
      </div>
    </div>
  );
}

export function PriceChange({ booking, text }: { booking: StayBooking; text: string }) {
  if (!booking.isPriceChanged) return null;
  const accept = (
    <button type="button" onClick={booking.acceptPrice}>
      确认新价格
    </button>
  );
  return <PageNotice action={accept}>{text}</PageNotice>;
}

/**
 * Labels serve as React keys, so they have to differ within one list.
 */
export function AmountLines({ lines }: { lines: [label: string, amount: string][] }) {
  return (
    <dl className="stay-booking-amounts">
      {lines.map(([label, amount]) => (
        <div key={label} className="stay-booking-row">
          <dt>{label}</dt>
          <dd>{amount}</dd>
        </div>
      ))}
    </dl>
  );
}

export function RuleTexts({ rules }: { rules: readonly StayRule[] }) {
  return rules.map(([title, text]) => (
    <div key={title} className="stay-policy-rule">
      <h3>{title}</h3>
      <p>{text}</p>
    </div>
  ));
}

/**
 * A notice made of blanks counts as missing and gives way to the usual text. The two fixed notes
 * follow either way.
 */
export function ServiceNotes({ stay }: { stay: Habitat }) {
  return (
    <DetailFold title="订单服务与结算说明">
      <RuleTexts rules={[['预订须知', stay.bookingNotice.trim() || USUAL_NOTICE], ...STAY_SERVICE_NOTES]} />
    </DetailFold>
  );
}

interface BookingRailProps {
  booking: StayBooking;
  amount: string;
  line: string;
  busyLabel: string;
  /** A further reason why the button is dimmed. */
  children?: ReactNode;
}

/** Whatever stops the booking is told here, beside the button, wherever the page is scrolled to. */
export function BookingRail({ booking, amount, line, busyLabel, children }: BookingRailProps) {
  // isReady covers dates, guest limit and price but not the contact. With an empty name the button
  // therefore stays enabled, and pressing it puts the reason into checkError. Signed out, the same
  // button leads to the login.
  const { order, checkError, isSignedIn, isReady, startStayBooking } = booking;
  const label = isSignedIn ? '确认预订' : '登录后继续';
  return (
    <StayRail
      amount={amount}
      line={line}
      action={{
        label: order.isPending ? busyLabel : label,
        onClick: startStayBooking,
        disabled: order.isPending || !isReady,
      }}
    >
      {children}
      <PageNotice>{checkError}</PageNotice>
      <OrderFailure order={order} />
    </StayRail>
  );
}
