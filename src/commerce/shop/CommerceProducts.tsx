/*
 * Lists the shop's products for the category and keyword in the page's address. The address is the
 * only state: a menu link changes the query, which changes what the hook is asked for, and the
 * title, the marked menu entry and the grid follow from that. A card leads to the product's page
 * or straight to the checkout, without passing through the bag.
 */
import { LayoutGrid, MapPin, ShoppingBag, Tag } from 'lucide-react';
import { Link, useNavigate, useSearchParams } from 'react-router';
import type { LocalProduct } from '#catalogue/products/model/localProduct.ts';
import { codeOf, textOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';
import { areGoodsClosed } from '#platform/surface.ts';
import { CHECKOUT_PATH } from '#records/order/paymentHandoff.ts';
import { usePublicProducts } from '#records/product/usePublicProducts.ts';
import { OfficialMediaImage } from '#site/PublicMedia.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { ShopFrame } from './ShopFrame.tsx';
import {
  countsByCategory,
  formatShopPrice,
  productCategoryOf,
  productCoverOf,
  productOriginText,
  SHOP_CATEGORIES,
  shopProductPath,
} from './shop.ts';
import './commerceProducts.css';

export function CommerceProducts() {
  const [query] = useSearchParams();
  // The code is normalised before use, so `?category=fresh` finds the FRESH entry for the title
  // and the menu. A code that the shop doesn't list falls back to the title 全部商品.
  const category = codeOf(query.get('category'));
  const keyword = query.get('q') ?? '';
  const products = usePublicProducts({ category, keyword, limit: 32 });

  return (
    <ShopFrame
      section="products"
      title={SHOP_CATEGORIES.get(category) ?? '全部商品'}
      subtitle={keyword ? `搜索：${keyword}` : '按品类浏览平台上架商品'}
      action={
        !areGoodsClosed() && (
          <Link className="paper-button" to="/cart">
            <ShoppingBag size={17} strokeWidth={1.6} aria-hidden="true" /> 去购物车
          </Link>
        )
      }
      menu={<CategoryMenu counts={countsByCategory(products.categories)} active={category} />}
    >
      <ProductGrid {...products} />
    </ShopFrame>
  );
}

/**
 * The entries and their order come from SHOP_CATEGORIES; the server's counts only add numbers to
 * them. A category that the server doesn't mention keeps its link and shows no number.
 */
function CategoryMenu({ counts, active }: { counts: Map<string, number>; active: string }) {
  // The empty category stands for all products and links to the bare path. Each link builds its
  // query anew, so choosing a category drops a keyword search.
  const link = (category: string, label: string, count = 0) => (
    <Link
      key={category}
      to={category ? `/products?${new URLSearchParams({ category })}` : '/products'}
      aria-current={category === active ? 'page' : undefined}
    >
      {label} {count > 0 && <small>{count}</small>}
    </Link>
  );
  // Sums every count received, including those of codes that have no menu entry: FRESH 2 and FOOD
  // 3 give 5 beside 全部商品.
  const total = [...counts.values()].reduce((sum, count) => sum + count, 0);
  return (
    <nav className="shop-categories" aria-label="商品分类">
      <h2>
        <LayoutGrid size={15} strokeWidth={1.6} aria-hidden="true" /> 商品分类
      </h2>
      {link('', '全部商品', total)}
      {[...SHOP_CATEGORIES].map(([category, label]) => link(category, label, counts.get(category)))}
    </nav>
  );
}

/**
 * The states exclude each other, tested in this order, so the text for an empty list appears only
 * after a read that neither runs nor failed. The props are typed from the hook's return value
 * because its whole result is spread in.
 */
function ProductGrid({ loading, error, reload, items }: ReturnType<typeof usePublicProducts>) {
  if (loading) return <PageStatus kind="loading" text="正在加载商品..." />;
  if (error) return <PageStatus kind="failed" text={error} onRetry={reload} />;
  if (items.length === 0) return <PageStatus kind="empty" text="暂无符合条件的已上架商品，请稍后再查看。" />;
  return (
    <div className="shop-grid">
      {items.map((product) => (
        <ProductCard key={textOf(product.id)} product={product} />
      ))}
    </div>
  );
}

function ProductCard({ product }: { product: LocalProduct }) {
  const navigate = useNavigate();
  const productId = textOf(product.id);
  const name = firstCleanText(product.title, product.name);
  // May be null, and then the card has no detail link.
  const path = shopProductPath(productId);
  // With goods closed the card loses its price and its buy button but keeps the detail link. An
  // empty or zero `retailPrice` gives way to `price`. Buying passes the product itself, its id as
  // text and a quantity of 1 in navigation state, so the address of the checkout doesn't tell what
  // is bought. The category label is always found, since productCategoryOf returns only keys of
  // SHOP_CATEGORIES.
  return (
    <article className="shop-card" aria-label={name || '未命名商品'}>
      <OfficialMediaImage
        className="shop-cover"
        src={productCoverOf(product)}
        alt={name || '商品图片'}
        loading="lazy"
      />
      <h2>{name || '未命名商品'}</h2>
      <p>
        <MapPin size={13} strokeWidth={1.6} aria-hidden="true" />
        {productOriginText(product)}
      </p>
      <p>
        <Tag size={13} strokeWidth={1.6} aria-hidden="true" />
        {SHOP_CATEGORIES.get(productCategoryOf(product))} · {textOf(product.stock) || '库存以商家确认为准'}
      </p>
      {!areGoodsClosed() && (
        <strong className="paper-price">{formatShopPrice(product.retailPrice || product.price)}</strong>
      )}
      <footer>
        {path && <Link to={path}>查看详情</Link>}
        {!areGoodsClosed() && (
          <button
            type="button"
            className="paper-button"
            onClick={() => navigate(CHECKOUT_PATH, { state: { product, productId, quantity: 1 } })}
          >
            <ShoppingBag size={15} strokeWidth={1.6} aria-hidden="true" /> 立即购买
          </button>
        )}
      </footer>
    </article>
  );
}
