import { type Day, daysOfMonth, type Month, weekdayOf } from '#core/calendarDay.ts';
import '#ui/page/paper.css';
import './monthGrid.css';

/** What a calendar says about one day. */
export interface DayLook {
  /** Under the number: a price, or why there is none. */
  note?: string;
  /** A second line, for a calendar that tells both price and state. */
  tag?: string;
  className?: string;
  /** The day's name for those who can't see it; its date and note by default. */
  label?: string;
  isDisabled?: boolean;
  isSelected?: boolean;
  /** Between two selected days. */
  isInRange?: boolean;
}

interface MonthGridProps {
  month: Month;
  label: string;
  /** The heads of the columns, from Monday on. Without them, weeks begin on Sunday. */
  weekdays?: readonly string[];
  lookOf: (day: Day) => DayLook;
  onPick: (day: Day) => void;
}

const FROM_SUNDAY = [...'日一二三四五六'];

/** Without leading zeros: someone who speaks the visible number must find it in the name. */
const nameOf = (day: Day, note: string) => `${day.replaceAll('-0', '-')} ${note}`.trim();

export function MonthGrid({ month, label, weekdays, lookOf, onPick }: MonthGridProps) {
  return (
    <fieldset className="month-grid" aria-label={label}>
      {(weekdays ?? FROM_SUNDAY).map((head, column) => (
        <span key={column} aria-hidden="true">
          {head}
        </span>
      ))}
      {daysOfMonth(month).map((day, index) => {
        const { note = '', tag, label = nameOf(day, note), className = '', ...look } = lookOf(day);
        return (
          <button
            key={day}
            type="button"
            className={`${className} ${look.isInRange ? 'is-in-range' : ''}`.trim() || undefined}
            style={index === 0 ? { gridColumnStart: ((weekdayOf(day) + (weekdays ? 6 : 0)) % 7) + 1 } : undefined}
            data-day={day}
            aria-label={label}
            aria-description={label.includes(note) ? undefined : note}
            aria-pressed={look.isSelected ?? false}
            disabled={look.isDisabled}
            onClick={() => onPick(day)}
          >
            <b>{index + 1}</b>
            <small>{note}</small>
            {tag && <span>{tag}</span>}
          </button>
        );
      })}
    </fieldset>
  );
}
