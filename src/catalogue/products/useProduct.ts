import { useMemo } from 'react';
import { useLocation, useParams } from 'react-router';
import { useServerData } from '#core/data/useServerData.ts';
import { recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { cleanText } from '#core/texts.ts';
import { useStorefrontScope } from '#records/storefront/storefrontScope.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { loadProduct, type ProductPayload, type SellerScope } from './model/productApi.ts';
import { buildProductDetail } from './model/productDetail.ts';

export function useSellerScope() {
  const sellerId = cleanText(recordOf(useLocation().state).sellerId);
  return { sellerId, storefrontHostUserId: useStorefrontScope().hostUserId };
}

/** The product that the address names. A `preview` stands in until the answer comes, and stays if none does. */
export function useProduct(scope: SellerScope, preview?: ProductPayload) {
  const { id = '' } = useParams();
  const failure = useI18n().copy.productDetail.loadFailed;
  const userId = useAuthStore((session) => session.user?.id);
  const answer = useServerData(
    [id, ...Object.values(scope)],
    async () => ({ ...(await loadProduct(id, scope)), askedBy: userId }),
    { failure, isPublic: true },
  );
  const payload = answer.data ?? preview;
  // Whether it is a favourite is the one thing in the answer that is not the same for everybody.
  const isOthers = answer.data !== undefined && answer.data.askedBy !== userId;
  const detail = useMemo(() => {
    if (!payload) return undefined;
    const { product } = payload;
    return buildProductDetail({ product: isOthers ? { ...product, isCollected: undefined } : product }, id);
  }, [payload, isOthers, id]);
  return { detail, error: answer.message, reload: answer.reload };
}
