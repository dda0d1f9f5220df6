/*
 * Draws one task as a card whose count decides its state, and the state its styling and its status
 * line.
 */
import { Link } from 'react-router';
import type { Count } from '#hq/commerce/counts.ts';
import './taskCard.css';

interface TaskCardProps {
  title: string;
  count: Count;
  description: string;
  urgent?: boolean;
  href?: string;
  onClick?: () => void;
}

const STATE_LINES = { urgent: '优先处理', waiting: '待处理', clear: '当前无待办', unread: '数量未能读取' };

/**
 * An unread count is tested first, so it is not taken for zero. With `urgent` set, 3 gives
 * 'urgent', but 0 still gives 'clear'.
 */
function stateOf(count: Count, urgent: boolean): keyof typeof STATE_LINES {
  if (count === null) return 'unread';
  if (count === 0) return 'clear';
  return urgent ? 'urgent' : 'waiting';
}

export function TaskCard({ title, count, description, urgent = false, href, onClick }: TaskCardProps) {
  const state = stateOf(count, urgent);
  const card = {
    className: 'task-card',
    'data-state': state,
    children: (
      <>
        <strong>{title}</strong> <b>{count ?? '?'}</b> <em>{STATE_LINES[state]}</em> <span>{description}</span>
      </>
    ),
  };
  // An `href` wins: `onClick` is then left unused.
  return href ? <Link to={href} {...card} /> : <button type="button" onClick={onClick} {...card} />;
}
