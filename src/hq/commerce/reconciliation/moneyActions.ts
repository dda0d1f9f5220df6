/*
 * Defines what headquarters can do about money: release a settlement early, create a batch,
 * resolve a difference, and download three exports. A decision asks first, then builds its path
 * and body from the record and the answer, under a key of its own. The findOut predicates look for
 * the result in loaded records, so they depend on the shapes that the settlement and batch loaders
 * return.
 */
import { orderTypeOf, type Purchase } from '#core/orders/orderTypes.ts';
import { codeOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import { decision } from '#hq/commerce/decision.ts';
import { action, confirmation, requiredFigure, trimmedReason } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { ifNow, ifSeen } from '#ui/console/findOut.ts';
import {
  BATCHES_PATH,
  loadDifferences,
  loadReconciliationBatches,
  type ReconciliationBatch,
  type ReconciliationDifference,
  resolvePath,
} from './batches.ts';
import { exportReconciliation, exportSettlementPack, exportTaxPack } from './packs.ts';
import { loadSettlements, releasePath, type SettlementEntry } from './settlements.ts';

const PURCHASE_NOUNS: Record<Purchase, string> = { JOURNEY: '旅行', STAY: '民宿', SHOW: '演出', GOODS: '物产' };

const typeOf = ({ orderTypeAsSent }: SettlementEntry) => orderTypeOf(codeOf(orderTypeAsSent));

export function releaseLabel(entry: SettlementEntry): string {
  // A travel order that is not published reads 提前分润. Published travel and all other types read
  // 提前结算.
  const { isTravel, isPublished } = typeOf(entry);
  return isTravel && !isPublished ? '提前分润' : '提前结算';
}

/**
 * SettlementRow looks this key up among the busy ones, so both sides must build it here.
 */
export const releaseLock = ({ id }: SettlementEntry) => `settlement:${id}`;

export const releaseSettlementEarly = decision({
  ask(entry: SettlementEntry) {
    const amounts = `¥${entry.totalAmount}，实际可分配 ¥${entry.actualPayout}`;
    // A type without a known purchase is called 物产 in the question.
    const noun = PURCHASE_NOUNS[typeOf(entry).purchase ?? 'GOODS'];
    const question = `确认对这笔${noun}订单执行${releaseLabel(entry)}？这会立即释放当前冻结分润。`;
    // confirmation returns the function that asks. It is called at once, since the text depends on
    // the entry.
    return confirmation(`${dotted(entry.title, entry.orderNo, amounts)}\n\n${question}`)();
  },
  path: releasePath,
  // The path alone names the settlement, so the body stays empty.
  body: () => ({}),
  key: releaseLock,
  success: () => '结算已提前释放',
  subject: ({ title, orderNo }) => dotted(title, orderNo),
  expects: asShown(loadSettlements, {
    nameOf: ({ title, orderNo }) => dotted(title, orderNo),
    // Both amounts quoted in the question are among the facts, and the billing summary goes in
    // whole, payout records included.
    facts: ({ totalAmount, actualPayout, settlement, billingSummary }) => [
      ...[totalAmount, actualPayout, settlement?.status, billingSummary],
    ],
  }),
  findOut: ifSeen(loadSettlements, (entries, on) =>
    entries.some(({ id, settlement }) => id === on.id && settlement?.status === 'SETTLED'),
  ),
  failure: '提前结算失败',
});

/** Counted in UTC on purpose: until eight in the morning in China it is the day before yesterday. */
const lastBusinessDay = () => new Date(Date.now() - 86_400_000).toISOString().slice(0, 10);

/**
 * On the batches that are there already, if these are known. The console only ever asks for the platform's own check,
 * never for the provider's statement.
 */
export const generateReconciliationBatch = decision<readonly ReconciliationBatch[] | undefined, string>({
  // At 07:30 on the 10th in China it is 23:30 UTC on the 9th, so the 8th is proposed. From 08:00
  // on it is the 9th.
  ask: () => requiredFigure('请输入对账业务日（YYYY-MM-DD）', lastBusinessDay())(),
  path: () => BATCHES_PATH,
  body: (businessDate) => ({ businessDate, provider: 'YEEPAY', providerMode: 'MOCK' }),
  // One key for all dates, so batches for two different days share it.
  key: () => 'reconciliation-batch',
  failure: '生成支付机构对账批次失败',
  // The findOut below wants a batch of the asked day whose id was not there before. With an empty
  // earlier list any batch of that day will do, but with an unknown list none does.
  subject: () => '机构日对账',
  findOut: ifSeen(loadReconciliationBatches, (batches, before, businessDate) =>
    batches.some((batch) => batch.businessDate === businessDate && before?.every(({ id }) => id !== batch.id)),
  ),
});

/**
 * The findOut below compares the notes as well, so a difference that was closed with another
 * conclusion does not pass for this one.
 */
export const resolveReconciliationDifference = decision({
  ask: ({ resolutionNotes }: ReconciliationDifference) =>
    trimmedReason('请输入差异复核结论', resolutionNotes || '已核对平台订单、机构账单和回调流水，确认差异处理结论。')(),
  path: resolvePath,
  body: (resolutionNotes) => ({ resolutionNotes }),
  key: ({ id }) => `difference:${id}`,
  failure: '关闭对账差异失败',
  subject: ({ externalRef }) => externalRef,
  expects: asShown(loadDifferences, {
    nameOf: ({ externalRef }) => externalRef,
    facts: ({ expectedAmount, actualAmount, isResolved }) => [expectedAmount, actualAmount, isResolved],
  }),
  findOut: ifNow(loadDifferences, ({ isResolved, resolutionNotes }, _, sent) => isResolved && resolutionNotes === sent),
});

/**
 * The label is also the action's key and the React key in the section, so no two exports may share
 * one.
 */
const download = (label: string, send: () => Promise<void>, failure: string) => ({
  label,
  action: action<null>({ send, key: () => label, failure, reloads: 'never' }),
});

export const EXPORTS = [
  download('导出平台对账单', exportReconciliation, '导出平台对账单失败'),
  download('导出结算包', exportSettlementPack, '导出结算包失败'),
  download('导出税务包', exportTaxPack, '导出税务包失败'),
];
