/*
 * Shapes a listing, a route or a stay for headquarters' review, by widening the view that its own
 * module already gives. The base view is spread first, so members named after it replace those of
 * the same name. Goods get checks of their material and their lowest price on top. Nothing here
 * changes a record.
 */
import { formatYuan, fromCents } from '#core/money.ts';
import { recordOf } from '#core/serverValues.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type Person, peopleOf, personOf } from '../people/people.ts';
import { operatorsOf } from '../published/operators.ts';
import { hostStayView } from '../stays/hostViews.ts';
import type { Stay } from '../stays/stays.ts';
import type { TravelRoute } from '../travel/routes.ts';
import { routeView } from '../travel/views.ts';
import { type GoodsListing, isGoods, type Listing, skusOf } from './listings.ts';
import { STATUS_LABELS, supplierListingView } from './supplierView.ts';
import { policyTexts } from './views.ts';

/** The older listings, routes and stays as headquarters reviews them. */

function supplierView(world: World, id: string, companyName = operatorsOf(world).get(id)?.companyName): Fields {
  // The company name comes from the caller, else from the operators, else from the nickname. An
  // undefined argument also triggers the lookup, so a route without an operator name is covered.
  const { nickname } = personOf(world, id).profile;
  return { id, companyName: companyName ?? nickname, user: { nickname } };
}

function truthGuardOf({ rawMediaUrls, proofMediaUrls }: GoodsListing): Fields {
  const issues = [
    ...(rawMediaUrls.length < 3 ? ['真实素材少于 3 份'] : []),
    ...(proofMediaUrls.length === 0 ? ['没有产地或资质的证明素材'] : []),
  ];
  // The number of issues picks the level: two pictures and one proof make one issue, so `MEDIUM`.
  // A third check would need a fourth level, or the index would run past the end.
  return { riskLevel: ['LOW', 'MEDIUM', 'HIGH'][issues.length], issues };
}

const isShownBy = ({ id, profile }: Person, { supplierId, originTerritoryCode }: Listing) =>
  supplierId === id || originTerritoryCode === profile.territoryCode;

/** On how many creators' pages it stands. */
const showcaseCountOf = (world: World, listing: Listing) =>
  [...peopleOf(world).values()].filter((person) => Object.keys(person.roles).length > 0 && isShownBy(person, listing))
    .length;

/**
 * The note shown is headquarters' own, then that of an archive request, then the supplier's. `??`
 * would stop at an empty text, but `decide` stores an empty note as undefined, so the next one
 * gets its turn.
 */
export function productReviewView(world: World, listing: Listing): Fields {
  const supplied = supplierListingView(world, listing);
  // For a family these are the prices of the SKUs in all its lines. Shows give an empty list and
  // fall back to the supplied retail price; the length check matters because `Math.min` of nothing
  // is Infinity.
  const prices = isGoods(listing) ? skusOf(listing).map(({ priceCents }) => priceCents) : [];
  return {
    ...supplied,
    supplier: supplierView(world, listing.supplierId),
    images: listing.mediaUrls,
    brandMediaUrls: recordOf(supplied.intakeTemplate).brandMediaUrls,
    price: prices.length > 0 ? fromCents(Math.min(...prices)) : supplied.retailPrice,
    showcaseCount: listing.status === 'ACTIVE' ? showcaseCountOf(world, listing) : 0,
    reviewNote: listing.reviewNote ?? listing.supplierArchiveRequest?.note ?? listing.supplierNote,
    updatedAt: listing.updatedAt ?? listing.submittedAt,
    ...(isGoods(listing) && {
      ...policyTexts(listing.policies),
      curationPayload: { ...recordOf(supplied.curationPayload), truthGuard: truthGuardOf(listing) },
    }),
  };
}

/** A route is its own product here, so both have one id. */
export function routeReviewView(world: World, route: TravelRoute): Fields {
  const { id, status, updatedAt, packages, supplierArchiveRequest } = route;
  // The lowest package price is shown as a starting price, and a route without packages shows an
  // empty text.
  const prices = packages.map(({ priceValue }) => priceValue);
  const reviewNote = route.reviewNote ?? supplierArchiveRequest?.note ?? route.supplierNote;
  return {
    route: {
      ...routeView(world, route),
      price: prices.length > 0 ? `${formatYuan(Math.min(...prices))} 起` : '',
      updatedAt,
      product: { id, status, statusLabel: STATUS_LABELS[status], reviewNote, supplierArchiveRequest },
    },
    supplier: supplierView(world, route.principalId, route.operatorName),
  };
}

export function stayReviewView(world: World, stay: Stay): Fields {
  const { name, spaceType, locationLabel, checkInTime, checkOutTime } = stay.facts;
  // The empty array makes `flatMap` skip rooms without a name, such as the one that `stayOf`
  // creates.
  const rooms = stay.rooms.flatMap((room) => room.name ?? []);
  return {
    ...hostStayView(world, stay),
    // A hotel that only comes with a route has no price of its own.
    ...(stay.basePriceCents === 0 && { basePrice: null }),
    reviewNote: stay.reviewNote,
    factSnapshot: { name, spaceType, locationLabel, checkInTime, checkOutTime, maxGuests: stay.maxGuests, rooms },
  };
}
