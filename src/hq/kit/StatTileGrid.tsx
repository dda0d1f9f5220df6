import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import './kit.css';

export interface StatTile {
  icon?: LucideIcon;
  label: string;
  /** Null while it has not been read. */
  value: ReactNode;
  tone?: 'gold' | 'green' | 'red' | 'blue';
  /** Something waits behind this figure. */
  isWaiting?: boolean;
}

export const figureText = (value: number | string | null) => value ?? '--';

/** Figures side by side, as many as fit; `minWidth` is the narrowest that one may become, in pixels. */
export function StatTileGrid({ items, minWidth = 180 }: { items: readonly StatTile[]; minWidth?: number }) {
  return (
    <dl className="hq-figures" style={{ '--tile-width': `${minWidth}px` }}>
      {items.map(({ icon: Icon, label, value, tone, isWaiting }) => (
        <div key={label} className={isWaiting ? 'is-waiting' : undefined}>
          <dt>
            {Icon && <Icon size={15} aria-hidden />}
            {label}
            {isWaiting && <strong>待处理</strong>}
          </dt>
          <dd data-tone={value === null ? undefined : tone}>{value ?? '--'}</dd>
        </div>
      ))}
    </dl>
  );
}
