import { useEffect, useRef } from 'react';
import { OrderFailure } from '#records/order/OrderFailure.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import type { ActionNotice } from './presentationInput.ts';

/** A notice moves between the page and its sheet, which must not move the reader each time. */
const seen = new WeakSet<ActionNotice>();

/** Comes into view by itself: what was pressed may be a screen away. */
export function ActionNoticeLine({ notice }: { notice: ActionNotice | null }) {
  const line = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!notice || seen.has(notice)) return;
    seen.add(notice);
    line.current?.scrollIntoView({ block: 'nearest' });
  }, [notice]);
  if (!notice) return null;
  const { tone, message, isInDoubt } = notice;
  return (
    <div ref={line} className="published-notice-line">
      {tone === 'error' ? (
        <OrderFailure order={{ failure: { message, error: null }, isInDoubt: Boolean(isInDoubt) }} />
      ) : (
        <PageNotice tone={tone}>{message}</PageNotice>
      )}
    </div>
  );
}
