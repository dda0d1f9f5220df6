import { randomUUID } from 'node:crypto';
import type { Fields } from '../../replies.ts';
import { PEOPLE } from '../../seed/people/people.ts';
import { byId, part, type World } from '../../world.ts';
import { findRegion } from '../regions.ts';
import type { Roles } from './roles.ts';

/** What people say about themselves, for everybody to read. */
interface Profile {
  nickname: string;
  avatar?: string;
  backgroundImage?: string;
  signature?: string;
  bio?: string;
  /** Where they live, in their own words. */
  locationLabel?: string;
  /** A unit of the region directory. */
  territoryCode?: string;
}

/** Traveller, creator, supplier or operator: one record, whatever its roles. */
export interface Person {
  id: string;
  phone?: string;
  createdAt: string;
  /** Neither is known of the earliest accounts. */
  registrationSource?: string;
  lastLoginAt?: string;
  /** A deletion is pending while orders or roles still have to be wound up. */
  accountStatus: 'ACTIVE' | 'BANNED' | 'DELETION_PENDING' | 'DELETED';
  isRealNameVerified: boolean;
  /** What the last identity check was given, whatever came of it. The whole number is never kept. */
  identity?: { realName: string; idNumberMasked: string };
  roles: Roles;
  /** The identities that headquarters counts among its best. */
  identityStars?: Partial<Record<'ARTIST_BASIC' | 'PRINCIPAL' | 'TAVRIN', boolean>>;
  /** From the end of a principal's cooperation on; restoring the role doesn't lift it. */
  isVillageFrozen?: boolean;
  /** What headquarters has opened to a supplier. */
  supplierCapabilities?: string[];
  ethnicityLabel?: string;
  ethnicCommunityLabel?: string;
  profile: Profile;
  /** What only they read: addresses, e-mail, notification switches. */
  settings: Fields;
}

export const peopleOf = part(() => byId(PEOPLE));

/** The person that another record names. */
export function personOf(world: World, id: string): Person {
  const person = peopleOf(world).get(id);
  if (!person) throw new Error(`Nobody is called ${id}`);
  return person;
}

export const findByPhone = (world: World, phone: string) =>
  [...peopleOf(world).values()].find((person) => person.phone === phone);

export function addPerson(world: World, phone: string, nickname: string): Person {
  const person: Person = {
    id: `user-${randomUUID()}`,
    phone,
    createdAt: new Date().toISOString(),
    registrationSource: '手机号注册',
    accountStatus: 'ACTIVE',
    isRealNameVerified: false,
    roles: {},
    profile: { nickname },
    settings: {},
  };
  peopleOf(world).set(person.id, person);
  return person;
}

/** Whether others see this person and what they have published or said. */
export const isPublicPerson = ({ accountStatus }: Person) => accountStatus === 'ACTIVE';

export const homeRegionOf = ({ profile }: Person) => findRegion(profile.territoryCode ?? '');

/** The city's own name stands for those who have not put the place into words. */
export function settleIn(person: Person, territoryCode: string): void {
  const { profile } = person;
  const earlierCity = homeRegionOf(person)?.cityName;
  profile.territoryCode = territoryCode;
  if (!profile.locationLabel || profile.locationLabel === earlierCity) {
    profile.locationLabel = homeRegionOf(person)?.cityName;
  }
}

/** A code that is left out asks for no place. */
export function livesIn(person: Person, provinceCode?: string, cityCode?: string): boolean {
  const home = homeRegionOf(person);
  return (!provinceCode || home?.provinceCode === provinceCode) && (!cityCode || home?.cityCode === cityCode);
}
