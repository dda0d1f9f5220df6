import { type ReactNode, useEffect, useRef } from 'react';

/** A row of dates that scrolls sideways and keeps the selected one in sight. */
export function DateRow({ selectedDate, children }: { selectedDate: string; children: ReactNode }) {
  const row = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const selected = selectedDate && row.current?.querySelector<HTMLElement>('[aria-pressed="true"]');
    // Not scrollIntoView: that would also move the page.
    if (selected)
      row.current?.scrollTo?.({ left: selected.offsetLeft - row.current.clientWidth / 3, behavior: 'smooth' });
  }, [selectedDate]);
  return (
    <div ref={row} className="travel-dates tour-detail-scroll-row">
      {children}
    </div>
  );
}
