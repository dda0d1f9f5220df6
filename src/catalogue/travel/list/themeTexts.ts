/*
 * Chooses the theme to show and words its list title, region label and two introductory
 * paragraphs. The functions are pure and share evenText, which tidies spacing and folds repeated
 * full stops, so texts joined from several fields still read evenly.
 */
import type { RegionIntro } from '#catalogue/travel/route/routeListApi.ts';
import { DEFAULT_VOLUME_TITLE, type VolumeModel } from '#catalogue/travel/route/routeVolume.ts';
import { collapseText } from '#core/texts.ts';

/** The words above the list of routes, put together from what the travel home says about region and theme. */

export const evenText = (text: string) => collapseText(text).replace(/。{2,}/g, '。');

const HULUNBUIR = '呼伦贝尔';

/**
 * A match by key goes before one by title, and the first theme stands in when neither matches. The
 * result is undefined only for an empty list.
 */
export function pickTheme(themes: readonly VolumeModel[], volumeKey: string, themeTitle: string) {
  // Spaces and case don't count: 'North West' and 'northwest' are the same key.
  const keyOf = (text: string) => text.replace(/\s+/g, '').toLowerCase();
  // Without the check for an empty text, a missing key would match a theme whose own key is empty.
  const named = (field: 'key' | 'title', wanted: string) =>
    themes.find((theme) => wanted !== '' && keyOf(theme[field]) === keyOf(wanted));
  return named('key', volumeKey) ?? named('title', themeTitle) ?? themes[0];
}

export function buildRouteListTitle(intro: RegionIntro | undefined, preferredTitle: string): string {
  const region = evenText(intro?.region ?? '');
  const preferred = evenText(preferredTitle);
  // An explicit list title wins over everything, even over the special case for the region below.
  if (intro?.routeListTitle) return evenText(intro.routeListTitle);
  if (region.includes(HULUNBUIR)) return `${HULUNBUIR}旅行线路`;
  if (preferred && preferred !== DEFAULT_VOLUME_TITLE) return preferred;
  // One ending is cut before the common one is added, so '云南长歌' gives '云南旅行线路' and '云南线路' doesn't
  // repeat its last word.
  const name = region.replace(/(长歌|旅行线路|线路)$/, '').trim();
  return `${name === '在地' ? '' : name}旅行线路`;
}

export function travelRegionLabel(intro: RegionIntro, theme: VolumeModel): string {
  const region = evenText(intro.region || theme.regionLabel);
  return region.includes(HULUNBUIR) ? HULUNBUIR : region.replace(/长歌$/, '').trim();
}

/** Lines of the form "名称：内容". */
function parseIntroFacts(intro: string): Map<string, string> {
  // The name ends at the first colon, so the value may hold more of them: '号召与世界观：出发：现在！' keeps
  // '出发：现在！' whole. A line without a colon gives an empty list.
  const pairs = intro.split('\n').map((line) => /^([^：]*)：(.*)$/s.exec(line)?.map((part) => part.trim()) ?? []);
  // Pairs lacking a name or a value drop out. When a name occurs twice, the later line wins.
  return new Map(pairs.flatMap(([, name, value]) => (name && value ? [[name, value]] : [])));
}

interface ThemeWords {
  title: string;
  region: string;
  intro: string;
  quote: string;
  routeCount: number;
}

/**
 * Returns two paragraphs, an opening and a call. `quote` is the call only when the intro names
 * none.
 */
export function themeIntroParagraphs({ intro, quote, routeCount, ...names }: ThemeWords): string[] {
  const title = names.title || '这条线路';
  const region = names.region || '这片地方';
  const facts = parseIntroFacts(intro);
  const spirit = facts.get('精神属性');
  const call = facts.get('号召与世界观') ?? quote;

  const opening = spirit
    ? `${title}写的不是景点清单，而是${region}里那股${spirit}的气息如何在行路中慢慢成形。`
    : `${title}先交代的不是项目，而是${region}的人、风与行路节律如何慢慢靠近。`;
  // Two wordings of the same news: the first follows a call, the second stands alone when there is
  // none.
  const [afterCall, withoutCall] =
    routeCount > 0
      ? [
          '下方已经展开这条线路的公开信息。',
          `这里展开的是${routeCount}条公开线路；每一条都从真实地域、停驻和接待关系里成立。`,
        ]
      : ['这条线路仍在继续补齐。', '这条线路仍在继续补齐，待公开后会直接在下方展开。'];
  // One closing mark is cut from the call because a full stop is added: '出发：现在！' becomes '出发：现在。'.
  return [opening, call ? `${call.replace(/[。！？]$/, '')}。${afterCall}` : withoutCall].map(evenText);
}
