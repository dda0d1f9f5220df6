/*
 * Names the native platform in a mobile presentation, otherwise the web.
 */
import { type CommerceSurface, isMobilePresentation, nativePlatformSurface } from '#platform/surface.ts';

export const commerceSurface = (): CommerceSurface => (isMobilePresentation() ? nativePlatformSurface() : 'WEB');
