/*
 * Fetches a filtered list of goods and gives a component its items, categories and total,
 * flattened together with the loading state, an error text and a reload function. Until there is
 * data, empty lists stand in, so callers need no null checks.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { countOf, isRecord, listOf, requireList, requireRecord, type ServerRecord } from '#core/serverValues.ts';

interface ProductPage {
  items: readonly ServerRecord[];
  categories: readonly unknown[];
  total: number;
}

const NO_PRODUCTS: ProductPage = { items: [], categories: [], total: 0 };

function readProductPage(data: unknown): ProductPage {
  const { items, categories, total } = requireRecord(data);
  // `total` is the server's figure, not a count of the kept items, so dropping entries that aren't
  // records leaves it as it is.
  return { items: requireList(items).filter(isRecord), categories: listOf(categories), total: countOf(total) };
}

/** The goods that the web site's shop pages list. */
export function usePublicProducts({ category = '', keyword = '', limit = 24 } = {}) {
  const params = { category: category === 'ALL' ? '' : category, q: keyword, limit };
  // The values of `params` are also the inputs of the hook, so a filter added there takes part in
  // both.
  const products = useServerData(Object.values(params), () =>
    dataOf(apiClient.get('/products', { params }), readProductPage),
  );
  return {
    loading: products.status === 'loading',
    reload: products.reload,
    error: products.status === 'failed' ? '商品暂时没加载出来，请刷新页面重试。' : '',
    ...(products.data ?? NO_PRODUCTS),
  };
}
