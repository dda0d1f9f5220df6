/*
 * Chooses the frame around a screen from the presentation, the address and the history state.
 * WebSurface hands web screens to WebRouteSurface, which leaves login bare, puts account pages
 * into the account shell and gives the rest a background from `pageMood`. AgreementSurface picks
 * between that frame and the one for operations.
 */
import type { ReactNode } from 'react';
import { type Location, useLocation } from 'react-router';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { isMobilePresentation } from '#platform/surface.ts';
import { pageMood } from '#ui/theme/pageMoods.ts';
import './surfaces.css';

/** What frames a screen on the web site; in the mobile presentation screens stand alone. */

interface WebSurfaceProps {
  children: ReactNode;
  atmosphere?: string;
  routeKind?: string;
  publicDisplay?: boolean;
}

const AccountShell = lazyScreen(() => import('#access/accountShell/AccountShell.tsx'), 'AccountShell');

/**
 * The ending makes the name match as a whole: `/guest/orders/7` is an account page, `/guest/menu`
 * is not.
 */
const ACCOUNT_PAGES = /^\/guest\/(me|settings|orders|messages)(\/|$)/;
const ACCOUNT_DOCUMENTS = ['/privacy', '/terms', '/licenses', '/support', '/community-guidelines', '/account-deletion'];

export function WebSurface(props: WebSurfaceProps) {
  return isMobilePresentation() ? props.children : <WebRouteSurface {...props} />;
}

function isAccountDocument({ pathname, search, state }: Location): boolean {
  // Any `scope`, even an empty one, takes the agreements out of the account shell.
  if (pathname === '/guest/agreements') return !new URLSearchParams(search).has('scope');
  // History state may be null or lack these fields, hence the careful reading. The same `/privacy`
  // gets the account shell when opened from the settings and the plain surface otherwise.
  const isFromAccount = state?.accountOrigin || String(state?.returnTo ?? '').startsWith('/guest/settings');
  return Boolean(isFromAccount) && ACCOUNT_DOCUMENTS.includes(pathname);
}

export function WebRouteSurface({
  children,
  atmosphere = 'GRAPHITE',
  routeKind = '',
  publicDisplay = false,
}: WebSurfaceProps) {
  const location = useLocation();
  if (location.pathname === '/login') return children;
  if (ACCOUNT_PAGES.test(location.pathname)) return <AccountShell>{children}</AccountShell>;
  if (isAccountDocument(location)) {
    return (
      <AccountShell>
        <div className="account-document">{children}</div>
      </AccountShell>
    );
  }
  // An atmosphere that `pageMood` doesn't know is drawn as GRAPHITE, while the data attribute
  // below keeps the name that was asked for.
  const mood = pageMood(atmosphere, { publicDisplay }) ?? pageMood('GRAPHITE');
  // With `||`, an empty `repeatBackground` gives way to `background`, too.
  const background = { '--official-route-atmosphere': mood?.repeatBackground || mood?.background };
  return (
    <div
      className={`official-web-route-surface is-emotional${publicDisplay ? ' is-public-dark-field' : ''}`}
      data-web-atmosphere={(atmosphere || 'GRAPHITE').toLowerCase()}
      data-web-route-kind={routeKind.trim().toLowerCase() || undefined}
      style={background}
    >
      {children}
    </div>
  );
}

export function OperationsSurface({ children, surfaceKind = '' }: { children: ReactNode; surfaceKind?: string }) {
  if (isMobilePresentation()) return children;
  return (
    <div
      className="official-operation-route-surface"
      data-web-surface="operations"
      data-operation-surface-kind={surfaceKind || undefined}
    >
      {children}
    </div>
  );
}

export function AgreementSurface({ children }: { children: ReactNode }) {
  const { search } = useLocation();
  // `principalAgreementsTarget` leads here with this very scope, which therefore has to match its
  // address.
  if (new URLSearchParams(search).get('scope') === 'principal-content') {
    return <OperationsSurface surfaceKind="principal-agreement">{children}</OperationsSurface>;
  }
  return (
    <WebSurface atmosphere="ACCOUNT" routeKind="agreement-center">
      {children}
    </WebSurface>
  );
}
