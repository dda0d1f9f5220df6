/*
 * Builds the content of a show's review card from one legacy product. Text is looked for in the
 * performance template first, then in the product's own fields, and last in a fixed Chinese
 * default. The filled program sections are used twice: they supply images to the gallery, and they
 * split into a lead section and the numbered programme below it. The result is plain data with no
 * markup, so the component that draws the card needs no fallback rules of its own.
 */
import { recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { cleanText, dotted, firstCleanText, splitNonEmptyLines } from '#core/texts.ts';
import type { LegacyProduct } from './legacyProduct.ts';

/** Of a list, or of a text with an item on each line. */
const templateLines = (value: unknown): string[] =>
  Array.isArray(value) ? value.map((line) => textOf(line).trim()).filter(Boolean) : splitNonEmptyLines(textOf(value));

/**
 * A section stays if at least one of its four texts is filled. Dropping blank ones here keeps them
 * from becoming the lead or using up a number in the programme.
 */
const filledProgramSections = ({ programSections }: ServerRecord) =>
  recordsOf(programSections)
    .map(({ title, subtitle, copy, image }) => ({
      title: cleanText(title),
      subtitle: cleanText(subtitle),
      copy: cleanText(copy),
      image: cleanText(image),
    }))
    .filter((section) => Object.values(section).some(Boolean));

const GALLERY_SIZE = 5;

/**
 * The order of the candidates is their priority. The first mention of an image fixes its place and
 * title, and whatever falls beyond GALLERY_SIZE is cut from the end.
 */
function collectPerformanceGallery({ name, images, performanceTemplate: template }: LegacyProduct) {
  const hero = firstCleanText(recordOf(template.images).hero, template.coverImage, template.heroImage);
  const candidates: ServerRecord[] = [
    ...recordsOf(template.galleryFrames),
    { title: firstCleanText(template.productTitle, name, '演出首图'), image: hero },
    ...filledProgramSections(template).map(({ title, subtitle, image }) => ({ title: title || subtitle, image })),
    ...images.map((image, index) => ({ title: index === 0 ? name : `演出图 ${index + 1}`, image })),
  ];
  const titles = new Map<string, string>();
  for (const candidate of candidates) {
    const image = cleanText(candidate.image);
    // A repeated image keeps its first title, even if that was the numbered default. With two
    // images kept so far, an untitled third becomes 演出图 3.
    if (image && !titles.has(image)) titles.set(image, cleanText(candidate.title) || `演出图 ${titles.size + 1}`);
  }
  return [...titles].slice(0, GALLERY_SIZE).map(([image, title]) => ({ image, title }));
}

const noticesOf = ({ bookingNotice, noticeItems }: ServerRecord) => [
  ...templateLines(bookingNotice),
  ...recordsOf(noticeItems)
    .map(({ label, text }) => (cleanText(label) ? `${cleanText(label)}：` : '') + cleanText(text))
    .filter(Boolean),
];

/** What the card of a show says, from its template, else from its listing. */
export function performanceReviewOf(product: LegacyProduct) {
  const template = product.performanceTemplate;
  // Looks up a template field by name before the other values, so a call without others yields
  // just the template's own text.
  const text = (name: string, ...others: unknown[]) => firstCleanText(template[name], ...others);
  const title = text('productTitle', product.name, '未命名演出');
  // Zero, empty or non-numeric stock gives '--', while 120 gives '120 席'.
  const seats = Number(product.inventory) ? `${product.inventory} 席` : '--';
  const origin = dotted(product.originProvinceName, product.originCityName);
  const priceStrategy = recordOf(template.priceStrategy);
  // Without filled sections lead is undefined and programme is empty. The lead counts as step one,
  // so untitled programme steps start at 流程 2.
  const [lead, ...programme] = filledProgramSections(template);
  // Tested without the default title, since 演出形式 would otherwise make a soundscape appear for a
  // show that has none.
  const hasSoundscape = text('soundscapeTitle', template.soundscapeCopy) !== '';
  return {
    title,
    eyebrow: text('eyebrow', '演出 / 现场体验'),
    heroTitle: text('heroTitle', title),
    heroSubtitle: text('heroSubtitle', template.tagline),
    gallery: collectPerformanceGallery(product),
    location: text('locationLabel', origin, '--'),
    schedule: [text('scheduleLabel', '--'), text('durationLabel', '--'), text('capacityLabel', seats)].join(' / '),
    status: text('catalogStatus', product.review.statusLabel, '待审'),
    producer: text('producerLabel', 'QuenloTavrin出品'),
    limited: text('limitedLabel'),
    intro: text('cardIntro', product.description),
    features: templateLines(template.featureItems),
    opening: templateLines(template.heroIntro),
    lead: lead && { ...lead, title: lead.title || '暮色入场' },
    soundscape: hasSoundscape ? { title: text('soundscapeTitle', '演出形式'), copy: text('soundscapeCopy') } : null,
    programme: programme.map((section, index) => ({ ...section, title: section.title || `流程 ${index + 2}` })),
    tickets: [
      `售价：¥${product.retailPrice || product.price || '--'}`,
      cleanText(priceStrategy.rule),
      firstCleanText(priceStrategy.included, template.includedLabel, '票价包含项未填写'),
    ],
    afterShowTitle: text('afterShowTitle', '演后续场'),
    afterShow: [text('afterShowBoundary'), text('afterShowCopy', '未填写演后续场说明')],
    notices: noticesOf(template),
  };
}
