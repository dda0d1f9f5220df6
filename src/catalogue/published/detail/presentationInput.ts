import type { ReactNode } from 'react';
import type { CatalogOrder } from '#catalogue/published/order/useCatalogOrder.ts';
import type { SelectionControls } from '#catalogue/published/order/useSelection.ts';
import type { NoticePresentation } from '#catalogue/published/product/noticePresentation.ts';
import type { ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import type { CommerceSurface } from '#platform/surface.ts';

export interface ActionNotice {
  tone: 'error' | 'success';
  message: string;
  /** It answers a press of the main button. */
  isAboutOrder?: boolean;
  /** The order may exist all the same. */
  isInDoubt?: boolean;
}

/** What a layout of the product page is given. The state and the rules stay with the page. */
export interface PublishedPresentationInput extends SelectionControls {
  product: ProductSnapshot;
  surface: CommerceSurface;
  /** For a layout that arranges the order form by itself, instead of taking `preparation` and `action`. */
  order: CatalogOrder;
  notice: NoticePresentation;
  actionNotice: ActionNotice | null;
  /** What the buyer enters and confirms. */
  preparation: ReactNode;
  /** The price and the main button. */
  action: ReactNode;
  /** The sheet, which shows when it is open. */
  consultation: ReactNode;
  onConsultation: () => void;
  favorite: boolean;
  onFavorite: () => void;
  onBack: () => void;
}
