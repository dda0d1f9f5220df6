/*
 * Shows which rooms a stay has and which nights are open for the active one. A room click goes to
 * onRoom and a night click to onDate; the highlighted room and night are read from the page's
 * props, so nothing is selected locally. Reference and display-only stays lose the room list and
 * the link to the full schedule, but still list the nights in the room's availability window.
 */
import { DetailSection } from '#catalogue/detailKit/sections.tsx';
import { Prose } from '#catalogue/stays/detail/stayParts.tsx';
import type { StayPage } from '#catalogue/stays/detail/useStayPage.ts';
import { formatStayDay, formatStayWeekday } from '#catalogue/stays/formatStayDay.ts';
import { RoomButtons } from '#catalogue/stays/RoomButtons.tsx';
import { formatMoney } from '#core/money.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';

/** The rooms of a stay and the next open nights of the chosen one. */
export function StayAvailability(page: StayPage) {
  const { copy, locale } = useI18n();
  const words = copy.habitatDetail;
  const { data, activeHabitat: room, preferredDate, reference, displayOnly, noCommerceMode } = page;
  // No-commerce mode is deliberately not part of this test: there the rooms and the schedule link
  // remain, and only the prices go.
  const isOnItsOwn = !reference && !displayOnly;
  // Gives an empty string, not a zero price, where no price may be shown; the room and night
  // buttons both use it and keep their layout.
  const priceOf = (yuan: number) => (reference || noCommerceMode ? '' : `￥${formatMoney(yuan)}`);

  // Picks one sentence, the most specific first: the hotel's own notice, then the answer to a
  // preferred date, then the next open date, then the empty message.
  function stayAvailabilitySummary() {
    if (room.isDisplayOnlyHotel) return room.displayOnlyNotice;
    // Formatted before the check below, but used only once preferredDate is known to be set.
    const wished = formatStayDay(preferredDate, locale);
    // A preferred date that the room could not match still gets its own sentence, so the visitor
    // learns that the nights shown are a fallback.
    if (preferredDate)
      return (room.matchedPreferredDate ? words.selectedDateReady : words.selectedDateFallback)(wished);
    if (room.selectedStartDate) return words.nextAvailableLabel(formatStayDay(room.selectedStartDate, locale));
    return words.availabilityEmpty;
  }

  // At most three rooms are listed, so a chosen fourth room has no highlighted button here,
  // although the nights below are still its own. The separate empty message depends on
  // availableCount being exactly 0 together with a preferred date; it can therefore follow the
  // fallback sentence.
  return (
    <>
      {isOnItsOwn && (
        <DetailSection title={words.bookableSectionLabel}>
          <p className="paper-eyebrow">{`${words.bookableSectionEyebrow} · ${data.availableHabitatCount} ${words.bookableCountSuffix}`}</p>
          <RoomButtons
            rooms={page.rooms.slice(0, 3)}
            chosenId={room.id}
            onChoose={page.onRoom}
            describe={({ priceValue, subtitle, summary, capacityLabel }, isChosen) => ({
              tag: isChosen ? words.chosenHabitatTag : words.viewHabitatTag,
              lines: [priceOf(priceValue), subtitle || summary, capacityLabel || words.capacityFallback],
            })}
          />
        </DetailSection>
      )}
      <DetailSection title={words.availabilityLabel}>
        <Prose text={stayAvailabilitySummary()} />
        {isOnItsOwn && <p className="habitat-facts">{words.routePriorityNote}</p>}
        {reference && <PageNotice tone="info">{words.routeReferenceNote}</PageNotice>}
        {displayOnly && <Prose text="由主理人在线路内统筹入住，酒店不在平台内单独开放日期选择和房态日历。" />}
        {!displayOnly && preferredDate && room.availableCount === 0 && <Prose text={words.availabilityEmpty} />}
        <div className="habitat-nights">
          {room.availabilityWindow.map(({ date, priceValue }) => {
            // Dates are compared as strings, so both must have the same format. The date is also
            // the React key, so it must not occur twice in the window.
            const isChosen = date === room.selectedStartDate;
            return (
              <button
                key={date}
                type="button"
                className="paper-choice"
                aria-pressed={isChosen}
                onClick={() => page.onDate(date)}
              >
                <strong>{formatStayWeekday(date, locale)}</strong>
                <span>{priceOf(priceValue)}</span>
                <small>{isChosen ? words.selectedDateTag : words.availableDateTag}</small>
              </button>
            );
          })}
        </div>
        {isOnItsOwn && (
          <button type="button" className="paper-button" onClick={page.onSchedule}>
            {words.openFullSchedule}
          </button>
        )}
      </DetailSection>
    </>
  );
}
