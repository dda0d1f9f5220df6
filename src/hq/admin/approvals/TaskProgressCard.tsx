/*
 * Shows how far a processing task has come, as a labelled bar, or nothing when there is no task. A
 * failed task turns red whatever tone was asked for.
 */
import type { ProcessingTask } from './queuedContent.ts';

interface TaskProgressCardProps {
  title: string;
  task: ProcessingTask | null;
  /** While it has not failed. */
  tone: 'gold' | 'blue';
}

export function TaskProgressCard({ title, task, tone }: TaskProgressCardProps) {
  if (!task) return null;
  // The first label that is not empty wins. A null percent means unknown: it reads "--" over an
  // empty bar without aria-valuenow, whereas 0 reads "0%".
  const { status, progressLabel, stageLabel, statusLabel, progressDetail, percent } = task;
  return (
    <div className="content-task" data-tone={status === 'FAILED' ? 'red' : tone}>
      <p>
        {title}：{progressLabel || stageLabel || statusLabel || '处理中'}
        <strong>{percent === null ? '--' : `${percent}%`}</strong>
      </p>
      <div role="progressbar" aria-label={title} aria-valuenow={percent ?? undefined}>
        <span style={{ width: `${percent ?? 0}%` }} />
      </div>
      {progressDetail && <p className="hq-muted">{progressDetail}</p>}
    </div>
  );
}
