/** A table over all kinds ends with `satisfies Record<CategoryCode, …>`, so that a new kind can't be left out. */
export type CategoryCode =
  'TRAVEL_DOMESTIC' | 'PERFORMANCE_LIVE' | 'HABITAT_STAY' | 'GOODS_PREPACKAGED_FOOD' | 'GOODS_CULTURAL_CREATIVE';

export interface Phase1Category {
  readonly code: CategoryCode;
  readonly label: string;
  readonly eyebrow: string;
  readonly description: string;
  /** What a date of this kind is called; null for kinds that have no dates. */
  readonly sessionLabel: string | null;
  readonly offerLabel: string;
}

/** The kinds of goods and services on offer, in the order of the catalogue's chips. */
export const PHASE1_CATEGORIES: readonly Phase1Category[] = Object.freeze([
  {
    code: 'TRAVEL_DOMESTIC',
    label: '境内旅行',
    eyebrow: '去往真实发生的地方',
    description: '由具备境内旅行经营资质的旅行社负责实际经营、履约与开票。',
    sessionLabel: '出发班期',
    offerLabel: '旅行方案',
  },
  {
    code: 'PERFORMANCE_LIVE',
    label: '线下演出',
    eyebrow: '在场，才是这一晚',
    description: '由持有适用许可或备案的举办主体负责现场演出与履约。',
    sessionLabel: '演出场次',
    offerLabel: '票档',
  },
  {
    code: 'HABITAT_STAY',
    label: '民宿',
    eyebrow: '真实空间，真实接待',
    description: '由民宿供应商作为实际经营、接待、履约与开票主体。',
    sessionLabel: null,
    offerLabel: '房型／住宿方案',
  },
  {
    code: 'GOODS_PREPACKAGED_FOOD',
    label: '预包装食品',
    eyebrow: '包装之外，先看清事实',
    description: '由食品生产厂商作为实际经营、发货与开票主体。',
    sessionLabel: null,
    offerLabel: '规格',
  },
  {
    code: 'GOODS_CULTURAL_CREATIVE',
    label: '文创工艺品',
    eyebrow: '器物有来处，手艺有名字',
    description: '由文创或工艺品生产厂商作为实际经营、发货与开票主体。',
    sessionLabel: null,
    offerLabel: '规格',
  },
]);

export const PHASE1_CATEGORY_LIST = PHASE1_CATEGORIES;

export const PHASE1_CATEGORY_BY_CODE: ReadonlyMap<string, Phase1Category> = new Map(
  PHASE1_CATEGORIES.map((category) => [category.code, category]),
);

/** It is sold by date. */
export const hasSessions = (code: string) => Boolean(PHASE1_CATEGORY_BY_CODE.get(code)?.sessionLabel);
