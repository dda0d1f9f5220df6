import type { ReactNode } from 'react';
import { useLocation } from 'react-router';
import { isIvoryTonePath, isWebSiteMode } from '#platform/surface.ts';

interface IvoryToneWrapperProps {
  children: ReactNode;
  allowIvory?: () => boolean;
}

/** Gives the light pages of the official web site their palette; takes no part in the layout. */
export function IvoryToneWrapper({ children, allowIvory = () => true }: IvoryToneWrapperProps) {
  const { pathname } = useLocation();
  const isIvory = allowIvory() && isWebSiteMode() && isIvoryTonePath(pathname);
  return (
    <div style={{ display: 'contents' }} data-web-tone={isIvory ? 'ivory' : undefined}>
      {children}
    </div>
  );
}
