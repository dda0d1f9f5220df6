import { Link } from 'react-router';
import type { WriteFailure } from '#core/data/useWrite.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { ORDERS_PATH } from './paymentHandoff.ts';

/** Why a `useOrder` form failed; when the order may exist all the same, with the way to find out. */
export function OrderFailure({ order }: { order: { failure: WriteFailure | null; isInDoubt: boolean } }) {
  if (!order.failure) return null;
  return (
    <PageNotice action={order.isInDoubt && <Link to={ORDERS_PATH}>查看我的订单</Link>}>
      {order.failure.message}
    </PageNotice>
  );
}
