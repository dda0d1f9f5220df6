/*
 * Lists the published products of one category, or of all, as cards that link to the detail pages.
 * The chosen category lives in the address and not in component state: a tab rewrites the query,
 * and the page loads with the category read from there. One load fetches the products together
 * with the commerce capabilities, which decide whether the page says that orders are taken. Each
 * card then reads its own product and works out its title, cover, price and next session.
 */
import { CalendarDays } from 'lucide-react';
import { useMemo } from 'react';
import { Link, useNavigate, useSearchParams } from 'react-router';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { lowestBookablePrice, nextBookableSession } from '#catalogue/published/product/bookingRules.ts';
import { loadCommerceCapabilities, loadPublishedProducts } from '#catalogue/published/product/catalogApi.ts';
import { publishedProductPath } from '#catalogue/published/product/catalogPaths.ts';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { formatDetailPrice, formatSessionTime } from '#catalogue/published/product/formats.ts';
import { isTradeClosed, type ProductSnapshot, productCoverUrl } from '#catalogue/published/product/productSnapshot.ts';
import { addressOrNull } from '#core/address.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { goBackOrFallback } from '#core/navigation.ts';
import { PHASE1_CATEGORIES } from '#core/phase1Categories.ts';
import {
  type CommerceSurface,
  commerceModeForSurface,
  nativePlatformSurface,
  resolveHomePath,
} from '#platform/surface.ts';
import { PlacedList } from '#ui/list/PlacedList.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PriceFrom } from '#ui/page/PriceFrom.tsx';
import { PageTabs } from '#ui/tabs/PageTabs.tsx';
import '#catalogue/detailKit/offerCards.css';
import './catalogList.css';

/**
 * A category that is not listed here keeps its usual label on the tab.
 */
const SHORT_LABELS: Record<string, string> = { GOODS_PREPACKAGED_FOOD: '物产', GOODS_CULTURAL_CREATIVE: '文创' };

/**
 * The empty id of the first tab equals the category of an address without a query, so that tab is
 * then the active one.
 */
const TABS = [
  { id: '', label: '全部' },
  ...PHASE1_CATEGORIES.map(({ code, label }) => ({ id: code, label: SHORT_LABELS[code] ?? label })),
];

async function loadCatalog(surface: CommerceSurface, category: string) {
  // The two requests run side by side, and both must succeed: if either is rejected, the whole
  // load fails and no product is shown.
  const [products, capabilities] = await Promise.all([
    loadPublishedProducts(surface, category),
    loadCommerceCapabilities(),
  ]);
  const isClosed = isTradeClosed({ categoryCode: category });
  // Orders need both: a category whose trade is not closed, and a surface in `TRANSACTION` mode.
  const takesOrders = !isClosed && commerceModeForSurface(capabilities, surface) === 'TRANSACTION';
  return { products, takesOrders };
}

export function Phase1CatalogList({ surface = nativePlatformSurface() }: { surface?: CommerceSurface }) {
  const navigate = useNavigate();
  const [query, setQuery] = useSearchParams();
  // Raised to upper case so that `performance_live` in a link matches the code `PERFORMANCE_LIVE`.
  // Without the parameter it is empty, which stands for all categories.
  const category = query.get('category')?.toUpperCase() ?? '';
  const catalog = useServerData([surface, category], () => loadCatalog(surface, category), {
    failure: '产品目录暂时不可用',
  });
  // While a load runs, the line about ordering takes the previous result, if there is one, and so
  // need not go blank at a change of tab. The cards below use the current data only.
  const known = catalog.status === 'loading' ? catalog.previous : catalog.data;
  const isWeb = surface === 'WEB';

  return (
    <main className="paper-page catalog-list">
      <PageHeader
        title="旅行 · 演出 · 物产"
        subtitle="由实际经营主体提供，平台负责展示与交易技术服务"
        onBack={isWeb ? undefined : () => goBackOrFallback(navigate, resolveHomePath())}
      />
      <section className="catalog-intro">
        <p className="paper-eyebrow">已发布产品</p>
        <h2 className="paper-title">旅行、演出与在地好物</h2>
        <p>查看价格、日期、规格和服务内容。实际经营主体承担经营、履约与开票责任。</p>
        <p className={`catalog-mode${known?.takesOrders ? ' is-open' : ''}`}>
          {known && (known.takesOrders ? '当前可下单' : '当前展示＋咨询')}
        </p>
      </section>
      <PageTabs
        label="产品类目"
        tabs={TABS}
        active={category}
        onChoose={(code) => setQuery(code ? { category: code } : {}, { replace: true })}
      />
      {catalog.status === 'loading' && <PageStatus kind="loading" text="正在读取已发布产品…" />}
      {catalog.status === 'failed' && <PageStatus kind="failed" text={catalog.message} onRetry={catalog.reload} />}
      {catalog.data?.products.length === 0 && <PageStatus kind="empty" text="当前类目还没有完成审核并发布的产品。" />}
      {catalog.data && (
        <PlacedList key={category} className="offer-cards">
          {catalog.data.products.map(({ productId, read }) => (
            <ProductCard key={productId} readProduct={read} isWeb={isWeb} />
          ))}
        </PlacedList>
      )}
    </main>
  );
}

function ProductCard({ readProduct, isWeb }: { readProduct: () => ProductSnapshot; isWeb: boolean }) {
  // The product is read when its card renders, and again only when `readProduct` is another
  // function. A caller that made a new function at each render would undo this.
  const product = useMemo(readProduct, [readProduct]);
  const { facts, subtitle } = product;
  // `||` passes over empty texts too, so an empty title gives way to the product name, and that to
  // the performance name.
  const title = product.title || facts.productName || facts.performanceName;
  const path = addressOrNull(() => publishedProductPath(product.productId, isWeb));
  const cover = productCoverUrl(product);
  const isClosed = isTradeClosed(product);
  // Null has two causes, and the footer tells them apart by `isClosed`: closed trade reads 可咨询, a
  // product without a bookable offer reads 暂无可售报价.
  const price = isClosed ? null : lowestBookablePrice(product);
  // Looked up whether or not trade is closed, so a card without a price can still show a time.
  const session = nextBookableSession(product);
  // `addressOrNull` gave no path, so there is nothing to link to and the card is left out.
  if (!path) return null;
  return (
    <Link className="offer-card" to={path}>
      {cover && <DetailPhoto src={cover} alt={title} />}
      <p className="paper-eyebrow">{categoryLabel(product.categoryCode)}</p>
      <h3 className="paper-heading">{title}</h3>
      {subtitle && <p>{subtitle}</p>}
      <footer>
        {price === null ? (
          <p>{isClosed ? '可咨询' : '暂无可售报价'}</p>
        ) : (
          <PriceFrom text={`¥${formatDetailPrice(price)} 起`} />
        )}
        {session && (
          <p className="catalog-next">
            <CalendarDays size={15} strokeWidth={1.6} aria-hidden="true" />
            {formatSessionTime(session.startsAt)}
          </p>
        )}
      </footer>
    </Link>
  );
}
