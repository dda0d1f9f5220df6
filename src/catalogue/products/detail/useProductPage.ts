/*
 * Gathers the state and actions of a product's page into one props object for any layout. The
 * user's choice, or a default while there is none, goes through offerOf in each render, and the
 * resulting offer feeds both the display and the purchase hook. Layout callbacks make a new
 * choice, which comes back as a new offer. Purchase, favourite and report pass through requireAuth
 * first, while support, gallery and brand do not.
 */
import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import type { LocalProductDetail } from '#catalogue/products/model/productDetail.ts';
import type { ProductLine } from '#catalogue/products/model/productLines.ts';
import type { SaleSku } from '#catalogue/products/model/saleSkus.ts';
import { productBrandPath, productGalleryPath } from '#catalogue/products/productPaths.ts';
import { useSellerScope } from '#catalogue/products/useProduct.ts';
import { buildReturnState } from '#core/navigation.ts';
import { keepChosen, readChosen } from '#core/orders/offerMemory.ts';
import { useOffer } from '#core/orders/useOffer.ts';
import { areGoodsClosed } from '#platform/surface.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { useConsultation } from '#social/useConsultation.ts';
import { useReport } from '#social/useReport.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import {
  type ChosenSpec,
  chooseProductLine,
  chooseSku,
  defaultChoice,
  offerOf,
  type ProductChoice,
  productKey,
} from './productChoice.ts';
import { useProductFavorite } from './useProductFavorite.ts';
import { useProductPurchase } from './useProductPurchase.ts';

/** While nothing is chosen, what is on sale decides: the answer may offer something else than the preview did. */
function useProductChoice(detail: LocalProductDetail, host: string) {
  // The key joins product and host, so the same product seen through two hosts keeps two separate
  // choices.
  const offer = productKey(detail.id, host);
  useOffer(offer);
  // The memory is read on the first render only. A different product therefore needs a new mount,
  // which the key on LoadedProduct gives.
  const [made, setMade] = useState(() => readChosen(offer) as ProductChoice | null);
  // State and memory are written together: the state redraws the page, the memory lets a later
  // mount start from the same choice.
  function choose(next: ProductChoice) {
    setMade(next);
    keepChosen(offer, next);
  }
  // The default is worked out anew in each render and not stored, so it follows a fresher detail
  // until something is chosen.
  return [made ?? defaultChoice(detail), choose] as const;
}

/** All that a layout of the product's page shows and does. */
export function useProductPage(detail: LocalProductDetail, onBack: () => void) {
  const navigate = useNavigate();
  const location = useLocation();
  const requireAuth = useRequireAuth();
  const isDesktopSite = usePublicPages();
  const scope = useSellerScope();
  const [choice, choose] = useProductChoice(detail, scope.storefrontHostUserId);
  const offer = offerOf(detail, choice);
  const { favorite, toggleProductFavorite } = useProductFavorite(detail);
  const { consult } = useConsultation(useI18n().copy.productDetail.supportUnavailable);
  const openProductSupport = () => consult({ productId: detail.id, sellerId: detail.sellerId });
  // Support is passed in because it is what a purchase turns into while goods are closed.
  const { busy, told, startProductPurchase } = useProductPurchase(detail, offer, openProductSupport);
  const report = useReport({ question: '请简要说明投诉原因。平台会按商品治理规则处理。', blockOffer: null });
  // The seller of the scope goes first; the product's own fills in when the scope names none.
  const seller = { ...scope, sellerId: scope.sellerId || (detail.sellerId ?? '') };
  const openProductBrand = () => navigate(productBrandPath(detail.id), { state: buildReturnState(location, seller) });

  // The specification comes straight from the choice, while SKU, price and permissions come from
  // the checked offer. When a chosen SKU has gone, the spec still names it but selectedSku is
  // undefined.
  return {
    detail,
    productLines: detail.productLines,
    selectedProductLineId: offer.line?.id,
    skus: offer.skus,
    selectedSku: offer.sku,
    spec: choice.spec,
    quantity: offer.quantity,
    priceLabel: offer.priceLabel,
    canPurchase: offer.canPurchase,
    canReserve: offer.canReserve,
    stories: offer.stories,
    noCommerceMode: areGoodsClosed(),
    favorite,
    busy,
    told,
    onBack,
    // The callbacks build on the choice of the current render, so two calls within one render do
    // not add up: the second replaces the first.
    onLine: (line: ProductLine) => choose(chooseProductLine(choice, line)),
    onSku: (sku: SaleSku) => choose(chooseSku(choice, sku)),
    // Line and quantity stay; offerOf looks for the SKU again by the new spec's size and id.
    onSpec: (spec: ChosenSpec) => choose({ ...choice, spec }),
    onQuantity: (quantity: number) => choose({ ...choice, quantity }),
    // The choice is kept before requireAuth is asked, so it is remembered even if the purchase
    // does not go on.
    onBuy() {
      // Also what was only proposed is chosen now.
      choose(choice);
      requireAuth(() => startProductPurchase('BUY'));
    },
    // onAdded is passed through and runs only after the bag has accepted the line.
    onCart: (onAdded?: () => void) => requireAuth(() => startProductPurchase('CART', onAdded)),
    onFavorite: () => requireAuth(toggleProductFavorite),
    onSupport: openProductSupport,
    onReport: () =>
      requireAuth(() => report({ targetType: 'PRODUCT', targetId: detail.id, targetUserId: detail.sellerId ?? '' })),
    // Called without a section, it opens the hero pack.
    onGallery: (section = 'hero') => navigate(productGalleryPath(detail.id, section), { state: seller }),
    // On the desktop site the brand's page leads straight back here, and the way back would be lost on the trip.
    onBrand: isDesktopSite ? undefined : openProductBrand,
  };
}

/**
 * Derived from the hook, so a prop added to or removed from the object above changes what layouts
 * are checked against.
 */
export type ProductPage = ReturnType<typeof useProductPage>;
