/*
 * Holds the rules behind the publication panel: which agreement to show and how to word it, which
 * step follows from a listing's status, and how settlement data is read. The readers turn
 * unchecked server values into plain objects with defaults, and the labels and notes are looked up
 * by status code. It renders nothing and calls no server.
 */
import { readOperatingAgreement } from '#applications/agreements/operatingAgreement.ts';
import { amountOf, formatPlainYuan } from '#core/money.ts';
import { codeOf, isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { orderOfEntry } from '#records/order/orderReference.ts';

/**
 * A missing permission reads as false, so neither signing nor ending is offered without the
 * server's word.
 */
export function readHostAgreementSummary(value: unknown) {
  const summary = recordOf(value);
  const agreement = readOperatingAgreement(summary.agreement);
  return {
    canSign: Boolean(summary.canSign),
    canRequestTermination: Boolean(summary.canRequestTermination),
    agreement,
    /** What there is to read: the template on offer, else what was signed. */
    agreementPreview: readOperatingAgreement(summary.previewAgreement) ?? agreement,
  };
}

/**
 * Keyed by exact status codes. A code that isn't listed gets the general label below, so a new
 * status still leaves a usable button.
 */
const BUTTON_LABELS = new Map([
  ['UNSIGNED_PREVIEW', '查看协议内容'],
  ['ACTIVE', '协议已生效'],
  ['PENDING_REVIEW', '协议待平台审核'],
  ['TERMINATION_PENDING_REVIEW', '解除待平台确认'],
  ['TERMINATED', '协议已解除'],
  ['SUSPENDED_BY_BINDING', '托管中暂停'],
]);

export const hostAgreementButtonLabel = (status: string) => BUTTON_LABELS.get(status) ?? '查看协议';

/**
 * Statuses without an entry show no remark. A missing `tone` is left undefined for `Remark` to
 * fill in.
 */
export const AGREEMENT_NOTES: ReadonlyMap<string, { text: string; tone?: string }> = new Map([
  [
    'ACTIVE',
    {
      text: '当前账号的自有民宿协议已经生效，所以页面不会再显示“签民宿协议”按钮，可以直接继续提交平台审校或查看结算。',
      tone: 'green',
    },
  ],
  ['PENDING_REVIEW', { text: '当前账号的自有民宿协议已经提交，正在等待平台审核；审核通过前不会重复显示签约按钮。' }],
  [
    'TERMINATION_PENDING_REVIEW',
    { text: '当前账号的自有民宿协议解除申请已提交，等待平台确认；确认前会继续保留历史订单、履约与结算留档。' },
  ],
  [
    'TERMINATED',
    { text: '当前账号的自有民宿协议已解除。如需继续独立经营，可重新签民宿协议后再走平台审校与发布。', tone: 'red' },
  ],
]);

/**
 * These texts are sent as the action and also tell the buttons apart, so renaming one touches both
 * uses.
 */
export type CommerceAction = 'submit-review' | 'unpublish' | 'republish';

interface CommerceStep {
  action: CommerceAction;
  label: string;
  busyLabel: string;
  isDisabled: boolean;
}

/** Each status has one way onward. */
export function commerceStepOf(status: string, isReady: boolean): CommerceStep {
  // Codes are compared exactly, in upper case; `readHostHabitat` has normalised them by then.
  // Neither this step nor the next looks at `isReady`.
  if (status === 'PUBLISHED') return { action: 'unpublish', label: '下线', busyLabel: '下线中...', isDisabled: false };
  if (status === 'OFFLINE')
    return { action: 'republish', label: '恢复上架', busyLabel: '恢复中...', isDisabled: false };
  // Any other status, an empty or unknown one included, leads to a submission. `as const` keeps
  // the action a literal that fits `CommerceAction`.
  const submission = { action: 'submit-review', busyLabel: '送审中...' } as const;
  // Must come before the general case: under review the button stays shut even when `isReady` is
  // true.
  if (status === 'HQ_REVIEWING') return { ...submission, label: '等待平台审校', isDisabled: true };
  // 'REJECTED' changes the wording but not the condition: with `isReady` false it is as disabled
  // as a first submission.
  return { ...submission, label: status === 'REJECTED' ? '重新提交平台审校' : '提交平台审校', isDisabled: !isReady };
}

/**
 * The amount is the first one present, and `??` lets 0 count: a displayed 0 with a net 5 gives
 * "¥0.00". A flow type other than the storefront's is labelled as a settlement of the stay.
 */
function readHostLedgerEntry(entry: ServerRecord) {
  const { title, orderNo } = orderOfEntry(entry);
  return {
    id: textOf(entry.id),
    title: title || '收益账本',
    flowLabel: codeOf(entry.flowType) === 'HOST_STOREFRONT_INCOME' ? '店面分润' : '民宿结算',
    orderNo: orderNo || '--',
    amount: formatPlainYuan(amountOf(entry.displayAmount) ?? amountOf(entry.netAmount) ?? entry.amount),
    statusLabel: textOf(entry.statusLabel) || '--',
  };
}

export function readHostSettlementSummary(value: unknown) {
  const { summary, ledgers } = recordOf(value);
  const { availableAmount, frozenAmount, openSettlements } = recordOf(summary);
  // Entries that aren't records are dropped before the cut, so they don't use up a place: null, a,
  // b, c, d gives a, b, c. The server's order is kept, and "latest" relies on it.
  return {
    available: formatPlainYuan(availableAmount),
    frozen: formatPlainYuan(frozenAmount),
    openSettlements: amountOf(openSettlements) ?? 0,
    latestEntries: listOf(ledgers).filter(isRecord).slice(0, 3).map(readHostLedgerEntry),
  };
}

export type HostSettlementSummary = ReturnType<typeof readHostSettlementSummary>;
