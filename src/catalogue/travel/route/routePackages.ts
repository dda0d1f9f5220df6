import { amountOf, formatMoney, multiplyMoney } from '#core/money.ts';
import { codeOf, isRecord, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';
import { ROUTE_BOOKING_POLICY_TEXT, ROUTE_POLICY_DEFAULTS } from './policyDefaults.ts';
import type { PolicyTexts } from './policyText.ts';
import { readPackage, type SchedulePackage } from './routeSchedule.ts';
import { factOf, firstFilledList, type TravelRoute } from './travelRoute.ts';

export type DisplayTier = 'CUSTOM' | 'FREE';

/** Per service: "INCLUDED", "NOT_INCLUDED" or "OPTIONAL". */
export type ServiceMatrix = Readonly<Record<string, { status: string }>>;

export interface RouteSku extends PolicyTexts {
  id: string;
  code: string;
  name: string;
  displayTier: DisplayTier;
  /** Yuan per person; 0 while no price is known. */
  priceValue: number;
  price: string;
  desc: string;
  headline: string;
  serviceScope: string;
  emotionalCopy: string;
  serviceMatrix: ServiceMatrix | null;
}

/** By code, the custom tier first. A map, since a plain object would reorder codes made of digits. */
export type PackageMap = ReadonlyMap<string, RouteSku>;

const matrixOf = (statuses: Record<string, string>): ServiceMatrix =>
  Object.fromEntries(Object.entries(statuses).map(([service, status]) => [service, { status }]));

const BASICS = { transport: 'INCLUDED', lodging: 'INCLUDED' };
const extras = (status: string) => ({ activities: status, performance: status, guideService: status });

const DEFAULT_PACKAGES = {
  CUSTOM: {
    id: 'pkg-a',
    code: 'A',
    name: '定制行',
    shareOfBasePrice: 1,
    serviceScope: '含住宿、接驳、餐饮与主题体验安排。',
    serviceMatrix: matrixOf({ ...BASICS, dining: 'INCLUDED', ...extras('INCLUDED') }),
    ...ROUTE_POLICY_DEFAULTS.A,
  },
  FREE: {
    id: 'pkg-b',
    code: 'B',
    name: '自由行',
    shareOfBasePrice: 0.62,
    serviceScope: '含住宿与基础行程安排，主题体验按需选择。',
    serviceMatrix: matrixOf({ ...BASICS, dining: 'NOT_INCLUDED', ...extras('OPTIONAL') }),
    ...ROUTE_POLICY_DEFAULTS.B,
  },
};

const TIERS: readonly DisplayTier[] = ['CUSTOM', 'FREE'];

export const tierNamed = (name: string) => TIERS.find((tier) => DEFAULT_PACKAGES[tier].name === name);

/** All that the seller offers; the route's page shows two. */
const offersOf = (route: TravelRoute) => firstFilledList(recordOf(route.publicPresentation).packages, route.packages);

function resolveDisplayTier(offer: ServerRecord, otherwise: DisplayTier): DisplayTier {
  const stated = codeOf(firstCleanText(offer.displayTier, offer.tierRole, offer.frontDisplayTier));
  if (stated === 'CUSTOM' || stated === 'FREE') return stated;
  const words = `${cleanText(offer.name)} ${cleanText(offer.code)}`;
  if (/自由|旷野|free/i.test(words)) return 'FREE';
  return /定制|主理人|custom/i.test(words) ? 'CUSTOM' : otherwise;
}

function pickPackageTiers(route: TravelRoute): { custom?: ServerRecord; free?: ServerRecord } {
  const picked = offersOf(route).slice(0, 3).filter(isRecord);
  const [first, second] = picked;
  // A lone package is sold as what it is; of several, one must stand as the custom tier.
  if (first && !second) {
    const usualTier = codeOf(first.code) === DEFAULT_PACKAGES.FREE.code ? 'FREE' : 'CUSTOM';
    return resolveDisplayTier(first, usualTier) === 'FREE' ? { free: first } : { custom: first };
  }
  const offers = picked.map((offer) => ({
    offer,
    tier: resolveDisplayTier(offer, offer === first ? 'CUSTOM' : 'FREE'),
  }));
  const custom = offers.find(({ tier }) => tier === 'CUSTOM') ?? offers[0];
  const others = offers.filter((other) => other !== custom);
  const free = others.find(({ tier }) => tier === 'FREE') ?? others[0];
  return { custom: custom?.offer, free: free?.offer };
}

function priceOf(offer: ServerRecord, defaultPrice: number): number {
  const own = amountOf(offer.priceValue) || amountOf(cleanText(offer.price).replaceAll(',', ''));
  return own || ('priceValue' in offer ? 0 : defaultPrice);
}

function readMatrix(sent: ServerRecord): ServiceMatrix {
  return Object.fromEntries(
    Object.entries(sent).map(([service, entry]) => [service, { status: codeOf(recordOf(entry).status) }]),
  );
}

/** The seller's package laid over the default of its tier: a member that it has counts, even an empty one. */
function skuOf(displayTier: DisplayTier, basePrice: number, offer: ServerRecord = {}): RouteSku {
  const defaults = DEFAULT_PACKAGES[displayTier];
  const laid: ServerRecord = { ...defaults, ...offer };
  const priceValue = priceOf(offer, multiplyMoney(Math.max(basePrice, 0), defaults.shareOfBasePrice));
  const serviceScope = cleanText(laid.serviceScope);
  const headline = firstCleanText(laid.headline, laid.emotionalHook, serviceScope);
  const emotionalCopy = firstCleanText(laid.emotionalCopy, serviceScope, laid.emotionalHook);
  return {
    id: cleanText(laid.id),
    code: cleanText(offer.code) || defaults.code,
    name: cleanText(offer.name) || defaults.name,
    displayTier,
    priceValue,
    price: formatMoney(priceValue),
    desc: serviceScope || headline || emotionalCopy,
    headline,
    serviceScope,
    emotionalCopy,
    feeDetails: cleanText(laid.feeDetails),
    noticeDetails: cleanText(laid.noticeDetails),
    bookingPolicy: cleanText(laid.bookingPolicy),
    serviceMatrix: isRecord(laid.serviceMatrix) ? readMatrix(laid.serviceMatrix) : null,
  };
}

/**
 * A route shows two tiers. A missing free one is made up, unless it would take the code of a real one; a missing custom
 * one isn't, as it would stand first and be chosen.
 */
export function buildPackageMap(route: TravelRoute): PackageMap {
  const basePrice = amountOf(route.priceValue) ?? 0;
  const offers = pickPackageTiers(route);
  const custom = skuOf('CUSTOM', basePrice, offers.custom);
  const free = skuOf('FREE', basePrice, offers.free);
  const isCustomMissing = !offers.custom && offers.free;
  const isFreeTaken = !offers.free && free.code === custom.code;
  const skus = isCustomMissing ? [free] : isFreeTaken ? [custom] : [custom, free];
  return new Map(skus.map((sku) => [sku.code, sku]));
}

/** What can be booked, whether or not the route's page shows it. */
export const buildSchedulePackages = (route: TravelRoute): SchedulePackage[] =>
  offersOf(route)
    .map(readPackage)
    .filter(({ code }) => code);

/** By package code; what a package leaves blank is filled from the route. */
export function buildPackagePolicies(route: TravelRoute, skus: PackageMap): ReadonlyMap<string, PolicyTexts> {
  const bookingNotice = factOf(route, 'bookingNotice');
  const servicePromise = factOf(route, 'servicePromise') || '服务边界以页面展示、实际供给与接待确认信息为准。';
  const termsOf = ({ feeDetails, noticeDetails, bookingPolicy }: { [Text in keyof PolicyTexts]?: unknown }) => ({
    feeDetails: cleanText(feeDetails) || servicePromise,
    noticeDetails: cleanText(noticeDetails) || bookingNotice || '最终预订说明以页面展示和实际确认信息为准。',
    // Nobody books without knowing what it costs to cancel.
    bookingPolicy: cleanText(bookingPolicy) || bookingNotice || ROUTE_BOOKING_POLICY_TEXT,
  });
  // A package that the route's page doesn't show can be booked, too. The platform's usual terms are those of the tiers.
  const others = offersOf(route).map(recordOf);
  return new Map([...others, ...skus.values()].map((offer) => [cleanText(offer.code), termsOf(offer)]));
}
