import { outsideAddress } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import { openOnceKnown } from '#ui/browser/openOnceKnown.ts';

/** Trades a stored address for one to view it by, and opens that. */
export const openProtectedArtifact = (url: string) =>
  openOnceKnown(async () => {
    const viewingAddress = await dataOf(apiClient.post('/protected-artifacts/access', { url }), (data) =>
      outsideAddress(recordOf(data).url),
    );
    if (!viewingAddress) throw new WordedError('原件访问地址无效');
    return viewingAddress;
  });
