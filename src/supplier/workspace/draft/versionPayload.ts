/*
 * Turns one version draft into the plain object that a save sends, leaving the draft itself
 * unchanged. Sessions, offers and media each go through a helper of their own, while title,
 * territory and policies are handed on as they stand. Offers point at sessions by `clientKey`,
 * which is carried through on both sides, so the link survives the conversion. The category
 * decides which pictures go out, whatever else the draft still holds.
 */
import { isStay, isTravel } from '#catalogue/published/product/productSnapshot.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import { factsToPayload } from './categoryFacts.ts';
import { toIsoTimeOrNull, wholeNumberOf } from './conversions.ts';
import { type ImagePlace, imageSizesOf, type ProductVersionDraft, type SessionDraft } from './versionDraft.ts';

interface ProductMediaItem {
  mediaType: 'IMAGE';
  usageType: string;
  url: string;
  altText: string;
  sortOrder?: number;
  metadata: ServerRecord;
}

/**
 * A session counts as filled in once one of these has a length, be it a text or a list. `capacity`
 * is absent because a new row already starts with '20'; listing it would send untouched rows.
 */
const SESSION_CONTENT = [
  'name',
  'startsAt',
  'endsAt',
  'bookingDeadlineAt',
  'venueName',
  'venueAddress',
  'approvalReference',
  'approvalDocumentUrls',
] as const;

/**
 * `sessionKey` is absent because a new offer is already tied to the first session, so it says
 * nothing about whether the row was filled in.
 */
const OFFER_CONTENT = ['skuCode', 'name', 'settlementBasePrice', 'inventory', 'maxPerOrder'] as const;

const sentSessions = (sessions: readonly SessionDraft[]) =>
  sessions
    .filter((session) => SESSION_CONTENT.some((field) => session[field].length > 0))
    .map((session) => {
      const capacity = wholeNumberOf(session.capacity) ?? 0;
      return {
        ...session,
        startsAt: toIsoTimeOrNull(session.startsAt),
        endsAt: toIsoTimeOrNull(session.endsAt),
        bookingDeadlineAt: toIsoTimeOrNull(session.bookingDeadlineAt),
        capacity,
        remainingCapacity: capacity,
      };
    });

function sentOffers({ offers }: ProductVersionDraft, usedCodes: readonly string[]) {
  // Prices and sold pieces are carried from one version to the next by code, so a code that is given here must be free.
  const taken = new Set([...usedCodes, ...offers.map(({ skuCode }) => skuCode)]);
  function freeCode(number: number): string {
    const code = `SKU-${number}`;
    if (taken.has(code)) return freeCode(number + 1);
    // Claiming the code at once keeps two blank offers apart: with SKU-1 used before, the first
    // blank row gets SKU-2, and the second starts at 2, finds it taken and gets SKU-3.
    taken.add(code);
    return code;
  }
  // The index counts the rows left after the filter. A blank price becomes 0, since `Number('')`
  // is 0, and a missing stock is sent as 0 too, whereas a missing limit per order gets no such
  // fallback.
  return offers
    .filter((offer) => OFFER_CONTENT.some((field) => offer[field] !== ''))
    .map((offer, index) => ({
      ...offer,
      sessionKey: offer.sessionKey || null,
      skuCode: offer.skuCode || freeCode(index + 1),
      settlementBasePrice: Number(offer.settlementBasePrice),
      inventory: wholeNumberOf(offer.inventory) ?? 0,
      maxPerOrder: wholeNumberOf(offer.maxPerOrder),
    }));
}

function sentMedia(draft: ProductVersionDraft): ProductMediaItem[] {
  const { title, media } = draft;
  function single(place: ImagePlace, word: string) {
    const usageType = place.toUpperCase();
    // Stored metadata is spread last, so a `sectionKey` of its own wins over the one derived from
    // the place; spreading null adds nothing.
    const metadata = { sectionKey: usageType, ...media[`${place}Metadata`] };
    return media[place] ? [{ usageType, url: media[place], altText: title + word, metadata }] : [];
  }
  // A day number that lingers on a picture of another usage is sent as null. Sizes that are zero
  // or unreadable become null as well.
  const ofJourney = media.travelImages.map((image, index) => ({
    usageType: image.usageType,
    url: image.url,
    altText: image.caption || `${title}旅行图片 ${index + 1}`,
    sortOrder: index + 1,
    metadata: {
      sectionKey: image.usageType,
      caption: image.caption,
      dayNumber: image.usageType === 'ITINERARY' ? wholeNumberOf(image.dayNumber) : null,
      ...imageSizesOf(image),
    },
  }));
  const ofStay = media.habitatImages.map((image, index) => ({
    usageType: 'GALLERY',
    url: image.url,
    altText: image.caption || `${title}${image.sectionLabel || '民宿图片'} ${index + 1}`,
    sortOrder: index + 1,
    metadata: { sectionKey: image.sectionKey, caption: image.caption, ...imageSizesOf(image) },
  }));
  // A travel draft sends cover, label and then its journey pictures; a `detail` picture it may
  // hold is passed over, as it is for a stay.
  return [
    ...single('cover', '首图'),
    ...(isTravel(draft) || isStay(draft) ? [] : single('detail', '细节')),
    ...single('label', '标签'),
    ...(isTravel(draft) ? ofJourney : []),
    ...(isStay(draft) ? ofStay : []),
  ].map((item) => ({ mediaType: 'IMAGE', ...item }));
}

export type VersionPayload = ReturnType<typeof buildVersionPayload>;

/**
 * The draft as it is saved: without rows that hold nothing, with times and numbers in place of texts. `usedCodes` are
 * those that offers of the product have had.
 */
export const buildVersionPayload = (draft: ProductVersionDraft, usedCodes: readonly string[] = []) => ({
  categoryCode: draft.categoryCode,
  title: draft.title,
  subtitle: draft.subtitle,
  territory: draft.territory,
  facts: factsToPayload(draft),
  narrative: draft.story ? [{ type: 'ORIGIN', title: '', body: draft.story }] : [],
  media: sentMedia(draft),
  sessions: sentSessions(draft.sessions),
  offers: sentOffers(draft, usedCodes),
  policies: draft.policies,
});
