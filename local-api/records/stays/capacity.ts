import { guestsIn } from '#catalogue/stays/selection/stayRules.ts';

/** The forms have no number of guests but that in a label such as "1 间大床房，最多住 4 人" or "每间 2 位". */
export const maxGuestsOf = (capacityLabel: string): number | null =>
  guestsIn(capacityLabel) ?? (Number(/(?<!可加\s*\d*)(\d+)\s*[位人]/.exec(capacityLabel)?.[1]) || null);
