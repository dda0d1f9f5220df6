import { useEffect, useRef } from 'react';
import { Link } from 'react-router';
import { ORDERS_PATH } from '#records/order/paymentHandoff.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import type { ActionNotice } from './presentationInput.ts';

/** Comes into view by itself: what was pressed may be a screen away. */
export function ActionNoticeLine({ notice }: { notice: ActionNotice | null }) {
  const line = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (notice) line.current?.scrollIntoView({ block: 'nearest' });
  }, [notice]);
  if (!notice) return null;
  return (
    <div ref={line} className="published-notice-line">
      <PageNotice tone={notice.tone} action={notice.isInDoubt && <Link to={ORDERS_PATH}>查看我的订单</Link>}>
        {notice.message}
      </PageNotice>
    </div>
  );
}
