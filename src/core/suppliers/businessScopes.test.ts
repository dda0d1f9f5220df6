/*
 * Checks the lookups on supplier scopes with untidy input: other letter case, spaces, repeats,
 * unknown codes and values that are no list. One table feeds the same input to three functions,
 * because codes, categories and agreements all have to follow from one normalizing.
 */
import { describe, expect, it } from 'vitest';
import {
  BUSINESS_SCOPES,
  businessScopeLabel,
  hasQualificationDocuments,
  normalizeBusinessScopes,
  qualificationCategoriesForScopes,
  qualificationKey,
  requiredAgreementsForScopes,
  scopesFromQualifications,
} from './businessScopes.ts';

describe('business scopes', () => {
  // Two spellings of bottled water count once. Water and packaged food then share one category and
  // one agreement, so two codes lead to a single entry in each of the other lists. A bare text is
  // no list and gives nothing, even if it is a known code.
  it.each<[scopes: unknown, codes: string[], categories: string[], attachments: string[]]>([
    [
      ['goods_bottled_water', ' GOODS_BOTTLED_WATER ', 'OTHER', null, 'GOODS_PREPACKAGED_FOOD'],
      ['GOODS_BOTTLED_WATER', 'GOODS_PREPACKAGED_FOOD'],
      ['GOODS_PREPACKAGED_FOOD'],
      ['A09_4_FOOD_OPERATION'],
    ],
    [
      ['HABITAT_STAY', 'TRAVEL_DOMESTIC'],
      ['HABITAT_STAY', 'TRAVEL_DOMESTIC'],
      ['HABITAT_STAY', 'TRAVEL_DOMESTIC'],
      ['A09_2_LODGING_OPERATION', 'A09_1_TRAVEL_OPERATION'],
    ],
    ['TRAVEL_DOMESTIC', [], [], []],
    [undefined, [], [], []],
  ])('%j', (scopes, codes, categories, attachments) => {
    expect(normalizeBusinessScopes(scopes)).toEqual(codes);
    expect(qualificationCategoriesForScopes(scopes)).toEqual(categories);
    // The cooperation and settlement agreements frame the list even when no scope is known.
    expect(requiredAgreementsForScopes(scopes)).toEqual([
      'A08_SUPPLIER_COOP',
      ...attachments,
      'A10_REVENUE_SETTLEMENT_TAX',
    ]);
  });

  it('each have a category that leads back to a scope', () => {
    // Five scopes give only four back: bottled water carries the food category, which leads to
    // packaged food alone.
    const categories = BUSINESS_SCOPES.map((scope) => ({
      categoryCode: scope.qualificationCategoryCode.toLowerCase(),
    }));
    expect(scopesFromQualifications([...categories, { categoryCode: 'OTHER' }, null])).toEqual([
      'TRAVEL_DOMESTIC',
      'HABITAT_STAY',
      'GOODS_PREPACKAGED_FOOD',
      'GOODS_CULTURAL_CREATIVE',
    ]);
  });

  it('have names; a code that is none keeps its own', () => {
    // A known code is found despite spaces and small letters; an unknown one is returned
    // untouched, spaces included.
    expect([' habitat_stay ', ' other ', undefined].map(businessScopeLabel)).toEqual(['民宿（Tavrin）', ' other ', '']);
  });
});

it('a qualification is known by category and type, and counts with a document', () => {
  // One entry has blank documents and an untidy category, so the key must come out tidied while
  // the documents do not count.
  const entry = { categoryCode: ' travel_domestic', qualificationType: 'Business_License', documentUrls: [' ', null] };
  expect([qualificationKey(entry), qualificationKey({})]).toEqual(['TRAVEL_DOMESTIC::BUSINESS_LICENSE', '::']);
  expect(hasQualificationDocuments(entry)).toBe(false);
  expect(hasQualificationDocuments({ documentUrls: ['/a.pdf'] })).toBe(true);
});
