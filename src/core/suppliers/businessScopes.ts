/*
 * Holds the catalogue of what suppliers can offer and answers which qualifications and agreements
 * a choice of scopes calls for. Input runs through `normalizeBusinessScopes` before the catalogue
 * is asked for categories or agreements, so unknown codes drop out and repeats count once. The way
 * back, from qualifications to scopes, uses a table of its own because two scopes share a
 * category. The tables are frozen and the functions keep no state.
 */
import { AGREEMENT_CODES, type AgreementCode } from '#core/agreements/agreementCodes.ts';
import { codeOf, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { isNonEmptyText, uniqueValues } from '#core/texts.ts';

/** What a supplier may apply to sell: the scope decides on capability, qualifications and agreements. */
export interface BusinessScope {
  readonly code: string;
  readonly label: string;
  readonly detail: string;
  readonly qualificationCategoryCode: string;
  readonly capabilityCode: string;
}

/**
 * Each scope is frozen as well as the list, since freezing an array does not reach its elements. A
 * new scope also needs an entry in `SCOPE_OPERATION_AGREEMENTS`, or no operation agreement is
 * asked for it.
 */
export const BUSINESS_SCOPES: readonly BusinessScope[] = Object.freeze(
  [
    {
      code: 'TRAVEL_DOMESTIC',
      label: '旅行',
      detail: '境内旅行产品',
      qualificationCategoryCode: 'TRAVEL_DOMESTIC',
      capabilityCode: 'SUPPLIER_TRAVEL_PERFORMANCE',
    },
    {
      code: 'HABITAT_STAY',
      label: '民宿（Tavrin）',
      detail: '住宿与民宿产品',
      qualificationCategoryCode: 'HABITAT_STAY',
      capabilityCode: 'SUPPLIER_HABITAT',
    },
    {
      code: 'GOODS_PREPACKAGED_FOOD',
      label: '预包装食品',
      detail: '由食品生产主体提供的预包装食品',
      qualificationCategoryCode: 'GOODS_PREPACKAGED_FOOD',
      capabilityCode: 'SUPPLIER_GOODS',
    },
    {
      code: 'GOODS_BOTTLED_WATER',
      label: '瓶装水',
      detail: '包装饮用水及其实际生产主体',
      qualificationCategoryCode: 'GOODS_PREPACKAGED_FOOD',
      capabilityCode: 'SUPPLIER_GOODS',
    },
    {
      code: 'GOODS_CULTURAL_CREATIVE',
      label: '文创产品',
      detail: '文创或工艺品的生产与经营',
      qualificationCategoryCode: 'GOODS_CULTURAL_CREATIVE',
      capabilityCode: 'SUPPLIER_GOODS',
    },
  ].map((scope) => Object.freeze(scope)),
);

export const BUSINESS_SCOPE_BY_CODE: Readonly<Record<string, BusinessScope>> = Object.freeze(
  Object.fromEntries(BUSINESS_SCOPES.map((scope) => [scope.code, scope])),
);

export const SCOPE_OPERATION_AGREEMENTS: Readonly<Record<string, AgreementCode>> = Object.freeze({
  TRAVEL_DOMESTIC: AGREEMENT_CODES.A09_1_TRAVEL_OPERATION,
  HABITAT_STAY: AGREEMENT_CODES.A09_2_LODGING_OPERATION,
  GOODS_PREPACKAGED_FOOD: AGREEMENT_CODES.A09_4_FOOD_OPERATION,
  GOODS_BOTTLED_WATER: AGREEMENT_CODES.A09_4_FOOD_OPERATION,
  GOODS_CULTURAL_CREATIVE: AGREEMENT_CODES.A09_5_CULTURAL_GOODS_OPERATION,
});

/** Bottled water shares the food category and is never read out of one. */
export const QUALIFICATION_CATEGORY_SCOPES: Readonly<Record<string, string>> = Object.freeze({
  TRAVEL_DOMESTIC: 'TRAVEL_DOMESTIC',
  HABITAT_STAY: 'HABITAT_STAY',
  GOODS_PREPACKAGED_FOOD: 'GOODS_PREPACKAGED_FOOD',
  GOODS_CULTURAL_CREATIVE: 'GOODS_CULTURAL_CREATIVE',
});

export const SUPPLIER_INTAKE_SCHEMA_VERSION = 4;

/** The one slot for the business licence, whatever scopes are chosen. */
export const SHARED_BUSINESS_LICENSE_KEY = 'SHARED::BUSINESS_LICENSE';

// Every function takes what a form or the server holds, whatever its type.

/** The known scope codes, each once, in order of first appearance. */
export function normalizeBusinessScopes(values: unknown = []): string[] {
  // Codes are tidied before repeats are removed, so 'goods_bottled_water' and '
  // GOODS_BOTTLED_WATER ' become one. A single text instead of a list gives an empty result.
  return uniqueValues(listOf(values).map(codeOf)).filter((code) => code in BUSINESS_SCOPE_BY_CODE);
}

export function businessScopeLabel(code: unknown): string {
  // The fallback takes the text as given, not the tidied code: ' other ' keeps its spaces, and
  // undefined gives an empty text.
  return BUSINESS_SCOPE_BY_CODE[codeOf(code)]?.label ?? textOf(code);
}

export function qualificationCategoriesForScopes(scopes: unknown = []): string[] {
  // Made unique once more because different scopes can share a category: bottled water and
  // packaged food both give GOODS_PREPACKAGED_FOOD. The codes are known by then, so the `''` is
  // not reached.
  return uniqueValues(
    normalizeBusinessScopes(scopes).map((code) => BUSINESS_SCOPE_BY_CODE[code]?.qualificationCategoryCode ?? ''),
  );
}

export function requiredAgreementsForScopes(scopes: unknown = []): string[] {
  // The order is fixed: cooperation first, then the operation agreements in the order of the
  // scopes, settlement last. Without any known scope the first and the last remain. Packaged food
  // and bottled water together add the food agreement once.
  return uniqueValues([
    AGREEMENT_CODES.A08_SUPPLIER_COOP,
    ...normalizeBusinessScopes(scopes).map((code) => SCOPE_OPERATION_AGREEMENTS[code] ?? ''),
    AGREEMENT_CODES.A10_REVENUE_SETTLEMENT_TAX,
  ]);
}

export function scopesFromQualifications(entries: unknown = []): string[] {
  const categories = listOf(entries).map((entry) => codeOf(recordOf(entry).categoryCode));
  // A category without a scope gives undefined here, which normalizing drops. Someone who applied
  // for bottled water alone comes back as packaged food, so the chosen scopes cannot be fully
  // restored from qualifications.
  return normalizeBusinessScopes(categories.map((category) => QUALIFICATION_CATEGORY_SCOPES[category]));
}

export function qualificationKey(entry: unknown): string {
  const { categoryCode, qualificationType } = recordOf(entry);
  // Tidied parts make entries with different spelling meet under one key: ' travel_domestic' and
  // 'Business_License' give TRAVEL_DOMESTIC::BUSINESS_LICENSE. Missing parts stay empty, so
  // entries with neither share the key '::'.
  return `${codeOf(categoryCode)}::${codeOf(qualificationType)}`;
}

export function hasQualificationDocuments(entry: unknown): boolean {
  // One usable address is enough; blank texts and null do not count, nor does a value that is no
  // list.
  return listOf(recordOf(entry).documentUrls).some(isNonEmptyText);
}
