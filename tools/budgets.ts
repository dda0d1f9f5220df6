/** Compressed kilobytes. */
export const FIRST_VIEW_BUDGET_KB = 170;
export const SCREEN_BUDGET_KB = 55;
