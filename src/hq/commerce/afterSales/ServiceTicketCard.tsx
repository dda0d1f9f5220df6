/*
 * Shows one service ticket with buttons that each move it to a fixed status. moveTo joins what
 * ticketMove supplies, given the ticket loader and a usual note, with the request to send. The
 * moves are built once when the module loads, and the ticket reaches them through the button's
 * `on`.
 */
import { address } from '#core/address.ts';
import { decision } from '#hq/commerce/decision.ts';
import { statusTone } from '#hq/commerce/formats.ts';
import { TicketCard } from '#records/ticket/TicketCard.tsx';
import type { CommerceTicket } from '#records/ticket/ticket.ts';
import { ticketMove } from '#records/ticket/ticketMove.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { loadCommerceTickets } from './arbitrationCase.ts';

const moveTo = (status: string, usualNote: string) =>
  decision({
    ...ticketMove(loadCommerceTickets, usualNote),
    // Names the ticket but not the status, so all moves of one ticket share a key.
    key: ({ id }) => `ticket:${id}`,
    path: ({ id }) => address`/admin/commerce/tickets/${id}/status`,
    body: (text) => ({ status, note: text }),
  });

/**
 * The label is also the React key, so no two entries may have the same one.
 */
const BUTTONS = [
  { label: '接管处理', move: moveTo('IN_PROGRESS', '总部已接管处理。') },
  { label: '转供应商', move: moveTo('WAITING_SUPPLIER', '已转交供应商继续履约，请在 SLA 内处理。') },
  { label: '等待买家', move: moveTo('WAITING_BUYER', '请买家补充证据或确认处理结果。') },
  { label: '升级仲裁', move: moveTo('ESCALATED', '已升级为平台仲裁工单。') },
  { label: '标记解决', move: moveTo('RESOLVED', '总部已完成仲裁并标记解决。'), isMain: true },
  { label: '结单', move: moveTo('CLOSED', '总部已结单归档。') },
];

export function ServiceTicketCard({ ticket }: { ticket: CommerceTicket }) {
  return (
    <TicketCard
      ticket={ticket}
      toneOf={statusTone}
      subjectFacts={[
        ['供应商：', ticket.supplierName],
        ['商品/订单：', ticket.productName],
      ]}
      actions={BUTTONS.map(({ label, move, isMain }) => (
        <ActionButton key={label} action={move} on={ticket} tone={isMain ? 'gold' : 'neutral'} solid={isMain}>
          {label}
        </ActionButton>
      ))}
    />
  );
}
