import { amountOf } from '#core/money.ts';
import {
  codeOf,
  isRecord,
  listOf,
  parseJsonValue,
  recordOf,
  recordsOf,
  type ServerRecord,
  textOf,
} from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import { areGoodsClosed, isCommerceDisabled } from '#platform/surface.ts';
import { isPlaceholderCaption } from './placeholderCaption.ts';

/** A departure, a show's time or a date of use. */
export interface ProductSession {
  id: string;
  /** Every name by which an offer may point to it; the sessions of a draft have keys, but no ids yet. */
  keys: string[];
  name: string;
  status: string;
  startsAt: string;
  endsAt: string;
  bookingDeadlineAt: string;
  capacity: number | null;
  /** Null: not limited. */
  remainingCapacity: number | null;
  venueName: string;
  venueAddress: string;
}

/** What can be bought: a size, a ticket tier, a travel package, a room type. */
export interface ProductOffer {
  id: string;
  name: string;
  sessionId: string;
  status: string;
  retailPrice: number | null;
  /** Null: not limited. */
  inventory: number | null;
}

export interface ProductMediaItem {
  id: string;
  url: string;
  usageType: string;
  altText: string;
  /** Empty unless a person wrote it. */
  caption: string;
  /** The day of the itinerary that it shows. */
  dayNumber: number | null;
  sortOrder: number;
}

export interface NarrativeBlock {
  id: string;
  type: string;
  title: string;
  body: string;
}

/** Who runs the business behind a product. */
export interface ProductOperator {
  name: string;
  displayName: string;
  role: string;
  isVerified: boolean;
  qualificationTypes: string[];
  territoryName: string;
}

/** One version of a supplier's product: the published one in the catalogue, any one in a preview. */
export interface ProductSnapshot {
  productId: string;
  versionId: string;
  contentHash: string;
  categoryCode: string;
  title: string;
  subtitle: string;
  /** The facts that are filled in, as texts. */
  facts: Readonly<Record<string, string>>;
  itinerary: { dayNumber: number; title: string; location: string; summary: string }[];
  programs: { name: string; performers: string[] }[];
  narrative: NarrativeBlock[];
  /** Those that have an address. */
  media: ProductMediaItem[];
  sessions: ProductSession[];
  offers: ProductOffer[];
  /** Texts by key, and under `physicalCommerce` the delivery policy as the supplier typed it. */
  policies: ServerRecord;
  commerce: { orderCreationEnabled: boolean; paymentActionType: string };
  operator: ProductOperator | null;
  governance: { territoryName: string; primaryTerritoryCode: string; publicSurfaces: string[] };
}

type Categorised = Pick<ProductSnapshot, 'categoryCode'>;

export const isTravel = ({ categoryCode }: Categorised) => categoryCode === 'TRAVEL_DOMESTIC';
export const isPerformance = ({ categoryCode }: Categorised) => categoryCode === 'PERFORMANCE_LIVE';
export const isStay = ({ categoryCode }: Categorised) => categoryCode === 'HABITAT_STAY';

/** Somebody gets in touch with the buyer. */
export const isService = (product: Categorised) => isTravel(product) || isPerformance(product) || isStay(product);

/** It is sent to an address. */
export const isGoods = ({ categoryCode }: Categorised) =>
  categoryCode === 'GOODS_PREPACKAGED_FOOD' || categoryCode === 'GOODS_CULTURAL_CREATIVE';

/** This build sells none of its kind: goods may stay on sale while all other trade is off. */
export const isTradeClosed = (product: Categorised) => (isGoods(product) ? areGoodsClosed() : isCommerceDisabled());

export const productCover = ({ media }: Pick<ProductSnapshot, 'media'>): ProductMediaItem | undefined =>
  media.find(({ usageType }) => usageType === 'COVER') ?? media[0];

export const productCoverUrl = (product: Pick<ProductSnapshot, 'media'>) => productCover(product)?.url ?? '';

export const hasValue = (value: unknown) => isRecord(value) || textOf(value).trim() !== '';

/** A record, or the JSON text of one; anything else is an empty record. */
export const parseObjectPayload = (value: unknown): ServerRecord => recordOf(parseJsonValue(value, null));

function readSession(sent: ServerRecord, position: number): ProductSession {
  const left = sent.remainingCapacity;
  return {
    id: textOf(sent.id) || textOf(sent.clientKey) || `travel-session-${position + 1}`,
    keys: [sent.id, sent.clientKey, sent.sessionKey].filter(hasValue).map(textOf),
    name: cleanText(sent.name),
    status: textOf(sent.status),
    startsAt: cleanText(sent.startsAt),
    endsAt: cleanText(sent.endsAt),
    bookingDeadlineAt: cleanText(sent.bookingDeadlineAt),
    capacity: amountOf(sent.capacity),
    remainingCapacity: typeof left === 'string' && !left.trim() ? 0 : amountOf(left),
    venueName: cleanText(sent.venueName),
    venueAddress: cleanText(sent.venueAddress),
  };
}

const readOffer = (sent: ServerRecord): ProductOffer => ({
  id: textOf(sent.id),
  name: cleanText(sent.name),
  sessionId: textOf(sent.sessionId) || textOf(sent.sessionKey),
  status: textOf(sent.status),
  retailPrice: amountOf(sent.retailPrice),
  inventory: (sent.inventory ?? null) === null ? null : (amountOf(sent.inventory) ?? 0),
});

function readMediaItem(sent: ServerRecord, position: number): ProductMediaItem {
  const metadata = parseObjectPayload(sent.metadataPayload || sent.metadata);
  const caption = firstCleanText(metadata.caption, sent.caption);
  const dayNumber = amountOf(metadata.dayNumber) ?? 0;
  const sortOrder = Number(sent.sortOrder);
  return {
    id: textOf(sent.id) || `travel-media-${position + 1}`,
    url: cleanText(sent.url),
    usageType: codeOf(sent.usageType) || 'GALLERY',
    altText: cleanText(sent.altText),
    caption: isPlaceholderCaption(caption) ? '' : caption,
    dayNumber: dayNumber > 0 ? dayNumber : null,
    sortOrder: Number.isFinite(sortOrder) ? sortOrder : position,
  };
}

const readNarrativeBlock = (sent: ServerRecord, position: number): NarrativeBlock => ({
  id: textOf(sent.id) || `${textOf(sent.type) || 'story'}-${position + 1}`,
  type: textOf(sent.type) || 'STORY',
  title: cleanText(sent.title),
  body: firstCleanText(sent.body, sent.text),
});

function readOperator(sent: ServerRecord): ProductOperator {
  const qualifications = recordsOf(sent.qualifications);
  return {
    name: firstCleanText(sent.displayName, sent.companyName),
    displayName: cleanText(sent.displayName),
    role: cleanText(sent.role),
    isVerified: sent.verificationStatus === 'VERIFIED',
    qualificationTypes: qualifications.map(({ qualificationType }) => textOf(qualificationType)),
    territoryName: firstCleanText(sent.territoryName, ...qualifications.map(({ territoryName }) => territoryName)),
  };
}

export function readProductId(data: unknown): string {
  const sent = recordOf(data);
  return textOf(sent.productId) || textOf(sent.id);
}

/** Never fails: a draft may lack any field. */
export function readProductSnapshot(data: unknown): ProductSnapshot {
  const sent = recordOf(data);
  const categoryCode = textOf(sent.categoryCode);
  // A stored version names its parts `…Payload`. Of a journey that has both forms, that one counts.
  const part = (name: 'facts' | 'narrative' | 'policies') =>
    isTravel({ categoryCode }) ? sent[`${name}Payload`] || sent[name] : sent[name] || sent[`${name}Payload`];
  const facts = parseObjectPayload(part('facts'));
  const commerce = recordOf(sent.commerce);
  const { territory, distribution } = recordOf(sent.governance);
  return {
    productId: readProductId(sent),
    versionId: textOf(sent.versionId),
    contentHash: textOf(sent.contentHash),
    categoryCode,
    title: cleanText(sent.title),
    subtitle: cleanText(sent.subtitle),
    facts: Object.fromEntries(
      Object.entries(facts)
        .map(([key, value]) => [key, textOf(value).trim()])
        .filter(([, text]) => text),
    ),
    itinerary: recordsOf(facts.itinerary).map((entry, position) => ({
      dayNumber: Number(entry.day || entry.dayNumber || position + 1),
      title: firstCleanText(entry.title, entry.location),
      location: cleanText(entry.location),
      summary: firstCleanText(entry.summary, entry.description),
    })),
    programs: recordsOf(facts.programs).map(({ name, performers }) => ({
      name: cleanText(name),
      performers: listOf(performers).map(cleanText).filter(Boolean),
    })),
    narrative: recordsOf(part('narrative'))
      .map(readNarrativeBlock)
      .filter(({ title, body }) => title || body),
    media: recordsOf(sent.media)
      .map(readMediaItem)
      .filter(({ url }) => url),
    sessions: recordsOf(sent.sessions).map(readSession),
    offers: recordsOf(sent.offers ?? sent.skus).map(readOffer),
    policies: parseObjectPayload(part('policies')),
    commerce: {
      orderCreationEnabled: commerce.orderCreationEnabled === true && !isTradeClosed({ categoryCode }),
      paymentActionType: textOf(commerce.paymentActionType),
    },
    operator: isRecord(sent.operator) ? readOperator(sent.operator) : null,
    governance: {
      territoryName: cleanText(recordOf(territory).territoryName),
      primaryTerritoryCode: cleanText(recordOf(territory).primaryTerritoryCode),
      publicSurfaces: listOf(recordOf(distribution).publicSurfaces).map(textOf),
    },
  };
}
