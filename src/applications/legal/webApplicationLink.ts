import { resolveApplyUrls } from '#applications/record/applicationFlow.ts';
import { outsideAddress } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf } from '#core/serverValues.ts';

/** Where the platform takes applications now; an address that may not be opened counts as missing. */
export const loadWebApplicationLink = (signal?: AbortSignal) =>
  dataOf(apiClient.get('/public/identity-application-config', { signal }), (data) => {
    const { enabled, displayUrl, targetUrl } = recordOf(data);
    return resolveApplyUrls(enabled === false ? {} : { displayUrl, targetUrl: outsideAddress(targetUrl) });
  });
