import { isStoredFileUrl } from '#applications/supplier/qualifications/storedPages.ts';
import { QUALIFICATION_FILE_LIMITS, totalBytesOf } from '#ui/files/fileLimits.ts';

const PDF = 'application/pdf';

export const ACCEPTED_TYPES = ['image/jpeg', 'image/png', 'image/webp', PDF];

/** All of its pages are with the platform already: they stand or are replaced together. */
export const isReused = (pages: readonly string[]) => pages.length > 0 && pages.every(isStoredFileUrl);

const keptOf = (pages: readonly string[]) => (isReused(pages) ? [] : pages);

/** Why a slot can't take these files; it takes all of them or none. */
export function pickRefusal(pages: readonly string[], files: readonly File[]): string | undefined {
  const { maxCount, pdfMaxBytes, imageMaxBytes, totalMaxBytes } = QUALIFICATION_FILE_LIMITS;
  const room = maxCount - keptOf(pages).length;
  if (room <= 0) return '每个证照位置最多上传 6 页';
  if (files.length > room) return `该证照位置还可上传 ${room} 页`;
  if (files.some(({ type }) => !ACCEPTED_TYPES.includes(type))) return '仅支持 JPG、PNG、WebP 或 PDF';
  if (files.some(({ type, size }) => type === PDF && size > pdfMaxBytes)) return '单个 PDF 不能超过 10MB';
  if (files.some(({ type, size }) => type !== PDF && size > imageMaxBytes)) return '单张图片不能超过 5MB';
  if (totalBytesOf(files) > totalMaxBytes) return '本次所选材料总大小不能超过 20MB';
}

export const withPickedPages = (pages: readonly string[], picked: readonly string[]) =>
  [...new Set([...keptOf(pages), ...picked])].slice(0, QUALIFICATION_FILE_LIMITS.maxCount);
