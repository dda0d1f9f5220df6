import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function GovernanceBatchPanel() {
  return <ConsoleSection title="治理批次" />;
}
