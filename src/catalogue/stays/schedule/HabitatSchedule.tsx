/*
 * Draws the page on which a visitor picks a room and its nights, for the stay named in the
 * address. The outer component reads id and scope and keys the inner one by both. The inner one
 * calls useStaySchedule once and hands the same schedule object to the compact or the wide layout,
 * so what is tapped in one section shows in the others. A status page stands in until the schedule
 * has a view.
 */
import { useParams } from 'react-router';
import { formatStayDay } from '#catalogue/stays/formatStayDay.ts';
import { placeText } from '#catalogue/stays/habitat/habitatDetail.ts';
import { StayRail } from '#catalogue/stays/StayRail.tsx';
import { StayStatusPage } from '#catalogue/stays/StayStatusPage.tsx';
import { staySelectionKey } from '#catalogue/stays/selection/staySelection.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { formatShortMoney, formatYuan } from '#core/money.ts';
import { isCommerceDisabled, isMobileLayout } from '#platform/surface.ts';
import { type StorefrontScope, useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { QuoteError, RoomChoice, StayMonths } from './ScheduleSections.tsx';
import { type StaySchedule, useStaySchedule } from './useStaySchedule.ts';
import './habitatSchedule.css';

/**
 * The import sits in a function, so this module can load without waiting for the wide layout.
 */
const WideSchedule = lazyScreen(() => import('#catalogue/stays/unrouted/WideSchedule.tsx'), 'WideSchedule');

/** The calendar in which a visitor chooses a room and its nights. */
export function HabitatSchedule() {
  const { id = '' } = useParams();
  const scope = useStorefrontScope();
  // Another stay starts from its own stored selection, before anything is written under its key.
  return <Schedule key={staySelectionKey(id, scope)} id={id} scope={scope} />;
}

function Schedule({ id, scope }: { id: string; scope: StorefrontScope }) {
  const words = useI18n().copy.habitatSchedule;
  const schedule = useStaySchedule(id, scope);
  const { view, room, isLoading, error, reload, goBack } = schedule;

  // The view is missing while the first answer is awaited, after a failure, and when the answer
  // holds no stay, so loading has to be ruled out first. Only a failure with a message offers a
  // retry.
  if (!view) {
    const header = { title: words.eyebrow, onBack: goBack };
    if (isLoading) return <StayStatusPage header={header} kind="loading" text={words.loading} />;
    return (
      <StayStatusPage
        header={header}
        kind="failed"
        text={error || words.unavailable}
        onRetry={error ? reload : undefined}
      />
    );
  }
  return (
    <main className="paper-page m31-stay-calendar">
      <PageHeader title={room?.name || view.name} subtitle={words.eyebrow} onBack={goBack} />
      {isMobileLayout() ? <CompactSchedule schedule={schedule} /> : <WideSchedule schedule={schedule} />}
    </main>
  );
}

/**
 * Cuts the year off both days: 2025-05-01 to 2025-05-03 reads "05-01 — 05-03 · 2 晚". The count is
 * of nights, so the day of leaving adds none.
 */
function railLine({ dates: { checkInDate, checkOutDate }, quote }: StaySchedule): string {
  if (checkInDate && checkOutDate) return `${checkInDate.slice(5)} — ${checkOutDate.slice(5)} · ${quote.nights} 晚`;
  return checkInDate ? '请选择退房日期' : '入住与退房';
}

function CompactSchedule({ schedule }: { schedule: StaySchedule }) {
  const { locale } = useI18n();
  const { view, dates, quote, isReady, book, consult } = schedule;
  const place = placeText(view?.location ?? '');
  // An empty string stands for a day not yet chosen, in the class as in the text.
  const dateBox = (label: string, date: string) => (
    <div className={date ? 'is-chosen' : undefined}>
      <dt>{label}</dt>
      <dd>{date ? formatStayDay(date, locale, { month: 'long' }) : '请选择'}</dd>
    </div>
  );
  // The total and the confirm button both hang on isReady, which is false while months load or the
  // quote has an error. With commerce disabled the consult button takes that place and needs no
  // dates.
  return (
    <>
      <section className="m31-stay-section m31-stay-summary">
        <h2 className="paper-title">选择入住与离店日期</h2>
        {place && <p>{place}</p>}
        <dl className="m31-stay-dates">
          {dateBox('入住', dates.checkInDate)}
          {dateBox('离店', dates.checkOutDate)}
        </dl>
      </section>
      <RoomChoice schedule={schedule} />
      <StayMonths schedule={schedule} formatPrice={formatShortMoney} />
      <StayRail
        className="m31-stay-rail"
        amount={isReady ? formatYuan(quote.total) : '请选择日期'}
        line={railLine(schedule)}
        action={
          isCommerceDisabled()
            ? { label: '咨询', onClick: consult }
            : { label: '确认日期', onClick: book, disabled: !isReady }
        }
      >
        <QuoteError schedule={schedule} />
      </StayRail>
    </>
  );
}
