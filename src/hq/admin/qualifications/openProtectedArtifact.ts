import { outsideAddress } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';

/** Trades a stored address for one to view it by, and opens that. Call it within the press: later a window is blocked. */
export async function openProtectedArtifact(url: string): Promise<void> {
  const opened = window.open('', '_blank');
  if (opened) opened.opener = null;
  try {
    const viewingAddress = await dataOf(apiClient.post('/protected-artifacts/access', { url }), (data) =>
      outsideAddress(recordOf(data).url),
    );
    if (!viewingAddress) throw new WordedError('原件访问地址无效');
    if (opened) opened.location.replace(viewingAddress);
    else window.open(viewingAddress, '_blank', 'noopener,noreferrer');
  } catch (error) {
    opened?.close();
    throw error;
  }
}
