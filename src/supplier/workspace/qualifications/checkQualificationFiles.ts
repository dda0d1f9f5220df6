/*
 * Checks the files chosen for one qualification against the limits and, only if all pass, reads
 * them into data URLs.
 */
import { WordedError } from '#core/WordedError.ts';
import { readFilesAsDataUrls } from '#ui/browser/fileReaders.ts';
import { MEBIBYTE, QUALIFICATION_FILE_LIMITS, totalBytesOf } from '#ui/files/fileLimits.ts';

export const DOCUMENT_TYPES = 'image/*,application/pdf';

const { maxCount, imageMaxBytes, pdfMaxBytes, totalMaxBytes } = QUALIFICATION_FILE_LIMITS;

/**
 * An empty string means no fault. The ending counts too, as a browser may give no type for a PDF.
 * A size equal to the limit passes.
 */
function faultOf({ name, type, size }: File): string {
  const isPdf = type.toLowerCase() === 'application/pdf' || name.toLowerCase().endsWith('.pdf');
  if (!isPdf && !type.startsWith('image/')) return `${name}：仅支持图片或 PDF`;
  const limit = isPdf ? pdfMaxBytes : imageMaxBytes;
  return size > limit ? `${name}：${isPdf ? 'PDF' : '图片'}不能超过 ${limit / MEBIBYTE}MB` : '';
}

/** The pages of one qualification or approval as data URLs, in their order, if they keep within the limits. */
export async function checkQualificationFiles(files: readonly File[]): Promise<string[]> {
  // The first fault wins: count, then each file in order, then the total.
  const fault = [
    files.length > maxCount && `每项资质最多上传 ${maxCount} 个文件`,
    ...files.map(faultOf),
    totalBytesOf(files) > totalMaxBytes && '同一项资质的全部文件合计不能超过 20MB',
  ].find(Boolean);
  if (fault) throw new WordedError(fault);
  return readFilesAsDataUrls(files);
}
