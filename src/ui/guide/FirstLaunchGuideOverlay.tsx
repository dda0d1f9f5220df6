import { lazyOverlay } from '#core/lazyScreen.tsx';
import { isMobileLayout } from '#ui/i18n/locale.ts';
import type { GuideSurface } from './guideSteps.ts';

const FirstLaunchGuide = lazyOverlay(() => import('./FirstLaunchGuide.tsx'), 'FirstLaunchGuide');

/** The coach marks of a first visit. The mobile layout shows none, and doesn't load them. */
export function FirstLaunchGuideOverlay({ surface }: { surface: GuideSurface }) {
  return isMobileLayout() ? null : <FirstLaunchGuide key={surface} surface={surface} />;
}
