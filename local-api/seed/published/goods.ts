/*
 * Describes the physical goods on sale as sketches, with texts, pictures, facts, offers and
 * delivery terms. The delivery helper starts from common terms and lays the typed values over
 * physicalCommerce, leaving the two general texts alone. Typed values are strings, so
 * shipWithinHours is the number 48 by default but the string '240' for the ribbon, and a reader
 * has to cope with both. Unlike the journeys, nothing here depends on the current day, so a
 * constant is enough.
 */
import type { Sketch } from './sketch.ts';

/** As the supplier's form stores it. */
export const delivery = (typed: Record<string, string>) => ({
  logistics: '快递发货，单号可在订单页查看。',
  afterSales: '收到时有破损，请在四十八小时内拍照申请售后。',
  physicalCommerce: {
    shippingFee: '0',
    deliveryProvinces: '大陆',
    shipWithinHours: 48,
    noReasonReturn: 'APPLICABLE',
    temperature: 'AMBIENT',
    ...typed,
  },
});

/**
 * Spread whole into the facts of the two foods, at the end, so its fields would win over equal
 * names written above them. The scarf takes just the name and address, under the manufacturer
 * keys. An edit here therefore changes three products.
 */
export const PRODUCER = {
  foodProductionLicenseNo: 'SC00000000000000',
  producerName: '大理苍山物产文旅有限公司',
  producerAddress: '云南省大理市喜洲镇周城村',
  producerContact: '13800000005',
  productionDateAndBatch: '见包装背面',
};

/**
 * Facts, offers and policies of one product have to agree by hand. The tea states both net
 * contents because it is offered in both sizes, and the ribbon allows 240 hours, ten days, since
 * weaving takes seven. Where noReasonReturn departs from the default APPLICABLE, as with CUSTOM
 * and SEALED, an exceptionReason goes with it. A product without supplierId leaves the choice of
 * supplier to whoever reads the sketch. In the picture rows, the cover goes without a caption
 * while the others have one.
 */
export const GOODS: Sketch[] = [
  {
    id: 'zharan',
    categoryCode: 'GOODS_CULTURAL_CREATIVE',
    territoryCode: '532900',
    title: '周城扎染方巾',
    subtitle: '板蓝根染的蓝，一针一针扎出来的白',
    story:
      '一块方巾要缝四百多针，下缸八次。蝴蝶纹是周城最老的花样，村子北边就是蝴蝶泉。\n\n新布有淡淡的草木气，越洗越软，蓝色也会慢慢沉下来。',
    pictures: [
      ['COVER', 'foldedCloth', 'indigo'],
      ['DETAIL', 'dyedCloths', 'celadon', '晾在院子里的布'],
    ],
    facts: {
      productName: '扎染方巾',
      materials: '纯棉，板蓝根靛蓝',
      dimensions: '60 × 60 厘米',
      productionPlace: '云南大理周城',
      careInstructions: '冷水单独手洗，阴干。',
      handmadeVariation: '每一块的深浅和晕色都不一样。',
      manufacturerName: PRODUCER.producerName,
      manufacturerAddress: PRODUCER.producerAddress,
      weight: '约 60 克',
      qualityBasis: 'GB 18401 B 类',
      safetyWarnings: '头几次下水会有浮色。',
    },
    offers: [
      ['蝴蝶纹', 120, 40],
      ['山茶纹', 120, 25],
      ['两条礼盒装', 220, 10],
    ],
    policies: delivery({}),
  },
  {
    id: 'she-name-ribbon',
    supplierId: 'lan-caiyue',
    categoryCode: 'GOODS_CULTURAL_CREATIVE',
    territoryCode: '331100',
    title: '畲族彩带 · 织一句祝福',
    subtitle: '下单以后才上腰机，七天织成',
    story:
      '畲族的彩带上织的是字，有的像汉字，有的只有织带的人认得。下单后蓝采月会来电，问你想说什么，再替你挑合适的纹样。',
    pictures: [
      ['COVER', 'brocade', 'autumn'],
      ['DETAIL', 'foldedCloth', 'dusk', '织好的彩带'],
    ],
    facts: {
      productName: '畲族彩带',
      materials: '棉线、桑蚕丝',
      dimensions: '宽 3 厘米，长 120 厘米',
      productionPlace: '浙江丽水景宁',
      careInstructions: '轻柔手洗，平放晾干。',
      handmadeVariation: '长度可能相差两三厘米。',
      manufacturerName: '景宁采月畲乡文化有限公司',
      manufacturerAddress: '浙江省景宁畲族自治县鹤溪街道',
      weight: '约 30 克',
      qualityBasis: 'GB 18401 B 类',
      safetyWarnings: '带子较长，请勿让幼儿独自玩耍。',
    },
    offers: [['定织一条', 170, 6]],
    policies: delivery({
      shippingFee: '8',
      shipWithinHours: '240',
      noReasonReturn: 'CUSTOM',
      exceptionReason: '纹样按买家的要求定织',
    }),
  },
  {
    id: 'gantong-tea',
    categoryCode: 'GOODS_PREPACKAGED_FOOD',
    territoryCode: '532900',
    title: '苍山感通茶',
    subtitle: '感通寺旁的老茶园，清明前采',
    story: '感通寺在苍山圣应峰下，寺旁的茶园常年在云里。这是白族人烤茶用的茶：小陶罐烘热，抖到叶子发黄，再冲进滚水。',
    pictures: [
      ['COVER', 'teaCake', 'celadon'],
      ['DETAIL', 'teaHills', 'dawn', '圣应峰下的茶园'],
      ['LABEL', 'teaCake', 'dusk', '包装背面的中文标签'],
    ],
    facts: {
      productName: '绿茶',
      netContent: '100 克／250 克',
      ingredients: '云南大叶种茶鲜叶',
      nutritionFacts: '茶叶依法免于标示',
      shelfLife: '18 个月',
      storageConditions: '密封，避光，防潮',
      productStandardCode: 'GB/T 14456.2',
      productionPlace: '云南大理',
      allergenNotice: '不含常见致敏物质',
      ...PRODUCER,
    },
    offers: [
      ['100 克纸袋装', 62.5, 80],
      ['250 克陶罐装', 170, 30],
    ],
    policies: delivery({ shippingFee: '12' }),
  },
  {
    id: 'eryuan-plums',
    categoryCode: 'GOODS_PREPACKAGED_FOOD',
    territoryCode: '532900',
    title: '洱源雕梅',
    subtitle: '一颗青梅刻成一朵花，红糖和蜂蜜渍足半年',
    story:
      '洱源的姑娘从小学雕梅：刀尖沿着梅子转一圈，挤出核，轻轻一压，就是一朵菊花。出嫁前，她要给婆家送一盘自己雕的。',
    pictures: [
      ['COVER', 'jars', 'autumn'],
      ['DETAIL', 'fruit', 'celadon', '五月的青梅'],
      ['LABEL', 'jars', 'dusk', '罐身的中文标签'],
    ],
    facts: {
      productName: '雕梅（蜜饯）',
      netContent: '400 克',
      ingredients: '青梅、红糖、蜂蜜、食用盐',
      nutritionFacts: '每 100 克：能量 1080 千焦，蛋白质 0.6 克，脂肪 0 克，碳水化合物 63 克，钠 210 毫克',
      shelfLife: '12 个月',
      storageConditions: '阴凉处存放，开封后冷藏',
      productStandardCode: 'GB/T 10782',
      productionPlace: '云南大理洱源',
      allergenNotice: '含蜂蜜',
      ...PRODUCER,
    },
    offers: [['400 克一罐', 35, 120]],
    policies: delivery({
      shippingFee: '10',
      deliveryProvinces: '云南、贵州、四川、重庆、广西、广东、浙江、江苏、上海、北京',
      noReasonReturn: 'SEALED',
      exceptionReason: '食品开封后不宜再次销售',
    }),
  },
];
