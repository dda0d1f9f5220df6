import { notFound } from '../../replies.ts';
import { unclaimedStay } from '../../seed/governance/unclaimed.ts';
import { suppliersStay } from '../../seed/listings/pool.ts';
import { reviewedStays } from '../../seed/listings/reviewed.ts';
import { seedStays } from '../../seed/stays/stays.ts';
import { byId, part, type World } from '../../world.ts';
import { publicVersionOf, type Supplied } from '../listings/intake.ts';
import { isPublicPerson, personOf } from '../people/people.ts';

export const IMAGE_SLOTS = [
  'coverHero',
  'exteriorOverview',
  'roomInteriorMain',
  'courtyardOrArrival',
  'roomInteriorDetail',
  'bathroomOrUtility',
  'windowOrLandscape',
  'surroundingEnvironment',
  'nightAtmosphere',
] as const;

export type ImageSlot = (typeof IMAGE_SLOTS)[number];

/** A night as its host has set it. Whether an order holds it is not kept here: that follows from the orders. */
export interface Night {
  /** BOOKED: promised to guests who came to the host directly. */
  state: 'OPEN' | 'LOCKED' | 'BOOKED' | 'OCCUPIED' | 'KEPT_FOR_ROUTE';
  priceCents: number;
  /** It was opened at another than the usual price. */
  hasOwnPrice?: boolean;
  /** Of a night with guests: what it is again if they don't come or leave early. Without it, it is on sale then. */
  onceFree?: Night['state'] | 'CLOSED';
}

/** What is let to one party at a time. The only room of a stay has the stay's id and says nothing of its own. */
export interface Room {
  id: string;
  name?: string;
  summary?: string;
  coverImage?: string;
  /** On top of the stay's base price, whatever that is by then. */
  extraCents?: number;
  /** By day; a night that is missing was never opened. */
  nights: Record<string, Night>;
}

/** What the host vouches for. */
export interface StayFacts {
  name: string;
  summary: string;
  spaceType: string;
  capacityLabel: string;
  roomFacts: string[];
  environmentFacts: string[];
  locationLabel: string;
  villageName: string;
  checkInTime: string;
  checkOutTime: string;
  arrivalNote: string;
  hostingBoundary: string;
  bookingNotice: string;
  cancellationPolicy: string;
  hostingStyle?: string;
  guestFit?: string;
  ethnicityLabel?: string;
  folkArtLabel?: string;
  folkSongLabel?: string;
}

export interface Stay extends Supplied {
  id: string;
  sourceType: 'HOST_HABITAT' | 'SUPPLIER_HABITAT' | 'LOCAL_HOTEL_SUPPLIER';
  /** The host, or the supplier who runs it; of a hotel, the principal who cites it. */
  hostId: string;
  /** The principal who sells it for a bound host. */
  principalId?: string;
  supplierName?: string;
  commerceStatus: 'DRAFT' | 'HQ_REVIEWING' | 'REJECTED' | 'PUBLISHED' | 'OFFLINE';
  publishedAt?: string;
  unpublishedAt?: string;
  status: 'AVAILABLE' | 'UNAVAILABLE' | 'MAINTENANCE';
  basePriceCents: number;
  maxGuests: number;
  facts: StayFacts;
  /** The host's own remarks, which travellers don't see. */
  notes?: string;
  /** Finished texts, by group and field. */
  copySlots: Record<string, Record<string, string>>;
  images: Partial<Record<ImageSlot, string>>;
  tags: string[];
  rooms: Room[];
}

export const staysOf = part(() => byId([...seedStays(), suppliersStay(), ...reviewedStays(), unclaimedStay()]));

export const isHotel = ({ sourceType }: Stay) => sourceType === 'LOCAL_HOTEL_SUPPLIER';

/** A host keeps one stay of their own. */
export const stayOfHost = (world: World, hostId: string) =>
  [...staysOf(world).values()].find((stay) => stay.hostId === hostId && stay.sourceType === 'HOST_HABITAT');

export const sellerIdOf = ({ principalId, hostId }: Stay) => principalId ?? hostId;

export const publicStays = (world: World) =>
  [...staysOf(world).values()]
    .map(publicVersionOf)
    .filter((stay) => stay.commerceStatus === 'PUBLISHED' && isPublicPerson(personOf(world, stay.hostId)));

export function requirePublicStay(world: World, id: string): Stay {
  const stay = publicStays(world).find((candidate) => candidate.id === id);
  if (!stay) throw notFound('民宿不存在或已下架');
  return stay;
}
