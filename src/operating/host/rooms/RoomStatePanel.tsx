/*
 * Shows the room state of a homestay and offers four actions on it, with inputs for date, days and
 * nights, counts of locked nights and a calendar. It keeps no state of its own: typed inputs come
 * in through `rooms` and go back through its `editField`. A press only hands the habitat and the
 * action to `onAction`, so the parent sends the request and sets `running`. Without a habitat
 * there are no buttons, inputs or calendar, just a note to create one first.
 */
import { formatDay, isDay } from '#core/calendarDay.ts';
import { amountOf, formatYuan } from '#core/money.ts';
import type { HabitatFactsForm } from '#operating/host/facts/habitatFacts.ts';
import type { HostCalendarDay, HostHabitat } from '#operating/host/hostConsoleState.ts';
import { Remark } from '#operating/host/hostParts.tsx';
import type { Edits } from '#operating/host/useEdits.ts';
import { ConsoleSection, Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import { SURFACE_NAMES } from '#ui/labels.ts';
import { ROOM_ACTIONS, type RoomAction, type RoomInputs } from './roomActions.ts';

/**
 * The number fields hold strings too, such as '7', because `RoomInputs` keeps the text as it was
 * typed.
 */
const FIELDS: Field<RoomInputs>[] = [
  { path: 'startDate', label: '起始日期', kind: 'date' },
  { path: 'days', label: '开放天数', kind: 'number', min: 1, max: 30 },
  { path: 'nights', label: '入住夜数', kind: 'number', min: 1, max: 30 },
];

/** The others would push the rest of the page out of reach. */
const DAYS_IN_VIEW = 30;

interface RoomStatePanelProps {
  habitat: HostHabitat | null;
  /**
   * When false, the inputs and all actions are disabled and a remark says why, but the lock counts
   * and the calendar can still be read.
   */
  canManageRoomState: boolean;
  rooms: Edits<RoomInputs>;
  /** Their price, saved or not, is that of the nights opened here. */
  facts: Edits<HabitatFactsForm>;
  /**
   * While this is set, all buttons are disabled, not just the pressed one, so two actions can't
   * overlap; only the matching button shows its busy label.
   */
  running: RoomAction | null;
  onAction: (habitat: HostHabitat, action: RoomAction) => void;
}

export function RoomStatePanel({ habitat, canManageRoomState, rooms, facts, running, onAction }: RoomStatePanelProps) {
  const { values: inputs, editField } = rooms;
  // The typed price wins, even before it is saved. The stored one counts only if `amountOf` finds
  // no amount in the text, and `??` lets a typed 0 stand.
  const price = amountOf(facts.values.basePrice) ?? habitat?.basePriceValue;

  const rows = (habitat?.calendarWindow ?? []).map((day) => (
    <CalendarRow
      key={day.date}
      day={day}
      basePrice={habitat?.basePrice ?? ''}
      isStart={day.date === inputs.startDate}
    />
  ));
  // With 37 rows, 30 stay in view and 7 go behind the fold. The fold reads `isStart` from the
  // props of these elements and opens if the chosen start date is among them, so that prop has to
  // stay on the row.
  const [near, later] = [rows.slice(0, DAYS_IN_VIEW), rows.slice(DAYS_IN_VIEW)];

  return (
    <ConsoleSection
      title="房态管理"
      subtitle="Tavrin本人始终负责在地房态与入住退房；绑定后只把经营发布与结算交给主理人。"
      action={
        habitat &&
        ROOM_ACTIONS.map(({ action, label, busyLabel }) => (
          <ConsoleButton
            key={action}
            busy={running === action}
            disabled={!canManageRoomState || running !== null}
            onClick={() => onAction(habitat, action)}
            {...(action === 'open-window' && { tone: 'gold', solid: true })}
          >
            {running === action ? busyLabel : label}
          </ConsoleButton>
        ))
      }
    >
      {habitat ? (
        <>
          {!canManageRoomState && <Remark tone="gold">当前房态暂未开放操作，请先确认Tavrin履约协议是否已生效。</Remark>}
          <Pills>
            <TonePill label={`待支付锁房 ${habitat.lockSummary.pendingPaymentLocks} 夜`} />
            <TonePill label={`已确认待入住 ${habitat.lockSummary.confirmedStayLocks} 夜`} />
            <TonePill label={`${SURFACE_NAMES.travel}锁位 ${habitat.lockSummary.routeLocks} 夜`} />
          </Pills>
          <div className="host-room-inputs">
            <FieldTable fields={FIELDS} values={inputs} onChange={editField} disabled={!canManageRoomState} />
          </div>
          {price != null && <p className="host-aside">开放窗口按“基础事实”中的价格提交：每晚 {formatYuan(price)}。</p>}
          <ul className="host-rows host-calendar" aria-label="房态日历">
            {near}
          </ul>
          {later.length > 0 && (
            <details open={later.some(({ props }) => props.isStart)}>
              <summary>之后的 {later.length} 天</summary>
              <ul className="host-rows host-calendar" aria-label="之后的房态">
                {later}
              </ul>
            </details>
          )}
        </>
      ) : (
        <ConsoleNote dashed>先创建民宿，再管理房态。</ConsoleNote>
      )}
    </ConsoleSection>
  );
}

/**
 * A day without a price of its own shows the base price. The weekday is added only if `isDay`
 * accepts the date; other text is shown as it came.
 */
function CalendarRow({ day, basePrice, isStart }: { day: HostCalendarDay; basePrice: string; isStart: boolean }) {
  return (
    <li aria-current={isStart ? 'date' : undefined}>
      <p>
        {day.date} {isDay(day.date) && formatDay(day.date, { weekday: 'short' })}
        <small>{day.price || basePrice}</small>
      </p>
      <p>
        <strong data-status={day.status}>{day.statusText}</strong>
        {day.lockSourceLabel && <small>{day.lockSourceLabel}</small>}
      </p>
    </li>
  );
}
