/*
 * Names the documents of each product category and turns a document's code into the label to show.
 * The table can be looked up with any string, while `satisfies` still makes the compiler demand an
 * entry for each `CategoryCode`, so a new category cannot be forgotten here.
 */
import type { CategoryCode } from '#core/phase1Categories.ts';

/**
 * Keys are plain strings and entries may be absent, so a lookup accepts an unknown code and its
 * reader has to deal with undefined.
 */
export type ByCategory<T> = Readonly<Partial<Record<string, T>>>;
/**
 * Pairs in an array keep the order in which they are written, and the table below gives its first
 * row a meaning.
 */
export type Rows = readonly (readonly [code: string, text: string])[];

/** The documents that a supplier may hold, with their labels. The first is what a new qualification starts as. */
export const QUALIFICATION_TYPES_BY_CATEGORY: ByCategory<Rows> = {
  TRAVEL_DOMESTIC: [
    ['BUSINESS_LICENSE', '营业执照'],
    ['TRAVEL_AGENCY_BUSINESS_LICENSE', '旅行社业务经营许可证'],
    ['TRAVEL_AGENCY_LIABILITY_INSURANCE', '旅行社责任保险凭证'],
    ['TRAVEL_QUALITY_GUARANTEE_COMPLIANCE', '旅游服务质量保证金合规状态（依法适用方式择一）'],
    ['SETTLEMENT_BANK_ACCOUNT_PROOF', '开户许可证／银行账户证明（结算资料，选填）'],
    ['TRAVEL_BRANCH_FILING', '旅行社分社备案（设立时适用）'],
    ['TRAVEL_SERVICE_OUTLET_FILING', '旅行社服务网点备案（设立时适用）'],
    ['CATEGORY_GOVERNANCE_DECLARATION', '平台经营合规声明（在线确认，非政府许可证）'],
  ],
  PERFORMANCE_LIVE: [
    ['BUSINESS_LICENSE', '营业执照'],
    ['COMMERCIAL_PERFORMANCE_LICENSE', '营业性演出许可证'],
    ['PERFORMANCE_VENUE_FILING', '演出场所经营单位备案材料'],
  ],
  HABITAT_STAY: [
    ['BUSINESS_LICENSE', '营业执照'],
    ['HABITAT_OPERATION_FILING', '民宿登记／备案材料'],
    ['SPECIAL_INDUSTRY_LICENSE', '旅馆业特种行业许可证'],
    ['LOCAL_LODGING_OPERATION_BASIS', '当地依法适用的住宿经营依据'],
    ['PUBLIC_PLACE_HYGIENE_LICENSE', '公共场所卫生许可证（依法适用）'],
    ['FIRE_SAFETY_MATERIAL', '消防安全检查／承诺／备案材料（依法适用）'],
    ['FOOD_BUSINESS_LICENSE', '食品经营许可证（提供餐饮时适用）'],
    ['PUBLIC_SECURITY_LODGING_REGISTRATION', '治安／住宿登记接入材料（属地适用）'],
    ['PREMISES_AND_BUILDING_SAFETY_MATERIAL', '场所使用与房屋安全材料（属地适用）'],
    ['SPECIAL_EQUIPMENT_SAFETY_MATERIAL', '特种设备安全材料（实际配备时适用）'],
    ['POOL_SAFETY_MATERIAL', '泳池等专项安全材料（实际配备时适用）'],
    ['ENVIRONMENTAL_COMPLIANCE_MATERIAL', '环保相关材料（属地适用）'],
    ['CATEGORY_GOVERNANCE_DECLARATION', '平台经营合规声明（在线确认，非政府许可证）'],
  ],
  GOODS_PREPACKAGED_FOOD: [
    ['BUSINESS_LICENSE', '营业执照'],
    ['FOOD_PRODUCTION_LICENSE', '食品生产许可证'],
    ['FOOD_PRODUCTION_SCOPE', '食品生产许可品种明细／许可范围'],
    ['FOOD_CLAIM_CERTIFICATION', '认证或宣称证明（实际使用时适用）'],
    ['FOOD_SPECIAL_LOGISTICS_MATERIAL', '特殊贮存／运输方案（实际需要时适用）'],
    ['FOOD_NETWORK_OPERATION_REPORT', '网络食品经营报告／备案（属地依法适用）'],
    ['INTELLECTUAL_PROPERTY_RIGHTS', '商标／品牌授权或知识产权依据（适用时）'],
    ['CATEGORY_GOVERNANCE_DECLARATION', '平台经营合规声明（在线确认，非政府许可证）'],
  ],
  GOODS_CULTURAL_CREATIVE: [
    ['BUSINESS_LICENSE', '营业执照'],
    ['INTELLECTUAL_PROPERTY_RIGHTS', '知识产权权属／授权材料'],
    ['INDUSTRIAL_PRODUCT_PRODUCTION_LICENSE', '工业产品生产许可证（目录产品适用）'],
    ['CCC_CERTIFICATION', '强制性产品认证（目录产品适用）'],
    ['PRODUCT_TEST_REPORT', '产品检验／检测报告（依法或品类适用）'],
    ['SPECIAL_MATERIAL_COMPLIANCE', '特殊材质或受限材料合规依据（适用时）'],
    ['CATEGORY_GOVERNANCE_DECLARATION', '平台经营合规声明（在线确认，非政府许可证）'],
  ],
} satisfies Record<CategoryCode, Rows>;

/**
 * The category is needed because one code can have several labels: `INTELLECTUAL_PROPERTY_RIGHTS`
 * reads 知识产权权属／授权材料 for cultural goods, but 商标／品牌授权或知识产权依据（适用时） for food.
 */
export function qualificationLabel(categoryCode: string, type = ''): string {
  const row = QUALIFICATION_TYPES_BY_CATEGORY[categoryCode]?.find(([code]) => code === type);
  // An unknown category or code shows the code itself. `||` lets an empty type, like a missing
  // one, end in the general text.
  return row?.[1] ?? (type || '资质材料');
}
