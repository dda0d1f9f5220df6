import { isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText, collapseText, dotted, firstCleanText, piecesOf, uniqueValues } from '#core/texts.ts';

/**
 * A route as the server sent it. It stays raw because it travels on as the preview of the page that it opens; the
 * models of card and page are its typed forms.
 */
export type TravelRoute = ServerRecord;

export const DEFAULT_THEME_TITLE = '主题纪行';

const firstRecord = (...values: unknown[]): ServerRecord => values.find(isRecord) ?? {};

export const firstFilledList = (...values: unknown[]): readonly unknown[] =>
  values.map(listOf).find((list) => list.length > 0) ?? [];

/** The places in which a route keeps its words. */
export function sourcesOf(route: TravelRoute) {
  const effective = recordOf(route.effectiveCopySlots);
  return {
    routeCopy: firstRecord(effective.route, recordOf(route.copySlots).route),
    themeCopy: firstRecord(route.sharedThemeCopy, route.themeCopy, effective.theme),
    hero: recordOf(recordOf(route.publicPresentation).hero),
    meta: recordOf(route.themeMeta),
    ai: recordOf(route.aiPresentation),
  };
}

/** A reviewed fact goes before what was entered at intake. */
export const factOf = (route: TravelRoute, name: 'bookingNotice' | 'servicePromise' | 'departureWindow') =>
  firstCleanText(recordOf(route.factSnapshot)[name], recordOf(route.intakeTemplate)[name]);

/** What card and page say alike. */
export function routeBasics(route: TravelRoute) {
  const { routeCopy, hero, meta } = sourcesOf(route);
  const cover = cleanText(route.coverImage);
  const images = uniqueValues(listOf(route.heroImages).map(cleanText));
  const provinceAndCity = dotted(cleanText(meta.provinceName), cleanText(meta.cityName));
  return {
    id: cleanText(route.id),
    title: firstCleanText(routeCopy.routeTitle, route.fullTitle, route.title, hero.title) || '旅行',
    intro: firstCleanText(routeCopy.routeIntro, hero.hookIntro, route.intro),
    region: firstCleanText(meta.regionLabel, provinceAndCity, recordOf(route.village).name) || '在地',
    ethnicityLabel: cleanText(meta.ethnicityLabel),
    cover,
    heroImages: images.length > 0 ? images : uniqueValues([cover]),
  };
}

export const highlightTexts = (entries: unknown): string[] =>
  listOf(entries)
    .map((entry) => (isRecord(entry) ? firstCleanText(entry.title, entry.time, entry.content) : cleanText(entry)))
    .filter(Boolean);

/** "云南 · 大理" is "大理". */
function regionShortLabel(label: string): string {
  if (label.includes('呼伦贝尔')) return '呼伦贝尔';
  return piecesOf(collapseText(label), /[∙·/]/).at(-1) ?? collapseText(label);
}

export const travelEyebrow = (place: string) => ['旅行', regionShortLabel(place)].filter(Boolean).join('∙');
