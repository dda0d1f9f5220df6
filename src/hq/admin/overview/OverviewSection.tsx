import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function OverviewSection() {
  return <ConsoleSection title="天眼大盘" />;
}
