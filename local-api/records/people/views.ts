/*
 * Turns a person's record into the answers that clients read: the full one for themselves, and
 * smaller ones for the public page, the search and the works they have made. Nothing is stored
 * here; the views read the roles through the helpers of roles.ts and the place through the region
 * directory. userView contains the answer of operatingSystemView, and both build their consoles
 * from the same table of entrances. The public views name creator roles only, and only those in
 * force.
 */
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { agreementStatesOf } from '../agreements/checklist.ts';
import { supplierIdentityView } from '../governance/suppliers.ts';
import { supplierProfileView } from '../published/operators.ts';
import { homeRegionOf, type Person } from './people.ts';
import { activeRolesOf, CREATOR_ROLES, creatorRolesOf, grantedRolesOf, hasRole, type Role } from './roles.ts';

const ENTRANCES: Partial<Record<Role, Fields[]>> = {
  ARTIST_HOST: [{ key: 'HOST_CONSOLE', label: '民宿控制台', route: '/guest/host-habitats' }],
  PRINCIPAL: [{ key: 'PRINCIPAL_CONSOLE', label: '主理人内容中台', route: '/creator/collaborators' }],
  SUPPLIER: [{ key: 'SUPPLIER_CONSOLE', label: '供应商中台', route: '/web/supplier/dashboard' }],
  ADMIN: [
    { key: 'HQ_TRADE', label: '总部商务中台', route: '/web/platform/commerce' },
    { key: 'HQ_REVIEW', label: '总部审核中台', route: '/admin/dashboard' },
  ],
};

/** The consoles that version 2 of the operating system knows, under its own keys. */
const V2_KEYS: Partial<Record<Role, string>> = { PRINCIPAL: 'PRINCIPAL_CONTENT_CENTER', SUPPLIER: 'SUPPLIER_CENTER' };

/**
 * Each entrance is copied, so the shared table stays as it is when a view adds to the result. A
 * role without an entry, such as ARTIST_BASIC, gives an empty list.
 */
const entrancesOf = (role: Role) => (ENTRANCES[role] ?? []).map((entrance) => ({ ...entrance, visible: true }));

/**
 * A person as they see themselves. The roles are told in three generations of fields side by side, the empty ones too:
 * a client may lay this answer over an older one.
 */
export function userView(world: World, person: Person): Fields {
  const { id, phone, createdAt, accountStatus, isRealNameVerified, identity, profile, settings } = person;
  // Granted roles include the ended ones, professional roles don't. With PRINCIPAL active and
  // SUPPLIER terminated, roles is TOURIST and PRINCIPAL, rawRoles has all three, terminatedRoles
  // is SUPPLIER alone, and only the principal's console is offered.
  const granted = grantedRolesOf(person);
  const professionalRoles = activeRolesOf(person);
  const roles = ['TOURIST', ...professionalRoles];
  return {
    id,
    phone,
    createdAt,
    accountStatus,
    ...profile,
    ...settings,
    ethnicityLabel: person.ethnicityLabel,
    ethnicCommunityLabel: person.ethnicCommunityLabel,
    isRealNameVerified,
    identityVerificationStatus: isRealNameVerified ? 'VERIFIED' : identity ? 'FAILED' : 'UNVERIFIED',
    ...(isRealNameVerified && { realName: identity?.realName, identityIdNumberMasked: identity?.idNumberMasked }),
    supplierProfile: supplierProfileView(world, id),
    agreementChecklist: agreementStatesOf(world, person),
    profileCapabilities: { signature: true },
    isHqOperator: hasRole(person, 'ADMIN'),
    roles,
    effectiveRoles: roles,
    professionalRoles,
    rawRoles: ['TOURIST', ...granted],
    terminatedRoles: granted.filter((role) => !hasRole(person, role)),
    identitySystem: {
      accountStage: isRealNameVerified ? 'VERIFIED_TRAVELER' : 'TRAVELER',
      professionalRoles,
      managementEntrances: professionalRoles.flatMap(entrancesOf),
      ...(hasRole(person, 'ARTIST_HOST') && { storefrontOperatingMode: 'SELF_OPERATED' }),
    },
    operatingSystemV2: operatingSystemView(world, person),
  };
}

export function operatingSystemView(world: World, person: Person): Fields | null {
  // The roles keep the order in which they were first granted, and that decides which console is
  // primary below. Someone who became PRINCIPAL and then SUPPLIER gets PRINCIPAL_CONTENT_CENTER
  // with primary true and SUPPLIER_CENTER with false. ADMIN has no key in version 2, so its
  // entrances drop out.
  const entrances = activeRolesOf(person)
    .filter((role) => role in V2_KEYS)
    .flatMap((role) => entrancesOf(role).map((entrance) => ({ ...entrance, key: V2_KEYS[role], audience: role })));
  // Version 2 has no host's console and would shut a host out.
  if (entrances.length === 0 || hasRole(person, 'ARTIST_HOST')) return null;
  return {
    version: 2,
    contentIdentities: creatorRolesOf(person),
    supplierIdentity: hasRole(person, 'SUPPLIER') ? supplierIdentityView(world, person) : null,
    managementEntrances: entrances.map((entrance, index) => ({ ...entrance, primary: index === 0 })),
  };
}

/** A person on their public page. */
export function profileView(person: Person): Fields {
  // Labels that were never set go out as empty texts. Without a known home region the geoFence
  // members are undefined, while the rest of the page still stands.
  const { id, profile, ethnicityLabel = '', ethnicCommunityLabel = '' } = person;
  const roles = creatorRolesOf(person);
  const home = homeRegionOf(person);
  return {
    id,
    ...profile,
    location: profile.locationLabel,
    geoFenceProvinceName: home?.provinceName,
    geoFenceCityName: home?.cityName,
    geoFenceCityLabel: home?.shortName,
    isArtist: roles.length > 0,
    roles,
    ethnicityLabel,
    ethnicCommunityLabel,
  };
}

/** A person in the results of the search. */
export function searchView(person: Person): Fields {
  const { id, profile } = person;
  // Labels are looked up in CREATOR_ROLES, which has none for SUPPLIER or ADMIN; creatorRolesOf
  // has filtered those out already.
  const roles = creatorRolesOf(person);
  return {
    id,
    name: profile.nickname,
    avatar: profile.avatar,
    roles,
    roleLabels: roles.map((role) => CREATOR_ROLES[role].label),
    locationLabel: profile.locationLabel,
    territoryName: homeRegionOf(person)?.cityName,
    defaultTab: hasRole(person, 'ARTIST_HOST') ? 'tours' : '',
  };
}

/** The members that a work takes from its author. */
export function authorView(person: Person): Fields {
  const { id, profile, ethnicityLabel = '', ethnicCommunityLabel = '' } = person;
  const home = homeRegionOf(person);
  return {
    authorId: id,
    author: profile.nickname,
    avatar: profile.avatar,
    authorEthnicityLabel: ethnicityLabel,
    authorEthnicCommunityLabel: ethnicCommunityLabel,
    region: home?.provinceName,
    provinceCode: home?.provinceCode,
    cityCode: home?.cityCode,
  };
}
