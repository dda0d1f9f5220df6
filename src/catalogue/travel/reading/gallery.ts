/*
 * Loads the pictures of a travel route or a volume and brings both answers into one shape: title,
 * intro and images. Each loader names the field that holds its owner, and `readGallery` does the
 * rest without knowing which it was.
 */
import { type FrameShape, frameShapeAt } from '#catalogue/detailKit/PictureFrame.tsx';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { listOf, recordOf } from '#core/serverValues.ts';
import { cleanText, tidyText } from '#core/texts.ts';
import { type StorefrontScope, storefrontScopeParams } from '#records/storefront/storefrontScope.ts';

export interface ShownImage {
  url: string;
  caption?: string;
  shape: FrameShape;
}

/** A caption is shown once, and not at all when it repeats the intro. */
export function readGallery(owner: unknown, sent: unknown) {
  // Tidied in the same way as the captions, since the two are compared: the intro "引子\n" must
  // equal the caption "引子".
  const intro = tidyText(recordOf(owner).intro);
  const entries = listOf(sent).map(recordOf);
  const captions = entries.map(({ caption }) => tidyText(caption));
  // A repeated caption is blanked but its image stays, so 甲, 甲 becomes 甲 and an empty one. Frame
  // shapes follow the position, whatever the caption.
  const images = captions.map<ShownImage>((caption, position) => ({
    url: cleanText(entries[position]?.url),
    caption: caption !== intro && captions.indexOf(caption) === position ? caption : '',
    shape: frameShapeAt(position),
  }));
  return { title: cleanText(recordOf(owner).title), intro, images };
}

const readGalleryOf = (owner: 'route' | 'volume') => (data: unknown) =>
  readGallery(recordOf(data)[owner], recordOf(data).images);

export async function loadRouteGallery(id: string) {
  return dataOf(apiClient.get(address`/travel-routes/${id}/gallery`), readGalleryOf('route'));
}

export async function loadVolumeGallery(key: string, scope: StorefrontScope) {
  const params = storefrontScopeParams(scope);
  return dataOf(apiClient.get(address`/travel-volumes/${key}/gallery`, { params }), readGalleryOf('volume'));
}
