import type { CategoryCode } from '#core/phase1Categories.ts';

const DEFAULT_SECTION_TITLES = {
  facts: '产品信息',
  sessions: '可选日期',
  offers: '规格',
  media: '产品图片',
  narrative: '产品介绍',
  policies: '购买须知',
  notices: '购买须知',
  operator: '经营主体',
  consultation: '咨询产品',
};

const TRAVEL_TITLES = {
  facts: '行程概览',
  sessions: '出发日期与价格',
  departures: '出发日期与价格',
  offers: '旅行方案',
  media: '图集',
  narrative: '线路介绍',
  itinerary: '每日行程',
  service: '费用与服务',
  place: '当地体验',
  travelFacts: '出行参考',
  policies: '预订须知',
  notices: '旅行须知',
  policyDetails: '预订说明',
  operator: '服务提供方（实际经营主体）',
  consultation: '咨询行程',
};

const GOODS_TITLES = {
  facts: '商品信息',
  media: '商品图片',
  narrative: '商品介绍',
  consultation: '咨询商品',
};

type SectionTitles = typeof DEFAULT_SECTION_TITLES & Partial<typeof TRAVEL_TITLES>;

const CATEGORY_SECTION_TITLES: Record<string, Partial<SectionTitles>> = {
  TRAVEL_DOMESTIC: TRAVEL_TITLES,
  PERFORMANCE_LIVE: {
    facts: '演出信息',
    sessions: '演出场次',
    offers: '票档',
    media: '演出图片',
    narrative: '演出介绍',
    policies: '购票须知',
    notices: '购票须知',
    operator: '服务提供方（实际经营主体）',
    consultation: '咨询演出',
  },
  HABITAT_STAY: {
    facts: '住宿信息',
    sessions: '可订日期',
    offers: '房型',
    media: '民宿图片',
    narrative: '民宿介绍',
    policies: '预订须知',
    notices: '预订须知',
    operator: '服务提供方（实际经营主体）',
    consultation: '咨询民宿',
  },
  GOODS_PREPACKAGED_FOOD: GOODS_TITLES,
  GOODS_CULTURAL_CREATIVE: GOODS_TITLES,
} satisfies Record<CategoryCode, Partial<SectionTitles>>;

export const categorySectionTitles = (code: string): SectionTitles => ({
  ...DEFAULT_SECTION_TITLES,
  ...CATEGORY_SECTION_TITLES[code],
});

/** With the titles that only a journey has. */
export const TRAVEL_SECTION_TITLES = { ...DEFAULT_SECTION_TITLES, ...TRAVEL_TITLES };
