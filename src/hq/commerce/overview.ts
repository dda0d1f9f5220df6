/*
 * Loads the commerce overview and reads eight named figures out of the server's answer. Each goes
 * through countOf, so the result has a fixed shape whatever else the server sends.
 */
import type { ServerRecord } from '#core/serverValues.ts';
import { countOf } from '#core/serverValues.ts';
import { asRecord, readAdmin } from '#hq/kit/requests.ts';

function readOverview(sent: ServerRecord) {
  // Takes the field by name, so the names given below must match the server's spelling exactly.
  const count = (name: string) => countOf(sent[name]);
  return {
    pendingProducts: count('pendingProducts'),
    activeProducts: count('activeProducts'),
    activeDistributionGrants: count('activeDistributionGrants'),
    activeSupplierAgreements: count('activeSupplierAgreements'),
    activeSellerAgreements: count('activeSellerAgreements'),
    pendingAfterSales: count('pendingAfterSales'),
    openCommerceTickets: count('openCommerceTickets'),
    escalatedCommerceTickets: count('escalatedCommerceTickets'),
  };
}

/** The trade in figures, as the server counts it. */
export type CommerceOverview = ReturnType<typeof readOverview>;

export const loadCommerceOverview = (signal: AbortSignal) =>
  readAdmin('/admin/commerce/overview', asRecord(readOverview), { signal });
