import { lazyOverlay } from '#core/lazyScreen.tsx';
import { isMobileLayout } from '#platform/surface.ts';

const FirstLaunchGuide = lazyOverlay(() => import('./unrouted/FirstLaunchGuide.tsx'), 'FirstLaunchGuide');

export type GuideSurface = 'feed' | 'video-detail' | 'profile';

/** The coach marks of a first visit. The mobile layout shows none, and doesn't load them. */
export function FirstLaunchGuideOverlay({ surface }: { surface: GuideSurface }) {
  return isMobileLayout() ? null : <FirstLaunchGuide key={surface} surface={surface} />;
}
