import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function TasksSection() {
  return <ConsoleSection title="待办" />;
}
