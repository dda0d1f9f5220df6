/*
 * Checks evidence pictures by type and size and uploads them as data URLs, giving back the
 * resulting URLs in the order of the files.
 */
import { WordedError } from '#core/WordedError.ts';
import { uploadEvidence } from '#records/order/orderApi.ts';
import { readFileAsDataUrl } from '#ui/browser/fileReaders.ts';

export const MAX_EVIDENCE = 5;
export const EVIDENCE_TYPES = ['image/jpeg', 'image/png', 'image/webp'];
const MAX_EVIDENCE_BYTES = 5 * 1024 * 1024;

export const readEvidenceAsDataUrl = (file: File) => readFileAsDataUrl(file, '读取凭证失败');

/** One after the other; the first that fails fails them all. */
export async function uploadEvidenceBatch(orderId: string, files: readonly File[]): Promise<string[]> {
  const urls: string[] = [];
  for (const file of files) {
    // Each file is checked just before its own upload, so a wrong third file throws after two were
    // sent. Exactly 5 MB still passes.
    if (!EVIDENCE_TYPES.includes(file.type) || file.size > MAX_EVIDENCE_BYTES) {
      throw new WordedError('凭证仅支持 JPG、PNG、WebP，且单张不超过 5MB');
    }
    urls.push(await uploadEvidence(orderId, await readEvidenceAsDataUrl(file)));
  }
  return urls;
}
