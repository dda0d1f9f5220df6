/*
 * Holds the looks of screens that style their elements inline: colours, measures and ready style
 * objects built from them. Colours are mostly CSS variables with a dark fallback, so an element
 * follows the theme without rendering again, while literal rgba values stay the same in every
 * theme. The objects are plain constants to be spread into a `style`, where what comes later wins.
 * Only pills and chips are computed, by two functions that choose a row of colours from a table
 * and add it to a common shape.
 */
import type { CSSProperties } from 'react';

/** Older screens take their looks from here. Nothing new does: `ui/page/`, `ui/console/` and `ui/form/` have classes. */

/** Each colour follows the page's theme (theme.css); without a theme the dark fallback shows. */
export const COLOR_TOKENS = {
  page: 'var(--formal-page, #0d0d0f)',
  pageAlt: 'var(--formal-input, #080809)',
  surface: 'var(--formal-panel, #111214)',
  surfaceAlt: 'var(--formal-soft, #151619)',
  surfaceMuted: 'var(--formal-soft, rgba(255,255,255,0.025))',
  surfaceSoft: 'var(--formal-soft, rgba(255,255,255,0.018))',
  border: 'var(--formal-line, rgba(255,255,255,0.08))',
  borderSoft: 'var(--formal-line, rgba(255,255,255,0.04))',
  textPrimary: 'var(--formal-text, #f5f4f1)',
  textSecondary: 'var(--formal-secondary, #d4cec3)',
  textMuted: 'var(--formal-muted, #8d877c)',
  textFaint: 'var(--formal-muted, #6f695f)',
  primary: 'var(--formal-primary, #d3c6a3)',
  primaryHighlight: 'var(--formal-accent, #f3e1c2)',
  primaryText: 'var(--formal-on-primary, #17130d)',
  success: 'var(--formal-success, #92d7ad)',
  successBorder: 'rgba(146,215,173,0.32)',
  danger: 'var(--formal-danger, #ffb3b3)',
  dangerBorder: 'rgba(255,179,179,0.28)',
  risk: 'var(--formal-accent, #e7c486)',
  riskBorder: 'rgba(231,196,134,0.32)',
  info: 'var(--formal-signal, #8fc8ff)',
} as const;

/**
 * The pill radius is larger than any such element needs: CSS scales it down to half the height,
 * which gives round ends at every size.
 */
export const RADIUS_TOKENS = {
  card: '14px',
  cardLarge: '16px',
  cardSmall: '10px',
  pill: '999px',
  icon: '999px',
} as const;

/**
 * Strings with their unit, so that they fit into templates and `calc()` as they are.
 */
export const SPACING_TOKENS = {
  pageX: '20px',
  sectionGap: '12px',
  cardPadding: '16px',
  cardPaddingLarge: '18px',
  metricGap: '8px',
} as const;

/** The device's insets, nothing where it reports none. */
const SAFE_TOP = 'env(safe-area-inset-top, 0px)';
/**
 * The fallback needs its unit: `calc(0 + 14px)` is invalid, and the browser would drop the whole
 * padding.
 */
const SAFE_BOTTOM = 'env(safe-area-inset-bottom, 0px)';

// Style objects are shared: copy and extend them, never change them in place.

/* Pages */

export const pageStyle: CSSProperties = {
  minHeight: '100vh',
  background: COLOR_TOKENS.page,
  color: COLOR_TOKENS.textPrimary,
};

/**
 * No padding above or below: the header and the gaps make the vertical distances.
 */
export const pageContentStyle: CSSProperties = {
  display: 'grid',
  padding: `0 ${SPACING_TOKENS.pageX}`,
  gap: SPACING_TOKENS.sectionGap,
};

/**
 * The device's inset is added to the header's own 16px: an inset of 47px gives 63px, none gives
 * 16px.
 */
export const primaryHeaderStyle: CSSProperties = {
  padding: `calc(${SAFE_TOP} + 16px) ${SPACING_TOKENS.pageX} 18px`,
  display: 'flex',
  alignItems: 'center',
  gap: '12px',
};

/**
 * Takes the row from the primary header and replaces its padding, so the spread has to come first.
 * It lies above the page's content but below the bottom bar (140) and the modal backdrop (220), as
 * long as they share a stacking context. The blur shows through the half-transparent fallback
 * background.
 */
export const stickyHeaderStyle: CSSProperties = {
  ...primaryHeaderStyle,
  padding: `calc(${SAFE_TOP} + 12px) 18px 12px`,
  position: 'sticky',
  top: 0,
  zIndex: 120,
  background:
    'var(--formal-header, linear-gradient(180deg, rgba(8,8,8,0.96) 0%, rgba(8,8,8,0.76) 72%, rgba(8,8,8,0.42) 100%))',
  backdropFilter: 'blur(16px)',
  WebkitBackdropFilter: 'blur(16px)',
};

export const inlineRowStyle: CSSProperties = { display: 'flex', alignItems: 'center', gap: '10px' };

/**
 * A fixed square to press, whatever the size of the icon. `flexShrink: 0` keeps its width when a
 * long title fills the row.
 */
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

/**
 * Several small texts share `--mobile-small` with fallbacks of 10px or 11px: where the variable is
 * set, they all take its one size.
 */
export const subtitleTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-small, 11px)',
  color: COLOR_TOKENS.textMuted,
  marginTop: '4px',
  lineHeight: 1.7,
};

/**
 * The spacing is in em and grows with the type: at 10px it is 1.6px.
 */
export const eyebrowTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-small, 10px)',
  color: COLOR_TOKENS.primary,
  letterSpacing: '0.16em',
  textTransform: 'uppercase',
};

export const metaTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-small, 10px)',
  color: COLOR_TOKENS.textMuted,
  letterSpacing: '0.12em',
};

/**
 * The same object under a second name, not a copy.
 */
export const metaLabelStyle: CSSProperties = metaTextStyle;

/**
 * Like the subtitle, but without a margin above it.
 */
export const captionTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-small, 11px)',
  color: COLOR_TOKENS.textMuted,
  lineHeight: 1.7,
};

export const bodyTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-body, 13px)',
  color: COLOR_TOKENS.textSecondary,
  lineHeight: 1.8,
};

/**
 * The line height has no unit and multiplies the actual type size: 14px gives lines of 27.3px.
 */
export const readingTextStyle: CSSProperties = {
  fontSize: 'var(--mobile-reading, 14px)',
  color: COLOR_TOKENS.textSecondary,
  lineHeight: 1.95,
};

/**
 * Its size is fixed and follows no variable, unlike the other texts here.
 */
export const leadTextStyle: CSSProperties = {
  fontSize: '16px',
  color: COLOR_TOKENS.textPrimary,
  lineHeight: 1.95,
  letterSpacing: '0.01em',
};

export const sectionTitleStyle: CSSProperties = {
  fontSize: 'var(--mobile-section, 15px)',
  fontWeight: 600,
  color: COLOR_TOKENS.textPrimary,
};

/* Cards */

export const largeCardStyle: CSSProperties = {
  background: COLOR_TOKENS.surface,
  borderRadius: RADIUS_TOKENS.cardLarge,
  border: `1px solid ${COLOR_TOKENS.border}`,
  padding: SPACING_TOKENS.cardPaddingLarge,
};

/**
 * `SurfaceCard` takes this as its soft look and sets its own padding over it.
 */
export const cardStyle: CSSProperties = {
  background: COLOR_TOKENS.surface,
  borderRadius: RADIUS_TOKENS.card,
  border: `1px solid ${COLOR_TOKENS.border}`,
  padding: SPACING_TOKENS.cardPadding,
};

/**
 * The background is a literal and stays as it is in every theme, while the border follows the
 * theme.
 */
export const softCardStyle: CSSProperties = {
  background: 'rgba(255,255,255,0.018)',
  borderRadius: RADIUS_TOKENS.cardLarge,
  border: `1px solid ${COLOR_TOKENS.borderSoft}`,
  padding: SPACING_TOKENS.cardPaddingLarge,
  boxShadow: 'none',
};

/**
 * Extends the large card, so a change there shows here as well.
 */
export const emptyCardStyle: CSSProperties = {
  ...largeCardStyle,
  textAlign: 'center',
  color: COLOR_TOKENS.textMuted,
  lineHeight: 1.8,
};

export const insetPanelStyle: CSSProperties = {
  borderRadius: RADIUS_TOKENS.cardSmall,
  padding: '10px 12px',
  background: COLOR_TOKENS.surfaceAlt,
  border: `1px solid ${COLOR_TOKENS.borderSoft}`,
};

/**
 * 211,198,163 is the dark fallback of `COLOR_TOKENS.primary` (#d3c6a3) in decimal. Alpha values
 * need the numbers, so these tints don't follow the theme's own primary colour; the chips below
 * use the same numbers.
 */
export const highlightCardStyle: CSSProperties = {
  borderRadius: RADIUS_TOKENS.card,
  padding: '16px',
  background: 'rgba(211,198,163,0.06)',
  border: '1px solid rgba(211,198,163,0.16)',
};

/**
 * The text follows the theme's danger colour, but the background and border are fixed tints.
 */
export const dangerCardStyle: CSSProperties = {
  borderRadius: RADIUS_TOKENS.card,
  padding: '16px',
  background: 'rgba(191,77,77,0.08)',
  border: '1px solid rgba(255,179,179,0.24)',
  color: COLOR_TOKENS.danger,
};

/* Figures */

export const metricGridStyle: CSSProperties = {
  display: 'grid',
  gridTemplateColumns: 'repeat(auto-fit, minmax(104px, 1fr))',
  gap: SPACING_TOKENS.metricGap,
  marginTop: '16px',
};

/**
 * `minWidth: 0` lets a tile keep to its grid column, at least 104px wide, instead of growing with
 * a long figure.
 */
export const metricTileStyle: CSSProperties = {
  background: COLOR_TOKENS.surfaceMuted,
  borderRadius: RADIUS_TOKENS.cardSmall,
  padding: '12px 10px',
  minWidth: 0,
  border: `1px solid ${COLOR_TOKENS.borderSoft}`,
};

export const metricLabelStyle: CSSProperties = {
  fontSize: 'var(--mobile-small, 10px)',
  color: COLOR_TOKENS.textMuted,
  letterSpacing: '0.08em',
};

/**
 * The size follows the screen's width between two bounds: 375px gives 16.5px, below about 341px it
 * stays at 15px and above about 477px at 21px. A figure that is still too long breaks at any
 * character and doesn't widen its tile.
 */
export const metricValueStyle: CSSProperties = {
  marginTop: '10px',
  fontSize: 'clamp(15px, 4.4vw, 21px)',
  fontWeight: 600,
  color: 'var(--formal-text, #efe5d5)',
  lineHeight: 1.15,
  minWidth: 0,
  overflowWrap: 'anywhere',
};

/* Controls */

export const primaryButtonStyle: CSSProperties = {
  minHeight: '40px',
  background: COLOR_TOKENS.primary,
  color: COLOR_TOKENS.primaryText,
  border: 'none',
  borderRadius: RADIUS_TOKENS.pill,
  padding: '10px 16px',
  fontSize: 'var(--mobile-caption, 12px)',
  fontWeight: 600,
  lineHeight: 1.2,
};

/**
 * Least height and padding match the primary button, so the two can stand side by side.
 */
export const secondaryButtonStyle: CSSProperties = {
  minHeight: '40px',
  background: 'transparent',
  color: COLOR_TOKENS.textSecondary,
  border: `1px solid ${COLOR_TOKENS.border}`,
  borderRadius: RADIUS_TOKENS.pill,
  padding: '10px 16px',
  fontSize: 'var(--mobile-caption, 12px)',
  fontWeight: 500,
  lineHeight: 1.2,
};

/**
 * With `border-box` the full width includes padding and border; without it the field would stick
 * out of its container. `backgroundColor` rather than `background` leaves a background image from
 * a class in place.
 */
export const inputStyle: CSSProperties = {
  width: '100%',
  minHeight: '48px',
  backgroundColor: COLOR_TOKENS.pageAlt,
  border: `1px solid ${COLOR_TOKENS.border}`,
  borderRadius: RADIUS_TOKENS.cardSmall,
  color: COLOR_TOKENS.textPrimary,
  padding: '14px 16px',
  outline: 'none',
  boxSizing: 'border-box',
};

/**
 * Its own least height replaces the input's 48px. Only the height can be dragged, so the form's
 * columns keep their width.
 */
export const textareaStyle: CSSProperties = { ...inputStyle, minHeight: '112px', lineHeight: 1.8, resize: 'vertical' };

export const formLabelStyle: CSSProperties = {
  fontSize: 'var(--mobile-caption, 12px)',
  color: COLOR_TOKENS.textSecondary,
  lineHeight: 1.5,
};

/* Layers */

export const bottomBarStyle: CSSProperties = {
  position: 'fixed',
  left: 0,
  right: 0,
  bottom: 0,
  zIndex: 140,
  padding: `14px ${SPACING_TOKENS.pageX} calc(${SAFE_BOTTOM} + 14px)`,
  background:
    'var(--formal-panel, linear-gradient(180deg, rgba(13,13,15,0.02) 0%, rgba(13,13,15,0.84) 22%, rgba(13,13,15,0.98) 100%))',
  backdropFilter: 'blur(16px)',
  WebkitBackdropFilter: 'blur(16px)',
};

/**
 * Text on one side and actions on the other, pushed apart by `space-between` and never closer than
 * the 16px gap.
 */
export const actionRowCardStyle: CSSProperties = {
  borderRadius: '18px',
  border: '1px solid rgba(211,198,163,0.14)',
  background: 'var(--formal-panel, rgba(17,18,20,0.94))',
  padding: '14px 16px',
  display: 'flex',
  justifyContent: 'space-between',
  alignItems: 'center',
  gap: '16px',
};

/**
 * Covers the sticky header (120) and the bottom bar (140) when they share its stacking context.
 */
export const modalBackdropStyle: CSSProperties = {
  position: 'fixed',
  inset: 0,
  zIndex: 220,
  background: 'rgba(0,0,0,0.72)',
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  padding: '12px',
};

/**
 * At most 720px wide, and as wide as the padded backdrop allows on smaller screens. On a screen
 * 800px high it ends at 768px. What exceeds that is cut off, not scrolled, so long content needs a
 * part inside the panel that scrolls by itself.
 */
export const modalPanelStyle: CSSProperties = {
  width: 'min(720px, 100%)',
  maxHeight: 'calc(100vh - 32px)',
  overflow: 'hidden',
  borderRadius: '18px',
  border: `1px solid ${COLOR_TOKENS.border}`,
  background: COLOR_TOKENS.pageAlt,
  display: 'flex',
  flexDirection: 'column',
};

/* Pills and chips */

const PILL_SHAPE: CSSProperties = {
  fontSize: 'var(--mobile-small, 10px)',
  lineHeight: 1.2,
  borderRadius: RADIUS_TOKENS.pill,
  padding: '5px 9px',
};

/** Colour, border colour and background. */
type PillLook = readonly [string, string, string];

/**
 * Named because it serves three times: as the neutral tone, as the look of unknown tones, and as
 * an idle taxonomy chip.
 */
const NEUTRAL_PILL: PillLook = [COLOR_TOKENS.textSecondary, COLOR_TOKENS.border, COLOR_TOKENS.surfaceSoft];

/**
 * Keyed by any string, not by a fixed set, as a tone may be one that has no entry here. The border
 * and background of a tone are mostly its dark fallback colour at a low alpha.
 */
const STATUS_PILL_TONES: Readonly<Record<string, PillLook>> = {
  neutral: NEUTRAL_PILL,
  primary: [COLOR_TOKENS.primary, 'rgba(211,198,163,0.24)', 'rgba(211,198,163,0.08)'],
  success: [COLOR_TOKENS.success, COLOR_TOKENS.successBorder, 'rgba(146,215,173,0.08)'],
  risk: [COLOR_TOKENS.risk, COLOR_TOKENS.riskBorder, 'rgba(231,196,134,0.08)'],
  info: [COLOR_TOKENS.info, 'rgba(143,200,255,0.28)', 'rgba(143,200,255,0.08)'],
  danger: [COLOR_TOKENS.danger, COLOR_TOKENS.dangerBorder, 'rgba(255,179,179,0.08)'],
};

/**
 * Names for callers to pass to `chipStyle`. Each needs an entry of the same key in
 * `CHIP_KIND_LOOKS`; without one it would silently look like a taxonomy chip.
 */
export const CHIP_KINDS = {
  identity: 'identity',
  module: 'module',
  taxonomy: 'taxonomy',
  filter: 'filter',
  status: 'status',
} as const;

interface ChipLook {
  idle: PillLook;
  active: PillLook;
  /**
   * Font weights by state; `chipStyle` picks by position, so the order counts.
   */
  weight: readonly [idle: number, active: number];
  /**
   * Letter spacing, the same in both states.
   */
  spacing: string;
}

/**
 * Both an entry of the table and the look of unknown kinds. Its weight stays at 500, so only the
 * colours tell an active chip.
 */
const TAXONOMY_CHIP: ChipLook = {
  idle: NEUTRAL_PILL,
  active: [COLOR_TOKENS.textPrimary, 'rgba(211,198,163,0.18)', 'rgba(211,198,163,0.06)'],
  weight: [500, 500],
  spacing: '0.06em',
};

/**
 * Used for both states: `active` changes nothing on a status chip.
 */
const STATUS_CHIP: PillLook = [COLOR_TOKENS.textSecondary, 'rgba(255,255,255,0.1)', 'rgba(255,255,255,0.035)'];

/**
 * Where the two weights differ, as for filters, a chip may become a little wider when it turns
 * active.
 */
const CHIP_KIND_LOOKS: Readonly<Record<string, ChipLook>> = {
  identity: {
    idle: [COLOR_TOKENS.primary, 'rgba(211,198,163,0.2)', 'rgba(211,198,163,0.06)'],
    active: [COLOR_TOKENS.primary, 'rgba(211,198,163,0.28)', 'rgba(211,198,163,0.12)'],
    weight: [600, 600],
    spacing: '0.05em',
  },
  module: {
    idle: [
      COLOR_TOKENS.textPrimary,
      'rgba(211,198,163,0.16)',
      'var(--formal-panel, linear-gradient(180deg, rgba(255,255,255,0.05) 0%, rgba(255,255,255,0.02) 100%))',
    ],
    active: [
      COLOR_TOKENS.primaryHighlight,
      'rgba(211,198,163,0.24)',
      'var(--formal-panel, linear-gradient(180deg, rgba(211,198,163,0.14) 0%, rgba(211,198,163,0.06) 100%))',
    ],
    weight: [600, 600],
    spacing: '0.08em',
  },
  taxonomy: TAXONOMY_CHIP,
  filter: {
    idle: [COLOR_TOKENS.textSecondary, 'rgba(255,255,255,0.08)', 'rgba(255,255,255,0.028)'],
    active: [COLOR_TOKENS.primary, 'rgba(211,198,163,0.24)', 'rgba(211,198,163,0.08)'],
    weight: [500, 600],
    spacing: '0.08em',
  },
  status: { idle: STATUS_CHIP, active: STATUS_CHIP, weight: [500, 500], spacing: '0.04em' },
};

/**
 * A look holds only the border's colour; its width and line are added here. `background` has to be
 * the shorthand because some looks give a gradient.
 */
const pillColours = ([color, border, background]: PillLook): CSSProperties => ({
  color,
  border: `1px solid ${border}`,
  background,
});

/** A tone that the table lacks looks neutral. */
export function statusPillStyle(tone = 'neutral'): CSSProperties {
  // "risk" gets its own row, "sparkling" the neutral one. The result is a new object, which the
  // caller may extend.
  return { ...PILL_SHAPE, ...pillColours(STATUS_PILL_TONES[tone] ?? NEUTRAL_PILL) };
}

/** A kind that the table lacks looks like a taxonomy chip. */
export function chipStyle(kind: string = CHIP_KINDS.taxonomy, { active = false, compact = false } = {}): CSSProperties {
  // The second argument may be left out, or hold just one of its two flags.
  const look = CHIP_KIND_LOOKS[kind] ?? TAXONOMY_CHIP;
  // The compact padding has to follow the shape to replace its 5px 9px. An active filter chip
  // takes the second weight, 600, and an idle one the first, 500.
  return {
    ...PILL_SHAPE,
    ...(compact && { padding: '4px 8px' }),
    ...pillColours(active ? look.active : look.idle),
    fontWeight: look.weight[active ? 1 : 0],
    letterSpacing: look.spacing,
  };
}

/** The theater and the story reader stay dark in every theme. */
export const FEED_PALETTE = {
  bg: '#050403',
  bgDeep: '#020202',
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
