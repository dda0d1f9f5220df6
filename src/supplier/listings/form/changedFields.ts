/*
 * Works out which fields of a listing differ from what is stored, as labels for people. Both sides
 * pass through normalizeListingForm, the stored product by way of productBaseSnapshot, so that
 * blanks, short lists and content of unused kinds don't show up as changes. diffChangedFields then
 * compares the two snapshots field by field. The label table drives it all: its keys choose the
 * fields and their order.
 */
import { textOf } from '#core/serverValues.ts';
import { BRAND_MEDIA_SLOTS, PROOF_EVIDENCE_SLOTS, RAW_EVIDENCE_SLOTS } from '#supplier/listings/evidence/slots.ts';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';
import { withoutHiddenDays } from '#supplier/listings/route/travelTemplate.ts';
import { isSameContent, overlaid, padSlots } from './formValues.ts';
import { BLANK_BRAND_FACTS, DAILY_BATCH, formFromProduct, type ListingIntakeForm } from './listingForm.ts';
import { isFreshCategory } from './listingKinds.ts';
import { normalizeAfterSalesPolicy, normalizeLogisticsPolicy, normalizeServicePolicy } from './policies.ts';
import { createListingProductLine, createListingSku, type ListingSku } from './saleSkus.ts';

/** Headquarters is told the labels, in this order. */
export const CHANGED_FIELD_LABELS = {
  productKind: '上架类型',
  sourceMode: '录入方式',
  commodityCode: '商品编码',
  name: '商品名称',
  description: '商品简介',
  productCategory: '商品类型',
  fengwuTemplateMode: '物产页面模板',
  displayLocation: '前台展示地点',
  brandEntityType: '品牌方类型',
  brandOriginFacts: '品牌方与产地事实资料',
  brandMediaUrls: '品牌方图片',
  saleAvailability: '生鲜可售批次规则',
  saleSkus: '规格 / 售价',
  productLines: '产品族品类 / 规格',
  performanceTemplate: '演出创作模板',
  travelTemplate: '旅行线路模板',
  habitatTemplate: '民宿/民宿模板',
  coreSpec: '核心材质 / 规格',
  originCraftSummary: '产地与工艺一句话',
  usageNotice: '使用 / 保存 / 注意事项',
  reviewFocusNote: '补充核对点',
  rawMediaUrls: '真实证据包',
  proofMediaUrls: '证明素材包',
  rawMediaNote: '实拍说明',
  proofMediaNote: '证明说明',
  originProvinceName: '产地省级',
  originCityName: '产地市级',
  originTerritoryCode: '地域编码',
  shippingOrigin: '发货地 / 出库点',
  servicePolicy: '服务政策',
  logisticsPolicy: '物流政策',
  afterSalesPolicy: '退换货政策',
  supplyPrice: '供应商底价',
  retailPrice: '建议零售价',
  inventory: '库存',
} satisfies Partial<Record<keyof ListingIntakeForm, string>>;

/**
 * Follows from the table, so a field added there is compared as well, and one left out is never
 * reported.
 */
export type ComparedField = keyof typeof CHANGED_FIELD_LABELS;

/** Only ever compared; what is sent is the form itself. */
export type ListingSnapshot = Partial<Record<ComparedField, unknown>>;

/**
 * Object.keys is typed as plain strings; the cast holds as long as the record has no members
 * beyond its type.
 */
const fieldsOf = <T extends object>(record: T) => Object.keys(record) as (keyof T)[];

/** The members that `model` has, texts trimmed. */
const trimmed = <T extends object>(record: T, model: Partial<Record<keyof T, unknown>>) =>
  Object.fromEntries(
    fieldsOf(model).map((key) => [key, typeof record[key] === 'string' ? record[key].trim() : record[key]]),
  );

/**
 * A short list equals one with empty slots: ['a '] over three slots becomes ['a', '', '']. Entries
 * beyond the last slot are dropped.
 */
const trimmedSlots = (list: string[], slots: readonly unknown[]) =>
  padSlots(list, slots.length).map((entry) => entry.trim());

/**
 * The fresh SKU only lends its member names; its values aren't used. Members it doesn't have are
 * left out of the comparison.
 */
const trimmedSkus = (skus: ListingSku[]) => skus.map((sku) => trimmed(sku, createListingSku(0)));

/** What counts of a form: neither blanks around a text, nor what its kind and mode don't use. */
export function normalizeListingForm(form: ListingIntakeForm): ListingSnapshot {
  const kind = form.productKind;
  const isGoods = kind === 'FENGWU';
  // The mode counts for goods only, so a value left over from before a change of kind has no
  // effect.
  const isFamily = isGoods && form.fengwuTemplateMode === 'PRODUCT_FAMILY';
  const isFresh = isGoods && isFreshCategory(form.productCategory);
  // The trimmed fields come first and the entries after them override, so their order matters.
  // Parts that the kind doesn't use become null or empty on both sides: for a TRAVEL_ROUTE form
  // saleSkus is [] whatever was typed there. Delivery methods are sorted because their order means
  // nothing; map has made a new array by then, so the form's own list keeps its order.
  return {
    ...trimmed(form, CHANGED_FIELD_LABELS),
    ...(!isGoods && { fengwuTemplateMode: '', displayLocation: '' }),
    brandOriginFacts: trimmed(form.brandOriginFacts, BLANK_BRAND_FACTS),
    brandMediaUrls: trimmedSlots(form.brandMediaUrls, BRAND_MEDIA_SLOTS),
    saleAvailability: isFresh ? trimmed(form.saleAvailability, DAILY_BATCH) : null,
    saleSkus: trimmedSkus(isGoods && !isFamily ? form.saleSkus : []),
    productLines: (isFamily ? form.productLines : []).map((line) => ({
      ...trimmed(line, createListingProductLine(0)),
      saleSkus: trimmedSkus(line.saleSkus),
    })),
    performanceTemplate: kind === 'PERFORMANCE' ? form.performanceTemplate : null,
    travelTemplate: kind === 'TRAVEL_ROUTE' ? withoutHiddenDays(form.travelTemplate) : null,
    habitatTemplate: kind === 'HABITAT' ? form.habitatTemplate : null,
    rawMediaUrls: trimmedSlots(form.rawMediaUrls, RAW_EVIDENCE_SLOTS),
    proofMediaUrls: trimmedSlots(form.proofMediaUrls, PROOF_EVIDENCE_SLOTS),
    servicePolicy: trimmed(form.servicePolicy, normalizeServicePolicy()),
    logisticsPolicy: {
      ...trimmed(form.logisticsPolicy, normalizeLogisticsPolicy()),
      deliveryMethods: form.logisticsPolicy.deliveryMethods.map((method) => method.trim()).sort(),
    },
    afterSalesPolicy: trimmed(form.afterSalesPolicy, normalizeAfterSalesPolicy()),
  };
}

/**
 * What is stored, without what the form assumes in its place: saving a value that the listing lacked is a change.
 * A template counts as the form reads it, so that opening one changes nothing.
 */
export function productBaseSnapshot(product: ListingProduct): ListingSnapshot {
  // The form already has defaults filled in, so the members named below are taken from the stored
  // content again.
  const form = formFromProduct(product);
  const content = product.intakeTemplate;
  // Blank rules lie under the stored ones in place of the usual defaults. A listing that was
  // stored without a mode thus differs from a fresh goods form that has one, and the rule is
  // reported.
  const noRules = { ...DAILY_BATCH, mode: '', floatLimitRate: '', floatRule: '' };
  return normalizeListingForm({
    ...form,
    ...(form.productKind === 'FENGWU' && {
      productCategory: textOf(content.productCategory),
      brandEntityType: textOf(content.brandEntityType),
    }),
    saleAvailability: overlaid(noRules, content.saleAvailability),
    inventory: product.inventory,
  });
}

/** The picker writes them in full, where a stored listing may have them short; its code tells the region. */
const REGION_NAMES: readonly ComparedField[] = ['originProvinceName', 'originCityName'];

export function diffChangedFields(base: ListingSnapshot | null, normalised: ListingSnapshot): string[] {
  // Without a base there is nothing to compare with, so no field counts as changed.
  if (!base) return [];
  // A stored inventory of 5 equals the form's '5', and the order of a record's members makes no
  // difference.
  const isSame = (field: ComparedField) => isSameContent(base[field], normalised[field]);
  // With the same territory code, 云南 against 云南省 is no change. Once the code differs too, the
  // names are reported along with it.
  return fieldsOf(CHANGED_FIELD_LABELS)
    .filter((field) => !isSame(field) && !(REGION_NAMES.includes(field) && isSame('originTerritoryCode')))
    .map((field) => CHANGED_FIELD_LABELS[field]);
}
