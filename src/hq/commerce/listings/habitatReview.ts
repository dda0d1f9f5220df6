/*
 * Reads the stays that headquarters reviews or keeps on file, and gives them one flat shape with
 * defaults in place of missing values. Both loaders put the answer of their address through
 * `readHabitatReview`, so cards, dialogs and decisions work on the same record. The record's type
 * is derived from the reader, so a field added there reaches them without a second declaration.
 */
import { amountOf } from '#core/money.ts';
import { firstText, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { personNameOrPhone } from '#records/person/personName.ts';

/**
 * `commerceStatus` is upper-cased because code compares it, while `statusLabel` is for reading: it
 * falls back to the status as sent, then to '--'. Counts that can't be read become 0.
 */
export function readHabitatReview(sent: ServerRecord) {
  const locks = recordOf(sent.lockSummary);
  // The slots are read ahead of the record because two fields need them: the first slot's picture
  // stands in for a missing cover, and `pictures` keeps the slots that have an address.
  const slots = recordsOf(sent.imageSlotList).map(({ key, label, finalUrl }) => ({
    key: textOf(key),
    label: textOf(label),
    url: textOf(finalUrl),
  }));
  return {
    id: textOf(sent.id),
    name: textOf(sent.name),
    summary: textOf(sent.summary),
    cover: firstText(sent.coverImage, slots[0]?.url) ?? '',
    pictures: slots.filter(({ url }) => url),
    hostName: personNameOrPhone(sent.hostUser),
    managerName: personNameOrPhone(sent.managerUser),
    managementModeLabel: textOf(sent.managementModeLabel),
    commerceStatus: textOf(sent.commerceStatus).toUpperCase(),
    statusLabel: firstText(sent.commerceStatusLabel, sent.commerceStatus) ?? '--',
    imageReadyCount: amountOf(sent.imageReadyCount) ?? 0,
    presentationReady: Boolean(sent.presentationReady),
    pendingPaymentLocks: amountOf(locks.pendingPaymentLocks) ?? 0,
    confirmedStayLocks: amountOf(locks.confirmedStayLocks) ?? 0,
    routeLocks: amountOf(locks.routeLocks) ?? 0,
    basePrice: textOf(sent.basePrice),
    capacityLabel: textOf(sent.capacityLabel),
    todayStatusLabel: textOf(sent.todayStatusLabel),
    submittedAt: textOf(sent.submittedAt),
    publishedAt: textOf(sent.publishedAt),
    unpublishedAt: textOf(sent.unpublishedAt),
    updatedAt: textOf(sent.updatedAt),
    reviewNote: textOf(sent.reviewNote),
    missingFields: textListOf(sent.missingFields),
    forbiddenClaims: textListOf(sent.forbiddenClaims),
    /** Texts by group and slot: the copy in force, the principal's draft, the host's own. */
    copySources: [sent.effectiveCopySlots, sent.principalEditedDraft, sent.copySlots].map(recordOf),
    factSnapshot: recordOf(sent.factSnapshot),
    intakeTemplate: recordOf(sent.intakeTemplate),
  };
}

/** A stay of the older listing flow, as headquarters sees it. */
export type HabitatReviewRecord = ReturnType<typeof readHabitatReview>;

/**
 * The path is bound first, which leaves a function of the abort signal alone, the form in which
 * `listingDecisions.ts` takes its lists.
 */
const loadHabitats =
  (path: string) =>
  (signal?: AbortSignal): Promise<HabitatReviewRecord[]> =>
    readAdmin(path, asList(readHabitatReview), { signal });

export const loadHabitatQueue = loadHabitats('/admin/habitats/review-queue');

export const loadHabitatCatalog = loadHabitats('/admin/habitats/catalog');
