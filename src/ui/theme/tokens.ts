import type { CSSProperties } from 'react';

/** Each colour follows the page's theme (theme.css); without a theme the dark fallback shows. */
export const COLOR_TOKENS = {
  pageAlt: 'var(--formal-input, #080809)',
  surface: 'var(--formal-panel, #111214)',
  surfaceAlt: 'var(--formal-soft, #151619)',
  surfaceSoft: 'var(--formal-soft, rgba(255,255,255,0.018))',
  border: 'var(--formal-line, rgba(255,255,255,0.08))',
  borderSoft: 'var(--formal-line, rgba(255,255,255,0.04))',
  textPrimary: 'var(--formal-text, #f5f4f1)',
  textSecondary: 'var(--formal-secondary, #d4cec3)',
  textMuted: 'var(--formal-muted, #8d877c)',
  primary: 'var(--formal-primary, #d3c6a3)',
} as const;

// Style objects are shared: copy and extend them, never change them in place.

export const iconButtonStyle: CSSProperties = {
  width: '42px',
  height: '42px',
  borderRadius: 0,
  border: 'none',
  background: 'transparent',
  color: COLOR_TOKENS.textPrimary,
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  padding: 0,
  flexShrink: 0,
};

/* Text */

export const titleTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-title, 18px)',
  fontWeight: 600,
  color: COLOR_TOKENS.textPrimary,
  lineHeight: 1.4,
};

export const subtitleTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-small, 11px)',
  color: COLOR_TOKENS.textMuted,
  marginTop: '4px',
  lineHeight: 1.7,
};

export const metaTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-small, 10px)',
  color: COLOR_TOKENS.textMuted,
  letterSpacing: '0.12em',
};

export const sectionTitleStyle: CSSProperties = {
  fontSize: 'var(--mobile-section, 15px)',
  fontWeight: 600,
  color: COLOR_TOKENS.textPrimary,
};

/* Cards */

export const largeCardStyle: CSSProperties = {
  background: COLOR_TOKENS.surface,
  borderRadius: '16px',
  border: `1px solid ${COLOR_TOKENS.border}`,
  padding: '18px',
};

export const cardStyle: CSSProperties = {
  background: COLOR_TOKENS.surface,
  borderRadius: '14px',
  border: `1px solid ${COLOR_TOKENS.border}`,
  padding: '16px',
};

export const emptyCardStyle: CSSProperties = {
  ...largeCardStyle,
  textAlign: 'center',
  color: COLOR_TOKENS.textMuted,
  lineHeight: 1.8,
};

export const insetPanelStyle: CSSProperties = {
  borderRadius: '10px',
  padding: '10px 12px',
  background: COLOR_TOKENS.surfaceAlt,
  border: `1px solid ${COLOR_TOKENS.borderSoft}`,
};

/* Controls */

export const inputStyle: CSSProperties = {
  width: '100%',
  minHeight: '48px',
  background: COLOR_TOKENS.pageAlt,
  border: `1px solid ${COLOR_TOKENS.border}`,
  borderRadius: '10px',
  color: COLOR_TOKENS.textPrimary,
  padding: '14px 16px',
  outline: 'none',
  boxSizing: 'border-box',
};

export const textareaStyle: CSSProperties = { ...inputStyle, minHeight: '112px', lineHeight: 1.8, resize: 'vertical' };

export const formLabelStyle: CSSProperties = {
  fontSize: 'var(--mobile-caption, 12px)',
  color: COLOR_TOKENS.textSecondary,
  lineHeight: 1.5,
};

/* Pills */

const pillStyle: CSSProperties = {
  fontSize: 'var(--mobile-small, 10px)',
  lineHeight: 1.2,
  borderRadius: '999px',
  padding: '5px 9px',
};

export const neutralPillStyle: CSSProperties = {
  ...pillStyle,
  color: COLOR_TOKENS.textSecondary,
  border: `1px solid ${COLOR_TOKENS.border}`,
  background: COLOR_TOKENS.surfaceSoft,
};

export const primaryPillStyle: CSSProperties = {
  ...pillStyle,
  color: COLOR_TOKENS.primary,
  border: '1px solid rgba(211,198,163,0.24)',
  background: 'rgba(211,198,163,0.08)',
};

/** The theater and the story reader stay dark in every theme. */
export const FEED_PALETTE = {
  bg: '#050403',
  text: '#F2E4C8',
  textSoft: '#CFC0A3',
  muted: '#9A8E78',
  gold: '#C7A35A',
  red: '#A83724',
  green: '#7C7D55',
  signal: '#55D6CE',
  pageBackground:
    'radial-gradient(circle at 12% 22%, rgba(124,125,85,0.16) 0%, rgba(124,125,85,0.05) 24%, transparent 48%), ' +
    'radial-gradient(circle at 88% 14%, rgba(85,214,206,0.065) 0%, transparent 30%), ' +
    'radial-gradient(circle at 2px 2px, rgba(199,163,90,0.055) 0 1px, transparent 1.4px), ' +
    'linear-gradient(180deg, #0C0906 0%, #070604 48%, #020202 100%)',
} as const;
