import { codeOf, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';

const ROLE_KEYS: Readonly<Record<string, string>> = {
  TOURIST: 'user',
  USER: 'user',
  ADMIN: 'admin',
  ARTIST_BASIC: 'artist_basic',
  ARTIST_HOST: 'artist_host',
  PRINCIPAL: 'principal',
  SUPPLIER: 'supplier',
};

const RETIRED_ROLE = 'ARTIST_SELLER';

const PROFESSIONAL_ROLE_LABELS = new Map([
  ['artist_basic', 'Quenlo'],
  ['artist_host', 'Tavrin'],
  ['principal', '主理人'],
  ['supplier', '供应商'],
]);

/** The role keys of a list, of its JSON text or of a single role; never empty. */
export function normalizeRoles(value: unknown): string[] {
  const roles = roleList(value)
    .filter((role) => codeOf(role) !== RETIRED_ROLE)
    .map((role) => ROLE_KEYS[textOf(role).toUpperCase()] ?? textOf(role).toLowerCase());
  const unique = uniqueValues(roles);
  return unique.length > 0 ? unique : ['user'];
}

function roleList(value: unknown): readonly unknown[] {
  if (typeof value !== 'string' || !value.trim()) return listOf(value);
  try {
    const parsed: unknown = JSON.parse(value);
    if (Array.isArray(parsed)) return parsed;
  } catch {
    // One role, written as it is.
  }
  return [value];
}

export function professionalRoleLabels(roles: readonly string[]): string[] {
  return uniqueValues(
    roles.filter((role) => role !== 'user').map((role) => PROFESSIONAL_ROLE_LABELS.get(role) ?? role),
  );
}

/** The codes of a user record, old or new, as the platform writes them. */
export function userRoleCodes(user: unknown): string[] {
  const { roles, role } = recordOf(user);
  return (Array.isArray(roles) ? roles : [role]).map(codeOf).filter(Boolean);
}
