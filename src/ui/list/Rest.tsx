import { type ReactNode, useDeferredValue } from 'react';

/** As many records surely fill a window. */
const MANY = 12;

/** What stands below a list. After a long one it follows at once, but doesn't keep the press waiting that opens the page. */
export function Rest({ after = [], children }: { after?: readonly unknown[]; children: ReactNode }) {
  return useDeferredValue(true, after.length <= MANY) && children;
}
