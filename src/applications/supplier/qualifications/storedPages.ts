/*
 * Reduces an intake to pages not yet stored, meaning data or blob URLs; blank texts are kept, too.
 */
import { merchantOf, patchGovernance, type QualificationIntake } from './intake.ts';

export const isStoredFileUrl = (url: string) => url.trim() !== '' && !/^(data|blob):/.test(url.trim());

const pickedOf = (pages: readonly string[]) => pages.filter((page) => !isStoredFileUrl(page));

/**
 * Goes by the name: a member ending in Urls must hold a list of texts.
 */
const withPickedPages = <T extends object>(record: T) =>
  Object.fromEntries(
    Object.entries(record).map(([name, held]) => [name, name.endsWith('Urls') ? pickedOf(held) : held]),
  ) as T;

/** With the pages that were picked on this device alone. */
export function withoutStoredPages(intake: QualificationIntake): QualificationIntake {
  const merchant = merchantOf(intake);
  // Owners are nested a level deeper than withPickedPages reaches, so each is handled by itself.
  return {
    ...patchGovernance(intake, {
      ...withPickedPages(intake.commonGovernance),
      yeepayMerchantApplication: {
        ...withPickedPages(merchant),
        uboInfoList: merchant.uboInfoList.map(withPickedPages),
      },
    }),
    documents: Object.fromEntries(Object.entries(intake.documents).map(([slot, pages]) => [slot, pickedOf(pages)])),
  };
}
