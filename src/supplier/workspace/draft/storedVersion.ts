/*
 * Reads what the platform sends about a product version into records with fixed fields. Texts go
 * through textOf and numbers through amountOf; fields that may hold JSON text go through
 * parseStoredJson, which puts a fallback in place of a value of another shape. readVersion is the
 * way in and calls the other readers for its sessions, offers and pictures.
 */
import { amountOf } from '#core/money.ts';
import { isRecord, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { parseStoredJson } from './conversions.ts';

/**
 * Derived from the readers, so that a field added there is at once part of the type.
 */
export type StoredSku = ReturnType<typeof readSku>;
export type StoredSession = ReturnType<typeof readSession>;
export type StoredPicture = ReturnType<typeof readPicture>;

/** One version of a product as its supplier reads it. */
export type SupplierProductVersion = ReturnType<typeof readVersion>;

const readSku = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  sessionId: textOf(sent.sessionId),
  skuCode: textOf(sent.skuCode),
  name: textOf(sent.name),
  status: textOf(sent.status),
  settlementBasePrice: amountOf(sent.settlementBasePrice),
  retailPrice: amountOf(sent.retailPrice),
  /** What is left to sell. */
  inventory: amountOf(sent.inventory),
  maxPerOrder: amountOf(sent.maxPerOrder),
});

/**
 * The papers may come as a list or as JSON text; '{}' can be parsed but is no list, and so reads
 * as [].
 */
const readSession = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  name: textOf(sent.name),
  status: textOf(sent.status),
  startsAt: textOf(sent.startsAt),
  endsAt: textOf(sent.endsAt),
  bookingDeadlineAt: textOf(sent.bookingDeadlineAt),
  capacity: amountOf(sent.capacity),
  remainingCapacity: amountOf(sent.remainingCapacity),
  venueName: textOf(sent.venueName),
  venueAddress: textOf(sent.venueAddress),
  territoryCode: textOf(sent.territoryCode),
  approvalReference: textOf(sent.approvalReference),
  approvalDocumentUrls: parseStoredJson<unknown[]>(sent.approvalDocumentUrls, []).map(textOf),
  /** Only a published version lists them here. */
  skus: recordsOf(sent.skus).map(readSku),
});

/**
 * A blank `metadataPayload` gives way to `metadata`. If the chosen value is no record the result
 * is null, which the draft also uses for a slot without a picture.
 */
const readPicture = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  usageType: textOf(sent.usageType),
  url: textOf(sent.url),
  altText: textOf(sent.altText),
  metadata: parseStoredJson<ServerRecord | null>(sent.metadataPayload || sent.metadata, null),
});

export function readVersion(sent: ServerRecord) {
  // Unlike the payloads below it is not parsed from text: anything but a record counts as no
  // request.
  const request = sent.lifecycleRequest;
  return {
    id: textOf(sent.id),
    versionNumber: amountOf(sent.versionNumber) ?? 1,
    status: textOf(sent.status),
    /** Empty until the preview of this content has been confirmed. */
    contentHash: textOf(sent.contentHash),
    submittedAt: textOf(sent.submittedAt),
    reviewNote: textOf(sent.reviewNote),
    lifecycleRequest: isRecord(request) ? { action: textOf(request.action), reason: textOf(request.reason) } : null,
    categoryCode: textOf(sent.categoryCode),
    title: textOf(sent.title),
    subtitle: textOf(sent.subtitle),
    facts: parseStoredJson<ServerRecord>(sent.factsPayload, {}),
    narrative: recordsOf(parseStoredJson<unknown[]>(sent.narrativePayload, [])),
    policies: parseStoredJson<ServerRecord>(sent.policiesPayload, {}),
    sessions: recordsOf(sent.sessions).map(readSession),
    skus: recordsOf(sent.skus).map(readSku),
    media: recordsOf(sent.media).map(readPicture),
  };
}
