/*
 * Shows each status axis as a pill reading "label · value", in the tone of that axis.
 */
import type { StatusAxis } from '#records/order/orderStatusProjection.ts';
import { Pills } from '#ui/console/CommercePrimitives.tsx';

export function StatusAxisPills({ axes }: { axes: readonly StatusAxis[] }) {
  return <Pills pills={axes.map(({ label, valueLabel, tone }) => [`${label} · ${valueLabel}`, tone])} />;
}
