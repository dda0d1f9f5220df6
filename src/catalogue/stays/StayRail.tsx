import { ArrowRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import './stayRail.css';

interface StayRailProps {
  /** A price, or the words that stand in its place. */
  amount?: string;
  line?: string;
  action: { label: string; onClick: () => void; disabled?: boolean; hasArrow?: boolean };
  className?: string;
  /** A row above the price: what keeps the visitor from going on, or a second way. */
  children?: ReactNode;
}

/** The price and the next step, at the foot of every stay page. */
export function StayRail({ amount, line, action, className = '', children }: StayRailProps) {
  const { label, onClick, disabled, hasArrow = true } = action;
  return (
    <ActionBar className={`stay-rail ${className}`.trim()}>
      {children}
      <p className="stay-rail-words" aria-live="polite">
        {amount && <strong className={/\d/.test(amount) ? 'paper-price' : undefined}>{amount}</strong>}
        {line && <small>{line}</small>}
      </p>
      <button type="button" className="paper-button is-primary" disabled={disabled} onClick={() => onClick()}>
        {label}
        {hasArrow && <ArrowRight size={16} aria-hidden="true" />}
      </button>
    </ActionBar>
  );
}
