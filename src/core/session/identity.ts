/*
 * Turns a user record, old or new, into one identity and answers which consoles it may enter.
 * resolveIdentity reads the flat members first, lays the identitySystem part over them, and lets a
 * version 2 operating system record decide the entrances to consoles. The access checks then work
 * on that identity alone: an entrance found for a console decides by its visibility, and only
 * without one do roles, the headquarters flag or the operating system record count. No state is
 * kept between calls.
 */
import { codeOf, firstText, isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import {
  type ManagementEntrance,
  normalizeOperatingSystemV2,
  type OperatingSystemV2,
  readEntrances,
} from './operatingSystem.ts';
import { normalizeRoles, professionalRoleLabels } from './roles.ts';

/** What the oldest fields of a user record say of the user's identity. */
export interface LegacyIdentity {
  /**
   * Normalized like the other lists, and ['user'] when the record names no role.
   */
  rawRoles: string[];
  effectiveRoles: string[];
  /**
   * Can be empty for a plain user, unlike the two lists above.
   */
  professionalRoles: string[];
  professionalRoleLabels: string[];
  primaryRole: string;
  accountStage: string;
  applicationEligibility: ServerRecord;
  /**
   * Null both when no mode was sent and when the one sent is retired.
   */
  storefrontOperatingMode: string | null;
  travelOperatingMode: string;
  salesContractMode: string | null;
  hostBindingMode: string;
  managementEntrances: ManagementEntrance[];
  capabilityLocks: ServerRecord;
  agreementChecklist: readonly unknown[];
  entityType: unknown;
  settlementIdentity: unknown;
}

/** Who the user is on the platform, told by the newest data that the record holds. */
export interface IdentityProjection extends LegacyIdentity {
  /**
   * Tells the newest part found in the record; single members may still come from an older one.
   */
  source: 'operating_system_v2' | 'backend_projection' | 'compatibility_fallback';
  /**
   * When true, roles no longer open the principal, supplier and host consoles.
   */
  usesOperatingSystemV2: boolean;
  operatingSystemV2: OperatingSystemV2 | null;
  isHqOperator: boolean;
  /** The roles to show: "user" only when there is no other. */
  displayRoles: string[];
  /**
   * What the flat members say by themselves, before anything newer was laid over them.
   */
  compatibility: LegacyIdentity;
}

type Identity = IdentityProjection | null | undefined;

/**
 * An empty list counts as not sent, so the next source is asked.
 */
const isFilledList = (value: unknown): value is unknown[] => Array.isArray(value) && value.length > 0;
const isFilled = (value: unknown) => (Array.isArray(value) ? value.length > 0 : Boolean(value));
/**
 * Passes over null, '', 0, false and empty lists. An empty object counts as filled.
 */
const firstFilled = (...values: unknown[]) => values.find(isFilled) ?? null;

const withoutUser = (roles: readonly string[]) => roles.filter((role) => role !== 'user');
/**
 * The order of the list decides: ['user', 'supplier', 'principal'] gives 'supplier'.
 */
const primaryRoleOf = (roles: readonly string[]) => withoutUser(roles)[0] ?? 'user';

// Modes that are no longer offered read as the state they left behind.
const storefrontMode = (mode: string | null) => (mode === 'PRINCIPAL_MANAGED' ? null : mode);
const contractMode = (mode: string | null) => (mode === 'PRINCIPAL_PLATFORM' ? null : mode);
/**
 * No mode at all reads as SUSPENDED here, whereas the two functions above pass null on.
 */
const travelMode = (mode: string | null) => (mode === null || mode === 'PRINCIPAL_ACTIVE' ? 'SUSPENDED' : mode);

/**
 * Each list of roles is taken whole from the first filled member; lists are not merged. From roles
 * ['USER', 'PRINCIPAL'] alone come the effective roles ['user', 'principal'], the professional
 * roles ['principal'] and the primary role 'principal'.
 */
export function legacyIdentityProjection(record: ServerRecord): LegacyIdentity {
  const effectiveRoles = normalizeRoles(firstFilled(record.effectiveRoles, record.roles, record.role));
  // The check for a filled list matters, because normalizeRoles would turn an empty one into
  // ['user'] and the effective roles would never be asked.
  const professionalRoles = isFilledList(record.professionalRoles)
    ? normalizeRoles(record.professionalRoles)
    : withoutUser(effectiveRoles);
  return {
    rawRoles: normalizeRoles(firstFilled(record.rawRoles, record.roles, record.role)),
    effectiveRoles,
    professionalRoles,
    professionalRoleLabels: professionalRoleLabels(professionalRoles),
    primaryRole: primaryRoleOf(effectiveRoles),
    accountStage:
      firstText(record.accountStage) ?? (record.isRealNameVerified === true ? 'VERIFIED_TRAVELER' : 'TRAVELER'),
    applicationEligibility: isRecord(record.applicationEligibility)
      ? record.applicationEligibility
      : eligibilityFor(effectiveRoles),
    storefrontOperatingMode: storefrontMode(firstText(record.storefrontOperatingMode, record.storefrontMode)),
    travelOperatingMode: travelMode(firstText(record.travelOperatingMode, record.travelMode)),
    salesContractMode: contractMode(firstText(record.salesContractMode)),
    hostBindingMode:
      firstText(record.hostBindingMode) ?? (effectiveRoles.includes('artist_host') ? 'INDEPENDENT' : 'NOT_APPLICABLE'),
    managementEntrances: readEntrances(record.managementEntrances),
    capabilityLocks: recordOf(record.capabilityLocks),
    agreementChecklist: listOf(record.agreementChecklist),
    entityType: firstFilled(record.entityType),
    settlementIdentity: firstFilled(record.settlementIdentity),
  };
}

/** Which roles the user may still apply for. */
function eligibilityFor(roles: readonly string[]) {
  // The names on the left follow the order of the keys on the right; change both together.
  const [isArtist, isHost, isPrincipal] = ['artist_basic', 'artist_host', 'principal'].map((role) =>
    roles.includes(role),
  );
  // A plain user may apply as artist or principal, an 'artist_basic' as host or principal, and a
  // principal for nothing more.
  return {
    artist: !isArtist && !isHost && !isPrincipal,
    seller: false,
    host: isArtist && !isHost && !isPrincipal,
    principal: !isPrincipal,
  };
}

/** Takes a server's user or a UserRecord; both give the same answer. */
export function resolveIdentity(user: ServerRecord | null | undefined): IdentityProjection {
  const record = recordOf(user);
  const legacy = legacyIdentityProjection(record);
  const operatingSystemV2 = normalizeOperatingSystemV2(record.operatingSystemV2);
  const backend = recordOf(record.identitySystem);

  const professionalRoles = isFilledList(backend.professionalRoles)
    ? normalizeRoles(backend.professionalRoles)
    : legacy.professionalRoles;
  // The professional roles replace the older effective ones and are not added to them: with
  // ['ARTIST_HOST'] in identitySystem and ['SUPPLIER'] in roles, only 'artist_host' remains. The
  // older list steps in when no professional role is known, and as it is never empty, neither is
  // this one.
  const effectiveRoles = professionalRoles.length > 0 ? professionalRoles : legacy.effectiveRoles;
  // Unlike with roles, an empty list is an answer here: it means no entrances, and the older
  // member is not asked.
  const entrances = Array.isArray(backend.managementEntrances)
    ? readEntrances(backend.managementEntrances)
    : legacy.managementEntrances;
  // The mode is tested as it was sent, before it is converted. A retired one therefore gives null
  // and doesn't fall back to the older member, which a ?? on the converted value would do.
  const sentStorefrontMode = firstText(backend.storefrontOperatingMode);
  const sentTravelMode = firstText(backend.travelOperatingMode);

  // The spread comes first so that the members after it win; what only the flat members tell, such
  // as rawRoles, salesContractMode and capabilityLocks, comes from it. With an operating system
  // record, the entrances are its own that lead to a console, plus those from the older source
  // whose key starts with HQ_.
  return {
    ...legacy,
    source: operatingSystemV2
      ? 'operating_system_v2'
      : isRecord(record.identitySystem)
        ? 'backend_projection'
        : 'compatibility_fallback',
    usesOperatingSystemV2: operatingSystemV2 !== null,
    operatingSystemV2,
    isHqOperator: Boolean(record.isHqOperator),
    professionalRoles,
    professionalRoleLabels: professionalRoleLabels(professionalRoles),
    effectiveRoles,
    displayRoles: withoutUser(effectiveRoles).length > 0 ? withoutUser(effectiveRoles) : effectiveRoles,
    primaryRole: primaryRoleOf(effectiveRoles),
    accountStage: firstText(backend.accountStage) ?? legacy.accountStage,
    storefrontOperatingMode: sentStorefrontMode ? storefrontMode(sentStorefrontMode) : legacy.storefrontOperatingMode,
    travelOperatingMode: sentTravelMode ? travelMode(sentTravelMode) : legacy.travelOperatingMode,
    hostBindingMode: firstText(backend.hostBindingMode) ?? legacy.hostBindingMode,
    managementEntrances: operatingSystemV2
      ? [...consoleEntrances(operatingSystemV2), ...entrances.filter(({ key }) => key.startsWith('HQ_'))]
      : entrances,
    entityType: firstFilled(backend.entityType) ?? legacy.entityType,
    settlementIdentity: firstFilled(backend.settlementIdentity) ?? legacy.settlementIdentity,
    compatibility: legacy,
  };
}

/**
 * From the entrance keys of the operating system record to the keys that the access checks ask
 * for. An entrance missing here leads to no console.
 */
const CONSOLE_KEYS: Readonly<Record<string, string>> = {
  PRINCIPAL_CONTENT_CENTER: 'PRINCIPAL_CONSOLE',
  SUPPLIER_CENTER: 'SUPPLIER_CONSOLE',
};

function consoleEntrances({ managementEntrances }: OperatingSystemV2): ManagementEntrance[] {
  // Returning an empty list drops an entrance. SUPPLIER_CENTER becomes an entrance with the key
  // SUPPLIER_CONSOLE and the sourceKey SUPPLIER_CENTER; a hidden one passes through and stays
  // hidden.
  return managementEntrances.flatMap((entrance) => {
    const key = CONSOLE_KEYS[entrance.key];
    return key ? [{ ...entrance, sourceKey: entrance.key, key }] : [];
  });
}

// Who may enter what. A missing identity may enter nothing.

export function hasProfessionalRole(identity: Identity, role: string): boolean {
  // Either spelling may be asked for, 'ARTIST_HOST' or 'artist_host'. The default only satisfies
  // the type, as the list is never empty.
  const [key = ''] = normalizeRoles([role]);
  return identity?.professionalRoles.includes(key) ?? false;
}

/**
 * Being a supplier alone is not enough.
 */
export const hasContentRole = (identity: Identity): boolean =>
  ['artist_basic', 'artist_host', 'principal'].some((role) => hasProfessionalRole(identity, role));

/**
 * Hidden entrances are found too, so the caller has to look at visible. Of several with the same
 * key, the first one counts.
 */
export function findManagementEntrance(identity: Identity, key: string): ManagementEntrance | null {
  return identity?.managementEntrances.find((entrance) => entrance.key === codeOf(key)) ?? null;
}

/** An entrance for the console decides, against the roles too. */
export function canEnterConsole(identity: Identity, key: string): boolean {
  // The ?? falls through only when there is no entrance, not when visible is false. A headquarters
  // operator whose HQ_REVIEW is hidden is therefore kept out of it, but still enters HQ_TRADE
  // through the flag.
  return findManagementEntrance(identity, key)?.visible ?? consoleAccessFallback(identity, key);
}

export function consoleAccessFallback(identity: Identity, key: string): boolean {
  if (!identity) return false;
  // Under an operating system record a missing entrance means no, whatever roles the user has.
  const hasRole = (role: string) => !identity.usesOperatingSystemV2 && hasProfessionalRole(identity, role);
  switch (codeOf(key)) {
    case 'OPERATING_CENTER':
      return canEnterOperatingCenter(identity);
    case 'PRINCIPAL_CONSOLE':
      return hasRole('principal');
    case 'SUPPLIER_CONSOLE':
      return hasRole('supplier');
    case 'HOST_CONSOLE':
      return hasRole('artist_host');
    case 'HQ_TRADE':
    case 'HQ_REVIEW':
      return identity.isHqOperator;
    default:
      return false;
  }
}

export const canEnterPrincipalConsole = (identity: Identity): boolean => canEnterConsole(identity, 'PRINCIPAL_CONSOLE');

export function canEnterOperatingCenter(identity: Identity): boolean {
  if (!identity) return false;
  if (identity.isHqOperator) return true;
  // One visible entrance of any key is enough, even one such as TASKS that leads to no console.
  // This reads the record's own list, because the identity's list has lost those.
  if (identity.operatingSystemV2) return identity.operatingSystemV2.managementEntrances.some(({ visible }) => visible);
  // A principal without either role stays outside here, although the principal console is open to
  // them.
  return hasProfessionalRole(identity, 'artist_host') || hasProfessionalRole(identity, 'supplier');
}
