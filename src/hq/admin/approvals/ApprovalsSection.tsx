import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function ApprovalsSection() {
  return <ConsoleSection title="审核队列" />;
}
