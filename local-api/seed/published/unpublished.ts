/*
 * Makes craft products in the states outside normal sale, and lays change requests over products
 * that are on sale. Each craft starts as a published product from `publishedFrom`; `neverOnSale`
 * then rewrites its version in place, while `removed` and `withOpenRequest` go through
 * `withRequest`, which adds a second version in front. The helpers return new products and leave
 * their input as it was. The submission time is taken once, when the module loads.
 */
import type { Product, Version, VersionStatus } from '../../records/published/products.ts';
import { daysAgo } from '../daysAgo.ts';
import { delivery, PRODUCER } from './goods.ts';
import { publishedFrom, type Sketch } from './sketch.ts';

/** The demo supplier's products that buyers don't see: one in each state before and after a sale. */

const SUBMITTED_AT = daysAgo(2);

/**
 * Returns a product that is already published; the callers below move it to its real state. The
 * subtitle also opens the story, so it should read as a sentence without its full stop.
 */
function craft(
  id: string,
  [title, subtitle]: [string, string],
  scene: Sketch['pictures'][number][1],
  [materials, dimensions, weight]: [string, string, string],
  baseYuan: number,
): Product {
  return publishedFrom({
    id,
    categoryCode: 'GOODS_CULTURAL_CREATIVE',
    territoryCode: '532900',
    title,
    subtitle,
    story: `${subtitle}。做它的人就住在苍山脚下，一次只做一小批。`,
    pictures: [['COVER', scene, 'autumn']],
    facts: {
      productName: title,
      materials,
      dimensions,
      productionPlace: '云南大理',
      careInstructions: '用软布擦净，放在阴凉干燥的地方。',
      handmadeVariation: '手工制作，每一件略有不同。',
      manufacturerName: PRODUCER.producerName,
      manufacturerAddress: PRODUCER.producerAddress,
      weight,
      qualityBasis: '出厂检验合格',
      safetyWarnings: '请勿让幼儿独自玩耍。',
    },
    offers: [['单件', baseYuan, 20]],
    policies: delivery({}),
  });
}

/**
 * The product itself is DRAFT whatever the version's status is, since nothing was ever published.
 * `more` is spread last and can therefore clear what was set before it, as the DRAFT runner does
 * with `submittedAt: undefined`.
 */
function neverOnSale(product: Product, status: VersionStatus, more: Partial<Version> = {}): Product {
  const versions = product.versions.map((version) => ({ ...version, status, submittedAt: SUBMITTED_AT, ...more }));
  return { ...product, status: 'DRAFT', versions };
}

/**
 * Puts a version 2 ahead of the published one, which stays untouched behind it. The deep clone
 * keeps the two from sharing facts, SKUs or media. It expects a product with one version, as
 * `publishedFrom` makes: with two, both copies would get the same `-v2` id.
 */
function withRequest(product: Product, request: Partial<Version>): Product {
  const requests = product.versions.map(
    (version): Version => ({
      ...structuredClone(version),
      id: `${product.id}-v2`,
      versionNumber: 2,
      submittedAt: SUBMITTED_AT,
      ...request,
    }),
  );
  return { ...product, versions: [...requests, ...product.versions] };
}

/**
 * The request counts as carried out, so the product's status changes with it: ARCHIVE gives
 * ARCHIVED and DEACTIVATE gives SUSPENDED. An open request, by contrast, leaves the product's
 * status alone.
 */
const removed = (product: Product, action: 'DEACTIVATE' | 'ARCHIVE', reason: string): Product => ({
  ...withRequest(product, { status: 'APPLIED', lifecycleRequest: { action, reason } }),
  status: action === 'ARCHIVE' ? 'ARCHIVED' : 'SUSPENDED',
});

/** What other suppliers ask for products that are on sale. */
const OPEN_REQUESTS: Record<string, Partial<Version>> = {
  'jingning-bridges-journey': {
    status: 'PENDING_REVIEW',
    lifecycleRequest: { action: 'MODIFY', reason: '' },
    subtitle: '走三座木拱廊桥，学织一段彩带，再喝一碗惠明茶',
  },
  'gulou-grand-song': {
    status: 'PENDING_REVIEW',
    lifecycleRequest: { action: 'DEACTIVATE', reason: '鼓楼开春要换瓦，歌队停演两个月。' },
  },
  'she-name-ribbon': {
    status: 'APPROVED',
    lifecycleRequest: { action: 'ARCHIVE', reason: '定织的款式将并入新的礼盒。' },
  },
};

export function withOpenRequest(product: Product): Product {
  // Most lookups may find nothing, and such a product passes through unchanged. The keys must
  // equal the sketch ids, or the request is silently left out.
  const request = OPEN_REQUESTS[product.id];
  return request ? withRequest(product, request) : product;
}

/** Handed in under an invitation, before any document for its category. */
function unlicensedCloth(): Product {
  const cloth = craft(
    'dong-cloth',
    ['侗族亮布', '染一遍，捶一遍，直到布面发亮'],
    'foldedCloth',
    ['棉', '40 × 300 厘米', '约 350 克'],
    210,
  );
  // Materials, size and care stay as `craft` set them; only the place and the maker are replaced,
  // because `craft` fills in those of Dali.
  const facts = {
    ...cloth.versions[0]?.facts,
    productionPlace: '贵州从江',
    manufacturerName: '从江鼓楼歌队演艺有限公司',
    manufacturerAddress: '贵州省从江县高增乡小黄村',
  };
  // Replaces the story from `craft`, which places the maker at the foot of Cangshan.
  const narrative = [{ type: 'ORIGIN', title: '', body: '歌队演出时穿的就是这种布，农闲时各家自己染、自己捶。' }];
  // The supplier belongs to the product and not to a version, so it can't go in through
  // `neverOnSale`.
  return {
    ...neverOnSale(cloth, 'PENDING_REVIEW', { territoryCode: '522600', facts, narrative }),
    supplierId: 'user-gulou-troupe',
  };
}

export const unpublishedProducts = (): Product[] => [
  removed(
    craft(
      'march-kite',
      ['三月街纸鸢', '竹骨棉纸，画的是洱海的弓鱼'],
      'kites',
      ['竹、棉纸', '宽 90 厘米', '约 80 克'],
      45,
    ),
    'ARCHIVE',
    '扎纸鸢的师傅歇业了',
  ),
  removed(
    craft(
      'oiled-umbrella',
      ['油纸伞', '三十二根伞骨，刷三遍桐油'],
      'umbrellas',
      ['竹、皮纸、桐油', '直径 84 厘米', '约 400 克'],
      130,
    ),
    'DEACTIVATE',
    '雨季晾不干，暂时不做',
  ),
  neverOnSale(
    craft('silver-bangle', ['鹤庆手打银镯', '一把小锤，敲三千下'], 'silver', ['足银', '内径 58 毫米', '约 30 克'], 380),
    'REJECTED',
    { reviewNote: '贵金属饰品须附成色检测报告。' },
  ),
  neverOnSale(
    craft('roasting-pot', ['烤茶小陶罐', '刚好烤一个人喝的茶'], 'ceramics', ['粗陶', '高 9 厘米', '约 220 克'], 55),
    'APPROVED',
  ),
  neverOnSale(
    craft(
      'paper-flowers',
      ['白族窗花', '一把剪刀，剪出山茶和喜鹊'],
      'windowFlower',
      ['宣纸', '30 × 30 厘米', '约 20 克'],
      25,
    ),
    'PENDING_REVIEW',
  ),
  neverOnSale(
    craft(
      'wooden-mask',
      ['剑川木雕面具', '青皮木雕成，矿物颜料上色'],
      'mask',
      ['青皮木', '高 24 厘米', '约 500 克'],
      260,
    ),
    'CHANGES_REQUIRED',
    { reviewNote: '请写明颜料的成分。', contentHash: undefined },
  ),
  neverOnSale(
    craft('indigo-runner', ['扎染桌旗', '两米长的一条蓝'], 'dyedCloths', ['棉麻', '35 × 200 厘米', ''], 150),
    'DRAFT',
    { submittedAt: undefined, contentHash: undefined, policies: {} },
  ),
  unlicensedCloth(),
];
