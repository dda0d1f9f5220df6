import {
  diffChangedFields,
  type ListingSnapshot,
  normalizeListingForm,
  productBaseSnapshot,
} from './form/changedFields.ts';
import { isSameContent } from './form/formValues.ts';
import type { FormChange } from './form/kindTemplate.ts';
import { createListingForm, formFromProduct, type ListingIntakeForm, switchListingKind } from './form/listingForm.ts';
import type { ListingKind } from './form/listingKinds.ts';
import { supplierOriginFields, type TerritoryFence, type TerritoryProfile } from './form/territoryFence.ts';
import type { ListingProduct } from './listingProduct.ts';
import { stampPerformanceTerritory } from './performance/performanceTemplate.ts';

export type WorkbenchMode = 'CREATE' | 'EDIT' | 'DUPLICATE';

/** The listing on the workbench: what a draft keeps. */
export interface ListingWork {
  form: ListingIntakeForm;
  /** The stored listing that a save updates: the one being edited, or a new one whose submission failed. */
  editingId: string | null;
  productWorkbenchMode: WorkbenchMode;
  /** The listing being edited or copied. */
  productWorkbenchSource: { id: string; name: string } | null;
  productSubmissionNote: string;
  productBaseSnapshot: ListingSnapshot | null;
  /** Once restored, a draft is continued without asking. */
  recoveryDecision: 'RESTORE' | null;
}

export interface WorkbenchState {
  work: ListingWork;
  /** The form as it would be had the supplier done nothing: with what is built in, stored or prefilled. */
  untouched: ListingIntakeForm;
  /** Each form that has been on the workbench has one of its own, so that what arrives late finds its own or none. */
  formKey: { number: number };
  /** Also for who has left the page meanwhile and comes back. */
  isSaving: boolean;
  originProvinceCode: string;
  isOpen: boolean;
}

export type Transition = (state: WorkbenchState) => WorkbenchState;

const NEW_LISTING = {
  editingId: null,
  productWorkbenchMode: 'CREATE',
  productWorkbenchSource: null,
  productSubmissionNote: '',
  productBaseSnapshot: null,
} as const;

export function freshWorkbench(fence: TerritoryFence, isOpen: boolean, number = 0): WorkbenchState {
  const form = createListingForm(fence);
  const work = { ...NEW_LISTING, form, recoveryDecision: null };
  return { work, untouched: form, formKey: { number }, isSaving: false, originProvinceCode: '', isOpen };
}

export const withWork =
  (changes: Partial<ListingWork>): Transition =>
  (state) => ({ ...state, work: { ...state.work, ...changes } });

export const changed =
  (change: FormChange): Transition =>
  (state) =>
    withWork({ form: change(state.work.form) })(state);

export const prefilled =
  (change: FormChange): Transition =>
  (state) => ({ ...changed(change)(state), untouched: change(state.untouched) });

const nextKey = ({ formKey }: WorkbenchState) => ({ number: formKey.number + 1 });

const replaced = (state: WorkbenchState, work: ListingWork, untouched: ListingIntakeForm): WorkbenchState => ({
  ...state,
  work,
  untouched,
  formKey: nextKey(state),
  originProvinceCode: '',
  isOpen: true,
});

export const opened =
  (product: ListingProduct, mode: 'EDIT' | 'DUPLICATE', territory?: TerritoryProfile | null): Transition =>
  (state) => {
    const work = {
      form: formFromProduct(product, territory),
      editingId: mode === 'EDIT' ? product.id : null,
      productWorkbenchMode: mode,
      productWorkbenchSource: { id: product.id, name: product.name || '未命名商品' },
      productSubmissionNote: '',
      productBaseSnapshot: productBaseSnapshot(product),
      recoveryDecision: state.work.recoveryDecision,
    };
    return replaced(state, work, work.form);
  };

/** Without its untouched form, all in which a draft differs from a blank one of its kind is the supplier's work. */
export const restored =
  ({ untouched, ...work }: ListingWork & { untouched: ListingIntakeForm | null }, fence: TerritoryFence): Transition =>
  (state) =>
    replaced(state, work, untouched ?? switchListingKind(createListingForm(fence), work.form.productKind, fence));

/** The choice of a kind is no work yet: it brings only what is built in, or what was there before. */
export const switchedTo =
  (kind: ListingKind, fence: TerritoryFence): Transition =>
  (state) => ({
    ...prefilled((form) => switchListingKind(form, kind, fence))(state),
    formKey: nextKey(state),
  });

export const holdsStoredListing = ({ editingId, productWorkbenchSource }: ListingWork): boolean =>
  editingId !== null || productWorkbenchSource !== null;

/** What was typed for a new listing stays with its kind; a stored one leaves the form. */
export const startedAs =
  (kind: ListingKind, fence: TerritoryFence): Transition =>
  (state) => {
    const begun = holdsStoredListing(state.work)
      ? freshWorkbench(fence, true, state.formKey.number)
      : withWork(NEW_LISTING)(state);
    return switchedTo(kind, fence)({ ...begun, originProvinceCode: '', isOpen: true });
  };

/** A stored listing keeps its kind: saving it as another would overwrite it. */
export const enforceAllowedListingKind =
  (allowed: readonly ListingKind[], fence: TerritoryFence): Transition =>
  (state) => {
    const { form, editingId, productWorkbenchMode } = state.work;
    const [first] = allowed;
    const stays = !first || allowed.includes(form.productKind) || editingId || productWorkbenchMode !== 'CREATE';
    return stays ? state : switchedTo(first, fence)(state);
  };

/** A code without names came from the user's record alone, and would not belong to the agreement's names. */
export const withOriginOf =
  (fence: TerritoryFence, userTerritoryCode: string): FormChange =>
  (form) => {
    const isUsersCode =
      form.originTerritoryCode === userTerritoryCode && !form.originProvinceName && !form.originCityName;
    const code = (!isUsersCode && form.originTerritoryCode) || fence.territoryCode;
    if (code !== fence.territoryCode) return form;
    return {
      ...form,
      originProvinceName: form.originProvinceName || fence.provinceName,
      originCityName: form.originCityName || fence.cityName,
      originTerritoryCode: code,
    };
  };

export const withShowFence =
  (fence: TerritoryFence): FormChange =>
  (form) => ({
    ...form,
    ...supplierOriginFields(fence),
    performanceTemplate: stampPerformanceTerritory(form.performanceTemplate, fence),
  });

export const productChangeLabels = ({ productBaseSnapshot, form }: ListingWork): string[] =>
  diffChangedFields(productBaseSnapshot, normalizeListingForm(form));

export const hasUnsavedWork = ({ work, untouched }: WorkbenchState): boolean =>
  work.productSubmissionNote.trim() !== '' || !isSameContent(work.form, untouched);
