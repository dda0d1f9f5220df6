/*
 * Reads the version 2 identity record and derives from it the entrances to consoles and what a
 * supplier may sell and see. Input arrives untyped: normalizeOperatingSystemV2 checks the version
 * and gives the members it reads a definite form, and the functions that decide something pass
 * their input through it first. A record of another version gives null there, which leaves no
 * primary entrance but puts no limits on a supplier. readEntrances also serves entrances that lie
 * outside such a record.
 */
import { codeOf, firstText, isRecord, listOf, type ServerRecord, textOf } from '#core/serverValues.ts';

/** The versioned identity record: who may open which console, and what a supplier may sell. */
export interface OperatingSystemV2 extends ServerRecord {
  /**
   * The number, even when the record sent the text '2'.
   */
  version: 2;
  source: string;
  contentIdentities: readonly unknown[];
  territoryTasks: readonly unknown[];
  migrationNotices: readonly unknown[];
  supplierIdentity: SupplierIdentity | null;
  managementEntrances: readonly ManagementEntrance[];
}

export interface ManagementEntrance extends ServerRecord {
  /**
   * In the form that codeOf gives and never empty, so it can be compared directly.
   */
  key: string;
  label: string | null;
  route: string | null;
  audience: string;
  primary: boolean;
  /**
   * Only a plain false in the record hides an entrance; a missing value shows it.
   */
  visible: boolean;
}

interface SupplierIdentity extends ServerRecord {
  capabilities: readonly SupplierCapability[];
  territories: readonly unknown[];
  migrationState: string;
}

interface SupplierCapability extends ServerRecord {
  capabilityCode: string;
  /**
   * PENDING when none was sent; only ACTIVE counts as granted.
   */
  status: string;
  source: string;
  inferred: boolean;
}

export function normalizeOperatingSystemV2(record: unknown): OperatingSystemV2 | null {
  if (!isRecord(record) || Number(textOf(record.version)) !== 2) return null;
  // The spread carries over members that are not read here, and has to come first so that the
  // values read replace those sent.
  return {
    ...record,
    version: 2,
    source: codeOf(record.source) || 'OPERATING_SYSTEM_V2',
    contentIdentities: listOf(record.contentIdentities),
    territoryTasks: listOf(record.territoryTasks),
    migrationNotices: listOf(record.migrationNotices),
    supplierIdentity: readSupplierIdentity(record.supplierIdentity),
    managementEntrances: readEntrances(record.managementEntrances),
  };
}

function readSupplierIdentity(identity: unknown): SupplierIdentity | null {
  if (!isRecord(identity)) return null;
  // operatingStatus is not named here but passes with the spread; resolveSupplierCapabilities
  // reads it from there.
  return {
    ...identity,
    capabilities: listOf(identity.capabilities)
      .filter(isRecord)
      .map((capability) => ({
        ...capability,
        capabilityCode: codeOf(capability.capabilityCode),
        status: codeOf(capability.status) || 'PENDING',
        source: codeOf(capability.source) || 'APPLICATION',
        inferred: Boolean(capability.inferred),
      }))
      .filter(({ capabilityCode }) => capabilityCode),
    territories: listOf(identity.territories),
    migrationState: codeOf(identity.migrationState) || 'CURRENT',
  };
}

/** An entrance without a key opens nothing and is left out. */
export function readEntrances(entrances: unknown): ManagementEntrance[] {
  // Keys are checked after the mapping, so one that codeOf leaves empty is dropped as well. { key:
  // 'B' } comes out visible and not primary.
  return listOf(entrances)
    .filter(isRecord)
    .map((entrance) => ({
      ...entrance,
      key: codeOf(entrance.key),
      label: firstText(entrance.label),
      route: firstText(entrance.route),
      audience: codeOf(entrance.audience),
      primary: Boolean(entrance.primary),
      visible: entrance.visible !== false,
    }))
    .filter(({ key }) => key);
}

export function primaryManagementEntrance(record: unknown): ManagementEntrance | null {
  // Hidden entrances go first, so a hidden primary one can't win. Of A (primary, hidden), B and C
  // (primary) the answer is C; without C it is B, the first one left.
  const visible = normalizeOperatingSystemV2(record)?.managementEntrances.filter((entrance) => entrance.visible) ?? [];
  return visible.find((entrance) => entrance.primary) ?? visible[0] ?? null;
}

export const SUPPLIER_CAPABILITY = Object.freeze({
  GOODS: 'SUPPLIER_GOODS',
  HABITAT: 'SUPPLIER_HABITAT',
  TRAVEL_PERFORMANCE: 'SUPPLIER_TRAVEL_PERFORMANCE',
  FULFILLMENT: 'SUPPLIER_FULFILLMENT',
  SETTLEMENT: 'SUPPLIER_SETTLEMENT',
});

const SUPPLIER_CAPABILITY_LABELS: Readonly<Record<string, string>> = {
  [SUPPLIER_CAPABILITY.GOODS]: '物产经营',
  [SUPPLIER_CAPABILITY.HABITAT]: '民宿经营',
  [SUPPLIER_CAPABILITY.TRAVEL_PERFORMANCE]: '旅行／演出经营',
  [SUPPLIER_CAPABILITY.FULFILLMENT]: '订单与履约',
  [SUPPLIER_CAPABILITY.SETTLEMENT]: '对账与结算',
};

export function supplierCapabilityLabel(code: unknown): string {
  // The || is needed because an empty code is a text, which ?? would let through as the label.
  return SUPPLIER_CAPABILITY_LABELS[codeOf(code)] ?? (codeOf(code) || '待确认能力');
}

export type ProductKind = 'FENGWU' | 'PERFORMANCE' | 'TRAVEL_ROUTE' | 'HABITAT';

/**
 * allowedProductKinds keeps this order. One capability may open several kinds:
 * SUPPLIER_TRAVEL_PERFORMANCE opens both PERFORMANCE and TRAVEL_ROUTE.
 */
const PRODUCT_KIND_CAPABILITIES: readonly (readonly [kind: ProductKind, capability: string])[] = [
  ['FENGWU', SUPPLIER_CAPABILITY.GOODS],
  ['PERFORMANCE', SUPPLIER_CAPABILITY.TRAVEL_PERFORMANCE],
  ['TRAVEL_ROUTE', SUPPLIER_CAPABILITY.TRAVEL_PERFORMANCE],
  ['HABITAT', SUPPLIER_CAPABILITY.HABITAT],
];

export interface SupplierCapabilityAccess {
  /** Whether a supplier identity decided the answer; without one everything is open. */
  authoritative: boolean;
  migrationPending: boolean;
  /**
   * Left out, like operatingBlocked, when there is no supplier identity.
   */
  operatingStatus?: string;
  operatingBlocked?: boolean;
  /**
   * Active codes only. The list can be empty while a pending migration opens everything, so access
   * can't be judged by it alone.
   */
  capabilityCodes: string[];
  allowedProductKinds: ProductKind[];
  canViewProducts: boolean;
  canViewOrders: boolean;
  canViewSettlement: boolean;
}

export function resolveSupplierCapabilities(record: unknown): SupplierCapabilityAccess {
  const supplier = normalizeOperatingSystemV2(record)?.supplierIdentity;
  // Covers a record of another version as well as one without a supplier identity.
  if (!supplier) {
    return {
      authoritative: false,
      migrationPending: false,
      capabilityCodes: [],
      allowedProductKinds: PRODUCT_KIND_CAPABILITIES.map(([kind]) => kind),
      canViewProducts: true,
      canViewOrders: true,
      canViewSettlement: true,
    };
  }
  const migrationPending = supplier.migrationState === 'MIGRATION_PENDING';
  // A missing status reads as DRAFT, which blocks nothing; only SUSPENDED and CLOSED do.
  const operatingStatus = codeOf(supplier.operatingStatus) || 'DRAFT';
  const operatingBlocked = operatingStatus === 'SUSPENDED' || operatingStatus === 'CLOSED';
  const capabilityCodes = supplier.capabilities
    .filter(({ status }) => status === 'ACTIVE')
    .map(({ capabilityCode }) => capabilityCode);
  // A block outweighs everything, even a pending migration. An active SUPPLIER_GOODS is shut for a
  // CLOSED supplier, while a DRAFT one with a pending migration has SUPPLIER_SETTLEMENT open
  // without any code for it.
  const isOpen = (capability: string) =>
    !operatingBlocked && (migrationPending || capabilityCodes.includes(capability));
  const allowedProductKinds = PRODUCT_KIND_CAPABILITIES.filter(([, capability]) => isOpen(capability)).map(
    ([kind]) => kind,
  );
  // Products, orders and settlement are decided separately: an active SUPPLIER_SETTLEMENT alone
  // shows the settlement, but neither products nor orders.
  return {
    authoritative: true,
    migrationPending,
    operatingStatus,
    operatingBlocked,
    capabilityCodes,
    allowedProductKinds,
    canViewProducts: allowedProductKinds.length > 0,
    canViewOrders: isOpen(SUPPLIER_CAPABILITY.FULFILLMENT),
    canViewSettlement: isOpen(SUPPLIER_CAPABILITY.SETTLEMENT),
  };
}
