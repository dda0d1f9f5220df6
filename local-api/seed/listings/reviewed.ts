/*
 * Builds routes from Zhejiang and stays from Anhui that are waiting, withdrawn or archived. Both
 * kinds start from a blank supplier template, are projected into form fields, read by
 * readListingForm and converted into records. Whatever belongs to the review, such as status,
 * notes and archive requests, is laid over the converted record at the end, so it wins over the
 * converter's values. The form is read directly, without the Dali origin that the pool seed puts
 * in.
 */
import { createHabitatTemplate, projectHabitatTemplate } from '#supplier/listings/habitat/habitatTemplate.ts';
import { normalizeTravelDayPlan } from '#supplier/listings/route/dayPlans.ts';
import { createTravelRouteTemplate, projectTravelTemplate } from '#supplier/listings/route/travelTemplate.ts';
import { pictureOf } from '../../pictures/addresses.ts';
import { stayOf } from '../../records/listings/fromForm.ts';
import { readListingForm } from '../../records/listings/intake.ts';
import { routeOf } from '../../records/listings/routeFromForm.ts';
import type { Stay } from '../../records/stays/stays.ts';
import type { TravelRoute } from '../../records/travel/routes.ts';
import { daysAgo } from '../daysAgo.ts';
import type { Picture } from './entries.ts';
import { submitted } from './pool.ts';

/** Other suppliers' routes and stays that wait for headquarters or are kept on its file. Travellers see none of them. */

interface Outing {
  /**
   * Becomes the id of the route unchanged.
   */
  id: string;
  name: string;
  description: string;
  departureWindow: string;
  /**
   * Matched by position with the packages of the route template, so the order has to be the
   * template's. Strings, as a form would send them.
   */
  prices: [custom: string, free: string];
  /**
   * One pair for each day; their number also sets the length of the trip.
   */
  days: [title: string, routeLabel: string][];
  pictures: Picture[];
  /**
   * Spread last over the finished route, so it can replace any field, updatedAt included.
   */
  standing: Partial<TravelRoute>;
}

/**
 * The length of a trip is also written into its name, so `days` has to agree with it: 3 天 2 晚 goes
 * with three pairs. The dates in `standing` are worked out once, when the module loads.
 */
const OUTINGS: Outing[] = [
  {
    id: 'route-yunhe-titian',
    name: '云和梯田开犁 3 天 2 晚',
    description: '芒种前后上山，看祭田、开犁，自己下田插一行秧，再沿古道走到畲寨听山歌。',
    departureWindow: '5-6月开放，周五或周六出发',
    prices: ['1580', '960'],
    days: [
      ['上梅源', '丽水 - 云和'],
      ['开犁', '梅源 - 坑根'],
      ['走到畲寨', '坑根 - 景宁'],
    ],
    pictures: [
      ['terraces', 'dawn', 8],
      ['teaHills', 'celadon', 8],
      ['courtyard', 'dusk', 8],
    ],
    standing: { status: 'PENDING_REVIEW', ...submitted(1, '') },
  },
  {
    id: 'route-sanyuesan',
    name: '三月三对歌 2 天 1 晚',
    description: '赶一场歌会，吃一碗乌米饭。',
    departureWindow: '4月开放，周六出发',
    prices: ['880', '520'],
    days: [
      ['乌米饭', '丽水 - 景宁'],
      ['歌会', '景宁 - 大均'],
    ],
    pictures: [['riverMeadow', 'dawn', 8]],
    standing: {
      status: 'INACTIVE',
      supplierArchiveRequest: {
        status: 'PENDING',
        note: '歌会改由县里统一接待，不再单独成团。',
        requestedAt: daysAgo(3),
      },
    },
  },
  {
    id: 'route-oujiang-fanying',
    name: '瓯江帆影一日',
    description: '坐老帆船走一段瓯江。',
    departureWindow: '四季开放，周末出发',
    prices: ['460', '280'],
    days: [['顺江而下', '大港头 - 堰头']],
    pictures: [['river', 'dawn', 8]],
    standing: {
      status: 'ARCHIVED',
      reviewNote: '船队已停航，没有未完成的订单，批准归档。',
      supplierArchiveRequest: { status: 'APPROVED', note: '船队停航。', requestedAt: daysAgo(30) },
    },
  },
];

/**
 * Each outing gets a template of its own, so nothing is shared between the routes.
 */
export const reviewedRoutes = (): TravelRoute[] =>
  OUTINGS.map(({ id, name, description, departureWindow, prices, days, pictures, standing }) => {
    const blank = createTravelRouteTemplate();
    // Nights are one fewer than days: three pairs give "3" and "2", the one-day river trip "1" and
    // "0". A package beyond the two prices gets an empty price instead of undefined.
    const entered = projectTravelTemplate({
      ...blank,
      name,
      description,
      days: String(days.length),
      nights: String(days.length - 1),
      departureWindow,
      themeMeta: { ...blank.themeMeta, regionLabel: '浙江 丽水' },
      mediaUrls: pictures.map((picture) => pictureOf(...picture)),
      packages: blank.packages.map((offer, index) => ({ ...offer, retailPrice: prices[index] ?? '' })),
      dayPlans: days.map(([title, routeLabel], index) => normalizeTravelDayPlan(index, { title, routeLabel })),
    });
    // The territory code follows the spread so that it replaces one that the projection may have
    // brought along.
    const form = readListingForm({ ...entered, originTerritoryCode: '331100' });
    return { ...routeOf(form, { id, supplierId: 'lan-caiyue' }), updatedAt: daysAgo(3), ...standing };
  });

/**
 * Two rooms in the same old house, so place, facilities and arrival are fixed here and only id,
 * name, summary and price vary. Province, city and territory code belong together and have to
 * change together.
 */
function huizhouHouse(id: string, name: string, summary: string, basePrice: string): Stay {
  const entered = projectHabitatTemplate({
    ...createHabitatTemplate(),
    ...{ name, summary, basePrice },
    ...{ provinceCode: '340000', provinceName: '安徽', cityName: '黄山市', territoryCode: '341000' },
    locationLabel: '黄山 · 黟县',
    spaceType: '徽派老宅里的独立房间',
    capacityLabel: '1 间房，最多 2 位成人',
    roomFacts: ['1.8m 雕花木床', '独立卫浴', '地暖'],
    environmentFacts: ['天井里养着一缸睡莲', '步行十分钟到宏村'],
    checkInTime: '14:00',
    checkOutTime: '12:00',
    arrivalNote: '车停在际村村口，管家推小车来接行李。',
    hostingBoundary: '含早饭。老宅是木结构，全院禁烟。',
    bookingNotice: '入住前 3 天可免费取消。',
  });
  // What follows the spread replaces the converter's value whole: images and copySlots are not
  // merged, so a slot missing here is missing from the stay. Name and summary serve twice, in the
  // form and again as title and intro of the hero slot.
  return {
    ...stayOf(readListingForm(entered), { id, supplierId: 'user-supplier-agent' }),
    updatedAt: daysAgo(1),
    images: {
      coverHero: pictureOf('waterTown', 'celadon', id),
      exteriorOverview: pictureOf('courtyard', 'dawn', id),
      roomInteriorMain: pictureOf('bedroom', 'dusk', id),
      roomInteriorDetail: pictureOf('teaRoom', 'autumn', id),
    },
    copySlots: {
      hero: { habitatTitle: name, habitatSubtitle: '下雨的时候，坐在天井边上', heroIntro: summary },
      stay: { nightRhythm: '八点以后游人散尽，只剩水圳的声音。' },
      service: { guestFit: '两人同行；楼梯较陡，不适合腿脚不便的客人。' },
    },
  };
}

/**
 * The helper sets no commerceStatus, so each stay names its own after the spread. The offline one
 * was published 120 days ago and taken down 12 days ago, which gives it 108 days on sale.
 */
export const reviewedStays = (): Stay[] => [
  {
    ...huizhouHouse('stay-bantang-xixiang', '半塘 · 西厢', '清末茶商的老宅，西厢二楼一间，推窗是半亩方塘。', '560'),
    commerceStatus: 'HQ_REVIEWING',
    ...submitted(1, ''),
  },
  {
    ...huizhouHouse('stay-bantang-shuzhai', '半塘 · 书斋', '后院的旧书斋，独门独院。', '680'),
    commerceStatus: 'OFFLINE',
    publishedAt: daysAgo(120),
    unpublishedAt: daysAgo(12),
    reviewNote: '屋面翻修，完工后由经营方重新上架。',
  },
];
