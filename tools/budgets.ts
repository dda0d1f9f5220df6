/** Of page, script, style and font before the feed's first picture, in compressed kilobytes. */
export const FIRST_VIEW_BUDGET_KB = 170;
/** Of what any other screen fetches of its own, and again of each part that it fetches later. */
export const SCREEN_BUDGET_KB = 56;
