/*
 * Chooses the texts of a stay among several sources, the most specific first. Slots of the room
 * are laid over those of the stay; a single line then takes the first candidate that still has
 * text, while a narrative joins several slots. Cues about the place are rid of known filler before
 * they are joined.
 */
import { joinParagraphs, tidyText, uniqueValues } from '#core/texts.ts';
import type { Habitat, HabitatRoom } from './habitat.ts';

/** What editors leave in a slot while they have nothing to say. */
const PLACEHOLDER_CUES = [
  '当前不额外扩写手作与陈设，器物线索以真实现场为准。',
  '民艺线索以当地器物与手作背景为准，不额外扩写未验证的工艺叙事。',
  '声音线索只取自本地域的自然声场与已知音乐背景，不外推现场表演。',
  '声音线索以地域知识包中的环境与音乐背景为准，不写成现场表演承诺。',
  '民歌线索仍待补齐。',
  '民歌与回声只作为听觉氛围出现，不被写成额外的节目安排。',
];

/**
 * Compares the whole tidied text, so a cue that merely contains one of these sentences is kept.
 */
function dropPlaceholderCue(cue = ''): string {
  const text = tidyText(cue);
  return PLACEHOLDER_CUES.includes(text) ? '' : text;
}

export const firstTidyText = (...candidates: (string | undefined)[]) => candidates.map(tidyText).find(Boolean) ?? '';

const paragraphsOf = (...sources: (string | undefined)[]) => joinParagraphs(uniqueValues(sources));

type Override = Partial<Pick<HabitatRoom, 'name' | 'subtitle' | 'intro' | 'summary' | 'copySlots'>>;

/** The texts of a stay as seen from one of its rooms. */
export function resolveHabitatCopy(base: Habitat, override: Override) {
  // The overlay goes by whole slots: a room with a `hero` of its own hides the stay's `hero`
  // entirely, and a field absent there falls to the next candidate.
  const { hero, stay, host, place, culture, service } = { ...base.copySlots, ...override.copySlots };
  const { route, village } = base;
  const cues = [
    place?.locationLead,
    place?.regionContext,
    place?.landscapeCue,
    culture?.ethnicityContext,
    culture?.folkArtCue,
    culture?.folkSongCue,
  ];
  // Title and card summary end in a fixed text; the other fields may come back empty, which leaves
  // the last resort to the caller.
  return {
    title: firstTidyText(override.name, hero?.habitatTitle, base.name) || 'Quenlo民宿',
    subtitle: firstTidyText(override.subtitle, hero?.habitatSubtitle, base.subtitle, base.capacityLabel),
    intro: firstTidyText(override.intro, hero?.heroIntro, base.description, base.summary, route.intro),
    cardSummary:
      firstTidyText(override.summary, stay?.spaceNarrative, hero?.heroIntro, base.description, base.summary) ||
      '待补充民宿说明',
    quote: firstTidyText(
      stay?.stayAtmosphere,
      stay?.nightRhythm,
      hero?.habitatSubtitle,
      hero?.heroIntro,
      route.spiritTone,
      route.intro,
    ),
    narrative: paragraphsOf(hero?.heroIntro, stay?.spaceNarrative),
    hostLine: firstTidyText(host?.hostLine),
    hostNarrative: paragraphsOf(host?.hostLine, host?.hostStory),
    hostBoundary: firstTidyText(host?.hostingBoundary),
    locationLead: firstTidyText(place?.locationLead, village.location, route.title),
    locationNarrative: paragraphsOf(...cues.map((cue) => dropPlaceholderCue(cue))),
    bookingNotice: firstTidyText(service?.bookingNotice, base.bookingNotice),
  };
}
