/*
 * Draws the product side of launch readiness from one commerce record that has already been read:
 * totals on top, then a card for each category, a row for each product and a fixed paragraph on
 * settlement. It fetches nothing and holds no state. Totals and category counts are shown as the
 * server sent them, not added up from the product list, so the sections agree only as far as the
 * answer does.
 */
import { BadgeCheck, FlaskConical, Landmark, Package, ShoppingCart, Split } from 'lucide-react';
import { TradeRow, TradeRows } from '#hq/commerce/trade/TradeRow.tsx';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard, ConsoleFacts, ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import type { LaunchCommerce, ProductReadiness } from './launchReadiness.ts';

/**
 * The grid uses each label as its React key, so two tiles must not share one. Suppliers are shown
 * as ready over all, 3 of 5 as "3/5". The settlement model is a constant and doesn't come from
 * `summary`.
 */
const summaryTiles = (summary: LaunchCommerce['summary']) => [
  { label: '已发布产品', icon: Package, value: summary.publishedProductCount },
  { label: '可进入 Web 下单', icon: ShoppingCart, value: summary.webCheckoutReadyProductCount },
  { label: '供应商结算准入', icon: Landmark, value: `${summary.supplierAccountReadyCount}/${summary.supplierCount}` },
  { label: '外部结算模型', icon: Split, value: <span className="trade-state">供应商＋平台</span> },
  { label: '沙盒已验收产品', icon: FlaskConical, value: summary.sandboxAcceptedProductCount },
  { label: '正式两方交易闭环', icon: BadgeCheck, value: summary.liveTwoPartyAcceptedProductCount },
];

/**
 * Needs a commerce record: `readLaunchReadiness` gives null where none was sent, and destructuring
 * that would throw. Without products the red notice stands above an empty list.
 */
export function ProductCoverage({ commerce: { summary, categories, products } }: { commerce: LaunchCommerce }) {
  return (
    <>
      <div className="trade-summary">
        <StatTileGrid items={summaryTiles(summary)} minWidth={150} />
      </div>

      <h3 className="trade-heading">四类产品覆盖</h3>
      <div className="trade-coverage">
        <ConsoleGrid minWidth={240} stretch>
          {categories.map((category) => (
            <CategoryCard key={category.categoryCode} category={category} />
          ))}
        </ConsoleGrid>
      </div>

      <h3 className="trade-heading">逐产品交易就绪清单</h3>
      {products.length === 0 && <ConsoleNotice tone="red">当前没有属于开放交易类目的真实已发布产品。</ConsoleNotice>}
      <TradeRows>
        {products.map((product) => (
          <ProductReadinessRow key={product.productId} product={product} />
        ))}
      </TradeRows>

      <h3 className="trade-heading">两方结算边界</h3>
      <p className="console-inset">
        顾客实付拆分为供应商锁定结算价与平台综合服务费；支付机构手续费由平台承担。Quenlo与主理人仅保留订单来源归因，不再生成外部收款账户门禁或当笔分账。
      </p>
    </>
  );
}

function CategoryCard({ category }: { category: LaunchCommerce['categories'][number] }) {
  // Only publication decides the card's colour and badge: with 4 published and 0 open for orders
  // it is still gold, and the facts below tell the difference.
  const hasProducts = category.publishedProductCount > 0;
  return (
    <ConsoleCard
      title={category.label || '--'}
      tone={hasProducts ? 'gold' : 'red'}
      badge={hasProducts ? <TonePill label="已有产品" tone="green" /> : <TonePill label="缺产品" tone="red" />}
    >
      <ConsoleFacts
        facts={[
          ['已发布：', category.publishedProductCount],
          ['可下单：', category.webCheckoutReadyProductCount],
          ['沙盒通过：', category.sandboxAcceptedProductCount],
          ['正式两方交易闭环：', category.liveTwoPartyAcceptedProductCount],
        ]}
      />
    </ConsoleCard>
  );
}

/**
 * The three pills are independent of each other, so a row can show sandbox acceptance while
 * checkout is still blocked. Blockers are joined into one line, which is an empty string when
 * there are none. An empty stock text becomes '--', but the text "0" is truthy and stays.
 */
function ProductReadinessRow({ product }: { product: ProductReadiness }) {
  const { webCheckoutReady, sandboxAccepted, liveTwoPartyAccepted, purchasableSkuCount, activeSkuCount } = product;
  // Shared by the row and its first pill; the acceptance flags don't affect it.
  const tone = webCheckoutReady ? 'green' : 'red';
  return (
    <TradeRow
      title={product.title || '--'}
      lines={[
        `${product.categoryLabel || '--'} · ${product.supplierName || '--'}`,
        `可售规格 ${purchasableSkuCount}/${activeSkuCount} · 产品库存/名额 ${product.productInventory || '--'}`,
      ]}
      fault={product.blockers.join('；')}
      tone={tone}
    >
      <TonePill label={webCheckoutReady ? '可进入 Web 下单' : '前置未完成'} tone={tone} />
      <TonePill label={sandboxAccepted ? '沙盒已通过' : '待沙盒'} tone={sandboxAccepted ? 'green' : 'neutral'} />
      <TonePill
        label={liveTwoPartyAccepted ? '正式两方交易已通过' : '待正式交易'}
        tone={liveTwoPartyAccepted ? 'green' : 'gold'}
      />
    </TradeRow>
  );
}
