import { type ReactElement, Suspense } from 'react';
import { Navigate, type RouteObject } from 'react-router';
import {
  type AdmissionTest,
  ApplicationLinkRoute,
  CommerceRoute,
  type ConsoleTarget,
  LegacyConsoleRoute,
  RequireLogin,
  UgcRoute,
  WebOnlyRoute,
} from './guards/access.tsx';
import { DesktopPublicRedirect, FirstLaunchRedirect } from './guards/redirects.tsx';
import { AgreementSurface, OperationsSurface, WebSurface } from './guards/surfaces.tsx';
import { ConsoleLoadingFallback } from './LoadingFallback.tsx';
import { page } from './page.ts';

/** The words in which the route table is written. */

/** A guard or a frame around a screen. */
type Wrapper = (screen: ReactElement) => ReactElement;

/**
 * One line of the table: the address or its several spellings, the wrappers from the outside in, the screen, which the
 * route's `handle` names, too.
 */
export function at(paths: string | string[], ...line: [...Wrapper[], ReactElement]): RouteObject[] {
  const wrappers = line.slice(0, -1) as Wrapper[];
  const handle = line.at(-1) as ReactElement;
  const element = wrappers.reduceRight((screen, wrap) => wrap(screen), handle);
  return [paths].flat().map((path) => ({ path, element, handle }));
}

/** Lines whose screens show inside one layout; the layout's own address may be among them. */
export function within(path: string, layout: ReactElement, lines: RouteObject[][]): RouteObject[] {
  const children = lines.flat().map((route) => (route.path === path ? { index: true, element: route.element } : route));
  return [{ path, element: layout, children }];
}

export const to = (path: string) => <Navigate to={path} replace />;

/** A page of the phone; on a desktop it moves to its public counterpart. */
export const guest: Wrapper = (screen) => <DesktopPublicRedirect>{screen}</DesktopPublicRedirect>;

export const openingFirst: Wrapper = (screen) => <FirstLaunchRedirect>{screen}</FirstLaunchRedirect>;

export const web: Wrapper = (screen) => <WebSurface>{screen}</WebSurface>;

/** On the web site, the public field in one of its moods. */
export const publicField =
  (atmosphere?: string): Wrapper =>
  (screen) => (
    <WebSurface atmosphere={atmosphere} publicDisplay>
      {screen}
    </WebSurface>
  );

export const account = publicField('ACCOUNT');

export const operations: Wrapper = (screen) => <OperationsSurface>{screen}</OperationsSurface>;

export const webOnly: Wrapper = (screen) => <WebOnlyRoute>{screen}</WebOnlyRoute>;

export const consoleBoundary: Wrapper = (screen) => <Suspense fallback={<ConsoleLoadingFallback />}>{screen}</Suspense>;

export const hqErrorBoundary: Wrapper = (screen) => page('HqConsoleErrorBoundary', { children: screen });

export const agreementSurface: Wrapper = (screen) => <AgreementSurface>{screen}</AgreementSurface>;

export const commerce: Wrapper = (screen) => <CommerceRoute>{screen}</CommerceRoute>;

/** Stays open for goods while other trade is off. */
export const goodsCommerce: Wrapper = (screen) => <CommerceRoute allowGoodsCommerce>{screen}</CommerceRoute>;

export const userContent: Wrapper = (screen) => <UgcRoute>{screen}</UgcRoute>;

/** The web site has an address of its own for it; the phone shows the screen, which sends people there. */
export const onTheWeb =
  (path: string): Wrapper =>
  (screen) => <ApplicationLinkRoute webRedirectTo={path} explanation={screen} />;

export const admitting =
  (allowWhen: AdmissionTest): Wrapper =>
  (screen) => <RequireLogin allowWhen={allowWhen}>{screen}</RequireLogin>;

export const legacyConsole =
  (allowLegacy: AdmissionTest, resolveV2Target: ConsoleTarget): Wrapper =>
  (screen) => (
    <LegacyConsoleRoute allowLegacy={allowLegacy} resolveV2Target={resolveV2Target}>
      {screen}
    </LegacyConsoleRoute>
  );
