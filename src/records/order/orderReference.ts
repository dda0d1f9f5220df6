import { recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';

/** The order that a payment, parcel or booking belongs to, as far as the server names it there. */
export function readOrderReference(sent: unknown) {
  const { orderNo, snapshotTitle } = recordOf(sent);
  return { orderNo: textOf(orderNo), title: textOf(snapshotTitle) };
}

/** The order that an entry of a ledger comes from. */
export const orderOfEntry = ({ settlement }: ServerRecord) => readOrderReference(recordOf(settlement).order);
