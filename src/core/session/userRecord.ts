/*
 * Turns user records of differing shapes into one `UserRecord`, and lays patches over such a user.
 * `normalizeUser` first resolves the identity and the address book from the whole record, then
 * builds the identity system on top of that identity, and writes the results over a copy of the
 * record. Its output is valid input again, and `patchUser` relies on that: it removes members
 * derived from what changed, merges the patch and normalizes once more. The functions keep no
 * state and return new objects instead of altering their arguments.
 */
import { codeOf, firstText, isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { type BookAddress, buildAddressBook } from './addressBook.ts';
import { type IdentityProjection, type LegacyIdentity, resolveIdentity } from './identity.ts';
import { type OperatingSystemV2, readEntrances } from './operatingSystem.ts';

/** A user as the server or the storage holds one: any generation of names, read tolerantly. */
export type ServerUser = ServerRecord;

/** Texts that pass through; a value that is no text is dropped. */
const PLAIN_TEXTS = [
  'id',
  'phone',
  'nickname',
  'realName',
  'name',
  'avatar',
  'signature',
  'territoryCode',
  'geoFenceProvinceName',
  'geoFenceCityName',
  'geoFenceCityLabel',
  'commerceRegionLabel',
  'ethnicityLabel',
  'ethnicCommunityLabel',
] as const;

/**
 * Members are optional because only those present in the record are written; null stands for a
 * value that was an object or null.
 */
type PlainTexts = { [member in (typeof PLAIN_TEXTS)[number]]?: string | null };

/**
 * The picked members are filled in at each normalizing, from the projection where nothing was
 * sent; other members stay as the server sent them.
 */
type IdentitySystem = ServerRecord &
  Pick<LegacyIdentity, 'professionalRoles' | 'professionalRoleLabels' | 'managementEntrances'> &
  Pick<LegacyIdentity, 'hostBindingMode' | 'storefrontOperatingMode' | 'travelOperatingMode'>;

/** The one form in which screens see a user. Members that the server sends beside these pass through. */
export interface UserRecord extends ServerRecord, PlainTexts, LegacyIdentity {
  isHqOperator: boolean;

  /**
   * The same list as `effectiveRoles`, not the roles as sent; those stay readable in `rawRoles`.
   */
  roles: string[];
  role: string;
  /**
   * Only made sure to be a list; its elements are not checked.
   */
  terminatedRoles: readonly unknown[];

  email: string | null;
  bio: string | null;
  /**
   * Two names of one thing. Each prefers its own value and borrows the other's when that is
   * missing, so both are filled if either was; `backgroundImage` and `bg` work alike.
   */
  locationLabel: string | null;
  location: string | null;
  backgroundImage: string | null;
  bg: string | null;

  shippingAddresses: BookAddress[];
  defaultShippingAddressId: string | null;
  /**
   * Text of the default address; without a default it falls back to the `shippingAddress` or
   * `address` of the record.
   */
  shippingAddress: string | null;

  isRealNameVerified: boolean;
  identityVerificationStatus: string;
  identityVerificationProvider: string | null;
  identityVerificationRequestId: string | null;
  identityIdNumberMasked: string | null;
  identityVerifiedAt: string | null;
  accountStatus: string;
  cooperationStatus: string;

  /**
   * This and the next two are on unless the record holds a real false; `marketingPushEnabled` is
   * off unless it holds a real true. Texts such as 'false' change nothing.
   */
  systemPushEnabled: boolean;
  orderPushEnabled: boolean;
  directMessagePushEnabled: boolean;
  marketingPushEnabled: boolean;

  /**
   * Taken from the projection alone, whereas `storefrontOperatingMode` prefers what the server
   * sent. With 'PRINCIPAL_MANAGED' sent, that one holds it and this one can be null. `travelMode`
   * and `travelOperatingMode` differ in the same way.
   */
  storefrontMode: string | null;
  travelMode: string;
  identityCompatibility: LegacyIdentity;
  identitySystem: IdentitySystem;
  operatingSystemV2: OperatingSystemV2 | null;
}

/** Any server record, or a UserRecord once more, as the one UserRecord; whatever is no record gives null. */
export function normalizeUser(record: unknown): UserRecord | null {
  if (!isRecord(record)) return null;
  const identity = resolveIdentity(record);
  // The whole record goes along, because recipients without a name or phone take the user's, and a
  // lone address text makes a book of its own.
  const book = buildAddressBook(record.shippingAddresses, record.defaultShippingAddressId, record);
  const identitySystem = readIdentitySystem(record.identitySystem, identity);
  // Read ahead of the result because `isRealNameVerified` falls back on it. That comparison is
  // exact, so 'verified' does not count, and a flag of false wins over 'VERIFIED', since `??`
  // passes on only null and undefined.
  const identityVerificationStatus = firstText(record.identityVerificationStatus) ?? 'UNVERIFIED';

  // The record is spread first so that unknown members survive and everything normalized below
  // replaces the raw value. Moved to the end, it would bring the raw values back.
  return {
    ...record,
    ...readPlainTexts(record),
    isHqOperator: identity.isHqOperator,

    roles: identity.effectiveRoles,
    effectiveRoles: identity.effectiveRoles,
    rawRoles: identity.rawRoles,
    professionalRoles: identity.professionalRoles,
    professionalRoleLabels: identitySystem.professionalRoleLabels,
    primaryRole: identity.primaryRole,
    role: identity.primaryRole,
    terminatedRoles: listOf(record.terminatedRoles),

    email: firstText(record.email),
    bio: firstText(record.bio),
    locationLabel: firstText(record.locationLabel, record.location),
    location: firstText(record.location, record.locationLabel),
    backgroundImage: firstText(record.backgroundImage, record.bg),
    bg: firstText(record.bg, record.backgroundImage),

    shippingAddresses: book.addresses,
    defaultShippingAddressId: book.defaultShippingAddressId,
    shippingAddress: book.defaultAddress?.shippingAddress ?? firstText(record.shippingAddress, record.address),

    isRealNameVerified: Boolean(record.isRealNameVerified ?? identityVerificationStatus === 'VERIFIED'),
    identityVerificationStatus,
    identityVerificationProvider: firstText(record.identityVerificationProvider),
    identityVerificationRequestId: firstText(record.identityVerificationRequestId),
    identityIdNumberMasked: firstText(record.identityIdNumberMasked),
    identityVerifiedAt: firstText(record.identityVerifiedAt),
    accountStatus: firstText(record.accountStatus) ?? 'ACTIVE',
    cooperationStatus: firstText(record.cooperationStatus) ?? 'NONE',

    systemPushEnabled: record.systemPushEnabled !== false,
    orderPushEnabled: record.orderPushEnabled !== false,
    directMessagePushEnabled: record.directMessagePushEnabled !== false,
    marketingPushEnabled: record.marketingPushEnabled === true,

    accountStage: firstText(identitySystem.accountStage) ?? identity.accountStage,
    hostBindingMode: identitySystem.hostBindingMode,
    storefrontOperatingMode: identitySystem.storefrontOperatingMode,
    travelOperatingMode: identitySystem.travelOperatingMode,
    storefrontMode: identity.storefrontOperatingMode,
    travelMode: identity.travelOperatingMode,
    salesContractMode: identity.salesContractMode,
    managementEntrances: identitySystem.managementEntrances,
    applicationEligibility: identity.applicationEligibility,
    capabilityLocks: identity.capabilityLocks,
    agreementChecklist: identity.agreementChecklist,
    entityType: identity.entityType,
    settlementIdentity: identity.settlementIdentity,
    identityCompatibility: identity.compatibility,
    identitySystem,
    operatingSystemV2: identity.operatingSystemV2,
  };
}

function readPlainTexts(record: ServerRecord): PlainTexts {
  // Absent members stay absent instead of turning into null. A null passes this filter and stays
  // null below, as `typeof null` is 'object'; an id of 7 becomes '7'.
  const members = PLAIN_TEXTS.filter((member) => record[member] !== undefined);
  return Object.fromEntries(
    members.map((member) => [member, typeof record[member] === 'object' ? null : textOf(record[member])]),
  );
}

/** What the backend sends of it goes before the projection, modes that are no longer offered included. */
function readIdentitySystem(sent: unknown, identity: IdentityProjection): IdentitySystem {
  // Whatever is no record reads as one without members, so the fallbacks below apply without
  // further checks.
  const backend = recordOf(sent);
  const labels = listOf(backend.professionalRoleLabels).map(textOf);
  // What was sent is spread first, so the members below win over it; `professionalRoles` and
  // `hostBindingMode` come from the projection even if the server sent others. `isDerived` marks a
  // system made here. It passes through the next normalizing as part of `sent`, and `patchUser`
  // can still tell it from one of the server's.
  return {
    ...(isRecord(sent)
      ? sent
      : {
          isDerived: true,
          accountStage: identity.accountStage,
          entityType: identity.entityType,
          settlementIdentity: identity.settlementIdentity,
        }),
    professionalRoles: identity.professionalRoles,
    professionalRoleLabels: labels.length > 0 ? labels : identity.professionalRoleLabels,
    hostBindingMode: identity.hostBindingMode,
    storefrontOperatingMode: firstText(backend.storefrontOperatingMode) ?? identity.storefrontOperatingMode,
    travelOperatingMode: firstText(backend.travelOperatingMode) ?? identity.travelOperatingMode,
    managementEntrances: Array.isArray(backend.managementEntrances)
      ? readEntrances(backend.managementEntrances)
      : identity.managementEntrances,
  };
}

/** Members that normalizing reads out of others: when the origin changes, the old reading must not stay. */
const READ_OUT_OF: Readonly<Record<string, readonly string[]>> = {
  roles: [
    'rawRoles',
    'effectiveRoles',
    'professionalRoles',
    'managementEntrances',
    'applicationEligibility',
    'accountStage',
  ],
  identityVerificationStatus: ['isRealNameVerified'],
  shippingAddresses: ['shippingAddress'],
  locationLabel: ['location'],
  location: ['locationLabel'],
  backgroundImage: ['bg'],
  bg: ['backgroundImage'],
};

/** The user with a few changed members, or with a whole server user, laid over. */
export function patchUser(user: UserRecord, patch: ServerUser): UserRecord | null {
  const changed = Object.keys(patch).filter((member) => patch[member] !== undefined);
  // A patch of `bg` puts `backgroundImage` here; left in place, the old picture would be preferred
  // over the new one when `backgroundImage` is read.
  const outdated = new Set(changed.flatMap((member) => READ_OUT_OF[member] ?? []));
  // A derived system repeats what the old roles gave, so new roles make it outdated. One that the
  // server sent stays: a user with SUPPLIER in it remains a supplier when a patch says only USER.
  if (changed.includes('roles') && user.identitySystem.isDerived) outdated.add('identitySystem');
  const kept = Object.entries(user).filter(([member]) => !outdated.has(member));
  // The patch goes last, so a member that was dropped as outdated comes back if the patch has it
  // too. With both `location` and `locationLabel` patched, both old values go and both new ones
  // are used.
  return normalizeUser({ ...Object.fromEntries(kept), ...patch });
}

/**
 * More lenient than the member of the same name: the status is enough even beside a flag of false,
 * and its letter case does not matter. The flag itself must be a real true.
 */
export function isRealNameVerified(user: ServerRecord | null | undefined): boolean {
  return user?.isRealNameVerified === true || codeOf(user?.identityVerificationStatus) === 'VERIFIED';
}
