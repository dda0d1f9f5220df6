import { ConsoleValueCard } from '#ui/console/ConsolePanels.tsx';

export interface Metric {
  id: string;
  label: string;
  /** Missing where it could not be read; that shows as "--", and so does a count of 0. */
  value?: string | number;
}

export function ConsoleMetricGrid({ metrics }: { metrics: readonly Metric[] }) {
  if (metrics.length === 0) return null;
  return (
    <div className="desk-metrics">
      {metrics.map(({ id, label, value }) => (
        <ConsoleValueCard key={id} label={label}>
          <strong>{value || '--'}</strong>
        </ConsoleValueCard>
      ))}
    </div>
  );
}
