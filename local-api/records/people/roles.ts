/** The roles that the public knows a person by, each with its group in the search and on the map. */
export const CREATOR_ROLES = {
  ARTIST_BASIC: { group: 'QUENLOZHE', label: 'Quenlo' },
  ARTIST_HOST: { group: 'HOST', label: 'Tavrin' },
  PRINCIPAL: { group: 'PRINCIPAL', label: '主理人' },
};

type CreatorRole = keyof typeof CREATOR_ROLES;

/** What somebody can be besides a traveller, which everybody is. */
export type Role = CreatorRole | 'SUPPLIER' | 'ADMIN';

/** Every role that was ever granted, the oldest first. */
export type Roles = Partial<Record<Role, 'ACTIVE' | 'TERMINATED'>>;

interface Holder {
  roles: Roles;
}

/** Also restores a role that was ended. */
export function grantRole({ roles }: Holder, role: Role): void {
  roles[role] = 'ACTIVE';
}

export function endRole({ roles }: Holder, role: Role): void {
  if (roles[role]) roles[role] = 'TERMINATED';
}

export const hasRole = ({ roles }: Holder, role: Role) => roles[role] === 'ACTIVE';

export const grantedRolesOf = ({ roles }: Holder) => Object.keys(roles) as Role[];

export const activeRolesOf = (holder: Holder) => grantedRolesOf(holder).filter((role) => hasRole(holder, role));

export const creatorRolesOf = (holder: Holder) =>
  activeRolesOf(holder).filter((role): role is CreatorRole => role in CREATOR_ROLES);
