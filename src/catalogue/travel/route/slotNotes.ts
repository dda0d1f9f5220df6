/*
 * Chooses the sentence shown for a part of the day when the package leaves its meal or activity
 * out or optional. The slot decides which services are looked up in the matrix, and their status
 * picks the note. Other statuses find no note and give an empty string.
 */
import type { SlotEntry } from './dayPlan.ts';
import type { ServiceMatrix } from './routePackages.ts';
import type { SlotKey } from './timeSlots.ts';

/** What the itinerary says where a package leaves something to the traveller. */

type Notes = ReadonlyMap<string, string>;

const LUNCH_NOTES: Notes = new Map([
  ['NOT_INCLUDED', '中午不安排统一用餐，按自己的步调，在路上找一顿热饭。'],
  ['OPTIONAL', '午餐不作固定安排，可以当天再订一桌当地菜，也可以把这段时间留给行走和风景。'],
]);

const AFTERNOON_NOTES: Notes = new Map([
  ['NOT_INCLUDED', '风景和行走照旧，但不含统一活动；想更深入，可以当天再确认当地项目。'],
  ['OPTIONAL', '风景和行走照旧；想更深入，可以当天再确认当地活动。'],
]);

const EVENING_NOTES = {
  bothOpen:
    '傍晚不安排统一晚餐和固定节目，晚风、火光和偶然的歌声都留给你去遇见；想吃当地晚饭或看夜场，当晚可以再确认。',
  programmeOpen: '傍晚的相聚照旧，但没有固定节目；唱歌、奏乐或夜场，可以看当晚的情形再加。',
  mealOpen: '暮色照常落下，只是不安排统一晚餐，你可以自己选一顿热饭。',
};

/**
 * The order of the names is their priority: a blank `mainMeal` lets `dining` answer. Without a
 * matrix the status is empty.
 */
const matrixStatus = (matrix: ServiceMatrix | null, ...services: string[]) =>
  services.map((service) => matrix?.[service]?.status).find(Boolean) ?? '';

const isOpen = (status: string) => status === 'NOT_INCLUDED' || status === 'OPTIONAL';

const isActivitySlot = (entry: SlotEntry, base: string) =>
  /活动|体验|工坊|演艺|赛马|项目/.test(`${entry.words} ${base}`);

function duskSlotNote(meal: string, programme: string): string {
  // Dining NOT_INCLUDED with performance OPTIONAL gives `bothOpen`; with performance INCLUDED it
  // gives `mealOpen`.
  if (isOpen(meal)) return isOpen(programme) ? EVENING_NOTES.bothOpen : EVENING_NOTES.mealOpen;
  return isOpen(programme) ? EVENING_NOTES.programmeOpen : '';
}

/** The text in place of `base`; empty where the package changes nothing. */
export function packageSlotNote(base: string, key: SlotKey | null, entry: SlotEntry, matrix: ServiceMatrix | null) {
  const meal = matrixStatus(matrix, 'mainMeal', 'dining');
  if (key === 'noon') return LUNCH_NOTES.get(meal) ?? '';
  if (key === 'dusk') return duskSlotNote(meal, matrixStatus(matrix, 'program', 'performance'));
  // An afternoon whose words name no activity keeps its text, as do early, morning, night and
  // unnamed slots.
  if (key !== 'afternoon' || !isActivitySlot(entry, base)) return '';
  const note = AFTERNOON_NOTES.get(matrixStatus(matrix, 'activity', 'activities'));
  // Here the note follows the base text, while noon and dusk notes replace it.
  return note ? `${base} ${note}` : '';
}
