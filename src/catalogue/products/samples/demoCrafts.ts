/** Stand in for a region's crafts while it has none. They are shown and not sold. */

const SAMPLES = [
  {
    id: 'demo-craft-shawl',
    title: '织纹羊毛披肩',
    subtitle: '织物与纹样',
    listLead: '把织纹的细节带进日常穿着。',
    image: 'shawl',
    story:
      '这条披肩的设计取意于牧区毡毯和袍边上反复出现的几何织纹。纹样被放大、放疏，只留在两端，披上肩、走起路来时才慢慢显出来。图片展示的是设计方向，具体材质与工艺将在正式上架时确认并公布。',
  },
  {
    id: 'demo-craft-bag',
    title: '手绣日常挎包',
    subtitle: '针线与日常',
    listLead: '一只日常小包，留住针线的纹路。',
    image: 'bag',
    story:
      '这只挎包的设计取意于衣襟和背带上那些细密的手绣针脚。一小片花纹落在素色的包面上，每天出门的时候，手都会摸到它。图片展示的是设计概念，具体材质、工艺与尺寸将在正式上架时确认并公布。',
  },
  {
    id: 'demo-craft-tea',
    title: '纹样茶器',
    subtitle: '陶土与器形',
    listLead: '为日常的一壶茶，留一个安静的位置。',
    image: 'tea',
    story:
      '这组茶器的设计取意于火塘边常见的陶壶与茶碗，器腹浑圆，口沿微微收拢。一圈浅浅的纹样绕过器身，正好落在手指握住的地方。图片展示的是设计方向，具体材质与工艺将在正式上架时确认并公布。',
  },
];

/**
 * Completes the samples with the fields that a product card and detail page read, so they pass
 * through the same components as real goods.
 */
export const DEMO_CRAFTS = SAMPLES.map((sample) => {
  const coverImage = `/ui-craft-demo/${sample.image}.jpg`;
  // The same picture is cover and sole hero image, so a sample's carousel has nothing to turn. The
  // demo flag is what makes the detail page replace price and purchase with sample wording.
  return { ...sample, demo: true, categoryCode: 'GOODS_CULTURAL_CREATIVE', coverImage, heroImages: [coverImage] };
});

export type DemoCraft = (typeof DEMO_CRAFTS)[number];

/**
 * Gives null for an id that is not a sample, so a caller can tell the two apart.
 */
export const findDemoCraft = (id: string): DemoCraft | null => DEMO_CRAFTS.find((craft) => craft.id === id) ?? null;

export const SAMPLE_NOTICE = '文创样品 · 概念展示，暂不销售';

/**
 * Shapes a sample like a product detail. Proof images and reviews are empty lists and not absent,
 * since the presentations read their length or map over them. The const assertions keep the fact
 * and policy rows typed as pairs.
 */
export const demoCraftDetail = (craft: DemoCraft) => ({
  ...craft,
  product: { categoryCode: craft.categoryCode },
  proofFacts: [
    ['作品类型', craft.subtitle],
    ['展示说明', '效果图裁切样品，材质与规格以上架信息为准'],
  ] as const,
  proofImages: [],
  policies: [['购买与配送', '样品暂不销售，无订单与配送服务']] as const,
  reviews: [],
});
