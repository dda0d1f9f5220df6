import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { note } from '#ui/console/actions.tsx';

/** Whoever grants a return is asked for its address here: buyers read it nowhere else. */
export const answerNote = (requestType: string, question: string, proposed: string) =>
  note(
    afterSalesKindOf(requestType).goodsGoBack
      ? `${question}\n请写明收件人、电话和寄回地址，买家要按它寄回商品。`
      : question,
    proposed,
  );
