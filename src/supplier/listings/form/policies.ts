/*
 * Reads the service, logistics and after-sales policies by laying stored values over fixed
 * defaults. The exported types follow from these defaults, so a new promise is added there.
 */
import { textOf } from '#core/serverValues.ts';
import { overlaid } from './formValues.ts';

/** What a supplier of goods promises buyers. Without a stored policy each reader gives the defaults. */

export const normalizeServicePolicy = (policy?: unknown) =>
  overlaid(
    {
      responseSlaHours: '24',
      authenticityGuarantee: true,
      giftPackagingSupport: false,
      customizationSupport: false,
      invoiceSupport: 'ELECTRONIC',
      notes: '',
    },
    policy,
  );

export function normalizeLogisticsPolicy(policy?: unknown) {
  const read = overlaid(
    { dispatchSlaHours: '48', shippingFeeMode: 'FREE', deliveryScope: 'NATIONAL', deliveryMethods: [], notes: '' },
    policy,
  );
  // A stored empty list counts as unset, so at least one method is always present.
  return { ...read, deliveryMethods: read.deliveryMethods.length > 0 ? read.deliveryMethods.map(textOf) : ['EXPRESS'] };
}

/**
 * A switch stored as the text 'true' isn't taken over: supportsSevenDayNoReason then stays false.
 */
export const normalizeAfterSalesPolicy = (policy?: unknown) =>
  overlaid(
    {
      supportsSevenDayNoReason: false,
      supportsReturnRefund: true,
      supportsExchange: true,
      qualityIssueFreightBearer: 'SUPPLIER',
      nonQualityReturnFreightBearer: 'BUYER',
      specialNotes: '',
    },
    policy,
  );

export type ListingServicePolicy = ReturnType<typeof normalizeServicePolicy>;
export type ListingLogisticsPolicy = ReturnType<typeof normalizeLogisticsPolicy>;
export type ListingAfterSalesPolicy = ReturnType<typeof normalizeAfterSalesPolicy>;
