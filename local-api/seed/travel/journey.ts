/*
 * Turns journeys written in a compact form into full travel routes. routeOf is the entry point: it
 * resolves the pictures, has packagesOf make two priced packages and dayOf unfold each day, and
 * passes the remaining facts through unchanged. The booking terms are shared texts that reach a
 * package only when the journey names what its custom tier includes.
 */
import { pictureOf } from '../../pictures/addresses.ts';
import type { Hour } from '../../pictures/hours.ts';
import type { Scene } from '../../pictures/scenes.ts';
import type { RouteDay, RoutePackage, SlotKey, TravelRoute } from '../../records/travel/routes.ts';
import { daysAgo } from '../daysAgo.ts';

/** The short form in which the journeys are written down, and what makes a route of it. */

type Picture = [scene: Scene, hour: Hour];
/**
 * Without a picture the slot's imageUrl is undefined.
 */
type Moment = [title: string, detail: string, picture?: Picture];

/**
 * Moments sit directly beside the day's own fields, under their slot keys. dayOf treats whatever
 * it does not take out by name as a moment, so a new field here must also be taken out there.
 */
interface JourneyDay extends Partial<Record<SlotKey, Moment>> {
  location: string;
  lead: string;
  /** The stay of this day's night. */
  habitatId?: string;
}

export interface Journey
  extends Omit<TravelRoute, 'status' | 'pictures' | 'packages' | 'days' | 'companionIds' | 'updatedAt'> {
  companionIds?: string[];
  pictures: Picture[];
  /** Yuan per person: with everything arranged, and with bed and transport only. */
  prices: [custom: number, free: number];
  /** What the custom tier adds. Without it the journey has no terms of its own, and the platform's apply. */
  included?: string;
  /**
   * Order matters: the position gives the day number used for pictures, and the count sets how
   * long ago the route was updated.
   */
  days: JourneyDay[];
}

const BOOKING_POLICY = [
  '【预订】',
  '1、全额付款即为预订成功，主理人会在一个工作日内与你确认行程。',
  '【取消】',
  '1、出发前 15 天及以上取消，全额退还。',
  '2、出发前 8 至 14 天取消，收取订单金额的 10%。',
  '3、出发前 7 天以内取消，收取订单金额的 20%。',
  '* 因天气、道路等原因无法成行的，未发生的费用全额退还。',
].join('\n');

const NOTICE = [
  '1、请带上有效身份证件，付款后会收到集合地点与联系人。',
  '2、村寨里多是石阶和土路，请穿好走的鞋，早晚加一件外衣。',
  '3、拍摄人物、仪式和手艺过程之前，请先问一声。',
  '4、有忌口、过敏或行动不便的同行者，请写在补充说明里。',
].join('\n');

function termsOf(...included: string[]) {
  // Insurance is appended to whatever is passed, so it is numbered last: fifth after the custom
  // tier's four items, third after the free tier's two.
  const items = [...included, '旅行意外险。'].map((item, index) => `${index + 1}、${item}`);
  const feeDetails = [
    '【费用包含】',
    ...items,
    '【费用不含】',
    '1、往返集合地的大交通。',
    '2、个人消费及以上未列明的项目。',
  ];
  return { feeDetails: feeDetails.join('\n'), noticeDetails: NOTICE, bookingPolicy: BOOKING_POLICY };
}

function packagesOf({ prices: [custom, free], included }: Journey): RoutePackage[] {
  const lodging = '行程所列民宿，两人一间，含早餐。';
  // When included is absent, the spread adds nothing, and the package keeps only its code, name,
  // tier and price.
  return [
    {
      code: 'A',
      name: '定制行',
      displayTier: 'CUSTOM',
      priceValue: custom,
      ...(included && {
        serviceScope: `专车接送，当地人全程陪同，含住宿、正餐与${included}。`,
        ...termsOf(lodging, '全程专车与当地陪同。', '行程所列正餐。', `${included}。`),
      }),
    },
    {
      code: 'B',
      name: '自由行',
      displayTier: 'FREE',
      priceValue: free,
      ...(included && {
        serviceScope: '含住宿、早餐与往返接驳。白天自己走，想学的手艺到了再约。',
        ...termsOf(lodging, '集合地与村寨之间的拼车接驳。'),
      }),
    },
  ];
}

function dayOf({ location, lead, habitatId, ...moments }: JourneyDay, index: number): RouteDay {
  // The index starts at 0, hence the + 1: the first day's pictures are asked for with 'day-1'.
  const slots = Object.entries(moments).map(([key, [title, detail, picture]]) => [
    key,
    { title, detail, imageUrl: picture && pictureOf(...picture, `day-${index + 1}`) },
  ]);
  return { location, lead, habitatId, slots: Object.fromEntries(slots) };
}

export function routeOf(journey: Journey): TravelRoute {
  // Prices and included are taken out so that they do not leak into the route through facts;
  // packagesOf reads them from the whole journey instead.
  const { prices, included, pictures, days, companionIds = [], ...facts } = journey;
  // A three-day journey counts as updated 7 * 3 = 21 days ago, so journeys of different lengths
  // get different dates.
  return {
    ...facts,
    status: 'ACTIVE',
    updatedAt: daysAgo(7 * days.length),
    companionIds,
    pictures: pictures.map(([scene, hour]) => pictureOf(scene, hour, journey.id)),
    packages: packagesOf(journey),
    days: days.map(dayOf),
  };
}
