/*
 * Shows the product whose id stands in the route. A preview is picked from what is already at hand
 * and given to useProduct with the seller scope; while there is no detail, a status view offers
 * retry and back. Once there is one, LoadedProduct turns it into props through useProductPage and
 * hands them to the layout, which the presentation prop can replace without touching loading or
 * actions.
 */
import { type ComponentType, useMemo } from 'react';
import { useLocation, useNavigate, useParams } from 'react-router';
import { payloadIn, peekProduct, type SellerScope } from '#catalogue/products/model/productApi.ts';
import type { LocalProductDetail } from '#catalogue/products/model/productDetail.ts';
import { ProductStatus } from '#catalogue/products/ProductStatus.tsx';
import { GOODS_CHAPTER } from '#catalogue/products/productPaths.ts';
import { useProduct, useSellerScope } from '#catalogue/products/useProduct.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { goBackToReturnTarget } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { resolveHomePath } from '#platform/surface.ts';
import { profilePath } from '#records/person/personPaths.ts';
import { type ProductPage, useProductPage } from './useProductPage.ts';

const MosaicProductLayout = lazyScreen(
  () => import('#catalogue/products/unrouted/MosaicProductLayout.tsx'),
  'MosaicProductLayout',
);

/** What can be shown before the server has answered. */
function resolveInitialProductPayload(id: string, state: unknown, scope: SellerScope) {
  const { productPayloadPreview, productPreview } = recordOf(state);
  const product = recordOf(productPreview);
  // A preview holding just an id, a title or a name is enough to draw from; with none of them it
  // counts as no preview at all.
  const bare = product.id || product.title || product.name ? { product } : undefined;
  // The order goes from the cached answer for this id and scope, through a full payload in the
  // navigation state, to the bare preview.
  return peekProduct(id, scope) ?? payloadIn(productPayloadPreview) ?? bare;
}

interface ProductDetailProps {
  presentation?: ComponentType<ProductPage>;
}

/** One local product: the screen loads and acts, its presentation draws. */
export function ProductDetail({ presentation = MosaicProductLayout }: ProductDetailProps) {
  const { id = '' } = useParams();
  const navigate = useNavigate();
  const location = useLocation();
  const userId = useAuthStore((session) => session.user?.id);
  const { sellerId, storefrontHostUserId } = useSellerScope();
  // Anew for another user, for whom nothing may be cached.
  const preview = useMemo(
    () => resolveInitialProductPayload(id, location.state, { sellerId, storefrontHostUserId }),
    [id, location.state, sellerId, storefrontHostUserId, userId],
  );
  const { detail, error, reload } = useProduct({ sellerId, storefrontHostUserId }, preview);

  function leaveProductDetail() {
    // Without a detail or a seller id this is falsy, and the home path becomes the fallback
    // target.
    const seller = detail?.sellerId && { path: profilePath(detail.sellerId), state: GOODS_CHAPTER };
    goBackToReturnTarget(navigate, location, seller || resolveHomePath());
  }

  if (!detail) return <ProductStatus error={error} onRetry={reload} onBack={leaveProductDetail} />;
  // The key remounts the page for another id, so a choice or favourite answer held in state does
  // not pass to the next product.
  return <LoadedProduct key={id} detail={detail} layout={presentation} onBack={leaveProductDetail} />;
}

interface LoadedProductProps {
  detail: LocalProductDetail;
  layout: ComponentType<ProductPage>;
  onBack: () => void;
}

/**
 * A component of its own, because useProductPage needs a loaded detail and hooks may not be called
 * after the early return above.
 */
function LoadedProduct({ detail, layout: Layout, onBack }: LoadedProductProps) {
  return <Layout {...useProductPage(detail, onBack)} />;
}
