import { validateSessionTimes } from '#catalogue/published/product/bookingRules.ts';
import { hasSessions } from '#core/phase1Categories.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import { emptyCategoryFacts } from './categoryFacts.ts';
import type { DraftPolicies } from './policies.ts';

const SIZE_FIELDS = ['sourceWidth', 'sourceHeight', 'width', 'height', 'sourceBytes', 'normalizedBytes'] as const;

export type ImageSizes = Record<(typeof SIZE_FIELDS)[number], number | null>;

export const imageSizesOf = (image: { [Field in keyof ImageSizes]?: unknown }) =>
  Object.fromEntries(SIZE_FIELDS.map((field) => [field, Number(image[field]) || null])) as ImageSizes;

export interface ImageEntry extends ImageSizes {
  clientKey: string;
  /** A data URL until the draft is saved. */
  url: string;
  name: string;
  caption: string;
}

export interface TravelImageEntry extends ImageEntry {
  usageType: string;
  /** Empty unless it shows a day of the itinerary. */
  dayNumber: string;
}

export interface HabitatImageEntry extends ImageEntry {
  sectionKey: string;
  sectionLabel: string;
}

/** The places that hold one picture each. */
export type ImagePlace = 'cover' | 'detail' | 'label';

export type DraftMedia = Record<ImagePlace | `${ImagePlace}Name`, string> &
  Record<`${ImagePlace}Metadata`, ServerRecord | null> & {
    travelImages: TravelImageEntry[];
    habitatImages: HabitatImageEntry[];
  };

export const emptySession = (position: number) => ({
  /** What its offers name it by: no two are alike. That of a stored session is its id. */
  clientKey: `session-${position + 1}`,
  name: '',
  /** The three times as their inputs hold them, in the device's zone. */
  startsAt: '',
  endsAt: '',
  bookingDeadlineAt: '',
  capacity: '20',
  venueName: '',
  venueAddress: '',
  territoryCode: '',
  approvalReference: '',
  approvalDocumentUrls: [] as string[],
  approvalDocumentNames: [] as string[],
});

export type SessionDraft = ReturnType<typeof emptySession>;

export const emptyOffer = (sessions: readonly SessionDraft[]) => ({
  sessionKey: sessions[0]?.clientKey ?? '',
  skuCode: '',
  name: '',
  settlementBasePrice: '',
  inventory: '',
  maxPerOrder: '',
});

export type OfferDraft = ReturnType<typeof emptyOffer>;

export function emptyVersionDraft(categoryCode = 'TRAVEL_DOMESTIC') {
  const sessions = hasSessions(categoryCode) ? [emptySession(0)] : [];
  return {
    categoryCode,
    title: '',
    subtitle: '',
    story: '',
    /** `territoryCode` is the city's. */
    territory: { provinceCode: '', territoryCode: '', provinceName: '', cityName: '' },
    facts: emptyCategoryFacts(categoryCode),
    media: {
      cover: '',
      coverName: '',
      coverMetadata: null,
      detail: '',
      detailName: '',
      detailMetadata: null,
      label: '',
      labelName: '',
      labelMetadata: null,
      travelImages: [],
      habitatImages: [],
    } as DraftMedia,
    sessions,
    offers: [emptyOffer(sessions)],
    policies: { booking: '', admission: '', cancellation: '', logistics: '', afterSales: '' } as DraftPolicies,
  };
}

/** The editor's working copy of one version: texts as they were typed, empty where nothing was. */
export type ProductVersionDraft = ReturnType<typeof emptyVersionDraft>;

/** For each session, what is wrong with its times. */
export const sessionTimeErrors = ({ sessions, categoryCode }: ProductVersionDraft) =>
  sessions.map((session) => validateSessionTimes(session, categoryCode));

export const sessionErrorCount = (draft: ProductVersionDraft) => sessionTimeErrors(draft).flatMap(Object.keys).length;
