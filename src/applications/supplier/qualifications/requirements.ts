/*
 * Tells what a business category asks of an applicant and how to word it on the page. The
 * published sets are the source, with exceptions held here for categories that ask for less at the
 * application stage. Labels and notes depend on the chosen scopes as well, because bottled water
 * shares the category of prepackaged food and changes what its licences must cover.
 */
import { QUALIFICATION_SETS_BY_CATEGORY } from '#catalogue/published/governance/qualificationSets.ts';
import { qualificationLabel, type Rows } from '#catalogue/published/governance/qualifications.ts';
import { codeOf } from '#core/serverValues.ts';
import { BUSINESS_SCOPE_BY_CODE, businessScopeLabel, normalizeBusinessScopes } from '#core/suppliers/businessScopes.ts';
import { BUSINESS_LICENSE, DECLARATION } from './qualificationEntry.ts';

/** What a category asks of somebody who applies. */
export interface QualificationRequirementSet {
  categoryCode: string;
  required: string[];
  /** At least one of them. */
  alternatives: string[];
  optional: string[];
  /** Types, each with the question that decides whether it applies. */
  applicabilityItems: Rows;
  commitments: Rows;
}

const FOOD = 'GOODS_PREPACKAGED_FOOD';
const WATER = 'GOODS_BOTTLED_WATER';

/** Where applying asks for less than publishing: rights to a design are proved with the product that uses it. */
const REQUIRED_TO_APPLY = new Map([['GOODS_CULTURAL_CREATIVE', [BUSINESS_LICENSE, DECLARATION]]]);

const WATER_LABELS = new Map([
  ['FOOD_PRODUCTION_LICENSE', '食品生产许可证（许可范围需覆盖包装饮用水）'],
  ['FOOD_PRODUCTION_SCOPE', '食品生产许可品种明细／许可范围（需覆盖包装饮用水）'],
]);

export function qualificationRequirements(category: string): QualificationRequirementSet {
  const categoryCode = codeOf(category);
  // An unknown category yields empty lists, not an error.
  const { required = [], alternatives = [] } = QUALIFICATION_SETS_BY_CATEGORY[categoryCode] ?? {};
  // The lists are copied, so a caller that changes them leaves the shared sets alone.
  return {
    categoryCode,
    required: [...(REQUIRED_TO_APPLY.get(categoryCode) ?? required)],
    alternatives: [...alternatives],
    optional: [],
    applicabilityItems: [],
    commitments: [],
  };
}

/** The required types that have an upload slot in the category's own section. */
export const ownDocumentTypes = ({ required }: QualificationRequirementSet) =>
  required.filter((type) => type !== BUSINESS_LICENSE && type !== DECLARATION);

/**
 * The category is that of food even for water; asking with the water code gives false.
 */
const coversWater = (category: string, scopes: readonly string[]) =>
  codeOf(category) === FOOD && normalizeBusinessScopes(scopes).includes(WATER);

export function qualificationCategoryLabel(category: string, scopes: readonly string[]): string {
  const own = normalizeBusinessScopes(scopes).filter(
    (scope) => BUSINESS_SCOPE_BY_CODE[scope]?.qualificationCategoryCode === codeOf(category),
  );
  // Must precede the general join, which would string together the two full scope labels.
  if (own.includes(FOOD) && own.includes(WATER)) return '预包装食品／瓶装水';
  return own.map(businessScopeLabel).join('／') || codeOf(category);
}

export function qualificationTypeLabel(category: string, type: string, scopes: readonly string[]): string {
  // Gives false or undefined when there is no special wording, and both fall through to the
  // published label.
  const waterLabel = coversWater(category, scopes) && WATER_LABELS.get(codeOf(type));
  return waterLabel || qualificationLabel(codeOf(category), codeOf(type));
}

export function firstApplicationNote(category: string, scopes: readonly string[], travelHelp = ''): string {
  if (category === 'TRAVEL_DOMESTIC') {
    return travelHelp || '首次只提交营业执照和旅行社业务经营许可证；其他材料按页面实际提示办理。';
  }
  if (category === 'HABITAT_STAY') {
    return '必需营业执照、在线声明，并在民宿备案、特种行业许可或属地认可依据中至少提交一项。';
  }
  // Has to come before the plain food note, whose condition holds here as well.
  if (coversWater(category, scopes)) {
    return '必需营业执照、食品生产许可证、覆盖包装饮用水的品种明细／许可范围和在线声明。';
  }
  if (category === FOOD) return '必需营业执照、食品生产许可证、许可品种明细／范围和在线声明。';
  return '首次只提交营业执照。具体产品涉及第三方知识产权或目录许可时，在对应产品审核中按实际情况处理。';
}
