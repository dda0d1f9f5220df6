/*
 * Renders the coloured label for a work's status, or nothing when the status has no badge.
 */
import { workStatusBadge } from './myWork.ts';

export function StatusBadge({ status }: { status: string }) {
  const badge = workStatusBadge(status);
  if (!badge) return null;
  const { label, ...colors } = badge;
  return (
    <span className="me-badge" style={colors}>
      {label}
    </span>
  );
}
