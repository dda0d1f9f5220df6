/*
 * Picks the page for a product. Whatever is not travel gets one article that adapts itself to the
 * device, while travel has a layout for mobile and another for everything else.
 */
import type { PublishedPresentationInput } from '#catalogue/published/detail/presentationInput.ts';
import { isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { isMobileLayout } from '#platform/surface.ts';
import { MobileTravelDetail } from './MobileTravelDetail.tsx';
import { ProductArticle } from './ProductArticle.tsx';

/**
 * Behind a dynamic import, so mobile buyers need not load it.
 */
const TravelArticle = lazyScreen(() => import('#catalogue/published/unrouted/TravelArticle.tsx'), 'TravelArticle');

export function PublishedProductPresentation(input: PublishedPresentationInput) {
  if (!isTravel(input.product)) return <ProductArticle {...input} />;
  return isMobileLayout() ? <MobileTravelDetail {...input} /> : <TravelArticle {...input} />;
}
