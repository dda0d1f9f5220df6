import type { Product, Version, VersionStatus } from '../../records/published/products.ts';
import { daysAgo } from '../daysAgo.ts';
import { delivery, PRODUCER } from './goods.ts';
import { publishedFrom, type Sketch } from './sketch.ts';

/** The demo supplier's products that buyers don't see: one in each state before and after a sale. */

const SUBMITTED_AT = daysAgo(2);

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

function neverOnSale(product: Product, status: VersionStatus, more: Partial<Version> = {}): Product {
  const versions = product.versions.map((version) => ({ ...version, status, submittedAt: SUBMITTED_AT, ...more }));
  return { ...product, status: 'DRAFT', versions };
}

function removed(product: Product, action: 'DEACTIVATE' | 'ARCHIVE', reason: string): Product {
  const requests = product.versions.map(
    (version): Version => ({
      ...structuredClone(version),
      id: `${product.id}-v2`,
      versionNumber: 2,
      status: 'APPLIED',
      submittedAt: SUBMITTED_AT,
      lifecycleRequest: { action, reason },
    }),
  );
  const status = action === 'ARCHIVE' ? 'ARCHIVED' : 'SUSPENDED';
  return { ...product, status, versions: [...requests, ...product.versions] };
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
];
