/*
 * Defines the shape of a show's template and carries it between the stored product, the form and
 * the listing's own fields. A template starts either as a copy of the built-in show or as a stored
 * one laid over blanks. The full projection fills the listing from it, and the smaller gallery
 * projection inside it runs again at every edit. Each projection stores the rebuilt frames in the
 * template, and the next build may fall back on them. `PERFORMANCE_TEMPLATE` hands these steps to
 * the form under the names shared by all kinds.
 */
import { performanceTemplate as builtInShow } from '#catalogue/performances/record/builtInShow.ts';
import type { ProgramSection } from '#catalogue/performances/record/performance.ts';
import { listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { BRAND_MEDIA_SLOTS } from '#supplier/listings/evidence/slots.ts';
import { isSameContent, overlaid } from '#supplier/listings/form/formValues.ts';
import type { KindTemplate } from '#supplier/listings/form/kindTemplate.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import { supplierOriginFields, type TerritoryFence } from '#supplier/listings/form/territoryFence.ts';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';

export interface GalleryFrame {
  title: string;
  image: string;
}

export interface VisitorNotice {
  /**
   * May stand alone: a notice with a label and an empty text is kept.
   */
  label: string;
  text: string;
}

/**
 * The template's type is taken from this object, so a new field is added here and gets its empty
 * value at the same time. It is a function so that each template has arrays and nested objects of
 * its own.
 */
const blankTemplate = () => ({
  templateKey: '',
  templateName: '',
  outputLayout: '',
  productTitle: '',
  epigraph: '',
  eyebrow: '',
  catalogLabel: '',
  catalogStatus: '',
  producerLine: '',
  locationLabel: '',
  scheduleLabel: '',
  durationLabel: '',
  capacityLabel: '',
  includedLabel: '',
  cardIntro: '',
  featureItems: [] as string[],
  heroIntro: [] as string[],
  soundscapeTitle: '',
  soundscapeCopy: '',
  /** The opening paragraph, then the programme. */
  programSections: [] as ProgramSection[],
  priceStrategy: { rule: '', included: '' } as PriceStrategy,
  afterShowTitle: '',
  afterShowBoundary: '',
  afterShowCopy: '',
  bookingNotice: [] as string[],
  noticeItems: [] as VisitorNotice[],
  images: { hero: '' },
  /** Follows from the pictures; never edited by hand. */
  galleryFrames: [] as GalleryFrame[],
});

/** The prices of a season are yuan by tier: `early`, `regular`, `onsite`. */
export interface PriceStrategy {
  /**
   * The tiers are untyped server values, so readers go through `recordOf` and must expect a tier
   * or the whole season to be missing.
   */
  base?: ServerRecord;
  peak?: ServerRecord;
  rule: string;
  included: string;
}

export type PerformanceListingTemplate = ReturnType<typeof blankTemplate> & {
  /** Older templates keep their first picture here. */
  coverImage?: string;
  heroImage?: string;
  /**
   * The four territory fields are written by `stampPerformanceTerritory` at every projection, so a
   * value set by hand lasts only where the fence has none, and the label not even then.
   */
  territoryCode?: string;
  provinceName?: string;
  cityName?: string;
  geoFenceLabel?: string;
};

/**
 * Shared as the model for stored sections and as the filler for empty slots, so it must not be
 * changed in place.
 */
export const BLANK_SECTION: ProgramSection = { title: '', subtitle: '', copy: '', image: '' };

/**
 * The clone keeps edits away from `builtInShow`, which `titleOf` and `differsFromExample` compare
 * against. Blanks go underneath so that a field the built-in show leaves out still has a value.
 */
export const createPerformanceTemplate = (): PerformanceListingTemplate => ({
  ...blankTemplate(),
  ...structuredClone(builtInShow),
});

/** Over a blank one: what a stored show lacks is not the example's to fill. */
function readPerformanceTemplate({ intakeTemplate }: ListingProduct): PerformanceListingTemplate {
  const blank = blankTemplate();
  const stored = overlaid(blank, intakeTemplate.performanceTemplate);
  // Entries need an overlay of their own: a stored section with only a title gets an empty
  // subtitle, copy and image.
  const each = <Entry extends object>(list: unknown, model: Entry) => listOf(list).map((sent) => overlaid(model, sent));
  return {
    ...stored,
    featureItems: stored.featureItems.map(textOf),
    heroIntro: stored.heroIntro.map(textOf),
    bookingNotice: stored.bookingNotice.map(textOf),
    programSections: each(stored.programSections, BLANK_SECTION),
    noticeItems: each(stored.noticeItems, { label: '', text: '' }),
    galleryFrames: each(stored.galleryFrames, { title: '', image: '' }),
    priceStrategy: overlaid(blank.priceStrategy, stored.priceStrategy),
    images: overlaid(blank.images, stored.images),
  };
}

/** A show takes place where its supplier's agreement says. */
export const stampPerformanceTerritory = (
  template: PerformanceListingTemplate,
  fence: TerritoryFence,
): PerformanceListingTemplate => ({
  ...template,
  territoryCode: fence.territoryCode || template.territoryCode || '',
  provinceName: fence.provinceName || template.provinceName || '',
  cityName: fence.cityName || template.cityName || '',
  geoFenceLabel: fence.label,
});

/** The first picture, then those of the programme, each once. The frames made before stand in for missing ones. */
export function buildPerformanceGallery(template: PerformanceListingTemplate, limit = 5): GalleryFrame[] {
  const frames: GalleryFrame[] = [];
  // The address is trimmed before the comparison, so ` /b.png ` and `/b.png` count as one picture.
  // Empty and repeated ones use up no place.
  function add(title: string, address: unknown) {
    const image = textOf(address).trim();
    // Once the limit is reached, further pictures are ignored, so those of later sections are the
    // ones left out.
    if (!image || frames.length >= limit || frames.some((frame) => frame.image === image)) return;
    // A picture without a title is numbered by its place in the gallery, not by its section: the
    // second frame is `演出图 2` even if it comes from slot 7.
    frames.push({ title: title.trim() || `演出图 ${frames.length + 1}`, image });
  }

  // This frame is from the previous build. It is why clearing the hero keeps the picture shown
  // first.
  const [first] = template.galleryFrames;
  // `||` lets empty strings fall through to the next source: the hero, then the two older fields,
  // then the earlier frame.
  add(
    template.productTitle || template.templateName || first?.title || '演出首图',
    template.images.hero || template.coverImage || template.heroImage || first?.image,
  );
  for (const { title, subtitle, image } of template.programSections) add(title || subtitle, image);
  // Reached only when neither the hero chain nor the programme gave a picture.
  if (frames.length === 0) for (const { title, image } of template.galleryFrames) add(title, image);
  return frames;
}

/** The listing's fields that follow the template at every edit. */
export function projectPerformanceGallery(
  template: PerformanceListingTemplate,
  fence: TerritoryFence,
): Partial<ListingIntakeForm> {
  const { scheduleLabel, durationLabel, capacityLabel, includedLabel, soundscapeCopy } = template;
  // Must be built from the template as it came in, because its old frames are a source. The new
  // ones replace them in the returned `performanceTemplate`.
  const galleryFrames = buildPerformanceGallery(template);
  // One list serves both uses: all of it goes to `rawMediaUrls`, and as many as there are brand
  // slots to `brandMediaUrls`.
  const images = galleryFrames.map(({ image }) => image);
  return {
    ...supplierOriginFields(fence),
    coreSpec: [scheduleLabel, durationLabel, capacityLabel, includedLabel].filter(Boolean).join('；'),
    originCraftSummary: soundscapeCopy,
    rawMediaUrls: images,
    proofMediaUrls: [],
    brandMediaUrls: images.slice(0, BRAND_MEDIA_SLOTS.length),
    rawMediaNote: '详情置顶图集由首图和演出流程配图自动汇集，最多 5 张；首图必填，其它图片可选。',
    proofMediaNote: '演出履约说明以流程、餐饮、票价与预约须知为准；酒水和露营不含在票价内。',
    performanceTemplate: { ...stampPerformanceTerritory(template, fence), galleryFrames },
  };
}

/**
 * Sets the listing's price, stock and texts afresh, so it suits starting from a template and not
 * single edits, which use the gallery projection. The retail price is the regular tier, or 468
 * where that is missing, empty or zero.
 */
export const projectPerformanceTemplate = (
  template: PerformanceListingTemplate,
  fence: TerritoryFence,
): Partial<ListingIntakeForm> => ({
  sourceMode: 'NONSTANDARD_MANUAL',
  commodityCode: '',
  name: template.productTitle || template.templateName,
  description: template.cardIntro,
  shippingOrigin: template.locationLabel,
  supplyPrice: '0',
  retailPrice: textOf(recordOf(template.priceStrategy.base).regular || 468),
  inventory: '500',
  usageNotice: template.priceStrategy.included,
  reviewFocusNote: template.priceStrategy.rule,
  ...projectPerformanceGallery(template, fence),
});

/**
 * Blank parts vanish together with their separator, since `flatMap` flattens the empty array away:
 * a title `夜歌` with only the schedule `每晚` gives `夜歌 · 每晚`.
 */
export const performanceTemplateLabel = (template: PerformanceListingTemplate): string =>
  [
    template.productTitle || template.templateName,
    template.scheduleLabel,
    template.capacityLabel,
    template.includedLabel,
  ]
    .flatMap((part) => part.trim() || [])
    .join(' · ');

/** The territory and the gallery fill themselves in. */
function differsFromExample(template: PerformanceListingTemplate): boolean {
  const example: ServerRecord = createPerformanceTemplate();
  // The fields to compare come from the example, so what stamping adds on top is not looked at.
  // Frames are left out because each projection rebuilds them.
  const typed = Object.keys(example).filter((field) => field !== 'galleryFrames');
  // One differing field is enough, so a changed ticket price alone makes the template the
  // supplier's own work.
  return typed.some((field) => !isSameContent(recordOf(template)[field], example[field]));
}

export const PERFORMANCE_TEMPLATE: KindTemplate<PerformanceListingTemplate> = {
  create: createPerformanceTemplate,
  read: readPerformanceTemplate,
  project: projectPerformanceTemplate,
  hasContent: differsFromExample,
  // The example's title counts as no title, so an untouched example is not named after the
  // built-in show.
  titleOf: ({ productTitle }) => (productTitle === builtInShow.productTitle ? '' : productTitle),
};
