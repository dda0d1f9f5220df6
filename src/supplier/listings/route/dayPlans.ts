import { recordOf, textOf } from '#core/serverValues.ts';
import { overlaid } from '#supplier/listings/form/formValues.ts';

const MOST_DAYS = 10;

const blankDayPlan = () => ({
  id: '',
  dayNumber: 0,
  title: '',
  routeLabel: '',
  summary: '',
  transportation: '',
  dining: '',
  breakfast: '',
  lunch: '',
  dinner: '',
  morningPlan: '',
  afternoonPlan: '',
  eveningPlan: '',
  /** Its picture comes only with stored data. */
  lodging: { name: '', summary: '', imageUrl: '' },
});

/** A day as the supplier writes it down. */
export type TravelTemplateDayPlan = ReturnType<typeof blankDayPlan>;

export function normalizeTravelDayPlan(index: number, stored?: unknown): TravelTemplateDayPlan {
  const blank = blankDayPlan();
  const { id, lodging } = recordOf(stored);
  return {
    ...overlaid(blank, stored),
    id: textOf(id) || `day-${index + 1}`,
    dayNumber: index + 1,
    lodging: overlaid(blank.lodging, lodging),
  };
}

/** The whole number at the start of what was typed; else 0. */
export const leadingCount = (typed: string): number => Math.max(0, Number.parseInt(typed, 10) || 0);

export const dayCountOf = (days: string): number => Math.min(MOST_DAYS, leadingCount(days) || 1);

export const resizeDayPlans = (days: string, stored: readonly unknown[]): TravelTemplateDayPlan[] =>
  Array.from({ length: dayCountOf(days) }, (_, index) => normalizeTravelDayPlan(index, stored[index]));
