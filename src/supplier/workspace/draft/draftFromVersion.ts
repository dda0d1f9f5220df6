/*
 * Turns a stored product version into the draft that the form edits: numbers become texts, times
 * move to the device's zone, and gaps are filled from the empty draft of the category. Sessions
 * and offers are linked by key: a session takes its stored id as `clientKey`, and an offer points
 * to it through `sessionKey`. isSavedAs turns the result into a payload again, so a field lost on
 * this way can make a finished save look undone.
 */
import { isStay, isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { firstText, textOf } from '#core/serverValues.ts';
import { habitatSectionOf, travelSlotOf } from '#supplier/workspace/pictures/phase1MediaGovernance.ts';
import { settlementBaseOf } from '#supplier/workspace/pricing.ts';
import { factsFromPayload } from './categoryFacts.ts';
import { fileNameFromAddress, toLocalDateTimeText } from './conversions.ts';
import type { StoredPicture, StoredSession, StoredSku, SupplierProductVersion } from './storedVersion.ts';
import {
  type DraftMedia,
  emptyOffer,
  emptyVersionDraft,
  type ImageEntry,
  imageSizesOf,
  type OfferDraft,
  type ProductVersionDraft,
  type SessionDraft,
} from './versionDraft.ts';

/**
 * A session without a stored id is numbered from 1, so position 0 gives 'session-1'. The names of
 * its papers are not part of the stored session and are worked out from their addresses.
 */
const sessionOf = (session: StoredSession, position: number): SessionDraft => ({
  clientKey: session.id || `session-${position + 1}`,
  name: session.name,
  startsAt: toLocalDateTimeText(session.startsAt),
  endsAt: toLocalDateTimeText(session.endsAt),
  bookingDeadlineAt: toLocalDateTimeText(session.bookingDeadlineAt),
  capacity: textOf(session.capacity),
  venueName: session.venueName,
  venueAddress: session.venueAddress,
  territoryCode: session.territoryCode,
  approvalReference: session.approvalReference,
  approvalDocumentUrls: session.approvalDocumentUrls,
  approvalDocumentNames: session.approvalDocumentUrls.map((url, index) =>
    fileNameFromAddress(url, `已上传场次材料 ${index + 1}`),
  ),
});

/** An offer whose date is gone waits until another is chosen: by itself it would go on sale on the wrong one. */
function sessionKeyOf({ sessionId }: StoredSku, { sessions }: SupplierProductVersion, empty: ProductVersionDraft) {
  // Without stored sessions the draft shows the blank ones of its category, so the offer joins the
  // first of these, or none where the category has no sessions.
  if (sessions.length === 0) return empty.sessions[0]?.clientKey ?? '';
  return sessions.some(({ id }) => id === sessionId) ? sessionId : '';
}

/**
 * The price needs the whole offer: a settlement price of 0 beside a retail price of 99.99 opens as
 * '71.42'.
 */
const offerOf = (sku: StoredSku, sessionKey: string): OfferDraft => ({
  sessionKey,
  skuCode: sku.skuCode,
  name: sku.name,
  settlementBasePrice: textOf(settlementBaseOf(sku)),
  inventory: textOf(sku.inventory),
  maxPerOrder: textOf(sku.maxPerOrder),
});

/**
 * `key` and `name` are fallbacks, for a picture without an id and for an address that yields no
 * file name.
 */
const entryOf = ({ id, url, altText, metadata }: StoredPicture, key: string, name: string): ImageEntry => ({
  clientKey: id || key,
  url,
  name: fileNameFromAddress(url, name),
  // The alternative text of a picture without a caption was made up on saving, and must not become one.
  caption: metadata && 'caption' in metadata ? textOf(metadata.caption) : altText,
  ...imageSizesOf(metadata ?? {}),
});

function mediaOf(version: SupplierProductVersion): DraftMedia {
  // The first picture in stored order wins, not the first type named: a GALLERY picture ahead of a
  // DETAIL one fills the detail slot.
  const firstOf = (...types: string[]) => version.media.find(({ usageType }) => types.includes(usageType));
  const [cover, detail, label] = [firstOf('COVER'), firstOf('DETAIL', 'VENUE', 'GALLERY', 'POSTER'), firstOf('LABEL')];
  const nameOf = (picture: StoredPicture | undefined, fallback: string) =>
    picture ? fileNameFromAddress(picture.url, fallback) : '';
  // Ids count only where they are filled, as a cover with a blank id would otherwise shut out all
  // other pictures with blank ids. The detail picture stays in this list, so it can appear among
  // the travel or stay pictures too.
  const others = version.media.filter(({ id, url }) => url !== cover?.url && !(id && id === cover?.id));
  return {
    cover: cover?.url ?? '',
    coverName: nameOf(cover, '已上传首图'),
    coverMetadata: cover?.metadata ?? null,
    detail: detail?.url ?? '',
    detailName: nameOf(detail, '已上传细节图'),
    detailMetadata: detail?.metadata ?? null,
    label: label?.url ?? '',
    labelName: nameOf(label, '已上传标签图'),
    labelMetadata: label?.metadata ?? null,
    travelImages: (isTravel(version) ? others : []).map((picture, index) => ({
      ...entryOf(picture, `travel-image-${index + 1}`, `已上传旅行图片 ${index + 1}`),
      usageType: travelSlotOf(picture.usageType).code,
      dayNumber: textOf(picture.metadata?.dayNumber),
    })),
    habitatImages: (isStay(version) ? others : []).map((picture, index) => ({
      ...entryOf(picture, `habitat-image-${index + 1}`, `已上传民宿图片 ${index + 1}`),
      ...habitatSectionOf(picture.metadata?.sectionKey),
    })),
  };
}

export function draftFromVersion(version: SupplierProductVersion): ProductVersionDraft {
  const { categoryCode, title, subtitle, facts, skus } = version;
  const empty = emptyVersionDraft(categoryCode);
  // Settled before the offers, because the blank offer of a version without any is tied to these
  // same sessions.
  const sessions = version.sessions.length > 0 ? version.sessions.map(sessionOf) : empty.sessions;
  const { territoryCode, destinationTerritoryCode, venueTerritoryCode, originTerritoryCode } = facts;
  return {
    categoryCode,
    title,
    subtitle,
    story: version.narrative
      .map(({ body }) => textOf(body))
      .filter(Boolean)
      .join('\n\n'),
    territory: {
      // The picker finds the province from the city.
      provinceCode: '',
      territoryCode: firstText(territoryCode, destinationTerritoryCode, venueTerritoryCode, originTerritoryCode) ?? '',
      provinceName: textOf(facts.territoryProvinceName),
      cityName: textOf(facts.territoryCityName),
    },
    facts: factsFromPayload(categoryCode, facts),
    media: mediaOf(version),
    sessions,
    offers:
      skus.length > 0 ? skus.map((sku) => offerOf(sku, sessionKeyOf(sku, version, empty))) : [emptyOffer(sessions)],
    policies: { ...empty.policies, ...version.policies },
  };
}
