/*
 * Reads editorial texts into fixed groups of named fields. COPY_GROUPS drives both the reader and
 * the CopySlots type, so a field added there appears in both.
 */
import { isRecord, recordOf, textOf } from '#core/serverValues.ts';

const COPY_GROUPS = {
  hero: ['habitatTitle', 'habitatSubtitle', 'heroIntro'],
  stay: ['spaceNarrative', 'stayAtmosphere', 'nightRhythm'],
  host: ['hostLine', 'hostStory', 'hostingBoundary'],
  place: ['locationLead', 'regionContext', 'landscapeCue'],
  culture: ['ethnicityContext', 'folkArtCue', 'folkSongCue'],
  service: ['bookingNotice'],
} as const;

type Groups = typeof COPY_GROUPS;

/** Ready-made editorial texts by theme. A group that the record lacks is absent: groups are inherited whole. */
export type CopySlots = { [Group in keyof Groups]?: Record<Groups[Group][number], string> };

export function readCopySlots(value: unknown): CopySlots {
  // A group that is present gets its full set of fields: { hero: { heroIntro: '老院子' } } gives hero
  // with two empty texts beside the intro, and no other group.
  const groups = Object.entries(COPY_GROUPS).flatMap(([name, fields]) => {
    const group = recordOf(value)[name];
    return isRecord(group) ? [[name, Object.fromEntries(fields.map((field) => [field, textOf(group[field])]))]] : [];
  });
  return Object.fromEntries(groups);
}
