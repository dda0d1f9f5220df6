/*
 * Checks how user records, old and new, become one identity, and which consoles that identity
 * opens. The first table resolves each record twice, as sent and after normalizeUser, and compares
 * the two answers. The later cases cover what a supplier may sell and see, how capabilities are
 * labelled and which entrance comes first. Everything works on plain objects, without a server or
 * a session.
 */
import { describe, expect, it } from 'vitest';
import { canEnterConsole, canEnterOperatingCenter, hasProfessionalRole, resolveIdentity } from './identity.ts';
import { primaryManagementEntrance, resolveSupplierCapabilities, supplierCapabilityLabel } from './operatingSystem.ts';
import { normalizeUser, type ServerUser } from './userRecord.ts';

/**
 * The doors expected in a row have to follow this order, since filter keeps it.
 */
const CONSOLES = ['OPERATING_CENTER', 'PRINCIPAL_CONSOLE', 'SUPPLIER_CONSOLE', 'HOST_CONSOLE', 'HQ_TRADE', 'HQ_REVIEW'];

/**
 * The version is text here; normalizeOperatingSystemV2 takes it like the number 2.
 */
const operatingSystem = (...managementEntrances: object[]) => ({ version: '2', managementEntrances });

describe('resolveIdentity', () => {
  // The doors of a row are complete: one that isn't listed must stay shut. With the entrance '
  // supplier_console ' and no role, the supplier console opens because codeOf tidies the key,
  // while OPERATING_CENTER stays shut because its check asks for roles there, not for entrances.
  it.each<[name: string, record: ServerUser, source: string, doors: string[]]>([
    ['a plain user', { roles: ['USER'] }, 'compatibility_fallback', []],
    ['a principal by old roles', { roles: ['USER', 'PRINCIPAL'] }, 'compatibility_fallback', ['PRINCIPAL_CONSOLE']],
    [
      'a host by the identity system, whatever the old roles say',
      { roles: ['SUPPLIER'], identitySystem: { professionalRoles: ['ARTIST_HOST'], managementEntrances: [] } },
      'backend_projection',
      ['OPERATING_CENTER', 'HOST_CONSOLE'],
    ],
    [
      'an entrance without the role',
      { identitySystem: { managementEntrances: [{ key: ' supplier_console ' }] } },
      'backend_projection',
      ['SUPPLIER_CONSOLE'],
    ],
    [
      'the operating system record against the roles',
      { roles: ['ARTIST_HOST', 'PRINCIPAL'], operatingSystemV2: operatingSystem({ key: 'SUPPLIER_CENTER' }) },
      'operating_system_v2',
      ['OPERATING_CENTER', 'SUPPLIER_CONSOLE'],
    ],
    [
      'its entrances that lead to no console, and hidden ones',
      {
        managementEntrances: [{ key: 'HQ_TRADE' }, { key: 'HOST_CONSOLE' }],
        operatingSystemV2: operatingSystem({ key: 'TASKS' }, { key: 'SUPPLIER_CENTER', visible: false }),
      },
      'operating_system_v2',
      ['OPERATING_CENTER', 'HQ_TRADE'],
    ],
    [
      'a record of another version',
      { roles: ['SUPPLIER'], operatingSystemV2: { version: 1, managementEntrances: [{ key: 'PRINCIPAL_CENTER' }] } },
      'compatibility_fallback',
      ['OPERATING_CENTER', 'SUPPLIER_CONSOLE'],
    ],
    [
      'a headquarters operator with one door closed',
      { isHqOperator: true, managementEntrances: [{ key: 'HQ_REVIEW', visible: false }] },
      'compatibility_fallback',
      ['OPERATING_CENTER', 'HQ_TRADE'],
    ],
  ])('%s', (_, record, source, doors) => {
    const identity = resolveIdentity(record);
    expect(identity.source).toBe(source);
    expect(CONSOLES.filter((key) => canEnterConsole(identity, key))).toEqual(doors);

    const again = resolveIdentity(normalizeUser(record));
    expect(CONSOLES.filter((key) => canEnterConsole(again, key))).toEqual(doors);
    // Source and compatibility are taken from the second answer itself and so aren't compared; the
    // rest has to be equal.
    expect(again).toEqual({ ...identity, source: again.source, compatibility: again.compatibility });
  });

  it('reads retired modes as what is left of them', () => {
    const record = {
      travelOperatingMode: 'PRINCIPAL_ACTIVE',
      storefrontMode: 'PRINCIPAL_MANAGED',
      salesContractMode: 'PRINCIPAL_PLATFORM',
    };
    // A retired travel mode turns into SUSPENDED, the other two into null. The record has
    // storefrontMode only, which is read when storefrontOperatingMode is missing.
    expect(resolveIdentity(record)).toMatchObject({
      travelOperatingMode: 'SUSPENDED',
      storefrontOperatingMode: null,
      salesContractMode: null,
    });
  });

  it('finds a role under its server name, and opens nothing to nobody', () => {
    // The record's role and the one asked for both pass through normalizeRoles and meet as
    // 'artist_host'.
    expect(hasProfessionalRole(resolveIdentity({ roles: ['artist_host'] }), 'ARTIST_HOST')).toBe(true);
    expect([canEnterConsole(null, 'HQ_TRADE'), canEnterOperatingCenter(undefined)]).toEqual([false, false]);
  });
});

describe('supplier capabilities', () => {
  const supplier = (supplierIdentity: object) => ({ version: 2, supplierIdentity });
  const ALL_KINDS = ['FENGWU', 'PERFORMANCE', 'TRAVEL_ROUTE', 'HABITAT'];

  // After the record come the product kinds allowed, then whether orders and settlement may be
  // seen. In the row with active ones only, SUPPLIER_GOODS has no status and counts as PENDING,
  // and the entry without a code is dropped. Orders stay shut there because SUPPLIER_FULFILLMENT
  // is not among the capabilities.
  it.each<[name: string, record: unknown, kinds: string[], orders: boolean, settlement: boolean]>([
    ['without a supplier identity', { version: 2 }, ALL_KINDS, true, true],
    ['while the migration is pending', supplier({ migrationState: 'migration_pending' }), ALL_KINDS, true, true],
    [
      'active ones only',
      supplier({
        capabilities: [
          { capabilityCode: 'supplier_travel_performance', status: 'active' },
          { capabilityCode: 'SUPPLIER_SETTLEMENT', status: 'ACTIVE' },
          { capabilityCode: 'SUPPLIER_GOODS' },
          { status: 'ACTIVE' },
        ],
      }),
      ['PERFORMANCE', 'TRAVEL_ROUTE'],
      false,
      true,
    ],
    [
      'of a closed supplier',
      supplier({ operatingStatus: 'closed', capabilities: [{ capabilityCode: 'SUPPLIER_GOODS', status: 'ACTIVE' }] }),
      [],
      false,
      false,
    ],
  ])('%s', (_, record, kinds, orders, settlement) => {
    expect(resolveSupplierCapabilities(record)).toMatchObject({
      allowedProductKinds: kinds,
      canViewProducts: kinds.length > 0,
      canViewOrders: orders,
      canViewSettlement: settlement,
    });
  });

  it('have names', () => {
    // An unknown code is shown as the code itself; an empty one gets the fallback label.
    expect([' supplier_goods ', 'other', ''].map(supplierCapabilityLabel)).toEqual(['物产经营', 'OTHER', '待确认能力']);
  });
});

it('the operating centre opens the primary visible entrance first', () => {
  // The hidden entrance is primary as well and comes first, so it would win if visibility were not
  // checked before.
  const [hidden, plain, primary] = [
    { key: 'A', primary: true, visible: false },
    { key: 'B' },
    { key: 'C', primary: true },
  ];
  expect(primaryManagementEntrance(operatingSystem(hidden, plain, primary))?.key).toBe('C');
  expect(primaryManagementEntrance(operatingSystem(hidden, plain))?.key).toBe('B');
  // Without version 2 the record isn't read, so even its visible entrance gives null.
  expect(primaryManagementEntrance({ managementEntrances: [plain] })).toBeNull();
});
