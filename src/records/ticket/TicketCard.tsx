/*
 * Draws one ticket as a console card: heading and status, priority and responsible role, a list of
 * facts, then the summary with a suggested action. The card holds no state; the buttons and the
 * choice of tones come from its caller.
 */
import type { ReactNode } from 'react';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard, ConsoleFacts, type Fact } from '#ui/console/ConsoleCard.tsx';
import { ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { audienceLabel } from '#ui/labels.ts';
import type { CommerceTicket } from './ticket.ts';

interface TicketCardProps {
  ticket: CommerceTicket;
  actions: ReactNode;
  /**
   * Gets the codes of both status and priority, not their labels, so one function has to cover
   * both sets.
   */
  toneOf: (code: string) => string;
  /** What it is about. */
  subjectFacts?: readonly Fact[];
}

/** A ticket with the buttons of whoever looks at it. */
export function TicketCard({
  ticket,
  actions,
  toneOf,
  subjectFacts = [['商品：', ticket.productName]],
}: TicketCardProps) {
  // Given `subjectFacts` replace the product row instead of adding to it, and the order row
  // appears only when there is a number. A missing status or priority label falls back to its
  // code. The summary's fallback shows only for null or undefined, that of the suggested action
  // for an empty text too.
  return (
    <ConsoleCard
      title={ticket.subject || '服务工单'}
      subtitle={`${ticket.ticketNo} · ${ticket.categoryLabel}`}
      badge={<TonePill label={ticket.statusLabel || ticket.status} tone={toneOf(ticket.status)} />}
      actions={actions}
    >
      <ConsoleRow>
        <TonePill label={ticket.priorityLabel || ticket.priority} tone={toneOf(ticket.priority)} />
        <TonePill label={`当前责任：${audienceLabel(ticket.assignedRole)}`} />
      </ConsoleRow>
      <ConsoleFacts
        facts={[
          ['买家：', ticket.buyerName],
          ...subjectFacts,
          ...(ticket.orderNo ? [['订单号：', ticket.orderNo] as const] : []),
          ['最近更新：', formatDateTime(ticket.updatedAt)],
        ]}
      />
      <div className="console-inset">
        <strong>系统摘要</strong>
        <p>{ticket.summary ?? '暂无摘要'}</p>
        <p>建议动作：{ticket.suggestedAction || '等待人工处理'}</p>
      </div>
    </ConsoleCard>
  );
}
