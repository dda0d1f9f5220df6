import { askAboutClashes, clashLine } from '#core/data/overStored.ts';
import { beforeWrite } from '#core/data/uncertainOutcome.ts';
import { isSameAnswer } from '#core/isSame.ts';
import { isRecord, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { CHANGED_FIELD_LABELS, type ComparedField } from './form/changedFields.ts';
import { isSameContent } from './form/formValues.ts';
import { formFromProduct, type ListingIntakeForm } from './form/listingForm.ts';
import type { TerritoryFence } from './form/territoryFence.ts';
import { projectHabitatTemplate } from './habitat/habitatTemplate.ts';
import { loadListingProducts } from './listingProduct.ts';
import { projectPerformanceGallery } from './performance/performanceTemplate.ts';
import { projectTravelTemplate } from './route/travelTemplate.ts';
import type { Workbench } from './useWorkbench.ts';
import { withShowFence } from './workbenchState.ts';

const SKU_LABELS: Readonly<Record<string, string>> = {
  retailPrice: '售价',
  supplyPrice: '供应商底价',
  stockQuantity: '库存',
};

/** A record by its members, a list of rows by their places, as the workbench moves none. Any other value is one part. */
function partsOf(value: unknown): ServerRecord | null {
  if (Array.isArray(value) && value.every(isRecord)) return { ...value };
  return isRecord(value) ? value : null;
}

/** Part by part, so that a new text doesn't put an old stock back. `clashes` gets what has changed on both sides. */
function merged(opened: unknown, typed: unknown, stored: unknown, label: string, clashes: string[]): unknown {
  // People type texts: a number is the platform's own, and may move by itself.
  if (isSameContent(typed, opened) || typeof stored === 'number') return stored;
  if (isSameAnswer(stored, opened) || isSameContent(typed, stored)) return typed;

  const [openedParts, typedParts, storedParts] = [opened, typed, stored].map(partsOf);
  if (!typedParts || !storedParts) {
    const isShort = [typed, stored].every((value) => typeof value !== 'object');
    clashes.push(isShort ? clashLine(label, stored, typed) : label);
    return typed;
  }
  const parts = Object.keys({ ...storedParts, ...typedParts }).map((name) => {
    const part = typedParts[name];
    const partLabel = dotted(label, SKU_LABELS[name] ?? textOf(recordOf(part).name));
    return [name, merged(openedParts?.[name], part, storedParts[name], partLabel, clashes)] as const;
  });
  return Array.isArray(typed) ? parts.flatMap(([, row]) => row ?? []) : Object.fromEntries(parts);
}

const TEMPLATES = ['travelTemplate', 'habitatTemplate', 'performanceTemplate'] as const;

/** The picker adds the names by itself, so they count as untouched: they stay with the code that is kept. */
function withNamesOf<Region extends object>(
  merged: Region,
  code: keyof Region,
  names: readonly (keyof Region)[],
  [typed, stored]: readonly [Region, Region],
): Region {
  const source = merged[code] === typed[code] ? typed : stored;
  return { ...merged, ...Object.fromEntries(names.map((name) => [name, source[name]])) };
}

/** What follows from the template of its kind, as after every edit of that: others may have changed parts of it. */
function impliedBy(form: ListingIntakeForm, fence: TerritoryFence): Partial<ListingIntakeForm> {
  switch (form.productKind) {
    case 'TRAVEL_ROUTE':
      return projectTravelTemplate(form.travelTemplate);
    case 'HABITAT':
      return projectHabitatTemplate(form.habitatTemplate);
    case 'PERFORMANCE':
      return projectPerformanceGallery(form.performanceTemplate, fence);
    case 'FENGWU':
      return {};
  }
}

export async function loadStoredForm(id: string | null, fence: TerritoryFence) {
  const listing = (await loadListingProducts()).find((product) => product.id === id);
  return listing && formFromProduct(listing, fence);
}

/**
 * The form of a listing that is being edited, over what is stored by now: buyers and other windows may have changed it
 * since it was opened. The supplier is asked before anything typed replaces such a change.
 */
export async function laidOverStored({
  work: { form, editingId },
  untouched,
  fence,
}: Pick<Workbench, 'work' | 'untouched' | 'fence'>): Promise<ListingIntakeForm> {
  const stored = await beforeWrite(loadStoredForm(editingId, fence));
  if (stored?.productKind !== form.productKind) return form;

  const clashes: string[] = [];
  const fields = Object.entries(CHANGED_FIELD_LABELS).map(([name, label]) => {
    const field = name as ComparedField;
    return [field, merged(untouched[field], form[field], stored[field], label, clashes)];
  });
  await askAboutClashes(clashes, browserFeedback.confirm);
  const laid: ListingIntakeForm = { ...form, ...Object.fromEntries(fields) };
  const habitatTemplate = withNamesOf(
    laid.habitatTemplate,
    'territoryCode',
    ['provinceCode', 'provinceName', 'cityName'],
    [form.habitatTemplate, stored.habitatTemplate],
  );
  const origin = withNamesOf(laid, 'originTerritoryCode', ['originProvinceName', 'originCityName'], [form, stored]);
  const whole = { ...origin, habitatTemplate };
  const isEdited = TEMPLATES.some((template) => !isSameContent(form[template], untouched[template]));
  const result = isEdited ? { ...whole, ...impliedBy(whole, fence) } : whole;
  return form.productKind === 'PERFORMANCE' ? withShowFence(fence)(result) : result;
}
