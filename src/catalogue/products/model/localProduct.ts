import { rewriteUploadUrl } from '#core/api/uploadUrl.ts';
import { listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText, collapseText, uniqueValues } from '#core/texts.ts';

/** Food, drink or a craft as the server sent it. It travels on to other pages in that form; the models read it. */
export type LocalProduct = ServerRecord;

export type Fact = readonly [label: string, value: string];

/** The first value that holds more than blanks, collapsed. */
export const firstCollapsed = (...values: unknown[]): string => values.map(collapseText).find(Boolean) ?? '';

export const imageAddress = (value: unknown): string => rewriteUploadUrl(cleanText(value));

/** The pictures of several lists, each once. */
export const uniqueImageList = (...lists: unknown[]): string[] => uniqueValues(lists.flatMap(listOf).map(imageAddress));

/** What the supplier filled in. */
export const intakeTemplateOf = (product: LocalProduct): ServerRecord =>
  recordOf(product.intakeTemplate || recordOf(product.curationPayload).intakeTemplate);

export const styleCategoryOf = ({ styleProfile, aiPresentation }: LocalProduct): string =>
  collapseText(
    recordOf(styleProfile).productCategory || recordOf(recordOf(aiPresentation).styleProfile).productCategory,
  );

export interface StorySection {
  id: string;
  image: string;
  text: string;
  /** The pack of the product's gallery that its picture opens. */
  gallery: string;
}

export function normalizeStorySections(raw: unknown): StorySection[] {
  return listOf(raw)
    .map(recordOf)
    .map((section, index) => ({
      id: collapseText(section.id) || `story-${index + 1}`,
      image: imageAddress(collapseText(section.image || section.imageUrl)),
      text: collapseText(section.text || section.body || section.content),
      gallery: collapseText(section.gallery || 'hero'),
    }))
    .filter(({ text, image }) => text || image);
}
