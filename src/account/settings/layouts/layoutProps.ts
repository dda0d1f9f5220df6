import type { ReactNode } from 'react';
import type { SectionKey } from '#account/settings/panels.ts';

export interface SettingsLayoutProps {
  sections: Record<SectionKey, ReactNode>;
  /** They may have opened by themselves, for who left them with something unsaved: each only over its own section. */
  dialogs: Partial<Record<SectionKey, ReactNode>>;
  /** Likewise, but where the profile is shown it stands in place of all sections. */
  bioEditor: ReactNode;
  onLeaveBioEditor: () => void;
  /** Follows in every panel. */
  children: ReactNode;
}
