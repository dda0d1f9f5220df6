/*
 * Lets a buyer file an after-sales request for one order, with type, amount, reason, details and
 * pictures. Everything typed lives in one useTyped draft tied to the order. Pictures are uploaded
 * as soon as they are chosen and the draft keeps just their addresses, so filing sends addresses,
 * not files. On submit, file checks the draft, builds the filing and hands it to desk.run through
 * typed.send.
 */
import { X } from 'lucide-react';
import { OrderForm } from '#commerce/orders/OrderDialog.tsx';
import type { DialogDesk } from '#commerce/orders/useMyOrders.ts';
import { formatOrderAmount, orderTitle } from '#commerce/orderWords.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { toCents } from '#core/money.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { uniqueValues } from '#core/texts.ts';
import { hasActiveAfterSales } from '#records/order/afterSales.ts';
import type { Order } from '#records/order/order.ts';
import { type AfterSalesFiling, fileAfterSales } from '#records/order/orderApi.ts';
import { FileInputField } from '#ui/files/FileInputField.tsx';
import { NumberInput } from '#ui/form/NumberInput.tsx';
import { EVIDENCE_TYPES, MAX_EVIDENCE, uploadEvidenceBatch } from './evidence.ts';

interface AfterSalesDraft extends Omit<AfterSalesFiling, 'requestedAmount'> {
  /** As typed. */
  requestedAmount: string;
  /** Pictures are under way, also for who has left the form meanwhile. */
  isAttaching: boolean;
}

/**
 * Lacks the request type, which depends on the order and is added when the blank draft is made.
 */
const NONE_TYPED = { requestedAmount: '', reason: '', details: '', evidenceUrls: [], isAttaching: false };

/** In words. An order names only its latest request, so without the platform nobody knows what was refunded before. */
function amountLimitOf({ totalAmount, refundableAmount, latestAfterSales }: Order): string {
  // A refund counts once its case is COMPLETED and its amount is neither missing nor 0.
  const hasRefund = Boolean(latestAfterSales?.refundAmount) && latestAfterSales?.status === 'COMPLETED';
  // Without a refundable amount, a completed refund makes the rest unknown, so left is null and no
  // figure is named.
  const left = refundableAmount ?? (hasRefund ? null : totalAmount);
  // Compared in cents. With a total of 100 and 60 refundable, 6000 < 10000, so the text says that
  // refunds are deducted and names 60. With 100 refundable and no completed refund, it names the
  // plain total.
  const isReduced = hasRefund || toCents(left) < toCents(totalAmount);
  return `订单实付${isReduced ? '减去已退款' : ''}${left === null ? '' : ` ${formatOrderAmount(left)}`}`;
}

export function AfterSalesForm({ desk }: { desk: DialogDesk }) {
  const { order, showError } = desk;
  const options = order.afterSalesOptions;
  const blank = { requestType: options[0]?.type ?? '', ...NONE_TYPED };
  const [draft, setDraft, typed] = useTyped<AfterSalesDraft>('after-sales', blank, {
    about: order.id,
    outlastsReload: true,
    // The upload flag is no typed text, so it is set to false here whatever its current state.
    textsOf: (typed) => ({ ...typed, isAttaching: false }),
  });
  const { evidenceUrls, isAttaching } = draft;
  // Merges into the newest draft rather than the one of this render, so a late call, such as the
  // end of an upload, does not undo what was typed meanwhile.
  const change = (part: Partial<AfterSalesDraft>) => setDraft((typed) => ({ ...typed, ...part }));
  // Once a service has begun, what was chosen before may be on offer no more.
  const chosen = options.find(({ type }) => type === draft.requestType) ?? options[0];
  // With no options at all, the type is an empty string and file refuses to submit.
  const { type: requestType = '', amountRequired: needsAmount } = chosen ?? {};
  // Ends in the order id, so while this request runs, OrderActionForm counts as busy for the same
  // order.
  const key = `after-sales:${order.id}`;

  // Ties a control to the draft entry of that name. The select passes its own value, because the
  // drafted type may have been replaced by the first option.
  const field = (name: 'requestType' | 'reason' | 'details', value = draft[name]) => ({
    value,
    onChange: ({ target }: { target: { value: string } }) => change({ [name]: target.value }),
  });

  const upload = useWrite((files: File[]) => uploadEvidenceBatch(order.id, files), {
    failure: '凭证上传失败',
    // Adds to the addresses present when the upload ends, so a picture removed in the meantime
    // stays removed. Duplicates must go, since an address serves as React key and a click removes
    // every equal one.
    onSuccess: (urls) =>
      setDraft((typed) => ({ ...typed, evidenceUrls: uniqueValues([...typed.evidenceUrls, ...urls]) })),
  });

  async function attach(chosen: File[]) {
    // Clears the message of an earlier attempt before a new one starts.
    showError('');
    change({ isAttaching: true });
    // Files beyond the free places are dropped: with a limit of 5 and 3 attached, the first 2 are
    // uploaded.
    const { status, failure } = await upload.submit(chosen.slice(0, MAX_EVIDENCE - evidenceUrls.length));
    // Comes before the outcome is looked at, so a reported failure also frees the picker and the
    // submit button.
    change({ isAttaching: false });
    if (failure) showError(failure.message);
    return status === 'done';
  }

  // Checks run in order and the first that fails shows its message and ends the attempt, with
  // nothing sent.
  function file() {
    const reason = draft.reason.trim();
    const requestedAmount = Number(draft.requestedAmount);
    if (!requestType || !reason) return showError('请选择售后类型并填写申请原因');
    // Written as a negation to catch NaN too: an empty field gives 0, a text such as 1a gives NaN,
    // and neither is above 0.
    if (needsAmount && !(requestedAmount > 0)) return showError('请填写本次申请金额');
    // The amount is included just for types that need it; spreading false or undefined adds
    // nothing, so a leftover amount from another type is not sent.
    const filing = {
      requestType,
      ...(needsAmount && { requestedAmount }),
      reason,
      details: draft.details.trim(),
      evidenceUrls,
    };
    const action = {
      key,
      send: () => fileAfterSales(order.id, filing),
      isDone: hasActiveAfterSales,
      successText: '售后申请已提交',
    };
    void typed.send(() => desk.run(action));
  }

  return (
    <OrderForm
      desk={desk}
      title={`申请售后 · ${orderTitle(order)}`}
      typed={typed}
      leaveLabel="取消"
      submitLabel="提交申请"
      isBusy={isAttaching || desk.runningKeys.has(key)}
      onSubmit={file}
    >
      <label className="paper-field">
        售后类型
        <select {...field('requestType', requestType)}>
          {options.map(({ type, label }) => (
            <option key={type} value={type}>
              {label}
            </option>
          ))}
        </select>
      </label>
      {needsAmount && (
        <label className="paper-field">
          申请金额（不高于{amountLimitOf(order)}）
          <NumberInput
            min={0.01}
            max={order.refundableAmount ?? order.totalAmount ?? undefined}
            step={0.01}
            value={draft.requestedAmount}
            onChange={(requestedAmount) => change({ requestedAmount })}
          />
        </label>
      )}
      <label className="paper-field">
        申请原因
        <textarea rows={3} placeholder="请客观描述需要处理的问题" {...field('reason')} />
      </label>
      <label className="paper-field">
        补充说明（改期请写明希望日期；争议请写明履约节点）
        <textarea rows={4} {...field('details')} />
      </label>
      <FileInputField
        label="图片凭证（最多5张，单张不超过5MB）"
        accept={EVIDENCE_TYPES.join(',')}
        disabled={isAttaching || evidenceUrls.length >= MAX_EVIDENCE}
        chooseText={isAttaching ? '正在上传…' : `添加图片 ${evidenceUrls.length} / ${MAX_EVIDENCE}`}
        onFiles={attach}
      />
      {evidenceUrls.length > 0 && (
        <div className="order-evidence">
          {evidenceUrls.map((url, index) => (
            <button
              key={url}
              type="button"
              title="点击移除"
              onClick={() => change({ evidenceUrls: evidenceUrls.filter((other) => other !== url) })}
            >
              <img src={url} alt={`凭证 ${index + 1}`} />
              <X size={14} aria-hidden="true" />
            </button>
          ))}
        </div>
      )}
    </OrderForm>
  );
}
