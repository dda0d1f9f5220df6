/*
 * Turns a theme as the server sent it into a model whose texts are strings, whose lists are arrays
 * and whose amounts fall back to 0. Only `themeCopy` may be null.
 */
import { amountOf } from '#core/money.ts';
import { isRecord, listOf, recordOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';

/** A theme that groups routes. */
export type VolumeModel = ReturnType<typeof buildVolume>;

export const DEFAULT_VOLUME_TITLE = 'QuenloTavrin线路';

/**
 * A picture without a url keeps its place as an empty one.
 */
export const readGalleryPreview = (sent: unknown) =>
  listOf(sent).map((picture) => ({ url: cleanText(recordOf(picture).url) }));

export function buildVolume(sent?: unknown) {
  const volume = recordOf(sent);
  const themeCopy = isRecord(volume.themeCopy) ? volume.themeCopy : null;
  const galleryPreview = readGalleryPreview(volume.galleryPreview);
  // `quote` falls back on the intro as sent, not on the default sentence, so a volume without
  // words has an intro but no quote. For the cover, only the first gallery picture is tried.
  return {
    key: cleanText(volume.key),
    title: cleanText(volume.title) || DEFAULT_VOLUME_TITLE,
    subtitle: firstCleanText(volume.subtitle, themeCopy?.themeSubtitle),
    intro: cleanText(volume.intro) || '这条线路仍在持续补齐更完整的地域叙事与行路关系。',
    quote: firstCleanText(volume.quote, themeCopy?.themeSlogan, volume.intro),
    coverImage: firstCleanText(volume.heroImage, galleryPreview[0]?.url),
    galleryPreview,
    routeCount: amountOf(volume.routeCount) ?? 0,
    priceFrom: cleanText(volume.priceFrom),
    priceFromValue: amountOf(volume.priceFromValue) ?? 0,
    regionLabel: cleanText(volume.regionLabel),
    scheduleLabel: cleanText(volume.scheduleLabel),
    ethnicityLabel: cleanText(volume.ethnicityLabel),
    themeCopy,
    routes: listOf(volume.routes).filter(isRecord),
  };
}
