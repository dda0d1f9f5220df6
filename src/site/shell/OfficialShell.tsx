import type { CSSProperties, ReactNode } from 'react';
import { OFFICIAL_SECTION_MOODS, PAGE_MOODS, pageMood } from '#ui/theme/pageMoods.ts';
import { SiteFooter } from './SiteFooter.tsx';
import { SiteHeader } from './SiteHeader.tsx';
import './officialShell.css';

interface OfficialShellProps {
  /** The section of the site that the page belongs to. */
  active: string;
  children: ReactNode;
  /** A mood that goes before the section's own. */
  atmosphere?: string;
  repeatAtmosphere?: boolean;
  /** "editorial" lays the header over the page's first picture. */
  variant?: string;
}

/** The frame of every page of the official web site. */
export function OfficialShell({ active, children, atmosphere, repeatAtmosphere, variant }: OfficialShellProps) {
  const key = atmosphere || OFFICIAL_SECTION_MOODS[active] || 'ACCOUNT';
  const mood = pageMood(key, { publicDisplay: true });
  const isRepeating = repeatAtmosphere ?? Boolean(mood?.repeatBackground);
  const field = mood ?? PAGE_MOODS.HOME;
  const classNames = [
    'commerce-shell is-official',
    variant === 'editorial' && 'is-editorial-home',
    mood && 'has-web-atmosphere',
    isRepeating && 'has-repeating-web-atmosphere',
  ];
  const moods: CSSProperties = {
    '--official-page-mood': isRepeating ? field.repeatBackground : field.background,
    '--official-header-mood': mood?.header,
    '--official-footer-mood': mood?.footer,
  };

  return (
    <div className={classNames.filter(Boolean).join(' ')} data-web-atmosphere={key.toLowerCase()} style={moods}>
      <SiteHeader />
      {children}
      <SiteFooter />
    </div>
  );
}
