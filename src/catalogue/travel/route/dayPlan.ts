/*
 * Reads what a seller's day plan says about one time slot, and which services the day includes.
 * Slots come from the `slots` record of the plan, or are put together from its older lists. Both
 * paths end in `readSlotEntry`, so callers get the same fields whatever the age of the plan.
 */
import { isRecord, listOf, recordOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import type { SlotKey } from './timeSlots.ts';

/** What the seller has arranged for a day; it belongs to the itinerary day at the same position. */

export type SlotEntry = ReturnType<typeof readSlotEntry>;
export type ServiceSignals = ReturnType<typeof deriveServiceSignals>;

function readSlotEntry(sent: unknown) {
  const entry = recordOf(sent);
  const asset = recordOf(entry.imageAsset);
  const name = cleanText(entry.name);
  const behaviorDetail = cleanText(entry.behaviorDetail);
  return {
    name,
    behaviorDetail,
    /** All that is said about it. */
    words: [entry.summary, behaviorDetail, name, ...listOf(entry.behaviorTags)].map(cleanText).join(' '),
    image: firstCleanText(asset.finalUrl, entry.imageUrl, asset.sourceUrl),
  };
}

/** Older plans have lists in place of slots. */
function resolveDaySlots(sent: unknown): Partial<Record<SlotKey, unknown>> {
  const plan = recordOf(sent);
  // A `slots` record wins outright, even an empty one; the lists are not used to fill its gaps.
  if (isRecord(plan.slots)) return plan.slots;
  const [sight] = listOf(plan.sightseeing);
  const [activity] = listOf(plan.activities);
  // One meal serves twice: with a single dining entry, noon and dusk both get it. Sight and
  // activity stand in for each other in the same way.
  const [lunch, dinner] = listOf(plan.dining);
  return {
    early: sight,
    morning: sight ?? activity,
    noon: lunch,
    afternoon: activity ?? sight,
    dusk: dinner ?? lunch,
    night: plan.lodging,
  };
}

/**
 * A null key, from a time that fits no slot, skips the plan and is read as an entry without
 * content.
 */
export const slotEntryOf = (plan: unknown, key: SlotKey | null) => readSlotEntry(key && resolveDaySlots(plan)[key]);

export function deriveServiceSignals(sent: unknown, dayTitle: string) {
  const plan = recordOf(sent);
  const transport = recordOf(plan.transport);
  // Read as entries so that `performance` can search cleaned names for words of song and show. A
  // host touch alone sets both `performance` and `guideService`.
  const activities = listOf(plan.activities).map(readSlotEntry);
  const hasHost = listOf(plan.hostTouches).length > 0;
  return {
    transport: Boolean(transport.mode || transport.summary),
    lodging: Boolean(recordOf(plan.lodging).name) || dayTitle.includes('民宿'),
    dining: listOf(plan.dining).length > 0,
    activities: activities.length > 0,
    performance: hasHost || activities.some(({ name }) => /歌|乐|演|火塘|夜场|长调|呼麦/.test(name)),
    guideService: hasHost,
  };
}
