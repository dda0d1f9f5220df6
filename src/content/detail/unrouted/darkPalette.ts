import { FEED_PALETTE } from '#ui/theme/tokens.ts';

/** Put on a view's root, it keeps the view dark whatever the theme around it. */
export const DARK_PALETTE = {
  '--formal-page': FEED_PALETTE.bg,
  '--formal-text': FEED_PALETTE.text,
  '--formal-secondary': FEED_PALETTE.textSoft,
  '--formal-muted': FEED_PALETTE.muted,
  '--formal-accent': FEED_PALETTE.gold,
  '--formal-signal': FEED_PALETTE.signal,
  '--formal-success': FEED_PALETTE.green,
  '--formal-danger': FEED_PALETTE.red,
  // Unset, these take the dark colours that their readers fall back to.
  '--formal-primary': 'initial',
  '--formal-line': 'initial',
  '--formal-soft': 'initial',
  background: FEED_PALETTE.pageBackground,
};
