/*
 * Builds the frame around the routed screens: router, mobile marks, web palette, error boundary
 * and loading notice, from the outside in. The watchers are siblings of the boundary, so a failing
 * screen doesn't unmount them. Those that ask a server wait for the first picture, and so do the
 * fonts.
 */
import { Suspense, useEffect } from 'react';
import { BrowserRouter } from 'react-router';
import { AgreementRequirementGate } from '#access/agreementGate/AgreementRequirementGate.tsx';
import { SupplierOrderAlert } from '#applications/orderAlert/SupplierOrderAlert.tsx';
import { useAfterFirstPicture, useIsPastFirstPicture } from '#core/firstPicture.ts';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import { SessionRefresher } from '#core/session/SessionRefresher.tsx';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { isMobilePresentation } from '#platform/surface.ts';
import { loadFonts } from '#ui/theme/fonts.ts';
import { IvoryToneWrapper } from './IvoryToneWrapper.tsx';
import { LoadingFallback } from './LoadingFallback.tsx';
import { MobilePresentation } from './MobilePresentation.tsx';
import { RouteTable } from './routes.tsx';
import { ScreenErrorBoundary } from './ScreenErrorBoundary.tsx';
import { EntryNotes } from './watchers/EntryNotes.tsx';
import { NativeBackHandler } from './watchers/NativeBackHandler.tsx';
import { ScrollToTop } from './watchers/ScrollToTop.tsx';
import { ShellFreshnessCheck } from './watchers/ShellFreshnessCheck.tsx';

/**
 * The import runs only once this is rendered, which ServerWatchers delays. If the file fails to
 * load, nothing is shown in its place.
 */
const LateWatchers = lazyOverlay(() => import('./watchers/LateWatchers.tsx'), 'LateWatchers');

/**
 * IvoryToneWrapper calls this on each render, so in the mobile presentation no path gets the ivory
 * palette.
 */
const allowsIvoryTone = () => !isMobilePresentation();

/** Lives as long as the page: screens change inside it while the watchers run on beside them. */
export function AppFrame() {
  // Runs once after mounting, so a later change of the title isn't overwritten when the frame
  // renders again.
  useEffect(() => {
    document.title = 'QuenloTavrin BRISEL';
  }, []);
  useAfterFirstPicture(loadFonts);
  // As the key of the boundary, a changed count unmounts the current screen and mounts a new one:
  // local state and a caught error are dropped. The watchers lie outside the key and keep running.
  const handovers = useAuthStore((session) => session.handovers);

  // Without transitions a screen that still loads shows its notice instead of the old screen.
  return (
    <BrowserRouter useTransitions={false}>
      <EntryNotes />
      <NativeBackHandler />
      <MobilePresentation enabled={isMobilePresentation()}>
        <IvoryToneWrapper allowIvory={allowsIvoryTone}>
          <ScrollToTop />
          <ServerWatchers />
          <ScreenErrorBoundary key={handovers}>
            <Suspense fallback={<LoadingFallback />}>
              <RouteTable />
            </Suspense>
          </ScreenErrorBoundary>
        </IvoryToneWrapper>
      </MobilePresentation>
    </BrowserRouter>
  );
}

/** Each of these asks a server for something as soon as it mounts. */
function ServerWatchers() {
  // Returning null keeps the watchers unmounted, and so silent. A watcher that sends requests
  // belongs below this line, not beside EntryNotes.
  if (!useIsPastFirstPicture()) return null;
  return (
    <>
      <LateWatchers />
      <ShellFreshnessCheck />
      <SessionRefresher />
      <AgreementRequirementGate />
      <SupplierOrderAlert />
    </>
  );
}
