import { Link } from 'react-router';
import type { WriteFailure } from '#core/data/useWrite.ts';
import { IDENTITY_PATH } from '#core/navigation.ts';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import { ORDERS_PATH } from './paymentHandoff.ts';

interface FailedOrder {
  failure: WriteFailure | null;
  isInDoubt: boolean;
}

/** What a failed `useOrder` form leads to: the orders, when it may be among them, or what the platform asks for first. */
export function wayOutOf({ failure, isInDoubt }: FailedOrder) {
  if (isInDoubt) return <Link to={ORDERS_PATH}>查看我的订单</Link>;
  return failure?.message.includes('实名认证') ? <Link to={IDENTITY_PATH}>去实名认证</Link> : null;
}

/** Why a `useOrder` form failed, with the way out if there is one. */
export function OrderFailure({ order, prefix }: { order: FailedOrder; prefix?: string }) {
  if (!order.failure) return null;
  return (
    <PageNotice action={wayOutOf(order)}>
      {prefix}
      {order.failure.message}
    </PageNotice>
  );
}
