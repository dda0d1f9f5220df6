/*
 * Turns what the device has stored back into a typed draft, and answers what the workbench asks
 * about one. hasDraftContent looks at the live state and decides whether there is anything to
 * keep; the other exported functions work on the stored side, where readListingDraft comes first
 * and the kind check and the name rely on the complete form it returns. Nothing here reads or
 * writes storage itself.
 */
import { firstText, isRecord, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { overlaid } from '#supplier/listings/form/formValues.ts';
import { createListingForm, type ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import { type ListingKind, normalizeListingKind } from '#supplier/listings/form/listingKinds.ts';
import { territoryFence } from '#supplier/listings/form/territoryFence.ts';
import { HABITAT_TEMPLATE } from '#supplier/listings/habitat/habitatTemplate.ts';
import { PERFORMANCE_TEMPLATE } from '#supplier/listings/performance/performanceTemplate.ts';
import { TRAVEL_TEMPLATE } from '#supplier/listings/route/travelTemplate.ts';
import { hasUnsavedWork, type ListingWork, type WorkbenchState } from '#supplier/listings/workbenchState.ts';

export interface ListingDraft extends ListingWork {
  /** Missing in the drafts of an earlier release. */
  untouched: ListingIntakeForm | null;
  savedAt: string;
}

/** Whatever the supplier has changed, and the id of a new listing that the platform has stored already. */
export const hasDraftContent = (state: WorkbenchState): boolean =>
  hasUnsavedWork(state) || (state.work.editingId !== null && state.work.productWorkbenchMode !== 'EDIT');

/**
 * An empty productKind falls back to the category as well, not just a missing one.
 */
const draftListingKind = (form: ServerRecord) => normalizeListingKind(form.productKind || form.productCategory);

/**
 * The stored form is laid over a blank one, so members it lacks get their defaults. productKind
 * comes last, or the raw stored value would win over the normalised one.
 */
const readForm = (form: ServerRecord): ListingIntakeForm => ({
  ...overlaid(createListingForm(territoryFence()), form),
  productKind: draftListingKind(form),
});

/**
 * Without a form record there is no draft. Other members fall back one by one: an unknown mode
 * becomes CREATE, a source without an id becomes null, and a decision other than RESTORE means
 * that the supplier is still to be asked.
 */
export function readListingDraft(stored: ServerRecord | null): ListingDraft | null {
  if (!stored || !isRecord(stored.form)) return null;
  const { form, untouched, productWorkbenchMode: mode, productBaseSnapshot: snapshot } = stored;
  const source = recordOf(stored.productWorkbenchSource);
  return {
    form: readForm(form),
    untouched: isRecord(untouched) ? readForm(untouched) : null,
    editingId: firstText(stored.editingId),
    productWorkbenchMode: mode === 'EDIT' || mode === 'DUPLICATE' ? mode : 'CREATE',
    productWorkbenchSource: source.id ? { id: textOf(source.id), name: textOf(source.name) } : null,
    productSubmissionNote: textOf(stored.productSubmissionNote),
    productBaseSnapshot: isRecord(snapshot) ? snapshot : null,
    recoveryDecision: stored.recoveryDecision === 'RESTORE' ? 'RESTORE' : null,
    savedAt: textOf(stored.savedAt),
  };
}

/**
 * A form carries the templates of the other kinds too, so a draft also fits a kind it isn't set to
 * if that template has content. A goods draft with a filled travel template fits TRAVEL_ROUTE,
 * while a travel draft doesn't fit a request for FENGWU.
 */
export function draftMatchesRequestedKind({ form }: ListingDraft, kind: ListingKind | ''): boolean {
  if (kind === '' || kind === form.productKind) return true;
  if (kind === 'TRAVEL_ROUTE') return TRAVEL_TEMPLATE.hasContent(form.travelTemplate);
  if (kind === 'PERFORMANCE') return PERFORMANCE_TEMPLATE.hasContent(form.performanceTemplate);
  return kind === 'HABITAT' && HABITAT_TEMPLATE.hasContent(form.habitatTemplate);
}

/** The example show's title gets into the form's name by itself, and names no draft. */
export function draftName({ form }: ListingDraft): string {
  const ownName = form.name === PERFORMANCE_TEMPLATE.create().productTitle ? '' : form.name;
  return (
    ownName.trim() ||
    TRAVEL_TEMPLATE.titleOf(form.travelTemplate) ||
    PERFORMANCE_TEMPLATE.titleOf(form.performanceTemplate) ||
    HABITAT_TEMPLATE.titleOf(form.habitatTemplate) ||
    form.otherKinds?.FENGWU?.name.trim() ||
    '未命名商品'
  );
}
