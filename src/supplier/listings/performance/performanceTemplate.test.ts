/*
 * Checks the show template and its edits together through the real form functions, without mocks.
 * Two kinds of form are the starting points: the built-in example and a stored show that has only
 * the fields a test gives it. Edits are applied as plain functions from form to form, so several
 * can be chained and the final form compared.
 */
import { expect, test } from 'vitest';
import { PERFORMANCE_IMAGES as IMAGES } from '#catalogue/performances/record/builtInShow.ts';
import { createListingForm, formFromProduct, switchListingKind } from '#supplier/listings/form/listingForm.ts';
import { territoryFence } from '#supplier/listings/form/territoryFence.ts';
import { readListingProduct } from '#supplier/listings/listingProduct.ts';
import { performanceEdits } from './performanceEdits.ts';
import { PERFORMANCE_TEMPLATE } from './performanceTemplate.ts';

/**
 * The fence and the edits bound to it are shared by the tests, which works because an edit returns
 * a new form.
 */
const fence = territoryFence({ territoryCode: '522600', provinceName: '贵州', cityName: '黔东南' });
const edits = performanceEdits(fence);
const example = switchListingKind(createListingForm(fence), 'PERFORMANCE', fence);

/**
 * Takes the same way as a product from the server, so blanks are filled in by the template's
 * reader.
 */
const storedShow = (performanceTemplate: object) =>
  formFromProduct(
    readListingProduct({ productKind: 'PERFORMANCE', name: '旧名', intakeTemplate: { performanceTemplate } }),
  );

test('a new show is the example in the supplier’s territory, which is no work of theirs yet', () => {
  expect(example).toMatchObject({
    retailPrice: '468',
    inventory: '500',
    rawMediaUrls: [IMAGES.hero, IMAGES.foodWide, IMAGES.proposal, IMAGES.weddingFeast, IMAGES.night],
    performanceTemplate: { territoryCode: '522600', geoFenceLabel: '贵州 · 黔东南' },
  });
  // The example has by now been given a territory and a gallery, and neither may count as the
  // supplier's work.
  expect(PERFORMANCE_TEMPLATE.hasContent(example.performanceTemplate)).toBe(false);
  expect(PERFORMANCE_TEMPLATE.hasContent(edits.setTicketPrice('99')(example).performanceTemplate)).toBe(true);
});

test('the gallery takes each picture once, names the unnamed, and keeps a cleared first one', () => {
  // Slots 0 and 7 do not exist in the empty stored show, so this also relies on the padding to
  // eight sections.
  const withPicture = (slot: number, image: string) =>
    edits.updateProgramSection(slot, (section) => ({ ...section, image }));
  // The order is the point: the first frame is made from the hero, section 0 repeats its address,
  // and the hero is cleared only at the end.
  const changes = [edits.setHero('/a.png'), withPicture(0, '/a.png'), withPicture(7, ' /b.png '), edits.setHero('')];
  const { performanceTemplate } = changes.reduce((form, change) => change(form), storedShow({}));
  // With the hero gone, `/a.png` comes from the frame built earlier and keeps its title. `/b.png`
  // is trimmed, has no title and is second, hence `演出图 2`.
  expect(performanceTemplate.galleryFrames).toEqual([
    { title: '演出首图', image: '/a.png' },
    { title: '演出图 2', image: '/b.png' },
  ]);
});

test('the texts that have no input follow the template, and the name only its own field', () => {
  // Two fields change but only `durationLabel` is named as the path, and that one mirrors nothing.
  // The stored name therefore stays, though the template's title is empty.
  const edit = edits.updatePerformanceTemplate(
    (show) => ({ ...show, durationLabel: '1小时', soundscapeCopy: '蝉声' }),
    'durationLabel',
  );
  expect(edit(storedShow({ scheduleLabel: '每晚' }))).toMatchObject({
    name: '旧名',
    coreSpec: '每晚；1小时',
    originCraftSummary: '蝉声',
  });
});

test('what a stored show lacks stays empty', () => {
  // The pattern looks for traces of the example: its place, its price and its picture addresses.
  expect(JSON.stringify(storedShow({ productTitle: '夜歌' }).performanceTemplate)).not.toMatch(/锡尼河|468|assets/);
});

test('a typed price ends the example’s other prices, but not a supplier’s own', () => {
  // Clearing the input comes first, as when a price is retyped. The example's other prices go at
  // that step and must not return with the second.
  const priced = (form: typeof example) => edits.setTicketPrice('128')(edits.setTicketPrice('')(form));
  const { base, peak } = priced(example).performanceTemplate.priceStrategy;
  expect([base, peak]).toEqual([{ regular: 128 }, undefined]);
  // Choosing the same kind again must not bring back the example's 468.
  expect(switchListingKind(priced(example), 'PERFORMANCE', fence).retailPrice).toBe('128');

  // These differ from the example in more than the regular price, so the early tier and the peak
  // season survive both edits.
  const own = storedShow({ priceStrategy: { base: { early: 80, regular: 100 }, peak: { regular: 150 } } });
  expect(priced(own).performanceTemplate.priceStrategy).toMatchObject({
    base: { early: 80, regular: 128 },
    peak: { regular: 150 },
  });
});

test('a visitor notice is parted at its first colon', () => {
  // The four lines cover a second colon, a blank line, a label without text and a lone colon. The
  // blank line and the lone colon leave no notice.
  const { performanceTemplate } = edits.setVisitorNotices('开演: 19:30\n\n 自带外套 \n：')(example);
  expect(performanceTemplate.noticeItems).toEqual([
    { label: '开演', text: '19：30' },
    { label: '自带外套', text: '' },
  ]);
});
