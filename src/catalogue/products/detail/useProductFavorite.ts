/*
 * Tells whether a product is a favourite and toggles that, on the device for a local preview
 * session and through the server otherwise. The state starts from what is stored; after a
 * successful toggle the answer takes over, without the detail being loaded again.
 */
import { useState } from 'react';
import { loadProduct, toggleProductCollection } from '#catalogue/products/model/productApi.ts';
import type { LocalProductDetail } from '#catalogue/products/model/productDetail.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { areGoodsClosed } from '#platform/surface.ts';
import { readFavoriteState } from '#social/favoriteApi.ts';
import { isLocalFavorite, localFavoriteId, toggleLocalFavorite } from '#social/localFavorites.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

function localFavoriteOf({ id, title, subtitle, heroImages, rawImages, priceLabel }: LocalProductDetail) {
  // The first hero image is taken, then the first raw one, else an empty address.
  const img = heroImages[0] ?? rawImages[0] ?? '';
  return {
    id: localFavoriteId('product', id),
    productId: id,
    type: 'products',
    title,
    desc: subtitle,
    img,
    url: img,
    price: areGoodsClosed() ? '' : priceLabel,
    isVideo: false,
  };
}

export function useProductFavorite(detail: LocalProductDetail) {
  const isOnDevice = useAuthStore((session) => isLocalPreviewToken(session.token));
  const userId = useAuthStore((session) => session.user?.id);
  const [answered, setAnswered] = useState<{ userId: string | null | undefined; isCollected: boolean }>();
  const isKept = isOnDevice ? isLocalFavorite(localFavoriteId('product', detail.id)) : detail.product.isCollected;
  // An answer counts only for the user who got it. After a change of user the stored state shows
  // again, though the answer is still held.
  const favorite = answered && answered.userId === userId ? answered.isCollected : Boolean(isKept);

  /** Pressed again, a toggle that was carried out would be undone. */
  async function findToggled() {
    // The server's state is compared with the one shown when the toggle was pressed. If the page
    // showed false and the server now says true, the toggle went through and that state is
    // returned; if both say false, undefined says it did not.
    const now = readFavoriteState((await loadProduct(detail.id)).product);
    return now.isCollected === favorite ? undefined : now;
  }

  const { submit } = useWrite(
    async () => (isOnDevice ? toggleLocalFavorite(localFavoriteOf(detail)) : toggleProductCollection(detail.id)),
    {
      failure: useI18n().copy.productDetail.favoriteFailed,
      findOut: findToggled,
      subject: () => detail.title,
      // The user id is that of the render which made this callback, so the answer is filed under
      // the user it was asked for.
      onSuccess: ({ isCollected }) => setAnswered({ userId, isCollected }),
    },
  );

  return { favorite, toggleProductFavorite: () => tellFailure(submit()) };
}
