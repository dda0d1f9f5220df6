import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';

/** Wording and switches that headquarters has published. Each screen reads its own, and has built-in ones. */
export interface TradeCapabilities {
  supplierOnboarding: ServerRecord;
  naturalPersonPayout: ServerRecord;
}

export const loadTradeCapabilities = (): Promise<TradeCapabilities> =>
  dataOf(apiClient.get('/commerce/capabilities', { skipCache: true }), (data) => ({
    supplierOnboarding: recordOf(recordOf(data).supplierOnboarding),
    naturalPersonPayout: recordOf(recordOf(data).naturalPersonPayout),
  }));
