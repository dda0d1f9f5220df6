/*
 * Lists the governance log entries it is given, in the order in which they arrive, or a short note
 * when there are none.
 */
import { formatAdminDateTime } from '#hq/admin/formats.ts';
import type { GovernanceLogEntry } from '#hq/admin/users/governedUser.ts';
import { governanceActionLabel } from '#hq/admin/users/userLabels.ts';

/**
 * Reason and metadata are left out when absent. An empty metadata object still counts as present
 * and is printed as {}.
 */
export function GovernanceTimeline({ logs }: { logs: readonly GovernanceLogEntry[] }) {
  if (logs.length === 0) return <p className="user-empty">该用户暂无治理审计记录</p>;
  return (
    <ol className="user-timeline">
      {logs.map((entry) => (
        <li key={entry.id}>
          <header>
            <strong>{governanceActionLabel(entry)}</strong>
            <small>{formatAdminDateTime(entry.createdAt)}</small>
          </header>
          {entry.reason && <p>{entry.reason}</p>}
          {entry.metadata && <pre className="console-inset">{JSON.stringify(entry.metadata, null, 2)}</pre>}
          <small>操作人：{entry.operatorLabel}</small>
        </li>
      ))}
    </ol>
  );
}
