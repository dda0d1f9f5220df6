import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import './admin.css';

interface StatCardProps {
  icon?: LucideIcon;
  label: string;
  /** Null while it has not been read. */
  value: number | string | null;
  tone?: 'gold' | 'green' | 'red' | 'blue';
  /** Something waits behind this figure. */
  emphasis?: boolean;
}

export const figureText = (value: number | string | null) => value ?? '--';

export function StatCard({ icon: Icon, label, value, tone, emphasis = false }: StatCardProps) {
  return (
    <div className={emphasis ? 'is-waiting' : undefined}>
      <dt>
        {Icon && <Icon size={16} aria-hidden />}
        {label}
        {emphasis && <strong>待处理</strong>}
      </dt>
      <dd data-tone={value === null ? undefined : tone}>{figureText(value)}</dd>
    </div>
  );
}

/** Figures in one panel: four in a row, or two where it is narrow. */
export function StatCards({ children }: { children?: ReactNode }) {
  return (
    <div className="admin-figures">
      <dl>{children}</dl>
    </div>
  );
}
