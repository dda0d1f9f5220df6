import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function ConsoleSectionPlaceholder() {
  return <ConsoleSection title="防飞单风控" />;
}
