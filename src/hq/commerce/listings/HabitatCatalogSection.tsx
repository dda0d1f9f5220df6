import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function HabitatCatalogSection() {
  return <ConsoleSection title="民宿资料" />;
}
