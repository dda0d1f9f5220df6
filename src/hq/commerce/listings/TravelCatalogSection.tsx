import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function TravelCatalogSection() {
  return <ConsoleSection title="旅行资料" />;
}
