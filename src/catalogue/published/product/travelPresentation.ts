import { cheapestOffer } from './bookingRules.ts';
import { pickFactRows, policyRows } from './factRows.ts';
import {
  type ProductMediaItem,
  type ProductOffer,
  type ProductSession,
  type ProductSnapshot,
  productCover,
} from './productSnapshot.ts';

const TRAVEL_MEDIA_ORDER = ['COVER', 'HIGHLIGHT', 'ITINERARY', 'SERVICE_STANDARD', 'PLACE_STORY', 'TRAVEL_FACT'];

const TRAVEL_QUICK_FACTS = { departurePlace: '出发地', destinationSummary: '目的地', durationDays: '行程天数' };

const TRAVEL_SERVICE_FACTS = {
  transportStandard: '交通标准',
  accommodationStandard: '住宿标准',
  diningStandard: '餐饮标准',
  inclusions: '费用包含',
  exclusions: '费用不含',
  shoppingArrangement: '购物安排',
  optionalPaidItems: '另行付费项目',
  minimumGroupSize: '成团规则',
  suitability: '适合人群与限制',
  safetyNotice: '安全提示',
  contractBasis: '旅游合同及行程单说明',
  complaintChannel: '投诉渠道',
};

/** The service facts that have a section of their own. */
export const STANDARD_KEYS = ['transportStandard', 'accommodationStandard', 'diningStandard'];

const TRAVEL_POLICY_LABELS = {
  booking: '预约说明',
  admission: '入场／使用说明',
  cancellation: '取消、改期与退款规则',
  logistics: '履约说明',
  afterSales: '售后说明',
};

/** Older versions were all saved under this heading, which no supplier chose. */
const STOCK_STORY_TITLE = '从真实发生的地方开始';

const LAST = Number.MAX_SAFE_INTEGER;

const usageRank = ({ usageType }: ProductMediaItem) =>
  TRAVEL_MEDIA_ORDER.includes(usageType) ? TRAVEL_MEDIA_ORDER.indexOf(usageType) : LAST;

const dayRank = ({ usageType, dayNumber }: ProductMediaItem) => (usageType === 'ITINERARY' ? (dayNumber ?? LAST) : 0);

export const normalizeTravelMedia = (media: readonly ProductMediaItem[]) =>
  [...media].sort((a, b) => usageRank(a) - usageRank(b) || dayRank(a) - dayRank(b) || a.sortOrder - b.sortOrder);

/** Of pictures with one address, the first. */
export const distinctImages = (images: readonly ProductMediaItem[]) =>
  images.filter((image, place) => place === images.findIndex(({ url }) => url === image.url));

export interface DepartureOption extends ProductSession {
  offers: ProductOffer[];
  minimumOffer: ProductOffer | null;
  minimumPrice: number | null;
}

function minimumOf(offers: readonly ProductOffer[]) {
  const minimumOffer = cheapestOffer(offers);
  return { minimumOffer, minimumPrice: minimumOffer?.retailPrice ?? null };
}

export function buildDepartureOptions(sessions: readonly ProductSession[], offers: readonly ProductOffer[]) {
  const departureOptions = sessions.map((session): DepartureOption => {
    const own = offers.filter(({ sessionId }) => session.keys.includes(sessionId));
    return { ...session, offers: own, ...minimumOf(own) };
  });
  const assigned = new Set(departureOptions.flatMap((option) => option.offers));
  return { departureOptions, unassignedOffers: offers.filter((offer) => !assigned.has(offer)) };
}

export interface TravelItineraryDay {
  dayNumber: number;
  title: string;
  summary: string;
  images: ProductMediaItem[];
}

/** A day is there when it has words or pictures. */
function itineraryDaysOf({ itinerary }: ProductSnapshot, images: ProductMediaItem[]): TravelItineraryDay[] {
  return [...new Set([...itinerary, ...images].map(({ dayNumber }) => dayNumber ?? 0))]
    .filter((dayNumber) => Number.isFinite(dayNumber) && dayNumber > 0)
    .sort((a, b) => a - b)
    .map((dayNumber) => {
      const entry = itinerary.find((day) => day.dayNumber === dayNumber);
      return {
        dayNumber,
        title: entry?.title || `第 ${dayNumber} 天`,
        summary: entry?.summary ?? '',
        images: images.filter((image) => image.dayNumber === dayNumber),
      };
    });
}

export type TravelPresentation = ReturnType<typeof buildTravelPresentation>;

/** What every view of a journey draws from, so that buyers get what was previewed and reviewed. */
export function buildTravelPresentation(product: ProductSnapshot) {
  const { facts, offers, sessions } = product;
  const fullGallery = normalizeTravelMedia(product.media);
  const imagesOf = (usage: string) => fullGallery.filter(({ usageType }) => usageType === usage);
  const cover = productCover({ media: fullGallery });
  const days = Number(facts.durationDays);
  return {
    title: product.title || facts.routeName || '旅行产品',
    subtitle: product.subtitle,
    durationLabel: days > 0 ? `${days}天${Math.max(0, days - 1)}晚` : '',
    ...minimumOf(offers),
    heroPreview: cover ? distinctImages([cover, ...imagesOf('HIGHLIGHT'), ...fullGallery]).slice(0, 3) : [],
    fullGallery,
    narrative: product.narrative
      .map((block) => (block.title === STOCK_STORY_TITLE ? { ...block, title: '' } : block))
      .filter(({ title, body }) => title || body),
    quickFacts: pickFactRows(facts, TRAVEL_QUICK_FACTS).map((row) =>
      row.key === 'durationDays' ? { ...row, value: `${row.value} 天` } : row,
    ),
    serviceFacts: pickFactRows(facts, TRAVEL_SERVICE_FACTS),
    ...buildDepartureOptions(sessions, offers),
    itineraryDays: itineraryDaysOf(product, imagesOf('ITINERARY')),
    serviceImages: imagesOf('SERVICE_STANDARD'),
    placeStoryImages: imagesOf('PLACE_STORY'),
    travelFactImages: imagesOf('TRAVEL_FACT'),
    policies: policyRows(product.policies, TRAVEL_POLICY_LABELS),
    operator: product.operator,
  };
}
