import { address } from '#core/address.ts';
import { dotted, joinParagraphs } from '#core/texts.ts';
import { decision } from '#hq/commerce/decision.ts';
import { statusTone } from '#hq/commerce/formats.ts';
import { TicketCard } from '#supplier/console/tickets/TicketCard.tsx';
import type { CommerceTicket } from '#supplier/console/tickets/ticket.ts';
import { ActionButton, note } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { ifNow } from '#ui/console/findOut.ts';
import { loadCommerceTickets } from './arbitrationCase.ts';

const nameOf = ({ subject, ticketNo }: CommerceTicket) => dotted(subject, ticketNo);

const handleUpdateTicket = (status: string, usualNote: string) =>
  decision({
    key: ({ id }: CommerceTicket) => `ticket:${id}`,
    path: ({ id }) => address`/admin/commerce/tickets/${id}/status`,
    ask: (ticket) => note(joinParagraphs([nameOf(ticket), '请输入处理备注']), usualNote)(),
    body: (text) => ({ status, note: text }),
    failure: '更新工单失败',
    subject: nameOf,
    expects: asShown(loadCommerceTickets, { nameOf }),
    findOut: ifNow(loadCommerceTickets, (ticket) => ticket.status === status),
  });

const BUTTONS = [
  { label: '接管处理', move: handleUpdateTicket('IN_PROGRESS', '总部已接管处理。') },
  { label: '转供应商', move: handleUpdateTicket('WAITING_SUPPLIER', '已转交供应商继续履约，请在 SLA 内处理。') },
  { label: '等待买家', move: handleUpdateTicket('WAITING_BUYER', '请买家补充证据或确认处理结果。') },
  { label: '升级仲裁', move: handleUpdateTicket('ESCALATED', '已升级为平台仲裁工单。') },
  { label: '标记解决', move: handleUpdateTicket('RESOLVED', '总部已完成仲裁并标记解决。'), isMain: true },
  { label: '结单', move: handleUpdateTicket('CLOSED', '总部已结单归档。') },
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
