/*
 * Builds the days of a route and the texts of their moments, per package where these differ.
 * `buildItineraryDays` takes the public itinerary or makes one from older route nodes, then joins
 * each day with the plan and the editor's copy at the same position. `buildNode` settles the base
 * text of a moment and `buildPackageNodeContent` varies it by package. `buildQuoteReferences` runs
 * on the finished days, and readers get at a text through `nodeText`.
 */
import { isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText, dayLabel, dayNumberOf, firstCleanText, piecesOf } from '#core/texts.ts';
import { deriveServiceSignals, type ServiceSignals, slotEntryOf } from './dayPlan.ts';
import type { PackageMap, RouteSku } from './routePackages.ts';
import { packageSlotNote } from './slotNotes.ts';
import { resolveSlotKey, type SlotKey, slotLabel } from './timeSlots.ts';
import { firstFilledList, type TravelRoute } from './travelRoute.ts';

/** By package code, with "DEFAULT" and "default" for every other. */
type PackageTexts = ReadonlyMap<string, string>;

export interface ItineraryNode {
  time: string;
  /** A secondary title may follow after "|". */
  title: string;
  /**
   * A plain string holds for every package; a map has to be asked by code.
   */
  content: string | PackageTexts;
}

export interface ItineraryDay {
  /** "第2天" */
  day: string;
  /**
   * Read back from the `day` label, so the two agree.
   */
  dayNumber: number;
  location: string;
  subtitle: string;
  nodes: ItineraryNode[];
  serviceSignals: ServiceSignals;
}

export type QuoteKind = 'DINING' | 'SCENERY' | 'PERFORMANCE';

/** A meal, a sight or an evening of the route that has a picture, and so a page of its own. */
export interface QuoteReference {
  id: string;
  kind: QuoteKind;
  dayNumber: number;
  name: string;
  intro: string;
  gallery: string[];
}

/**
 * The order here is the order of a day's references. The key type admits null so that a result of
 * `resolveSlotKey` can be looked up as it is.
 */
export const QUOTED_SLOTS = new Map<SlotKey | null, QuoteKind>([
  ['noon', 'DINING'],
  ['afternoon', 'SCENERY'],
  ['dusk', 'PERFORMANCE'],
]);

/** The text of the first of `codes` that has one. */
export function nodeText({ content }: Pick<ItineraryNode, 'content'>, ...codes: string[]): string {
  // A plain string ignores the codes. Because the texts are in a Map, a code like "constructor"
  // finds nothing inherited and the next code is tried.
  return typeof content === 'string' ? content : firstCleanText(...codes.map((code) => content.get(code)));
}

/**
 * A record becomes a map by package code, without the values that are not strings; anything else
 * is read as one text for all.
 */
function readContent(sent: unknown): ItineraryNode['content'] {
  if (!isRecord(sent)) return cleanText(sent);
  return new Map(
    Object.entries(sent).flatMap(([code, text]) => (typeof text === 'string' ? [[code, text.trim()]] : [])),
  );
}

/**
 * After the shared codes and A, any other code will do, in the order of the map, so a text given
 * only for B still counts.
 */
function flattenPackageText(content: ItineraryNode['content']): string {
  return nodeText({ content }, 'DEFAULT', 'default', 'A', ...(typeof content === 'string' ? [] : content.keys()));
}

/**
 * The two default keys fill each other, then borrow from A, then take `base`. With {B: 自己找} and
 * the base 酸汤, both defaults become 酸汤 and B stays.
 */
function withDefaults(content: PackageTexts, base: string): Map<string, string> {
  return new Map(content)
    .set('DEFAULT', nodeText({ content }, 'DEFAULT', 'default', 'A') || base)
    .set('default', nodeText({ content }, 'default', 'DEFAULT', 'A') || base);
}

/** One text where all packages agree, else a text for each. */
function buildPackageNodeContent(
  base: string,
  existing: ItineraryNode['content'],
  skus: PackageMap,
  noteOf: (sku: RouteSku) => string,
): ItineraryNode['content'] {
  const own: PackageTexts = typeof existing === 'string' ? new Map() : existing;
  // A package's own text comes first, then the slot note, then the base. A never gets a note, so
  // it reads the base unless it has a text of its own.
  const textFor = (sku: RouteSku) => own.get(sku.code) || (sku.code !== 'A' && noteOf(sku)) || base;
  const texts = [...skus.values()].map((sku) => [sku.code, textFor(sku)] as const);
  // Returning the bare string keeps the content simple for a reader; only the packages in `skus`
  // are compared.
  if (texts.every(([, text]) => text === base)) return base;
  // Later entries win, so the text worked out for each package replaces what was copied from
  // `own`.
  return new Map([...withDefaults(own, base), ...texts]);
}

/**
 * Joins three sources for one moment: the node itself, the editor's section and the seller's slot
 * entry. The section is found by slot, and by position only when no slot matches, so sections may
 * stand in another order than the nodes.
 */
function buildNode(sent: unknown, position: number, sections: ServerRecord[], plan: unknown, skus: PackageMap) {
  const node = recordOf(sent);
  const time = cleanText(node.time);
  const key = resolveSlotKey(time);
  const section =
    sections.find(({ slotKey }) => resolveSlotKey(cleanText(slotKey)) === key) ?? sections[position] ?? {};
  const entry = slotEntryOf(plan, key);

  const ownContent = readContent(node.content);
  // The editor's text beats the node's own, and the seller's detail is the last resort.
  const text = firstCleanText(section.bodyDefault, flattenPackageText(ownContent), entry.behaviorDetail);
  const byPackage = readContent(section.bodyByPackage);
  // `readContent` gives a string when the section has no record of package texts; the node's own
  // content then stays. Otherwise the section's map replaces it whole, with defaults added.
  const existing = typeof byPackage === 'string' ? ownContent : withDefaults(byPackage, text);
  // `text` can be empty while the section has a text for one package; that text then becomes the
  // base.
  const base = text || flattenPackageText(existing);
  const noteOf = ({ serviceMatrix }: RouteSku) => packageSlotNote(base, key, entry, serviceMatrix);
  return {
    time: slotLabel(key, time),
    title: firstCleanText(section.sectionTitle, node.title),
    content: base ? buildPackageNodeContent(base, existing, skus, noteOf) : existing,
  };
}

/** Routes from before the public itinerary have only their nodes. */
function itineraryFromRouteNodes(route: TravelRoute): ServerRecord[] {
  return listOf(route.routeNodes)
    .map(recordOf)
    .map((node, position) => {
      const narrative = {
        time: '叙事',
        title: cleanText(node.title) || dayLabel(position + 1),
        content: firstCleanText(node.note, node.coordinate) || '这一天的路线叙事仍在补齐。',
      };
      // A text is labelled as it is; a number is used unless it is zero, in which case the
      // position counts. The result is a string, which matters because `buildItineraryDays`
      // ignores days that are not.
      return {
        day: dayLabel(typeof node.day === 'string' ? node.day : node.day || position + 1),
        location: firstCleanText(node.location, node.title, node.coordinate) || `路线节点 ${position + 1}`,
        subtitle: firstCleanText(node.subtitle, node.note),
        nodes: firstFilledList(node.nodes, [narrative]),
      };
    });
}

export function buildItineraryDays(route: TravelRoute, skus: PackageMap): ItineraryDay[] {
  const sourceDays = firstFilledList(recordOf(route.publicPresentation).itinerary, itineraryFromRouteNodes(route));
  const dayCopies = firstFilledList(recordOf(route.effectiveCopySlots).days, recordOf(route.copySlots).days);
  return sourceDays.map(recordOf).map((source, position) => {
    // Plans and copies have no key to the day, so the three lists must keep the same order.
    const plan = listOf(route.dayPlans)[position];
    const copy = recordOf(dayCopies[position]);
    const sections = listOf(copy.sections).map(recordOf);
    // A numeric day gives way to the position: {day: 3} in first place becomes 第1天, whereas the
    // text 第3天 is kept.
    const day = dayLabel(typeof source.day === 'string' ? source.day : position + 1);
    return {
      day,
      dayNumber: Number(dayNumberOf(day)),
      location: cleanText(source.location),
      subtitle: firstCleanText(source.subtitle, copy.dayLead),
      nodes: listOf(source.nodes).map((node, place) => buildNode(node, place, sections, plan, skus)),
      serviceSignals: deriveServiceSignals(plan, cleanText(source.title)),
    };
  });
}

export function buildQuoteReferences(route: TravelRoute, days: readonly ItineraryDay[]): QuoteReference[] {
  return days.flatMap(({ dayNumber, nodes }, position) =>
    [...QUOTED_SLOTS].flatMap(([key, kind]) => {
      // `time` is by now the label set by `buildNode`, so `resolveSlotKey` must be able to read
      // the labels of `slotLabel` back to their slots. The first node of a slot stands for it.
      const node = nodes.find(({ time }) => resolveSlotKey(time) === key);
      const entry = slotEntryOf(listOf(route.dayPlans)[position], key);
      // Without a moment there is no page to quote, and without a picture nothing to show.
      if (!node || !entry.image) return [];
      // For a route without an id, the meal of day 1 gets `route-1-dining`.
      return {
        id: `${cleanText(route.id) || 'route'}-${dayNumber}-${kind.toLowerCase()}`,
        kind,
        dayNumber,
        name: node.title || entry.name,
        intro: flattenPackageText(node.content) || entry.behaviorDetail,
        gallery: [entry.image],
      };
    }),
  );
}

export function splitNodeTitle(title: string): [primary: string, secondary: string] {
  // Without a "|" the whole title is primary and the secondary part is empty, so callers never
  // meet undefined.
  const [primary = title, secondary = ''] = piecesOf(title, '|');
  return [primary, secondary];
}
