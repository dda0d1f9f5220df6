import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function ReconciliationSection() {
  return <ConsoleSection title="对账与分账" />;
}
