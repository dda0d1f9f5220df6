import type { PublishedPresentationInput } from '#catalogue/published/detail/presentationInput.ts';
import { isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { isMobileLayout } from '#ui/i18n/locale.ts';
import { MobileTravelDetail } from './MobileTravelDetail.tsx';
import { ProductArticle } from './ProductArticle.tsx';
import { TravelArticle } from './TravelArticle.tsx';

export function PublishedProductPresentation(input: PublishedPresentationInput) {
  if (!isTravel(input.product)) return <ProductArticle {...input} />;
  return isMobileLayout() ? <MobileTravelDetail {...input} /> : <TravelArticle {...input} />;
}
