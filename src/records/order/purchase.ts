import { recordOf, textOf } from '#core/serverValues.ts';
import { personNameOf } from '#records/person/personName.ts';
import { orderNoOf } from './orderId.ts';

/** Who bought what, as cases and tickets name it. */
export function readPurchase(sent: unknown) {
  const { buyer, order } = recordOf(sent);
  return {
    buyerName: personNameOf(buyer) || '--',
    orderTitle: textOf(recordOf(recordOf(order).snapshot).title),
    orderNo: orderNoOf(order),
  };
}
