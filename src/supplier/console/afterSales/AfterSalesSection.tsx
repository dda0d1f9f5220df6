/*
 * Shows the supplier's after-sales cases as cards and offers on each the answers that its status
 * and type allow. The list goes through `CardSection`, which tells an unread list from an empty
 * one. Each card gets its facts and waiting note from helpers, while the buttons are chosen here
 * and hand the case itself to the actions.
 */
import type { ReactNode } from 'react';
import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { CardSection } from '#supplier/console/CardSection.tsx';
import { supplierStatusTone } from '#supplier/console/supplierStatusTone.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard } from '#ui/console/ConsoleCard.tsx';
import {
  handleApproveAfterSales,
  handleConfirmReturn,
  handleEscalateAfterSales,
  handleRejectAfterSales,
  handleShipExchange,
} from './afterSalesActions.ts';
import { type AfterSalesCase, waitingNoteOf } from './afterSalesCase.ts';
import { afterSalesFacts } from './afterSalesFacts.tsx';

/**
 * `undefined` means that the cases could not be read and draws the unread note; an empty array
 * draws `emptyText`.
 */
export function AfterSalesSection({ cases }: { cases: readonly AfterSalesCase[] | undefined }) {
  return (
    <CardSection
      title="售后与退换货"
      subtitle="默认由供应商先处理售后；如协商失败或存在争议，再升级平台介入。"
      emptyText="当前没有待您处理的售后单。"
      records={cases}
    >
      {(request) => <SupplierAfterSalesCard request={request} />}
    </CardSection>
  );
}

function SupplierAfterSalesCard({ request }: { request: AfterSalesCase }) {
  // Worked out once, as it decides both whether the inset is drawn and what it says.
  const waitingNote = waitingNoteOf(request);
  return (
    <ConsoleCard
      title={request.orderTitle || '售后单'}
      subtitle={request.orderNo && `订单号：${request.orderNo}`}
      badge={<TonePill label={request.statusLabel || request.status} tone={supplierStatusTone(request.status)} />}
      facts={afterSalesFacts(request)}
      actions={buttonsFor(request)}
    >
      {waitingNote && <p className="console-inset">{waitingNote}</p>}
    </ConsoleCard>
  );
}

/**
 * Status picks the set of buttons, and the type words them or rules them out. An APPROVED resend
 * gets its shipping button, while an APPROVED plain refund gets none.
 */
function buttonsFor(request: AfterSalesCase): ReactNode {
  const { status, requestType } = request;
  const { approval, goodsGoBack, sentAgain } = afterSalesKindOf(requestType);
  // Shared by the leading button of each set; `as const` keeps the tone a literal instead of
  // widening it to `string`.
  const main = { on: request, tone: 'gold', solid: true } as const;
  if (status === 'PENDING_SUPPLIER' || status === 'PENDING_REVIEW') {
    return (
      <>
        <ActionButton {...main} action={handleApproveAfterSales}>
          {approval.button}
        </ActionButton>
        <ActionButton action={handleRejectAfterSales} on={request} tone="red">
          驳回
        </ActionButton>
        <ActionButton action={handleEscalateAfterSales} on={request}>
          升级平台
        </ActionButton>
      </>
    );
  }
  // The status alone does not suffice: a resend in BUYER_SHIP_BACK has no goods to take in, so it
  // falls through to no button.
  if (status === 'BUYER_SHIP_BACK' && goodsGoBack) {
    return (
      <ActionButton {...main} action={handleConfirmReturn}>
        确认收回
      </ActionButton>
    );
  }
  // For an exchange this comes after the return is confirmed; `sentAgain` also supplies the
  // button's wording.
  if (status === 'APPROVED' && sentAgain) {
    return (
      <ActionButton {...main} action={handleShipExchange}>
        {sentAgain.button}
      </ActionButton>
    );
  }
  // Any other pairing, such as a rejected exchange, leaves the supplier nothing to press.
  return null;
}
