/**
 * A budget may be raised by what a wanted change weighs. What comes along unwanted, as by an import of a whole list for
 * one of its words, is to be taken out instead.
 */

/** Of page, script, style and font before the feed's first picture, in compressed kilobytes. */
export const FIRST_VIEW_BUDGET_KB = 172;
/** Of what any other screen fetches of its own, and again of each part that it fetches later. */
export const SCREEN_BUDGET_KB = 56;
