/*
 * Checks how a homestay's template and its listing follow from each other: entered details flow
 * out to listing fields, and a stored product flows back into the template.
 */
import { expect, test } from 'vitest';
import { createListingForm, formFromProduct } from '#supplier/listings/form/listingForm.ts';
import { territoryFence } from '#supplier/listings/form/territoryFence.ts';
import { readListingProduct } from '#supplier/listings/listingProduct.ts';
import { updateHabitatTemplate } from './habitatTemplate.ts';

// The last case shows that a territory chosen in the template leaves the listing's
// `originTerritoryCode` at the fence's 532900. The first shows that an empty stay still has a
// stock of 1.
test.each([
  [{}, { inventory: '1', retailPrice: '', coreSpec: '', rawMediaUrls: [] }],
  [
    { basePrice: '680', capacityLabel: '4 位' },
    { supplyPrice: '680', retailPrice: '680', coreSpec: '4 位' },
  ],
  [
    { coverImage: '/a.png', environmentFacts: ['近河', '可停车'] },
    { rawMediaUrls: ['/a.png'], originCraftSummary: '近河；可停车' },
  ],
  [{ territoryCode: '150700' }, { originTerritoryCode: '532900' }],
])('a stay with %j is listed with %j', (entered, listed) => {
  const form = createListingForm(territoryFence({ territoryCode: '532900' }));
  expect(updateHabitatTemplate((template) => ({ ...template, ...entered }))(form)).toMatchObject(listed);
});

test('a stored stay opens with its own values, then its template’s, then the listing’s', () => {
  // `basePriceValue: 0` must beat the template's 680, so a stored zero counts as a value.
  // `roomFacts` is text where a list is expected, and reads as an empty list.
  const stored = readListingProduct({
    productKind: 'HABITAT',
    name: '商品名',
    description: '商品简介',
    mediaUrls: ['/listing.png'],
    habitat: { name: '改过的院名', basePriceValue: 0 },
    intakeTemplate: { name: '旧院名', summary: '模板简介', basePrice: '680', roomFacts: '不是列表' },
  });
  expect(formFromProduct(stored).habitatTemplate).toMatchObject({
    name: '改过的院名',
    summary: '模板简介',
    basePrice: '0',
    coverImage: '/listing.png',
    roomFacts: [],
  });
});
