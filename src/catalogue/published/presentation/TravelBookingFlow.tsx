/*
 * Takes a buyer through a travel booking in two steps: session, day and offer first, then the
 * booking details with the order action. The session, day and offer belong to the caller and
 * change through the input's callbacks; kept here are the current step and the calendar's month,
 * tagged with the departure they belong to. A different departure resets both. A product that
 * cannot be booked gets its state and a way to ask instead of the steps.
 */
import { ArrowLeft, ArrowRight, CalendarDays } from 'lucide-react';
import { useRef, useState } from 'react';
import { ActionNoticeLine } from '#catalogue/published/detail/ActionNoticeLine.tsx';
import type { PublishedPresentationInput } from '#catalogue/published/detail/presentationInput.ts';
import { CaptionedPrice } from '#catalogue/published/order/OrderAction.tsx';
import { chosenDay, type Selection, unchosenLabel } from '#catalogue/published/order/selection.ts';
import {
  type BookingState,
  checkDepartureDate,
  isInStock,
  isSessionOpen,
  resolveBookingState,
  shanghaiDate,
} from '#catalogue/published/product/bookingRules.ts';
import type { ProductSession, ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { monthOf } from '#core/calendarDay.ts';
import { formatYuan } from '#core/money.ts';
import { dotted } from '#core/texts.ts';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { DepartureCalendar } from './DepartureCalendar.tsx';
import { OfferChoices } from './OfferChoices.tsx';
import './travelBooking.css';

type Step = 'date' | 'information';

const ICON = { size: 16, strokeWidth: 1.6, 'aria-hidden': true } as const;

/**
 * Open sessions with at least one offer of their own in stock. The match is on the offer's
 * sessionId, so an offer that names no session makes none sellable. The select, the calendar and
 * the check before continuing share this list and so agree on what can be chosen.
 */
const sellableSessions = ({ sessions, offers }: ProductSnapshot) =>
  sessions.filter(
    (session) => isSessionOpen(session) && offers.some((offer) => offer.sessionId === session.id && isInStock(offer)),
  );

/** Where the flow stands whenever another session is chosen, or the chosen one moves. */
const startFor = (session: ProductSession | undefined) => ({
  departure: `${session?.id} ${session?.startsAt}`,
  step: 'date' as Step,
  month: monthOf(shanghaiDate(session?.startsAt)),
});

/** A day and an offer first, then who travels. */
export function TravelBookingFlow(input: PublishedPresentationInput) {
  const { product, selectedSession, selectedSku, departureDate, onConsultation } = input;
  const heading = useRef<HTMLHeadingElement>(null);
  const start = startFor(selectedSession);
  const [flow, setFlow] = useState(start);
  // Setting state while rendering makes React drop this pass and render again at once, so the old
  // step is not painted for the new departure. The key joins id and start: a session moved from 1
  // May to 3 May keeps its id but gets a new key, and the buyer is back at the date step. On the
  // next pass the keys are equal, which ends the loop.
  if (flow.departure !== start.departure) setFlow(start);

  const booking = resolveBookingState(product);
  // This return has to stay below the hooks, which React needs to be called in the same order on
  // every render.
  if (!booking.canBook) return <ClosedBooking booking={booking} onConsultation={onConsultation} />;

  const sellable = sellableSessions(product);
  // An empty result from checkDepartureDate counts as passing. The second test looks for the very
  // same session object among the sellable ones, and so catches a chosen session that has since
  // closed or sold out.
  const canContinue =
    !checkDepartureDate(selectedSession, selectedSku, departureDate) &&
    sellable.some((session) => session === selectedSession);
  // Goes to the session select in place of the raw departureDate, and decides whether the summary
  // appears. The calendar and the check above still read the raw value.
  const day = chosenDay(input);

  function goTo(step: Step) {
    setFlow({ ...flow, step });
    // Waits for the next frame, by which time the heading carries the new step's text. The pressed
    // button leaves the page with its step, so focus is moved to the heading, which can take it
    // thanks to its tabIndex of -1.
    requestAnimationFrame(() => {
      heading.current?.scrollIntoView({ block: 'nearest' });
      // The line above has already scrolled as far as needed; without preventScroll, focusing
      // could move the page again.
      heading.current?.focus({ preventScroll: true });
    });
  }

  const dateStep = (
    <>
      <SessionChoice {...input} departureDate={day} sellable={sellable} />
      {sellable.length > 0 ? (
        <DepartureCalendar
          {...input}
          sellable={sellable}
          month={flow.month}
          onMonth={(month) => setFlow({ ...flow, month })}
        />
      ) : (
        <p className="published-small">当前没有可预约的出发日期，请等待班期更新。</p>
      )}
      <h3>选择旅行规格</h3>
      <OfferChoices {...input} />
      {day && <DateSummary {...input} />}
      <ActionBar>
        <CaptionedPrice caption="所选规格价格">
          {selectedSku ? formatYuan(selectedSku.retailPrice) : unchosenLabel(product, input)}
        </CaptionedPrice>
        <button
          type="button"
          className="paper-button is-primary"
          disabled={!canContinue}
          onClick={() => goTo('information')}
        >
          确认日期并继续
          <ArrowRight {...ICON} />
        </button>
      </ActionBar>
    </>
  );

  // A disabled order counts as waiting for consent, except while it is being sent, when it is
  // disabled for another reason.
  const awaitsConsent = input.order.isDisabled && !input.order.isSubmitting;
  // canContinue is worked out anew on each render, so if the stock runs out while the buyer is at
  // this step, the order action gives way to a notice that leads back to the dates.
  const informationStep = (
    <>
      <button type="button" className="paper-link" onClick={() => goTo('date')}>
        <ArrowLeft {...ICON} />
        修改日期与规格
      </button>
      <DateSummary {...input} />
      {input.preparation}
      {canContinue ? (
        <ActionBar className={awaitsConsent ? 'awaits-consent' : ''}>{input.action}</ActionBar>
      ) : (
        <PageNotice
          action={
            <button type="button" onClick={() => goTo('date')}>
              重新选择日期
            </button>
          }
        >
          日期或库存已变化，请重新选择。
        </PageNotice>
      )}
    </>
  );

  const isAtDate = flow.step === 'date';
  return (
    <div className="travel-booking">
      <div className="travel-booking-progress">
        <button type="button" className="paper-link" onClick={onConsultation}>
          咨询行程
        </button>
        <p>
          <span aria-current={isAtDate ? 'step' : undefined}>1 选择班期与日期</span>
          {' → '}
          <span aria-current={isAtDate ? undefined : 'step'}>2 填写预订信息</span>
        </p>
      </div>
      <h3 ref={heading} tabIndex={-1}>
        {isAtDate ? '选择出发日期' : '确认行程与预订信息'}
      </h3>
      <ActionNoticeLine notice={input.actionNotice} />
      {isAtDate ? dateStep : informationStep}
    </div>
  );
}

/** A session has one day of departure, so that choosing either is choosing both. */
function SessionChoice({
  sellable,
  selectedSession,
  departureDate,
  onSession,
  onDepartureDate,
}: PublishedPresentationInput & { sellable: ProductSession[] }) {
  // Undefined without a day, even if a session is selected, and also when the selected session is
  // no longer sellable. In both cases the select falls back to its placeholder.
  const chosen = departureDate ? sellable.find((session) => session === selectedSession) : undefined;
  // Reports the session and then its start day in Shanghai, which keeps the two a pair. Reporting
  // just the session would leave the day to whatever was set before.
  function choose(sessionId: string) {
    onSession(sessionId);
    onDepartureDate(shanghaiDate(sellable.find(({ id }) => id === sessionId)?.startsAt));
  }
  return (
    <label className="paper-field travel-booking-session">
      班期
      <select aria-label="选择班期" value={chosen?.id ?? ''} onChange={(event) => choose(event.target.value)}>
        {/* Without it the first session would look chosen, and could not be. */}
        {!chosen && <option value="">{sellable.length > 0 ? '选择班期' : '暂无可售班期'}</option>}
        {sellable.map(({ id, name, startsAt }) => (
          <option key={id} value={id}>
            {dotted(name, `${shanghaiDate(startsAt)} 出发`)}
          </option>
        ))}
      </select>
    </label>
  );
}

function DateSummary({ departureDate, selectedSession, selectedSku }: Selection) {
  // With no end to the session, this comes out empty and the summary refers to the itinerary for
  // the return.
  const lastDay = shanghaiDate(selectedSession?.endsAt);
  return (
    <p className="travel-booking-summary">
      <CalendarDays {...ICON} size={20} />
      <b>{departureDate || '请选择出发日期'} 出发</b>
      <span>{lastDay ? `${lastDay} 返程` : '返程安排以行程单为准'}</span>
      <span>{dotted(selectedSession?.name, selectedSku?.name)}</span>
    </p>
  );
}

function ClosedBooking({ booking, onConsultation }: { booking: BookingState; onConsultation: () => void }) {
  // The price is tested against null and not for truth, so a price of 0 would still be shown.
  return (
    <div className="travel-booking">
      <h3>{booking.label}</h3>
      <PageNotice tone="info">{booking.message}</PageNotice>
      {booking.price !== null && <p>参考价格 {formatYuan(booking.price)} 起</p>}
      <button type="button" className="paper-button is-primary" onClick={onConsultation}>
        咨询行程
      </button>
    </div>
  );
}
