/*
 * Decides for a route whether its screen shows or a redirect takes its place. RequireLogin reads
 * the session store, turns the user into an identity and puts an AdmissionTest to it, while the
 * guards for the web, user content and commerce ask only the surface switches and need no session.
 * LegacyConsoleRoute stacks WebOnlyRoute around RequireLogin and uses a ConsoleTarget to find the
 * address that replaced an old one.
 */
import type { ReactNode } from 'react';
import { type Location, Navigate, useLocation } from 'react-router';
import { loginPathWithNext } from '#core/loginPath.ts';
import {
  canEnterConsole,
  canEnterOperatingCenter,
  canEnterPrincipalConsole,
  hasContentRole,
  type IdentityProjection,
  resolveIdentity,
} from '#core/session/identity.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import {
  areGoodsClosed,
  GUEST_FEED_PATH,
  isCommerceDisabled,
  isMobilePresentation,
  isUgcDisabled,
} from '#platform/surface.ts';

/** Who may see a route, and where everyone else goes. A refused address never stays in the history. */

const ACCOUNT_PATH = '/guest/me';

export type AdmissionTest = (identity: IdentityProjection, user: UserRecord) => boolean;

interface RequireLoginProps {
  children: ReactNode;
  allowWhen: AdmissionTest;
  fallbackPath?: string;
}

export function RequireLogin({ children, allowWhen, fallbackPath = ACCOUNT_PATH }: RequireLoginProps) {
  const { isHydrated, token, user } = useAuthStore();
  const location = useLocation();
  // Before the store is hydrated, a missing token doesn't yet mean signed out; redirecting now
  // could send a signed-in person to login.
  if (!isHydrated) return null;
  // A token without a user id counts as signed out, so `allowWhen` can rely on a user with an id.
  if (!token || !user?.id) return <Navigate to={loginPathWithNext(location)} replace />;
  // The fallback must not stand behind the same test, or a refused user would be redirected to it
  // again and again.
  return allowWhen(resolveIdentity(user), user) ? children : <Navigate to={fallbackPath} replace />;
}

/** The path with the current query and `mobile=1`. */
export function withMobileFlag({ search }: Pick<Location, 'search'>, path: string = GUEST_FEED_PATH): string {
  const query = new URLSearchParams(search);
  // `set` replaces an earlier value: `?section=x&mobile=0` becomes `?section=x&mobile=1`. The path
  // must come without a query, since `?` is added below.
  query.set('mobile', '1');
  return `${path}?${query}`;
}

/** Stands outside the login guard: on a phone nobody logs in for a page they can't see there. */
export function WebOnlyRoute({
  children,
  fallbackPath = ACCOUNT_PATH,
}: {
  children: ReactNode;
  fallbackPath?: string;
}) {
  const location = useLocation();
  if (!isMobilePresentation()) return children;
  return <Navigate to={withMobileFlag(location, fallbackPath)} replace state={{ webOnlyRoute: location.pathname }} />;
}

export function UgcRoute({ children }: { children: ReactNode }) {
  return isUgcDisabled() ? <Navigate to={ACCOUNT_PATH} replace /> : children;
}

interface CommerceRouteProps {
  children: ReactNode;
  allowGoodsCommerce?: boolean;
}

export function CommerceRoute({ children, allowGoodsCommerce = false }: CommerceRouteProps) {
  // Only one of the two switches is asked. With commerce off and goods open, a route shows only if
  // it sets `allowGoodsCommerce`.
  const isClosed = allowGoodsCommerce ? areGoodsClosed() : isCommerceDisabled();
  return isClosed ? <Navigate to={GUEST_FEED_PATH} replace /> : children;
}

/** Applications are made on the web site; the phone shows `explanation`, which sends people there. */
export function ApplicationLinkRoute({
  webRedirectTo,
  explanation,
}: {
  webRedirectTo: string;
  explanation: ReactNode;
}) {
  return isMobilePresentation() ? explanation : <Navigate to={webRedirectTo} replace />;
}

// Retired workbench addresses

export type ConsoleTarget = (identity: IdentityProjection) => string | null;

/**
 * The supplier's console comes first, so a person with both consoles lands there. Null means that
 * neither is open, and the callers then use their fallback path.
 */
export const legacyWorkbenchTarget: ConsoleTarget = (identity) => {
  if (canEnterConsole(identity, 'SUPPLIER_CONSOLE')) return '/web/supplier/dashboard?from=legacy-business-workbench';
  if (canEnterConsole(identity, 'PRINCIPAL_CONSOLE')) return '/creator/collaborators?from=legacy-business-workbench';
  return null;
};

/**
 * Here the principal's console wins. Once that check has failed, the workbench target can only
 * answer with the supplier's dashboard or null.
 */
export const principalConsoleTarget: ConsoleTarget = (identity) =>
  canEnterConsole(identity, 'PRINCIPAL_CONSOLE')
    ? '/creator/collaborators?from=principal-console'
    : legacyWorkbenchTarget(identity);

export const principalAgreementsTarget: ConsoleTarget = (identity) =>
  canEnterConsole(identity, 'PRINCIPAL_CONSOLE') ? '/guest/agreements?scope=principal-content' : null;

interface LegacyConsoleRouteProps {
  children: ReactNode;
  allowLegacy: AdmissionTest;
  resolveV2Target: ConsoleTarget;
  fallbackPath?: string;
}

export function LegacyConsoleRoute({
  children,
  allowLegacy,
  resolveV2Target,
  fallbackPath = ACCOUNT_PATH,
}: LegacyConsoleRouteProps) {
  const user = useAuthStore((session) => session.user);
  const identity = resolveIdentity(user);
  // This runs before RequireLogin has checked anything, so `user` may still be missing; the target
  // takes effect only once the guards below let it through. With V2, having a target is itself the
  // admission, and `allowLegacy` is asked only for the others, who then see `children`.
  const target = identity.usesOperatingSystemV2 ? resolveV2Target(identity) : null;
  return (
    <WebOnlyRoute fallbackPath={fallbackPath}>
      <RequireLogin
        fallbackPath={fallbackPath}
        allowWhen={(own, account) => (own.usesOperatingSystemV2 ? target !== null : allowLegacy(own, account))}
      >
        {target ? <Navigate to={target} replace /> : children}
      </RequireLogin>
    </WebOnlyRoute>
  );
}

/** Leads to the console that the signed-in user may enter today. */
function ConsoleRedirect({ resolveTarget }: { resolveTarget: ConsoleTarget }) {
  // Inside LegacyConsoleRoute this serves users without V2, because those with it have already
  // been redirected there.
  const user = useAuthStore((session) => session.user);
  return <Navigate to={resolveTarget(resolveIdentity(user)) ?? ACCOUNT_PATH} replace />;
}

export const LegacyWorkbenchRedirect = () => <ConsoleRedirect resolveTarget={legacyWorkbenchTarget} />;
export const PrincipalAgreementsRedirect = () => <ConsoleRedirect resolveTarget={principalAgreementsTarget} />;

// Admission tests of the route table

export const ADMISSIONS = {
  // `isHqOperator` comes from the user record, so an operator passes whatever the identity says.
  // The tests without it, such as `supplierConsole`, go by the identity alone.
  publishing: (identity, user) => user.isHqOperator || hasContentRole(identity),
  operatingCenter: (identity, user) => user.isHqOperator || canEnterOperatingCenter(identity),
  supplierConsole: (identity) => canEnterConsole(identity, 'SUPPLIER_CONSOLE'),
  hostConsole: (identity) => canEnterConsole(identity, 'HOST_CONSOLE'),
  principalConsole: (identity) => canEnterPrincipalConsole(identity),
  hqReview: (identity, user) => user.isHqOperator || canEnterConsole(identity, 'HQ_REVIEW'),
  hqTrade: (identity, user) => user.isHqOperator || canEnterConsole(identity, 'HQ_TRADE'),
  legacyWorkbench: (identity) => canEnterPrincipalConsole(identity) || canEnterConsole(identity, 'SUPPLIER_CONSOLE'),
} satisfies Record<string, AdmissionTest>;
