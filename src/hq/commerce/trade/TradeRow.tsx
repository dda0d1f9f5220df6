import { Children, type ReactNode } from 'react';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { LongList } from '#ui/list/LongList.tsx';

export function TradeRows({ emptyText, children }: { emptyText?: string; children: ReactNode }) {
  if (Children.count(children) > 0)
    return (
      <LongList as="ul" className="trade-rows">
        {children}
      </LongList>
    );
  return emptyText && <ConsoleNote dashed>{emptyText}</ConsoleNote>;
}

interface TradeRowProps {
  title: string;
  lines?: readonly string[];
  /** What is wrong with it. */
  fault?: string;
  tone?: 'green' | 'red';
  /** Its buttons or pills. */
  children?: ReactNode;
}

/** A record in a few lines, where a card would be too much. */
export function TradeRow({ title, lines = [], fault, tone, children }: TradeRowProps) {
  return (
    <li data-tone={tone}>
      <div>
        <strong>{title}</strong>
        {lines.filter(Boolean).map((line) => (
          <p key={line} className="hq-muted">
            {line}
          </p>
        ))}
        {fault && <p className="hq-muted trade-fault">{fault}</p>}
      </div>
      <div>{children}</div>
    </li>
  );
}
