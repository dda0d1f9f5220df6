/*
 * Lists the supplier's service tickets and offers buttons that move a ticket to another status.
 * The actions are built once, when the module loads, and each card hands them its own ticket as
 * the target. TicketCard draws the result with the tones that the supplier's console shares.
 */
import { TicketCard } from '#records/ticket/TicketCard.tsx';
import { type CommerceTicket, loadSupplierTickets, updateSupplierTicket } from '#records/ticket/ticket.ts';
import { ticketMove } from '#records/ticket/ticketMove.ts';
import { CardSection } from '#supplier/console/CardSection.tsx';
import { supplierStatusTone } from '#supplier/console/supplierStatusTone.ts';
import { ActionButton, action } from '#ui/console/actions.tsx';

/**
 * send stands after the spread, so it replaces any send that ticketMove brings along.
 */
const moveTo = (status: string, usualNote: string) =>
  action({
    ...ticketMove(loadSupplierTickets, usualNote),
    send: ({ id }, text) => updateSupplierTicket(id, status, text),
  });

/** A ticket about an after-sales case waits and ends with that case, not by a button. */
const BUTTONS = [
  { label: '开始处理', forAfterSales: true, move: moveTo('IN_PROGRESS', '供应商已开始处理该工单。') },
  { label: '等待买家', move: moveTo('WAITING_BUYER', '请买家补充资料或确认处理结果。') },
  { label: '升级平台', forAfterSales: true, move: moveTo('ESCALATED', '需升级平台仲裁，请协助接管。') },
  { label: '标记解决', move: moveTo('RESOLVED', '本轮问题已处理完成。') },
];

export function TicketsSection({ tickets }: { tickets: readonly CommerceTicket[] | undefined }) {
  return (
    <CardSection
      title="服务工单"
      subtitle="售前咨询、物流异常与需人工接管的问题统一进入工单层。系统提供摘要，供应商负责首轮处理与必要时升级平台。"
      emptyText="当前没有分配给您的服务工单。"
      records={tickets}
    >
      {(ticket) => <SupplierTicketCard ticket={ticket} />}
    </CardSection>
  );
}

function SupplierTicketCard({ ticket }: { ticket: CommerceTicket }) {
  // In these two states the first button is highlighted. 开始处理 passes the filter below for every
  // category, so the highlight cannot slip to another button.
  const isWaiting = ticket.status === 'OPEN' || ticket.status === 'WAITING_SUPPLIER';
  // An AFTER_SALES ticket keeps 开始处理 and 升级平台; other categories get all four buttons.
  const buttons = BUTTONS.filter(({ forAfterSales }) => forAfterSales || ticket.category !== 'AFTER_SALES').map(
    ({ label, move }, index) => (
      <ActionButton
        key={label}
        action={move}
        on={ticket}
        {...(isWaiting && index === 0 && { tone: 'gold', solid: true })}
      >
        {label}
      </ActionButton>
    ),
  );
  return <TicketCard ticket={ticket} toneOf={supplierStatusTone} actions={buttons} />;
}
