/*
 * Shows pictures of one person's goods under the name of their region. The person, the region
 * hints and the way back all arrive in the router state, while the goods are loaded by profile id.
 * The title and note are worded around the region, which showcaseRegionLabel settles once the
 * cards are there.
 */
import { Quote } from 'lucide-react';
import { useLocation, useNavigate } from 'react-router';
import { loadShowcase } from '#catalogue/products/model/productApi.ts';
import { buildShowcaseImages } from '#catalogue/products/model/productCard.ts';
import { ProductStatus } from '#catalogue/products/ProductStatus.tsx';
import { GOODS_CHAPTER } from '#catalogue/products/productPaths.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackOrFallback, pathInsideClient } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { profilePath } from '#records/person/personPaths.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { showcaseRegionLabel } from './galleryRules.ts';
import { PictureColumn } from './PictureColumn.tsx';

/** The pictures of all the goods on a person's page. */
export function ShowcaseGallery() {
  const navigate = useNavigate();
  // Opened straight from an address, the page has no state. The fields then read as empty: no
  // goods are requested, and the way back leads home.
  const state = recordOf(useLocation().state);
  const words = useI18n().copy.fengwuList;
  const profileId = cleanText(state.profileId);
  // Without a profile id the list is empty at once, which leads to the page's empty text and not
  // to an error.
  const showcase = useServerData([profileId], async () => (profileId ? loadShowcase(profileId) : []), {
    failure: words.loadFailed,
  });

  function goBack() {
    // Spread last into the returned state, so its activeTab replaces the one in returnState:
    // someone who left from "tours" comes back to "goods", or to returnTab if that was given.
    // Other fields of returnState are kept.
    const chapter = { ...GOODS_CHAPTER, activeTab: cleanText(state.returnTab) || 'goods' };
    const returnPath = pathInsideClient(cleanText(state.returnPath));
    // Where pathInsideClient yields no path, the person's profile is next, and home comes last.
    const path = returnPath ?? (profileId ? profilePath(profileId) : resolveHomePath());
    goBackOrFallback(navigate, { path, state: { ...recordOf(state.returnState), ...chapter } });
  }

  const cards = showcase.data;
  // An empty list is truthy and goes on to the page; this branch is only for data that hasn't
  // arrived or failed to load.
  if (!cards) {
    return (
      <ProductStatus error={showcase.message} loadingText={words.loading} onRetry={showcase.reload} onBack={goBack} />
    );
  }
  const city = cleanText(state.authorGeoFenceCityName);
  const region = showcaseRegionLabel(city, cleanText(state.authorLocation), cards[0]?.territoryLabel);
  const title = words.heroTitle(region);
  const note = words.galleryNote(region);
  return (
    <main className="paper-page picture-page">
      <PageHeader onBack={goBack} />
      <div className="picture-page-words">
        <h1 className="paper-title">{title}</h1>
        <blockquote>
          <Quote size={18} strokeWidth={1.6} aria-hidden="true" />“{words.galleryQuote?.(region) || note}”
        </blockquote>
        <p className="paper-card">{note}</p>
        <h2 className="paper-heading">{words.galleryLabel}</h2>
      </div>
      <PictureColumn tiles={buildShowcaseImages(cards)} title={title} emptyText={words.empty} />
    </main>
  );
}
