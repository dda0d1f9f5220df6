/*
 * Holds two tables of texts for the compliance declaration, looked up by category code, each row
 * pairing a code with what is shown for it. The codes of the first table must be exactly the
 * documents that `qualificationKind` finds to be conditional for that category.
 * `INTELLECTUAL_PROPERTY_RIGHTS`, for instance, is asked about for prepackaged food but not for
 * cultural goods, where it is required anyway. A document that moves into or out of a
 * qualification set therefore needs its question removed or added here.
 */
import type { ByCategory, Rows } from './qualifications.ts';

/** What a supplier answers and promises in the compliance declaration. Shows have none. */

/** For each conditional document, the matter that makes it necessary. */
export const CONDITIONAL_QUALIFICATION_QUESTIONS: ByCategory<Rows> = {
  TRAVEL_DOMESTIC: [
    ['TRAVEL_BRANCH_FILING', '是否设立旅行社分社'],
    ['TRAVEL_SERVICE_OUTLET_FILING', '是否设立旅行社服务网点'],
  ],
  HABITAT_STAY: [
    ['PUBLIC_SECURITY_LODGING_REGISTRATION', '治安管理／住宿登记信息传输'],
    ['PUBLIC_PLACE_HYGIENE_LICENSE', '公共场所卫生许可'],
    ['FIRE_SAFETY_MATERIAL', '消防安全检查、承诺或备案'],
    ['FOOD_BUSINESS_LICENSE', '向住客提供餐饮'],
    ['PREMISES_AND_BUILDING_SAFETY_MATERIAL', '场所使用与房屋安全'],
    ['SPECIAL_EQUIPMENT_SAFETY_MATERIAL', '电梯、锅炉等特种设备'],
    ['POOL_SAFETY_MATERIAL', '泳池、水上设施等专项安全'],
    ['ENVIRONMENTAL_COMPLIANCE_MATERIAL', '属地环保要求'],
  ],
  GOODS_PREPACKAGED_FOOD: [
    ['FOOD_CLAIM_CERTIFICATION', '有机、绿色、地理标志等认证或宣称'],
    ['FOOD_SPECIAL_LOGISTICS_MATERIAL', '冷链或其他特殊贮存运输'],
    ['FOOD_NETWORK_OPERATION_REPORT', '属地要求的网络食品经营报告／备案'],
    ['INTELLECTUAL_PROPERTY_RIGHTS', '销售非自有品牌或使用他人知识产权'],
  ],
  GOODS_CULTURAL_CREATIVE: [
    ['INDUSTRIAL_PRODUCT_PRODUCTION_LICENSE', '属于工业产品生产许可目录'],
    ['CCC_CERTIFICATION', '属于强制性产品认证目录'],
    ['PRODUCT_TEST_REPORT', '依法或品类规则需要检验报告'],
    ['SPECIAL_MATERIAL_COMPLIANCE', '使用特殊或受限材质'],
  ],
};

/**
 * The duties that a supplier takes on for as long as it sells. The first three codes are the same
 * in the four categories, but the texts for complaints and for records differ, so a text is found
 * by category and code together. The codes name duties and not documents, so they have no
 * counterpart in the qualification tables. `PERFORMANCE_LIVE` has no entry, and a lookup for it
 * gives undefined.
 */
export const CONTINUING_OBLIGATIONS_BY_CATEGORY: ByCategory<Rows> = {
  TRAVEL_DOMESTIC: [
    ['INFORMATION_UPDATE', '主体、地址、联系人或许可变化后及时更新'],
    ['COMPLAINT_AND_RECALL_RESPONSE', '持续响应投诉、重大风险与下架处置'],
    ['RECORD_RETENTION', '依法留存合同、行程与履约记录'],
    ['TRAVEL_CONTRACT_AND_ITINERARY', '规范使用旅游合同与行程单并履行备案义务'],
    ['TRAVEL_SAFETY_AND_EMERGENCY', '履行安全告知、应急救助与报告责任'],
    ['TRAVEL_AUXILIARY_SERVICE_CONTROL', '对地接、交通、住宿等辅助履约方进行必要管理'],
    ['TRAVEL_LIABILITY_INSURANCE_CONTINUITY', '持续保持旅行社责任保险有效，并在平台抽查或发生变化时及时提供证明'],
    [
      'TRAVEL_QUALITY_GUARANTEE_CONTINUITY',
      '持续保持旅游服务质量保证金或依法适用的担保方式合规，并在平台抽查或发生变化时及时提供证明',
    ],
  ],
  HABITAT_STAY: [
    ['INFORMATION_UPDATE', '主体、地址、联系人或许可变化后及时更新'],
    ['COMPLAINT_AND_RECALL_RESPONSE', '持续响应投诉、事故与暂停经营处置'],
    ['RECORD_RETENTION', '依法留存住宿经营与安全检查记录'],
    ['GUEST_REGISTRATION_AND_PRIVACY', '落实实名登记、信息传输和住客隐私保护'],
    ['FIRE_AND_FACILITY_SAFETY', '持续落实消防、房屋和设施设备安全'],
    ['PRICE_AND_BOOKING_RULES', '明示价格、押金、费用、预约与退改规则'],
    ['FOOD_SAFETY_IF_APPLICABLE', '提供餐饮时落实食品安全责任'],
  ],
  GOODS_PREPACKAGED_FOOD: [
    ['INFORMATION_UPDATE', '主体、地址、联系人或许可变化后及时更新'],
    ['COMPLAINT_AND_RECALL_RESPONSE', '持续响应投诉、停止销售与召回处置'],
    ['RECORD_RETENTION', '依法留存生产、批次和交易记录'],
    ['FOOD_SAFETY_MANAGEMENT', '落实食品安全管理人员和日周月管控责任'],
    ['BATCH_TRACEABILITY', '保持批次可追溯并按要求提供记录'],
    ['STORAGE_AND_LOGISTICS_CONTROL', '持续控制贮存和运输条件'],
    ['STOP_SALE_REPORT_AND_RECALL', '发现风险时停止销售、报告并召回'],
  ],
  GOODS_CULTURAL_CREATIVE: [
    ['INFORMATION_UPDATE', '主体、地址、联系人或许可变化后及时更新'],
    ['COMPLAINT_AND_RECALL_RESPONSE', '持续响应投诉、缺陷和召回处置'],
    ['RECORD_RETENTION', '依法留存生产、质量与交易记录'],
    ['PRODUCT_QUALITY_RESPONSIBILITY', '持续承担产品质量和安全责任'],
    ['INTELLECTUAL_PROPERTY_MAINTENANCE', '持续保证知识产权权属或授权有效'],
    ['DEFECT_REMEDY_AND_RECALL', '对缺陷产品履行修理、更换、退款或召回责任'],
  ],
};
