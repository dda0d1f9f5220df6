import type { StatusAxis } from '#records/order/orderStatusProjection.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleRow } from '#ui/console/ConsoleControls.tsx';

export function StatusAxisPills({ axes }: { axes: readonly StatusAxis[] }) {
  return (
    <ConsoleRow>
      {axes.map(({ key, label, valueLabel, tone }) => (
        <TonePill key={key} label={`${label} · ${valueLabel}`} tone={tone} />
      ))}
    </ConsoleRow>
  );
}
