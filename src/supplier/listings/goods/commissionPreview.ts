/*
 * Works out, in whole cents, the commission shown to a supplier before a listing is agreed.
 */
import { fromCents, multiplyMoney, toCents } from '#core/money.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import { freshSaleSummary } from '#supplier/listings/form/saleSkus.ts';

const PLATFORM_FEE_RATE_DEFAULT = 0.12;

/** What is left of one piece's price for whoever brings the buyer, after the supplier and the platform. */
export function commissionPreview(form: ListingIntakeForm, agreedFeeRate?: number | null) {
  const platformFeeRate = agreedFeeRate || PLATFORM_FEE_RATE_DEFAULT;
  const isFamily = form.fengwuTemplateMode === 'PRODUCT_FAMILY';
  const { leadSku } = freshSaleSummary(isFamily ? form.productLines.flatMap((line) => line.saleSkus) : form.saleSkus);
  // Without a lead SKU the form's own two prices are used.
  const { retailPrice, supplyPrice } = leadSku ?? form;
  const retail = toCents(retailPrice);
  const fee = toCents(multiplyMoney(retailPrice, platformFeeRate));
  // With a price of 100, a supply price of 70 and a rate of 0.12, 10000 − 7000 − 1200 leaves 1800
  // cents, or 18%. A supply price of 95 would give −700, which is held at 0.
  const commission = Math.max(0, retail - toCents(supplyPrice) - fee);
  return {
    platformFeeRate,
    previewSellerCommissionAmount: fromCents(commission),
    previewCommissionRate: retail > 0 ? Math.round((commission * 10_000) / retail) / 100 : 0,
  };
}
