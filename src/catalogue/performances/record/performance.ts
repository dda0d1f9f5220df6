/*
 * Turns loosely shaped show records into one complete view, and finds a record's sale, owner and
 * territory. normalizePerformance settles the id first, since it selects the built-in or the
 * generic defaults. Small lookups then fill the fields, mostly from the experience, then the item,
 * then the product or template, then the defaults. The source record stays in the view as raw,
 * where later lookups find ids that the view itself leaves out.
 */
import { isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import { BUILT_IN_PERFORMANCE_ID, performanceTemplate as show } from './builtInShow.ts';

/** A show as lists, answers and navigation states hold it: loosely. */
export type PerformanceItem = ServerRecord;

interface GalleryFrame {
  title: string;
  subtitle?: string;
  image: string;
}

export interface ProgramSection {
  title: string;
  subtitle: string;
  image: string;
  copy: string;
}

/**
 * The first match wins, so order matters: 演后酒水续场 contains both 酒 and 水 and becomes drinks because
 * that row comes before nature.
 */
const FEATURE_ICONS = [
  [/餐|食|奶茶|自助|肉/, 'meal'],
  [/酒|啤/, 'drinks'],
  [/席|座|人/, 'seats'],
  [/河|水|声景|自然/, 'nature'],
  [/舞|篝火|狂欢/, 'dance'],
  [/露营|营地/, 'camping'],
] as const;

export type FeatureIcon = (typeof FEATURE_ICONS)[number][1] | 'highlight';

export const featureIconFor = (label: string): FeatureIcon =>
  FEATURE_ICONS.find(([keywords]) => keywords.test(label))?.[1] ?? 'highlight';

/**
 * Its keys are also the Field names that normalizePerformance can look up, and BUILT_IN has to
 * fill the same ones.
 */
const GENERIC = {
  title: '演出',
  eyebrow: '在地现场',
  heroSubtitle: '',
  cardIntro: '',
  img: '',
  price: '预约',
  scheduleLabel: '时间待公布',
  durationLabel: '时长待确认',
  capacityLabel: '席位待确认',
  includedLabel: '以页面说明为准',
  locationLabel: '在地',
  producerLabel: 'QuenloTavrin制作',
  catalogStatus: '演出',
  featureItems: [] as string[],
  galleryFrames: [] as GalleryFrame[],
  programSections: [] as ProgramSection[],
  performanceForm: { title: '演出形式', copy: '' },
  priceStrategy: {} as ServerRecord,
  afterShow: { title: '', copy: '' },
  bookingNotice: [] as string[],
  noticeItems: [] as { label: string; text: string }[],
};

/**
 * The spread supplies members whose names match; productTitle, epigraph and others named
 * differently are mapped by hand. The lines after the spread override it, so cardIntro and
 * locationLabel differ from the template's. The price text repeats the base early price and
 * doesn't follow PERFORMANCE_PRICES.
 */
const BUILT_IN: typeof GENERIC = {
  ...show,
  title: show.productTitle,
  heroSubtitle: show.epigraph,
  cardIntro: '锡尼河边的实景夜场。自助餐和奶茶先上桌，天黑以后，歌声、故事和舞步依次开始。',
  img: show.images.hero,
  price: '¥328起',
  locationLabel: '内蒙古 呼伦贝尔',
  producerLabel: show.producerLine,
  performanceForm: { title: '演出形式', copy: show.soundscapeCopy },
  afterShow: { title: show.afterShowTitle, copy: show.afterShowCopy },
};

/**
 * A list is cleaned member by member and a single text is split at line breaks. Blank entries go,
 * so two paragraphs with an empty line between them give two entries.
 */
const toTextList = (value: unknown): string[] =>
  (Array.isArray(value) ? value : textOf(value).split(/\r?\n/)).map(cleanText).filter(Boolean);

const firstList = <T>(...lists: T[][]): T[] => lists.find((list) => list.length > 0) ?? [];

/** The named members of a record, each as text. */
function textsOf<Name extends string>(value: unknown, ...names: Name[]) {
  const record = recordOf(value);
  return Object.fromEntries(names.map((name) => [name, cleanText(record[name])])) as Record<Name, string>;
}

export const readGalleryFrames = (frames: unknown): GalleryFrame[] =>
  listOf(frames).map((frame) => textsOf(frame, 'title', 'subtitle', 'image'));

const hasSectionContent = ({ title, subtitle, image }: ProgramSection) => Boolean(title || subtitle || image);

/**
 * Either the item's experience or the product's is used as a whole; their members aren't merged.
 */
const experienceOf = (item: PerformanceItem) =>
  recordOf(item.performanceExperience || recordOf(item.product).performanceExperience);

/** Any record of a show, with every field filled. One without any id is the built-in show. */
export function normalizePerformance(sent?: unknown) {
  const item = recordOf(sent);
  const product = recordOf(item.product);
  const experience = experienceOf(item);
  const template = recordOf(experience.template);
  // productId outranks the nested product's id, which outranks the item's own: id a, product.id b
  // and productId c give c.
  const id = firstCleanText(item.productId, product.id, item.id, BUILT_IN_PERFORMANCE_ID);
  const defaults = id === BUILT_IN_PERFORMANCE_ID ? BUILT_IN : GENERIC;

  type Field = keyof typeof GENERIC;
  const text = (name: Field, ...further: unknown[]) =>
    firstCleanText(experience[name], item[name], ...further, defaults[name]);
  // An empty list counts as missing, so it can't clear a built-in default. Wrapping and flattening
  // lets the expression accept any Field, whose default may be a text, a list or a record.
  const entries = (name: Field) =>
    firstList([...listOf(experience[name])], [...listOf(item[name])], [defaults[name]].flat());
  // The first record wins as a whole: a performanceForm with only a copy gets no title from the
  // defaults.
  const record = (name: Field) => recordOf([experience[name], item[name], defaults[name]].find(isRecord));
  // There is no default here: bookingNotice adds its own below, while heroIntro may stay empty.
  const lines = (name: string) => firstList(toTextList(experience[name]), toTextList(item[name]));

  const galleryFrames = readGalleryFrames(entries('galleryFrames'));
  // The item's features may be plain texts or a view's pairs of label and icon; the label is kept
  // and the icon worked out anew.
  const ownFeatures = listOf(item.featureItems).map((feature) => recordOf(feature).label ?? feature);
  const features = firstList(toTextList(experience.featureItems), toTextList(ownFeatures), defaults.featureItems);
  const origin = toTextList([product.originProvinceName, product.originCityName]).join(' ');
  // includedLabel asks the template before the item, unlike the other fields that use the
  // template. Sections are reduced to clean texts before the filter, so one with only blanks goes
  // too. bookingNotice can be the shared default array itself, so callers must not change it.
  return {
    raw: item,
    id,
    title: text('title', product.title, product.name),
    eyebrow: text('eyebrow'),
    heroSubtitle: text('heroSubtitle', template.epigraph),
    cardIntro: text('cardIntro', product.description),
    img: firstCleanText(item.img, galleryFrames[0]?.image, listOf(product.images)[0], defaults.img),
    price: firstCleanText(item.price, product.price, defaults.price),
    scheduleLabel: text('scheduleLabel'),
    durationLabel: text('durationLabel'),
    capacityLabel: text('capacityLabel'),
    includedLabel: firstCleanText(experience.includedLabel, template.includedLabel) || text('includedLabel'),
    locationLabel: text('locationLabel', product.shippingOrigin, origin),
    producerLabel: text('producerLabel', template.producerLine),
    catalogStatus: text('catalogStatus', template.catalogStatus),
    featureItems: features.map((label) => ({ label, icon: featureIconFor(label) })),
    heroIntro: lines('heroIntro'),
    galleryFrames,
    programSections: entries('programSections')
      .map((section): ProgramSection => textsOf(section, 'title', 'subtitle', 'image', 'copy'))
      .filter(hasSectionContent),
    performanceForm: textsOf(record('performanceForm'), 'title', 'copy'),
    priceStrategy: record('priceStrategy'),
    afterShow: textsOf(record('afterShow'), 'title', 'copy', 'boundary'),
    bookingNotice: firstList(lines('bookingNotice'), defaults.bookingNotice),
    noticeItems: entries('noticeItems').map((notice) => textsOf(notice, 'label', 'text')),
  };
}

export type PerformanceView = ReturnType<typeof normalizePerformance>;

/**
 * The template is passed as the experience, so its wording beats BUILT_IN's: locationLabel here
 * ends in 锡尼河畔.
 */
export const builtInPerformances: readonly [PerformanceView] = [
  normalizePerformance({
    id: BUILT_IN_PERFORMANCE_ID,
    productId: BUILT_IN_PERFORMANCE_ID,
    title: BUILT_IN.title,
    img: BUILT_IN.img,
    price: BUILT_IN.price,
    performanceExperience: show,
  }),
];

/** A member that no view shows, wherever the item has it: a view that was handed on keeps its source in `raw`. */
function inherited(item: PerformanceItem, ...names: string[]): string {
  const holders = [item, recordOf(item.raw)].flatMap((source) => [source, recordOf(source.product)]);
  // Each name is tried on every holder before the next name, so a principalId in raw.product beats
  // a hostUserId on the item itself.
  return firstCleanText(...names.flatMap((name) => holders.map((holder) => holder[name])));
}

/** The product of the published catalogue by which the show's tickets are sold; empty without one. */
export const publishedProductIdOf = (item: PerformanceItem) => inherited(item, 'publishedProductId');

export const performanceOwnerIdOf = (item: PerformanceItem) =>
  inherited(item, 'principalId', 'hostUserId', 'supplierId');

const stripTerritoryPrefix = (code: unknown) => cleanText(code).replace(/^CN-/i, '');

export function performanceMatchesTerritory(item: PerformanceItem, territoryCode: unknown): boolean {
  const own = stripTerritoryPrefix(
    firstCleanText(...[recordOf(item.product), item, experienceOf(item)].map((holder) => holder.originTerritoryCode)),
  );
  // Without the first check, a show that has no code would match an empty territoryCode.
  return own !== '' && own === stripTerritoryPrefix(territoryCode);
}
