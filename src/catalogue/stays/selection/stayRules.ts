import type { Habitat } from '#catalogue/stays/habitat/habitat.ts';

export type StayRule = readonly [label: string, text: string];

export const CANCELLATION_LABEL = '取消、改期与退款';
export const NO_CANCELLATION_RULE = '该房源尚未公布具体退改条件，请先向经营主体确认。';

export function stayRuleRows({ houseRules }: Habitat): StayRule[] {
  const rows: StayRule[] = [
    ['入住时间', houseRules.checkInTime],
    ['退房时间', houseRules.checkOutTime],
    ['抵达说明', houseRules.arrivalNote],
    ['预订说明', houseRules.booking],
    [CANCELLATION_LABEL, houseRules.cancellation],
  ];
  return rows.filter(([, text]) => text.trim());
}

export const hasCancellationRule = (rules: readonly StayRule[]) =>
  rules.some(([label]) => label === CANCELLATION_LABEL);

/** The stay's own figure, else what its capacity label says, extra beds included; null when neither tells. */
export function resolveMaxGuests({ maxGuests, capacityLabel, intakeTemplate }: Habitat): number | null {
  if (maxGuests !== null && Number.isInteger(maxGuests) && maxGuests > 0) return maxGuests;
  return guestsIn(capacityLabel || intakeTemplate.capacityLabel);
}

/** How many a label lets stay; null when it doesn't say. */
export function guestsIn(label: string): number | null {
  const beds = /(?:最多|住|接待)\s*(\d+)\s*人/.exec(label) ?? /^\s*(\d+)\s*人/.exec(label);
  const extraBeds = /可加\s*(\d+)\s*位/.exec(label);
  return (beds && Number(beds[1]) + Number(extraBeds?.[1] ?? 0)) || null;
}
