import { Children, type ReactNode, useId } from 'react';
import './console.css';
import { LongList } from '#ui/list/LongList.tsx';
import { ConsoleNote, ConsolePanel, ConsoleSectionHeader } from './ConsolePanels.tsx';

export type Fact = readonly [label: string, value: ReactNode];

const isKnown = (value: ReactNode) => value !== null && value !== undefined && value !== '' && value !== false;

/** Lines of label and value; "--" stands where there is none. `inColumns`, as many side by side as fit. */
export function ConsoleFacts({ facts, inColumns }: { facts: readonly Fact[]; inColumns?: boolean }) {
  return (
    <dl className={inColumns ? 'console-facts in-columns' : 'console-facts'}>
      {facts.map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{isKnown(value) ? value : '--'}</dd>
        </div>
      ))}
    </dl>
  );
}

/** A few values side by side, each on its own ground. */
export function ConsoleTiles({ tiles }: { tiles: Record<string, ReactNode> }) {
  return (
    <dl className="console-tiles">
      {Object.entries(tiles).map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}

const CARD_BORDERS = {
  green: 'var(--console-green-line, #a8d5b8)',
  gold: 'var(--console-gold-line, #d8c28c)',
  red: 'var(--console-red-line, #e3a09a)',
};

interface ConsoleCardProps {
  title: ReactNode;
  subtitle?: ReactNode;
  /** Its status, as a rule a `TonePill`. */
  badge?: ReactNode;
  /** Lines of label and value; those without a value are left out. */
  facts?: readonly Fact[];
  actions?: ReactNode;
  /** Colours its border. */
  tone?: keyof typeof CARD_BORDERS;
  children?: ReactNode;
}

/** One record to look at and decide on. */
export function ConsoleCard({ title, subtitle, badge, facts = [], actions, tone, children }: ConsoleCardProps) {
  const nameId = useId();
  const border = tone && { border: `1px solid ${CARD_BORDERS[tone]}` };
  const known = facts.filter(([, value]) => isKnown(value));
  return (
    <ConsolePanel
      as="article"
      labelledBy={nameId}
      style={{ display: 'flex', flexDirection: 'column', gap: '14px', minWidth: 0, ...border }}
    >
      <ConsoleSectionHeader id={nameId} title={title} subtitle={subtitle} badge={badge} />
      {known.length > 0 && <ConsoleFacts facts={known} />}
      {children}
      {actions && <div className="console-card-actions">{actions}</div>}
    </ConsolePanel>
  );
}

interface ConsoleGridProps {
  /** The narrowest that a card may become, in pixels. */
  minWidth?: number;
  /** A few share the whole width: figures rather than records. */
  stretch?: boolean;
  /** Said in place of the cards when there are none. */
  emptyText?: string;
  /** How many rows fill a window: they are there with the press that opens the page. */
  firstRows?: number;
  children?: ReactNode;
}

const USUAL_WIDTH = 1060;

/** Cards side by side, as many as fit. */
export function ConsoleGrid({
  minWidth = 280,
  stretch = false,
  emptyText = '',
  firstRows = 2,
  children,
}: ConsoleGridProps) {
  if (emptyText && Children.count(children) === 0) return <ConsoleNote dashed>{emptyText}</ConsoleNote>;
  const columns = `repeat(${stretch ? 'auto-fit' : 'auto-fill'}, minmax(min(${minWidth}px, 100%), 1fr))`;
  return (
    <LongList
      first={firstRows * Math.max(1, Math.floor(USUAL_WIDTH / minWidth))}
      className={`console-grid ${stretch ? '' : 'is-records'}`}
      style={{ gridTemplateColumns: columns }}
    >
      {children}
    </LongList>
  );
}
