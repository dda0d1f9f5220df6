import { dotted, joinParagraphs } from '#core/texts.ts';
import { note } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import type { LoadList } from '#ui/console/findOut.ts';
import type { CommerceTicket } from './ticket.ts';

const nameOf = ({ subject, ticketNo }: CommerceTicket) => dotted(subject, ticketNo);

/** What the desks of a supplier and of headquarters have in common where a ticket is moved on, with a note. */
export const ticketMove = (load: LoadList<CommerceTicket>, usualNote: string) => ({
  ask: (ticket: CommerceTicket) => note(joinParagraphs([nameOf(ticket), '请输入处理备注']), usualNote)(),
  subject: nameOf,
  expects: asShown(load, {
    nameOf,
    facts: ({ status, assignedRole, priority }) => [status, assignedRole, priority],
  }),
  failure: '更新工单失败',
});
