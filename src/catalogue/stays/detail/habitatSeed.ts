/*
 * Finds a stay to draw while the page's own request is still under way. It asks peekHabitat first,
 * then tries the two previews in the navigation state. Previews go through readHabitat, so the
 * page gets the same shape whatever the source.
 */
import { type Habitat, readHabitat } from '#catalogue/stays/habitat/habitat.ts';
import { peekHabitat } from '#catalogue/stays/habitat/habitatApi.ts';
import { isRecord, listOf, recordOf } from '#core/serverValues.ts';
import type { StorefrontScope } from '#records/storefront/storefrontScope.ts';

/** A card, or a record from a list, read as the stay that it stands for. */
function habitatSeedFromPreview(preview: unknown): Habitat | null {
  if (!isRecord(preview)) return null;
  const { coverImage, img, desc, intro } = preview;
  // The cover goes first, because gallery[0] becomes coverImage below. Blank entries are dropped
  // beforehand: without a coverImage, an img of 'b.jpg' moves up and becomes the cover.
  const gallery = [coverImage, img, ...listOf(preview.gallery), ...listOf(preview.heroImages)].filter(Boolean);
  // The spread comes first so that the fields below override it. Texts use `||` to pass over an
  // empty one; the price uses `??`, so a basePriceValue of 0 stands.
  return readHabitat({
    ...preview,
    gallery,
    coverImage: gallery[0],
    description: preview.description || desc || intro,
    summary: preview.summary || desc || intro,
    principal: preview.principal ?? { nickname: preview.principalName },
    basePriceValue: preview.basePriceValue ?? preview.priceValue,
    nextAvailableDate: preview.nextAvailableDate || preview.selectedStartDate,
    todayStatusLabel: preview.todayStatusLabel || preview.statusLabel,
  });
}

/** What the page can show before its own answer is there. */
export function initialHabitatRecord(id: string, navigationState: unknown, scope: StorefrontScope): Habitat | null {
  const { habitatDetailPreview, habitatPreview } = recordOf(navigationState);
  return (
    peekHabitat(id, scope) ?? habitatSeedFromPreview(habitatDetailPreview) ?? habitatSeedFromPreview(habitatPreview)
  );
}
