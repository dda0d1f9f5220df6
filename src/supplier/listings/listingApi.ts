/*
 * Saves a listing form on the platform, as a new listing or over a stored one, and submits a saved
 * listing for review in a call of its own. Submitting takes an id, so a new listing has to be
 * saved first.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { firstText, recordOf } from '#core/serverValues.ts';
import type { ListingIntakeForm } from './form/listingForm.ts';
import { withoutHiddenDays } from './route/travelTemplate.ts';
import type { WorkbenchMode } from './workbenchState.ts';

/** Resolves with the listing's id, or with null where the answer to a new one doesn't tell it. */
export function saveListing(id: string | null, form: ListingIntakeForm, forReview: boolean): Promise<string | null> {
  // Takes off what must stay in the browser. Any other field of the form is sent, so a new one
  // that shouldn't be has to be named here.
  const { otherKinds, filledByCode, ...sent } = form;
  const body = { ...sent, travelTemplate: withoutHiddenDays(form.travelTemplate), freshPriceReviewMode: forReview };
  // The id is known already, so the answer isn't read for it. An empty id counts as a new listing.
  if (id) return dataOf(apiClient.patch(address`/supplier/products/${id}`, body), () => id);
  return dataOf(apiClient.post('/supplier/products', body), (data) => firstText(recordOf(recordOf(data).product).id));
}

export interface ListingSubmission {
  submissionMode: WorkbenchMode;
  submissionNote: string | null;
  sourceProductId: string | null;
  sourceProductName: string | null;
  /** Labels, as headquarters reads them. */
  changedFields: string[];
}

export const submitListing = (id: string, submission: ListingSubmission) =>
  dataOf(apiClient.post(address`/supplier/products/${id}/submit`, submission), () => true);
