/*
 * Turns a user record into the flags, console entries and display fields that the account page
 * reads. meViewModel resolves the identity once and passes it to the role checks and to
 * operatingEntries, which picks the consoles and their routes. consoleRoute and
 * workspaceVisibility serve the later step, where entries become links. Nothing is stored: the
 * results follow from the arguments and one build setting.
 */
import { holdsCreatorRole } from '#account/publish/submitter.ts';
import { codeOf, listOf } from '#core/serverValues.ts';
import {
  canEnterConsole,
  canEnterOperatingCenter,
  findManagementEntrance,
  hasContentRole,
  hasProfessionalRole,
  type IdentityProjection,
  resolveIdentity,
} from '#core/session/identity.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { cleanText } from '#core/texts.ts';
import { setting } from '#platform/buildSettings.ts';
import type { CopyCatalogue } from '#ui/i18n/copyCatalogue.ts';
import { consoleName } from '#ui/labels.ts';

/** What the account page concludes from the user: who they are, what they may do, which doors they have. */

export function isHqOperator(user: UserRecord | null): boolean {
  // An empty setting must match nobody, or a user without a phone would equal it and count as an
  // operator.
  const testPhone = setting('HQ_TEST_ACCOUNT_PHONE').trim();
  return user?.isHqOperator === true || (testPhone !== '' && cleanText(user?.phone) === testPhone);
}

/** A console that the user may enter. */
export interface OperatingEntry {
  key: 'PRINCIPAL_CONSOLE' | 'SUPPLIER_CONSOLE';
  label: string;
  route: string;
}

const SUPPLIER_DASHBOARD = '/web/supplier/dashboard';

function operatingEntries(identity: IdentityProjection): OperatingEntry[] {
  const may = (key: string) => canEnterConsole(identity, key);
  const entranceOf = (key: string) => findManagementEntrance(identity, key);
  // Leaving out the entrance looks it up by key, whereas an explicit null does not set off the
  // default and simply spreads to nothing. Key and label follow the spread on purpose: a
  // HOST_CONSOLE entrance with route '/x' comes out as SUPPLIER_CONSOLE, still at '/x'.
  function entry(key: OperatingEntry['key'], usualRoute: string, entrance = entranceOf(key)): OperatingEntry {
    return { ...entrance, key, label: consoleName(key), route: entrance?.route || usualRoute };
  }

  // Before version 2 a host had a console of their own, which the supplier's has taken in.
  const isLegacy = !identity.usesOperatingSystemV2;
  const supplierEntrance = entranceOf('SUPPLIER_CONSOLE') ?? (isLegacy ? entranceOf('HOST_CONSOLE') : null);
  // A missing entrance passes the visibility test, so before version 2 a role is enough for the
  // console. Only an explicit visible false withdraws this claim.
  const hasLegacyClaim =
    isLegacy &&
    supplierEntrance?.visible !== false &&
    (may('HOST_CONSOLE') || ['supplier', 'artist_host'].some((role) => hasProfessionalRole(identity, role)));

  return [
    ...(may('PRINCIPAL_CONSOLE') ? [entry('PRINCIPAL_CONSOLE', '/creator/collaborators')] : []),
    ...(may('SUPPLIER_CONSOLE') || hasLegacyClaim
      ? [entry('SUPPLIER_CONSOLE', SUPPLIER_DASHBOARD, supplierEntrance)]
      : []),
  ];
}

/**
 * Used by consoleRoute for entries that bring no route. Those built by operatingEntries already
 * carry one.
 */
const USUAL_ROUTES = new Map([
  ['PRINCIPAL_CONSOLE', '/principal/console'],
  ['SUPPLIER_CONSOLE', SUPPLIER_DASHBOARD],
  ['OPERATING_CENTER', '/guest/operating-center'],
  ['HQ_TRADE', '/web/platform/commerce'],
]);

/**
 * The host's console leads to the supplier's dashboard and the seller's leads nowhere, whatever
 * route they bring. For other keys the entry's own route wins, then the usual one; null means that
 * there is nothing to link to.
 */
export function consoleRoute(entry: { key: string; route?: string | null } | null | undefined): string | null {
  const key = codeOf(entry?.key);
  if (key === 'HOST_CONSOLE') return SUPPLIER_DASHBOARD;
  if (key === 'SELLER_CONSOLE') return null;
  return entry?.route || USUAL_ROUTES.get(key) || null;
}

export type MeViewModel = ReturnType<typeof meViewModel>;

/**
 * A null user still gets a complete USER. Empty texts fall through as missing ones do, so an empty
 * nickname gives way to the real name. The displayed id is cut to eight characters: 'abcdefghijkl'
 * shows as 'abcdefgh', while id keeps the full value for links.
 */
export function meViewModel(user: UserRecord | null, { me: { fallbackId } }: Pick<CopyCatalogue, 'me'>) {
  const identity = resolveIdentity(user);
  const isOperator = isHqOperator(user);
  // Either source is enough: creator roles on the record itself, or a creator role among the
  // resolved ones.
  const isCreator = listOf(user?.contentCreatorRoles).length > 0 || holdsCreatorRole(identity.displayRoles);
  return {
    isHqOperator: isOperator,
    canSubmitPgcContent: isOperator || hasContentRole(identity),
    canManageExistingWorks: isCreator && !hasProfessionalRole(identity, 'principal'),
    canEnterOperatingCenter: canEnterOperatingCenter(identity),
    visibleOperatingEntries: operatingEntries(identity),
    USER: {
      name: user?.nickname || user?.realName || '新体验官',
      id: user?.id || fallbackId,
      displayId: user?.id?.slice(0, 8) || fallbackId,
      avatar: user?.avatar ?? '',
      bg: user?.backgroundImage ?? '',
    },
  };
}

/**
 * The two flags exclude each other: an operator gets the headquarters entries even when they hold
 * consoles of their own. Off the formal web surface both are false.
 */
export const workspaceVisibility = (formalWebSurface: boolean, isOperator: boolean, entries: readonly unknown[]) => ({
  showHqWebConsoleEntries: formalWebSurface && isOperator,
  showWebOperatingCenterEntries: formalWebSurface && !isOperator && entries.length > 0,
});
