import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { note } from '#ui/console/actions.tsx';

const ADDRESS = '寄回地址：';

const withAddress = (proposed: string) => (proposed.includes(ADDRESS) ? proposed : `${proposed}${ADDRESS}`);

/** Whoever grants a return names its address here: buyers read it nowhere else. */
export const answerNote = (requestType: string, question: string, proposed: string) => () => {
  if (!afterSalesKindOf(requestType).goodsGoBack) return note(question, proposed)();
  const answer = note(question, withAddress(proposed))();
  if (answer === null || (answer.trim() && !answer.trim().endsWith(ADDRESS))) return answer;
  browserFeedback.alert(`请在“${ADDRESS}”后写明收件人、电话和地址，买家要按它寄回商品。`);
  return null;
};
