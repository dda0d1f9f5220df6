/*
 * Picks the address to which the operating centre passes a user on. Under the second operating
 * system the primary entrance decides; otherwise the first console open to the user does, then the
 * publishing page for content roles. Business settings are the last resort.
 */
import { matchPath } from 'react-router';
import { pathInsideClient } from '#core/navigation.ts';
import { canEnterConsole, hasContentRole, type IdentityProjection } from '#core/session/identity.ts';
import { primaryManagementEntrance } from '#core/session/operatingSystem.ts';

const BUSINESS_SETTINGS = '/guest/settings?focus=business';

/**
 * Order is rank: the first console that the user may enter wins.
 */
const CONSOLES = [
  ['SUPPLIER_CONSOLE', '/web/supplier/dashboard?tab=products&from=operating-center'],
  ['PRINCIPAL_CONSOLE', '/creator/collaborators?from=operating-center'],
  ['HOST_CONSOLE', '/guest/host-habitats?from=operating-center'],
] as const;

/** The router takes an address whatever its case, escapes and closing slash. */
function isDispatcher(route: string): boolean {
  // Parsing drops the query and resolves "..".
  const { pathname } = new URL(route, 'https://client.invalid');
  // Escapes are decoded singly, as decodeURIComponent throws on a malformed sequence such as
  // "%FF".
  const unescaped = pathname.replace(/%[\da-f]{2}/gi, (code) =>
    String.fromCharCode(Number.parseInt(code.slice(1), 16)),
  );
  return matchPath('/guest/operating-center', unescaped) !== null;
}

export function operatingCenterTarget(identity: IdentityProjection): string {
  if (identity.usesOperatingSystemV2) {
    const route = pathInsideClient(primaryManagementEntrance(identity.operatingSystemV2)?.route);
    // A route back to the centre would redirect without end.
    return route && !isDispatcher(route) ? route : BUSINESS_SETTINGS;
  }
  const [, consolePath] = CONSOLES.find(([key]) => canEnterConsole(identity, key)) ?? [];
  return consolePath ?? (hasContentRole(identity) ? '/guest/publish?from=operating-center' : BUSINESS_SETTINGS);
}
