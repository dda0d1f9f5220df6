import type { ReactNode } from 'react';
import type { SectionKey } from '#account/settings/panels.ts';

export interface SettingsLayoutProps {
  sections: Record<SectionKey, ReactNode>;
  /** While it is open, it stands in place of the sections. */
  bioEditor: ReactNode;
  onLeaveBioEditor: () => void;
  /** Follows in every panel. */
  children: ReactNode;
}
