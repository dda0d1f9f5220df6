/*
 * Gathers what a show's page needs into one object: the view, its prices for both price levels,
 * and handlers for booking, gallery, favourites, support and reports. Pages opened from here get
 * the show as a snapshot in the navigation state, together with the way back. When commerce is
 * off, the booking action turns into a talk with the platform.
 */
import { useLocation, useNavigate } from 'react-router';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import {
  guestPerformancePath,
  performanceBookingPath,
  performanceGalleryPath,
} from '#catalogue/performances/performancePaths.ts';
import { type PerformanceView, performanceOwnerIdOf } from '#catalogue/performances/record/performance.ts';
import {
  buildPerformanceSnapshot,
  savePerformanceSnapshot,
} from '#catalogue/performances/record/performanceSnapshot.ts';
import { leadOf } from '#catalogue/performances/record/showFacts.ts';
import { priceTiers } from '#catalogue/performances/record/ticketPrices.ts';
import { addressOrNull } from '#core/address.ts';
import { buildReturnState } from '#core/navigation.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { useConsultation } from '#social/useConsultation.ts';
import { useFavorite } from '#social/useFavorite.ts';
import { useReport } from '#social/useReport.ts';

/** All that a layout of a show's page shows and does. */
export function usePerformancePage(performance: PerformanceView, onBack: () => void) {
  const { id, title, img, priceStrategy } = performance;
  const navigate = useNavigate();
  const location = useLocation();
  const requireAuth = useRequireAuth();
  const { consult } = useConsultation();
  const report = useReport({ blockOffer: null });
  const { favorite, toggle } = useFavorite({
    targetType: 'PERFORMANCE',
    targetId: id,
    url: addressOrNull(() => guestPerformancePath(id)) ?? '',
    title,
    desc: leadOf(performance),
    img,
    metadata: { returnTo: location.pathname, ...buildPerformanceSnapshot(performance) },
  });

  function open(path: string) {
    // Saving the snapshot also returns its fields, which travel in the navigation state; one named
    // `activeTab` would replace the value set here.
    const handed = { activeTab: 'performances', ...savePerformanceSnapshot(performance) };
    navigate(path, { state: { returnState: {}, ...buildReturnState(location, handed) } });
  }

  function togglePerformanceFavorite() {
    // Stored before the toggle, so the snapshot is there whatever the toggle leads to.
    savePerformanceSnapshot(performance);
    toggle();
  }

  function reportPerformance() {
    // A missing owner becomes null, not an empty value, because `??` below falls back to the
    // show's id only on null or undefined. With the owner `suhe`, both target ids are `suhe`, and
    // the show is named only in the detail.
    const ownerId = performanceOwnerIdOf(performance.raw) || null;
    report({ targetType: 'USER', targetId: ownerId ?? id, targetUserId: ownerId, detail: `PERFORMANCE:${id}` });
  }

  const noCommerceMode = isCommerceDisabled();
  const openPlatformSupport = () => consult('platform');
  return {
    performance,
    basePricing: priceTiers(priceStrategy, 'base'),
    peakPricing: priceTiers(priceStrategy, 'peak'),
    noCommerceMode,
    favorite,
    onBack,
    // Checked again by the handler itself, so a layout that still draws the button can't lead to
    // the booking page.
    onBooking: () => (noCommerceMode ? openPlatformSupport() : open(performanceBookingPath(id))),
    onGallery: () => open(performanceGalleryPath(id)),
    onFavorite: togglePerformanceFavorite,
    onSupport: openPlatformSupport,
    // The report is passed on uncalled, which leaves it to `requireAuth` when to run it.
    onReport: () => requireAuth(reportPerformance),
  };
}

/**
 * Derived from the hook, so a field added to its result reaches the layouts' props by itself.
 */
export type PerformancePage = ReturnType<typeof usePerformancePage>;
