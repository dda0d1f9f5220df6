import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function UsersSection() {
  return <ConsoleSection title="用户治理" />;
}
