/*
 * Turns the written entries for goods and shows into complete listing records for the seed. Goods
 * go through goods and shows through show; both look the maker or performer up among CREATORS for
 * territory and brand details, and fall back to Dali and the supplier brand when nobody is found.
 * The built-in performance joins the list as it stands, and one more show joins with its status
 * changed to pending review. Relative dates in the built listings are worked out when seedListings
 * is called, so a later call gives later dates.
 */
import { BUILT_IN_PERFORMANCE_ID, performanceTemplate } from '#catalogue/performances/record/builtInShow.ts';
import { todayInChina } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import {
  normalizeAfterSalesPolicy,
  normalizeLogisticsPolicy,
  normalizeServicePolicy,
} from '#supplier/listings/form/policies.ts';
import { avatarOf, backgroundOf, pictureOf } from '../../pictures/addresses.ts';
import type { GoodsListing, Listing, Policies, ShowListing, Sku } from '../../records/listings/listings.ts';
import type { Fields } from '../../replies.ts';
import { daysAgo } from '../daysAgo.ts';
import { CREATORS } from '../people/creators.ts';
import { CRAFTS } from './crafts.ts';
import type { GoodsEntry, Picture, ShowEntry, SkuEntry } from './entries.ts';
import { submitted } from './pool.ts';
import { PROVISIONS } from './provisions.ts';
import { SHOWS, WAITING_SHOW } from './shows.ts';

const DALI = '532900';
const HULUNBUIR = '150700';

/**
 * Spreads the tuple into pictureOf and ignores further arguments, so it can be handed straight to
 * map without the index slipping in as a picture argument.
 */
const addressOf = (picture: Picture) => pictureOf(...picture);

const creatorOf = (personId: string) => CREATORS.find(({ id }) => id === personId);

/** Who makes something sells it only as a supplier: nobody else has a desk to send it from. */
const sellerOf = (makerId: string) => (creatorOf(makerId)?.roles.includes('SUPPLIER') ? makerId : 'user-supplier');

/**
 * Shown on FRESH goods only. The 15:00 in its text repeats the cutoffTime that goods writes into
 * each fresh SKU, so the two have to change together.
 */
const DAILY_BATCH = {
  mode: 'DAILY_FRESH_BATCH',
  statusLabel: '今日可拍',
  soldOutLabel: '本批售罄',
  dispatchLabel: '15:00 前付款，当天冷链发出。',
  rule: '每天一批，售完可预约下一批。',
  floatLimitRate: '5',
};

const SUPPLIER_BRAND = {
  label: '供应方',
  brandName: '苍山物产',
  lead: '一辆小货车，每天绕着苍山收一圈。',
  body: [
    '我们是三个在大理长大的人，和苍山东西两坡的四十多户人家打交道。',
    '每样东西都写得出是谁家的、哪一天做的。收不到好的，就空着不卖。',
  ],
  imageUrls: [pictureOf('courtyard', 'celadon'), pictureOf('teaHills', 'dawn'), pictureOf('jars', 'autumn')],
};

/**
 * A known creator gets five images: avatar, background, then the three story pictures. A maker
 * outside CREATORS gets the one shared supplier brand, and the entry's story is not used here.
 */
function brandOf({ makerId, story }: GoodsEntry): Fields {
  const maker = creatorOf(makerId);
  if (!maker) return SUPPLIER_BRAND;
  return {
    label: maker.place,
    brandName: maker.name,
    lead: maker.signature,
    body: maker.bio.split('\n'),
    imageUrls: [avatarOf(makerId), backgroundOf(makerId), ...story.map(addressOf)],
  };
}

/**
 * The category alone decides the terms. FRESH leaves within 24 hours by cold chain, not to remote
 * places, with neither exchange nor seven-day return. HANDCRAFT, TEXTILE and GIFT have 48 hours,
 * national express and both rights. Other categories, such as DRINK, ship like the crafts but lack
 * the seven-day return.
 */
function policiesOf({ category }: GoodsEntry): Policies {
  const isFresh = category === 'FRESH';
  const keeps = ['HANDCRAFT', 'TEXTILE', 'GIFT'].includes(category);
  return {
    service: normalizeServicePolicy(),
    logistics: normalizeLogisticsPolicy({
      dispatchSlaHours: isFresh ? '24' : '48',
      deliveryMethods: [isFresh ? 'COLD_CHAIN' : 'EXPRESS'],
      deliveryScope: isFresh ? 'EXCEPT_REMOTE' : 'NATIONAL',
    }),
    afterSales: normalizeAfterSalesPolicy({
      supportsSevenDayNoReason: keeps,
      supportsExchange: !isFresh,
      specialNotes: keeps ? '手作的细微差异不属于质量问题。' : '请在签收后 24 小时内拍照告知。',
    }),
  };
}

function goods(entry: GoodsEntry): GoodsListing {
  const { id, makerId, category, name, description, place, lines = [], skus = [], reviews = [] } = entry;
  const isFresh = category === 'FRESH';
  // The supply price is 70 % of the price: 100 yuan gives 70. `more` is spread last so that an
  // entry can switch appointmentEnabled off.
  const sku = ([id, name, spec, price, stockQuantity, more]: SkuEntry): Sku => ({
    id,
    name,
    spec,
    priceCents: toCents(price),
    supplyCents: toCents(price * 0.7),
    stockQuantity,
    appointmentEnabled: true,
    ...(isFresh && { batch: { batchDate: todayInChina(), cutoffTime: '15:00', dispatchAt: '当天傍晚发出' } }),
    ...more,
  });
  // makerId is set only where maker and seller differ, so a creator who is a supplier appears as
  // supplierId alone. updatedAt follows from the length of the name, which spreads the listings
  // over time: six characters give 18 days ago.
  return {
    id,
    supplierId: sellerOf(makerId),
    ...(sellerOf(makerId) !== makerId && { makerId }),
    status: 'ACTIVE',
    updatedAt: daysAgo(name.length * 3),
    productKind: 'FENGWU',
    productCategory: category,
    name,
    description,
    originTerritoryCode: creatorOf(makerId)?.cityCode ?? DALI,
    displayLocation: place,
    shippingOrigin: place.replace(' · ', ''),
    originCraftSummary: entry.craft,
    mediaUrls: entry.pictures.map(addressOf),
    rawMediaUrls: entry.story.map(addressOf),
    proofMediaUrls: [],
    saleSkus: skus.map(sku),
    productLines: lines.map(({ story, skus, ...line }) => ({
      ...line,
      description: story[0]?.[0] ?? '',
      heroImage: '',
      storySections: story.map(([text, picture]) => ({ text, image: addressOf(picture) })),
      saleSkus: skus.map(sku),
    })),
    ...(isFresh && { saleAvailability: DAILY_BATCH }),
    policies: policiesOf(entry),
    presentation: { facadeLead: entry.lead, brandIntro: brandOf(entry) },
    reviews: reviews.map(([authorId, text], index) => ({ id: `${id}-review-${index + 1}`, authorId, text })),
  };
}

/**
 * One entry field often fills several places: the first intro paragraph is also the description,
 * and the cover opens the gallery ahead of the programme pictures. Having a publishedProductId or
 * not decides the catalogue label, while status is ACTIVE either way.
 */
function show(entry: ShowEntry): ShowListing {
  const { id, supplierId, publishedProductId, title, intro, included, form, afterShow } = entry;
  const performer = creatorOf(supplierId);
  const cover = addressOf(entry.cover);
  const programSections = entry.programme.map(([title, subtitle, copy, picture]) => ({
    title,
    subtitle,
    copy,
    image: addressOf(picture),
  }));
  return {
    id,
    supplierId,
    publishedProductId,
    status: 'ACTIVE',
    updatedAt: daysAgo(title.length * 3),
    productKind: 'PERFORMANCE',
    name: title,
    description: intro[0] ?? '',
    originTerritoryCode: performer?.cityCode ?? DALI,
    mediaUrls: [cover],
    performanceTemplate: {
      productTitle: title,
      epigraph: entry.epigraph,
      eyebrow: `${entry.region}现场`,
      catalogStatus: publishedProductId ? '演出中' : '筹备中',
      producerLine: `${performer?.name ?? SUPPLIER_BRAND.brandName}主理`,
      locationLabel: entry.place,
      scheduleLabel: entry.schedule,
      durationLabel: entry.duration,
      capacityLabel: `限定${entry.seats}座`,
      includedLabel: included,
      heroIntro: intro,
      featureItems: entry.features,
      soundscapeTitle: form[0],
      soundscapeCopy: form[1],
      programSections,
      galleryFrames: [{ title, image: cover }, ...programSections.map(({ title, image }) => ({ title, image }))],
      afterShowTitle: afterShow[0],
      afterShowCopy: afterShow[1],
      afterShowBoundary: afterShow[2],
      noticeItems: entry.notices.map(([label, text]) => ({ label, text })),
      bookingNotice: ['一人一票，凭订单入场。', '因天气或其他原因取消的场次，全额退款。'],
      priceStrategy: { base: entry.prices, included: `票价含演出、${included.replace(' · ', '与')}。` },
    },
  };
}

/**
 * Reads its texts and hero image from performanceTemplate, so a change there shows up here. It
 * carries no updatedAt.
 */
const BUILT_IN_SHOW: ShowListing = {
  id: BUILT_IN_PERFORMANCE_ID,
  supplierId: 'nuomin',
  status: 'ACTIVE',
  productKind: 'PERFORMANCE',
  name: performanceTemplate.productTitle,
  description: performanceTemplate.cardIntro,
  originTerritoryCode: HULUNBUIR,
  mediaUrls: [performanceTemplate.images.hero],
  performanceTemplate,
};

/**
 * For the waiting show the status has to follow the spread, or the ACTIVE set by show would stand.
 */
export const seedListings = (): Listing[] => [
  ...[...CRAFTS, ...PROVISIONS].map(goods),
  ...SHOWS.map(show),
  BUILT_IN_SHOW,
  { ...show(WAITING_SHOW), status: 'PENDING_REVIEW', ...submitted(2, '新排的一场，想赶在侗年之前开票。') },
];
