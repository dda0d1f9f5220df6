/*
 * Draws after-sales cases as cards in two forms, one for cases that wait for the platform's ruling
 * and one for the wider risk list. Both prepare their amounts and facts and hand them to CaseCard,
 * which adds the status, drops empty facts and sets the buttons for the next step. That step
 * decides two things at once: which actions are offered, and whether the grounds for a ruling are
 * listed. The same case can thus be decided from either card.
 */
import type { ReactNode } from 'react';
import { orderLine } from '#commerce/orders/orderLine.tsx';
import { formatPlainYuan } from '#core/money.ts';
import { dotted } from '#core/texts.ts';
import { StatusAxisPills } from '#hq/commerce/StatusAxisPills.tsx';
import { projectOrderStatus } from '#records/order/orderStatusProjection.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleFacts, type Fact } from '#ui/console/ConsoleCard.tsx';
import { MediaGallery } from '#ui/console/Media.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import {
  approveAfterSales,
  completeAfterSales,
  executeApprovedAfterSalesRefund,
  rejectAfterSales,
} from './arbitrationActions.ts';
import type { ArbitrationCase } from './arbitrationCase.ts';
import { type NextStep, nextStepOf } from './nextStep.ts';

interface CaseProps {
  request: ArbitrationCase;
}

/**
 * Offers the ruling without asking nextStepOf, so it must be given only cases that wait for one.
 */
export function PlatformAfterSalesCard({ request }: CaseProps) {
  const { supplierDeadlineAt, platformDeadlineAt, createdAt } = request;
  return (
    <CaseCard
      request={request}
      filedAt={formatDateTime(createdAt)}
      amount={figure('申请金额：', request.requestedAmount) ?? '不涉及金额'}
      step="rule"
    >
      {(supplierDeadlineAt || platformDeadlineAt) && (
        <p className="hq-muted">
          供应商时限：{formatDateTime(supplierDeadlineAt)} / 平台时限：{formatDateTime(platformDeadlineAt)}
        </p>
      )}
    </CaseCard>
  );
}

/**
 * The amount at the right is the ruled refund, or the requested one while there is no ruling. With
 * 96 requested and 60 ruled, the 60 stands at the right and the 96 moves into the facts; without a
 * ruling the 96 stands at the right alone and is not repeated. A ruling of 0 is still a ruling, as
 * only null counts as none.
 */
export function AfterSalesRiskCard({ request }: CaseProps) {
  const { requestedAmount, refundAmount } = request;
  return (
    <CaseCard
      request={request}
      amount={figure('裁定退款：', refundAmount) ?? figure('申请金额：', requestedAmount)}
      facts={[
        ['申请金额：', refundAmount !== null && requestedAmount !== null && formatPlainYuan(requestedAmount)],
        ['裁定退款：', ruledRefundOf(request)],
        ['退款指令：', refundInstructionOf(request)],
        ['平台备注：', request.adminNotes || '暂无'],
      ]}
      step={nextStepOf(request)}
    />
  );
}

interface CaseCardProps extends CaseProps {
  filedAt?: string;
  /** The one that its buttons are about. */
  amount: ReactNode;
  /** Those without a value are left out. */
  facts?: Fact[];
  /**
   * Without a step the card has no row of buttons.
   */
  step: NextStep;
  children?: ReactNode;
}

/** A row: what the case is about at the left, its state, its amount and the decision at the right. */
function CaseCard({ request, filedAt, amount, facts = [], step, children }: CaseCardProps) {
  const { afterSales, axes } = projectOrderStatus({ order: request.order, afterSales: request, audience: 'hq' });
  // The grounds go before the card's own facts, and only where a ruling is due. Null, false and
  // empty texts are filtered out below, which is how callers leave a fact out.
  const shown = step === 'rule' ? [...groundsOf(request), ...facts] : facts;
  return (
    <article className="case-card" aria-label={`${request.orderTitle || '售后单'} ${request.orderNo}`}>
      <div>
        <header>
          <h3>{request.orderTitle || '售后单'}</h3>
          <span>类型：{request.requestTypeLabel || request.requestType}</span>
          <span>买家：{request.buyerName}</span>
          {filedAt && <span>申请时间：{filedAt}</span>}
        </header>
        <StatusAxisPills axes={axes} />
        <ConsoleFacts facts={shown.filter(([, value]) => value)} />
        {children}
      </div>
      <div>
        <TonePill label={afterSales.valueLabel} tone={afterSales.tone} />
        {amount && <p>{amount}</p>}
        {step && <div className="console-card-actions">{buttonsFor(step, request)}</div>}
      </div>
    </article>
  );
}

/** All that a ruling rests on. */
function groundsOf({ order, reason, details, evidenceUrls, escalationNote, supplierNotes }: ArbitrationCase): Fact[] {
  // The buyer's side has fallback texts, so a missing reason or picture is visible as missing. The
  // notes of the supplier and of the escalation have none, and their rows vanish when empty.
  return [
    ['订单内容：', orderLine(order)],
    ['原因：', reason || '未填写'],
    ['补充说明：', details || '无'],
    ['图片凭证：', evidenceUrls.length > 0 ? <MediaGallery key="evidence" items={evidenceUrls} /> : '无'],
    ['供应商意见：', supplierNotes],
    ['平台介入原因：', escalationNote],
  ];
}

/**
 * Returns null for a missing amount, so callers can fall back with ??. An amount of 0 still gives
 * a figure.
 */
function figure(label: string, yuan: number | null) {
  if (yuan === null) return null;
  return (
    <>
      {label}
      <b>{formatPlainYuan(yuan)}</b>
    </>
  );
}

/**
 * Puts the refund and both shares of responsibility on one line, such as "¥12.50 · 供应方责任 ¥0.00 ·
 * 平台责任 ¥0.00". The shares mean nothing before a ruling, so without a refund amount the fact is
 * left out.
 */
function ruledRefundOf({ refundAmount, supplierResponsibilityAmount, platformResponsibilityAmount }: ArbitrationCase) {
  if (refundAmount === null) return null;
  return [
    formatPlainYuan(refundAmount),
    `供应方责任 ${formatPlainYuan(supplierResponsibilityAmount)}`,
    `平台责任 ${formatPlainYuan(platformResponsibilityAmount)}`,
  ].join(' · ');
}

/**
 * Reads only the first refund and takes it for the latest, so the list has to come newest first.
 * An empty list leaves the fact out.
 */
function refundInstructionOf({ refunds: [latest] }: ArbitrationCase) {
  if (!latest) return null;
  const { provider, providerMode, status, failureReason } = latest;
  return dotted(`${provider}/${providerMode}`, status, failureReason);
}

function buttonsFor(step: NextStep, request: ArbitrationCase): ReactNode {
  // Marks the main action of a step. Completing a case goes without the solid look, as no money
  // moves with it.
  const main = { on: request, tone: 'gold', solid: true } as const;
  switch (step) {
    case 'rule':
      return (
        <>
          <ActionButton {...main} action={approveAfterSales}>
            平台裁定通过
          </ActionButton>
          <ActionButton action={rejectAfterSales} on={request} tone="red">
            平台裁定驳回
          </ActionButton>
        </>
      );
    case 'refund':
      return (
        <ActionButton {...main} action={executeApprovedAfterSalesRefund}>
          送支付机构执行退款
        </ActionButton>
      );
    // Reached for an approved case with nothing to refund, among others.
    case 'complete':
      return (
        <ActionButton action={completeAfterSales} on={request} tone="gold">
          完结
        </ActionButton>
      );
  }
}
