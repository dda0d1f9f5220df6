/*
 * Turns the many words for a listing's kind and template mode into a few fixed codes. One matcher
 * searches alias tables, and the readers differ in the table they use and in what they return for
 * an unknown word. Links and stored records have separate tables with a shared part for the three
 * service kinds.
 */
import { codeOf } from '#core/serverValues.ts';
import type { ProductKind, SupplierCapabilityAccess } from '#core/session/operatingSystem.ts';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';

export type ListingKind = ProductKind;

/**
 * The order here is the order in which allowedListingKinds offers them.
 */
export const LISTING_KINDS: readonly (readonly [kind: ListingKind, label: string])[] = [
  ['FENGWU', '物产'],
  ['PERFORMANCE', '演出 / 现场体验'],
  ['TRAVEL_ROUTE', '旅行线路'],
  ['HABITAT', '民宿 / 民宿'],
];

export const FENGWU_CATEGORIES = [
  { value: 'FRESH', label: '生鲜肉类' },
  { value: 'FOOD', label: '食品 / 食材' },
  { value: 'DRINK', label: '饮品 / 水源' },
  { value: 'ALCOHOL', label: '酒水' },
  { value: 'HANDCRAFT', label: '手工艺 / 器物' },
  { value: 'TEXTILE', label: '服饰 / 织物' },
  { value: 'GIFT', label: '礼品 / 组合' },
  { value: 'OTHER', label: '其它商品' },
];

export const FENGWU_TEMPLATE_MODES = [
  { value: 'PRODUCT_FAMILY', label: '产品族', help: '一个品牌或主体下，多条产品线用顶部标签切换。' },
  { value: 'MULTI_SKU', label: '同类型多规格', help: '同一商品，不同部位、重量、包装或批次。' },
  { value: 'SINGLE_SKU', label: '单类型单规格', help: '单一成品，只有一个主要购买规格。' },
] as const;

export type FengwuTemplateMode = (typeof FENGWU_TEMPLATE_MODES)[number]['value'];

type Aliases<Code extends string> = Record<Code, readonly string[]>;

const SERVICE_ALIASES = {
  PERFORMANCE: ['LIVE_EXPERIENCE', 'EXPERIENCE'],
  TRAVEL_ROUTE: ['TRAVEL', 'ROUTE'],
  HABITAT: ['HABITAT_STAY', 'STAY', 'LODGING'],
};

/**
 * Each goods category is an alias too: a stored DRINK means FENGWU, and a category added above is
 * known here at once.
 */
const STORED_ALIASES: Aliases<ListingKind> = {
  ...SERVICE_ALIASES,
  FENGWU: ['STANDARD', 'MATERIAL', 'COMMODITY', ...FENGWU_CATEGORIES.map(({ value }) => value)],
};

const LINKED_ALIASES: Aliases<ListingKind> = { ...SERVICE_ALIASES, FENGWU: ['PRODUCT', 'GOODS', 'COMMODITY'] };

const MODE_ALIASES: Aliases<FengwuTemplateMode> = {
  PRODUCT_FAMILY: ['FAMILY', 'PRODUCT_LINES'],
  MULTI_SKU: ['MULTI', 'MULTI_SPEC', 'MULTI_SPECS'],
  SINGLE_SKU: ['SINGLE', 'SINGLE_SPEC'],
};

/**
 * Compares exactly, so the word must already be in upper case. The first code that fits wins, so
 * an alias should stand under one code only.
 */
const meantBy = <Code extends string>(aliases: Aliases<Code>, word: string) =>
  (Object.keys(aliases) as Code[]).find((code) => code === word || aliases[code].includes(word));

/**
 * Passing '' as the fallback lets a caller tell an unknown word from real goods.
 */
export const normalizeListingKind = <Fallback extends ListingKind | '' = 'FENGWU'>(
  value: unknown,
  fallback = 'FENGWU' as Fallback,
): ListingKind | Fallback => meantBy(STORED_ALIASES, codeOf(value)) ?? fallback;

/**
 * The implied kind counts only if none is stated; an unknown stated word gives FENGWU.
 */
export const listingKindOf = ({ statedKind, impliedKind }: ListingProduct): ListingKind =>
  normalizeListingKind(statedKind || impliedKind);

export const listingKindLabel = ({ statedKind }: ListingProduct): string =>
  LISTING_KINDS.find(([kind]) => kind === statedKind.toUpperCase())?.[1] ?? '物产';

export const KIND_IS_CLOSED = '当前供应商尚未获得该产品或服务类型的经营能力，请先完成能力申请与总部确认。';

/**
 * Access that isn't authoritative narrows nothing, so every kind is offered.
 */
export const allowedListingKinds = ({ authoritative, allowedProductKinds }: SupplierCapabilityAccess) =>
  LISTING_KINDS.filter(([kind]) => !authoritative || allowedProductKinds.includes(kind));

function kindParameter(search: string): string {
  const query = new URLSearchParams(search);
  // An empty parameter counts as absent, so ?kind=&create=route still gives ROUTE.
  return codeOf(query.get('kind') || query.get('productKind') || query.get('create'));
}

/** The kind of which an address opens a new listing. */
export const linkedListingKind = (search: string): ListingKind | '' =>
  meantBy(LINKED_ALIASES, kindParameter(search).replace(/[-\s]+/g, '_')) ?? '';

/** The kind to which an address narrows the offer of a draft. It knows other words than `linkedListingKind`. */
export const requestedListingKind = (search: string): ListingKind | '' =>
  normalizeListingKind(kindParameter(search), '');

/**
 * MULTI_SPEC gives MULTI_SKU, and an unknown word the fallback.
 */
export const normalizeFengwuTemplateMode = (value: unknown, fallback: FengwuTemplateMode = 'SINGLE_SKU') =>
  meantBy(MODE_ALIASES, codeOf(value)) ?? fallback;

export const isFreshCategory = (value: unknown): boolean => codeOf(value) === 'FRESH';
