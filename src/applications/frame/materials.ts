import { uniqueValues } from '#core/texts.ts';
import { WordedError } from '#core/WordedError.ts';
import { readFilesAsDataUrls } from '#ui/browser/fileReaders.ts';
import { MEBIBYTE, totalBytesOf } from '#ui/files/fileLimits.ts';

/** A form's files are texts: the data address of a picked one, or the address of one that is on file. */

/** Appends what is new while there is room. A list that came longer than the cap loses nothing. */
export function mergeUniqueCapped(held: readonly string[], added: readonly string[], cap = 3): string[] {
  const fresh = uniqueValues(added).filter((entry) => !held.includes(entry));
  return [...held, ...fresh.slice(0, Math.max(0, cap - held.length))];
}

/** Of all lists of a form. They travel in one request, and a phone's browser gives up over much more. */
const FORM_MAX_BYTES = 60 * MEBIBYTE;

/** Each three bytes of a file take four letters of its data address. */
const bytesOf = (held: unknown) => (typeof held === 'string' && held.startsWith('data:') ? (held.length * 3) / 4 : 0);

/** The first files of a pick, unless the form would hold too much with them; it takes all of them or none. */
export async function readPickedFiles(files: readonly File[], form: object, cap = 3): Promise<string[]> {
  const taken = files.slice(0, cap);
  const heldBytes = Object.values(form)
    .flat()
    .reduce((sum, held) => sum + bytesOf(held), 0);
  if (heldBytes + totalBytesOf(taken) > FORM_MAX_BYTES) {
    throw new WordedError(`全部材料合计不能超过 ${FORM_MAX_BYTES / MEBIBYTE}MB，请换用较小的文件`);
  }
  return readFilesAsDataUrls(taken);
}
