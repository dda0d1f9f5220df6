/*
 * Holds the console colours as ready-made CSS values. Most of them are `var()` references with a
 * light fallback, so the browser resolves the theme and nothing here has to run again when it
 * changes. The panel style draws its text and line colours from the same table.
 */
import type { CSSProperties } from 'react';

/** The consoles read the page's theme like every screen, but without one they are light. */
export const consoleTheme = {
  bg: 'var(--formal-page, #F0F0F0)',
  panel: 'var(--formal-panel, #FFFFFF)',
  panelSoft: 'var(--formal-soft, #F7F7F7)',
  text: 'var(--formal-text, #222222)',
  textSoft: 'var(--formal-secondary, #454545)',
  muted: 'var(--formal-muted, #595959)',
  gold: 'var(--formal-accent, #765719)',
  red: 'var(--console-red, #B42318)',
  redSoft: 'var(--console-red, #B42318)',
  green: 'var(--console-green, #287A4B)',
  signal: 'var(--formal-signal, #1F6F78)',
  borderGold: 'var(--formal-line, #D0D0D0)',
  borderGoldStrong: 'var(--formal-line-strong, #B8B8B8)',
  borderSignal: 'var(--formal-line-strong, #8FB7BC)',
  borderRed: 'var(--console-red-line, #E3A09A)',
} as const;

export const PAGE_BACKGROUND = 'var(--formal-page, #F0F0F0)';
export const PANEL_BACKGROUND = 'var(--console-panel, #FFFFFF)';
/**
 * A fixed colour, with no custom property in between, so it stays the same under every theme.
 */
export const PANEL_SOFT_BACKGROUND = '#F7F7F7';
export const panelShadow = '0 1px 2px rgba(34,34,34,0.06), 0 8px 20px rgba(34,34,34,0.05)';

export const consolePanelStyle: CSSProperties = {
  background: 'var(--formal-panel, #FFFFFF)',
  color: consoleTheme.text,
  border: `1px solid ${consoleTheme.borderGold}`,
};
