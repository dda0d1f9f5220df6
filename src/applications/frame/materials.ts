import { uniqueValues } from '#core/texts.ts';
import { readFilesAsDataUrls } from '#ui/browser/fileReaders.ts';

/** A form's files are texts: the data address of a picked one, or the address of one that is on file. */

/** Appends what is new while there is room. A list that came longer than the cap loses nothing. */
export function mergeUniqueCapped(held: readonly string[], added: readonly string[], cap = 3): string[] {
  const fresh = uniqueValues(added).filter((entry) => !held.includes(entry));
  return [...held, ...fresh.slice(0, Math.max(0, cap - held.length))];
}

export const readPickedFiles = (files: readonly File[], cap = 3): Promise<string[]> =>
  readFilesAsDataUrls(files.slice(0, cap));
