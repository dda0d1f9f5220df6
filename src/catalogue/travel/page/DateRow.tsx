import type { ReactNode } from 'react';
import { useChosenInSight } from '#ui/tabs/useChosenInSight.ts';

/** A row of dates that scrolls sideways and keeps the selected one in sight. */
export function DateRow({ selectedDate, children }: { selectedDate: string; children: ReactNode }) {
  return (
    <div ref={useChosenInSight(selectedDate)} className="travel-dates tour-detail-scroll-row">
      {children}
    </div>
  );
}
