import type { ReactNode } from 'react';
import { formatPlainYuan } from '#core/money.ts';
import { StatusAxisPills } from '#hq/commerce/StatusAxisPills.tsx';
import { projectOrderStatus } from '#records/order/orderStatusProjection.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard, ConsoleFacts, type Fact } from '#ui/console/ConsoleCard.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import {
  approveAfterSales,
  completeAfterSales,
  executeApprovedAfterSalesRefund,
  rejectAfterSales,
} from './arbitrationActions.ts';
import type { ArbitrationCase } from './arbitrationCase.ts';
import { nextStepOf } from './nextStep.ts';

interface CaseProps {
  request: ArbitrationCase;
}

export function PlatformAfterSalesCard({ request }: CaseProps) {
  const { supplierDeadlineAt, platformDeadlineAt } = request;
  const statements: Fact[] = [
    ['原因：', request.reason || '未填写'],
    ['补充说明：', request.details || '无'],
    ['供应商意见：', request.supplierNotes],
  ];
  return (
    <CaseCard
      request={request}
      facts={[
        ['申请时间：', formatDateTime(request.createdAt)],
        request.requestedAmount === null ? ['金额：', '不涉及金额'] : requestedFact(request),
      ]}
      actions={buttonsFor('rule', request)}
    >
      <ConsoleFacts facts={statements.filter(([, words]) => words)} />
      {(supplierDeadlineAt || platformDeadlineAt) && (
        <p className="hq-muted">
          供应商时限：{formatDateTime(supplierDeadlineAt)} / 平台时限：{formatDateTime(platformDeadlineAt)}
        </p>
      )}
    </CaseCard>
  );
}

export function AfterSalesRiskCard({ request }: CaseProps) {
  return (
    <CaseCard
      request={request}
      facts={[
        requestedFact(request),
        ['裁定退款：', ruledRefundOf(request)],
        ['退款指令：', refundInstructionOf(request)],
        ['平台备注：', request.adminNotes || '暂无'],
      ]}
      actions={buttonsFor(nextStepOf(request), request)}
    />
  );
}

interface CaseCardProps extends CaseProps {
  facts: Fact[];
  actions: ReactNode;
  children?: ReactNode;
}

function CaseCard({ request, facts, actions, children }: CaseCardProps) {
  const { afterSales, axes } = projectOrderStatus({ order: request.order, afterSales: request, audience: 'hq' });
  return (
    <ConsoleCard
      title={request.orderTitle || '售后单'}
      badge={<TonePill label={afterSales.valueLabel} tone={afterSales.tone} />}
      facts={[['类型：', request.requestTypeLabel || request.requestType], ['买家：', request.buyerName], ...facts]}
      actions={actions}
    >
      <StatusAxisPills axes={axes} />
      {children}
    </ConsoleCard>
  );
}

const requestedFact = ({ requestedAmount }: ArbitrationCase): Fact => [
  '申请金额：',
  requestedAmount !== null && <b key="amount">{formatPlainYuan(requestedAmount)}</b>,
];

function ruledRefundOf({ refundAmount, supplierResponsibilityAmount, platformResponsibilityAmount }: ArbitrationCase) {
  if (refundAmount === null) return null;
  return (
    <>
      <b>{formatPlainYuan(refundAmount)}</b> · 供应方责任 {formatPlainYuan(supplierResponsibilityAmount)} · 平台责任{' '}
      {formatPlainYuan(platformResponsibilityAmount)}
    </>
  );
}

function refundInstructionOf({ refunds: [latest] }: ArbitrationCase) {
  if (!latest) return null;
  const { provider, providerMode, status, failureReason } = latest;
  return [`${provider}/${providerMode}`, status, failureReason].filter(Boolean).join(' · ');
}

function buttonsFor(step: ReturnType<typeof nextStepOf>, request: ArbitrationCase): ReactNode {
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
    case 'complete':
      return (
        <ActionButton action={completeAfterSales} on={request} tone="gold">
          完结
        </ActionButton>
      );
  }
}
