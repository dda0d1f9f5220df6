/*
 * Shows governance batches as a list to choose from, and one batch in detail. Neither view keeps
 * state: the caller owns the selection and learns of a click through onSelect. Both use the same
 * status pill, so a batch has the same colour in either place, and the preview leaves room for the
 * step that follows.
 */
import type { ReactNode } from 'react';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { toneRule } from '#ui/console/toneRule.ts';
import { formatDateTime } from '#ui/dateTime.ts';
import type { GovernanceBatch } from './batch.ts';

/**
 * The codes are in capitals, so a status has to be raised to upper case before it is looked up, as
 * the pill does.
 */
const batchTone = toneRule({ blue: 'APPROVED', neutral: 'EXECUTING', green: 'COMPLETED', red: 'FAILED' }, 'gold');

/**
 * An empty status is shown as DRAFT, and 'approved' as APPROVED in blue.
 */
function GovernanceBatchStatusPill({ status }: { status: string }) {
  const code = status.toUpperCase() || 'DRAFT';
  return <TonePill label={code} tone={batchTone(code)} />;
}

/**
 * Without a selectedId no entry is marked as pressed.
 */
interface BatchListProps {
  batches: readonly GovernanceBatch[];
  selectedId?: string;
  onSelect: (batch: GovernanceBatch) => void;
}

export function BatchList({ batches, selectedId, onSelect }: BatchListProps) {
  if (batches.length === 0) return <ConsoleNote dashed>尚无治理批次。</ConsoleNote>;
  // Only the first line of a summary serves as the title: 'July\nDetails' shows 'July'. If that
  // line is empty, the id stands in, so a button is never without a name.
  return (
    <div className="batch-scroll batch-list">
      {batches.map((batch) => (
        <button
          key={batch.id}
          type="button"
          className="dark-choice"
          aria-pressed={batch.id === selectedId}
          onClick={() => onSelect(batch)}
        >
          <span className="dark-title">
            <span>{batch.summary.split('\n')[0] || batch.id}</span>
            <GovernanceBatchStatusPill status={batch.status} />
          </span>
          <span className="hq-muted">
            {batch.items.length} 项 · {formatDateTime(batch.createdAt)}
          </span>
        </button>
      ))}
    </div>
  );
}

/** The batch item by item, and under it the step that it is waiting for. */
export function BatchPreview({ batch, children }: { batch: GovernanceBatch; children?: ReactNode }) {
  // An item without a status gets no pill. The item's status is compared as it stands, without the
  // change to capitals that the batch's own status gets; anything but COMPLETED is gold.
  return (
    <ConsoleSection title="当前批次预览" action={<GovernanceBatchStatusPill status={batch.status} />}>
      <div className="hq-stack">
        <p className="batch-summary">{batch.summary}</p>
        <ol className="dark-entries">
          {batch.items.map(({ key, title, detail, status }) => (
            <li key={key}>
              <div className="dark-title">
                <span>{title}</span>
                {status && <TonePill label={status} tone={status === 'COMPLETED' ? 'green' : 'gold'} />}
              </div>
              <p className="hq-muted">{detail}</p>
            </li>
          ))}
        </ol>
        {children}
      </div>
    </ConsoleSection>
  );
}
