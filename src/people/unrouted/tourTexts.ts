/*
 * Chooses the picture and the words at the top of the travel chapter. The picture depends on the
 * region and the lead route, the fallback intro on the author and region, and trimming makes an
 * intro short enough for the picture.
 */
import type { TravelRoute } from '#catalogue/travel/route/travelRoute.ts';
import { rewriteUploadUrl } from '#core/api/uploadUrl.ts';
import { listOf, recordOf } from '#core/serverValues.ts';
import { cleanText, collapseText, cutText, firstCleanText } from '#core/texts.ts';

const GRASSLAND_HERO_IMAGE = '/api/uploads/images/ql-travel-hulunbuir-grassland-hero-20260610.png';
const INTRO_LIMIT = 72;

export function tourHeroImage(regionLabel: string, lead: TravelRoute = {}): string {
  const meta = recordOf(lead.themeMeta);
  const village = recordOf(lead.village);
  const names = [
    [regionLabel, lead.title, lead.fullTitle],
    [meta.regionLabel, meta.cityName, meta.volumeTitle, meta.themeTitle],
    [village.name, village.location],
  ].flat();
  // One matching name is enough, in either script and any letter case, and it beats the route's
  // own cover.
  if (names.some((name) => /呼伦贝尔|hulunbuir/i.test(cleanText(name)))) return rewriteUploadUrl(GRASSLAND_HERO_IMAGE);
  return firstCleanText(lead.coverImage, listOf(lead.heroImages)[0]);
}

export function tourFallbackIntro(authorName: string, regionLabel: string, officialWebMode: boolean): string {
  // 在地 is the general label and names no region, so the official text then says 查看这里的….
  const place = regionLabel === '在地' ? '' : regionLabel;
  if (officialWebMode) return `查看${place || '这里'}的旅行线路与民宿，了解行程、费用和预订条件。`;
  return `${authorName || '这位主理人'}正在把${place || '地方'}的人文风土、栖夜与行路章节，整理成可履约的旅行线路。`;
}

/** As many whole sentences as fit; one that is too long is passed over. */
export function trimIntroSentences(intro: string): string {
  const text = collapseText(intro);
  // Each sentence keeps its closing mark, and a last one without a mark still counts. No match
  // gives null, hence the empty list.
  const sentences = text.match(/[^。！？!?]+[。！？!?]?/g) ?? [];
  const kept = sentences.reduce((sum, next) => ((sum + next).length <= INTRO_LIMIT ? sum + next : sum), '');
  // Reached when no sentence fits, as with a single one of 80 characters.
  return kept || cutText(text, INTRO_LIMIT, '…');
}
