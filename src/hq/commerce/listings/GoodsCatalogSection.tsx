import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function GoodsCatalogSection() {
  return <ConsoleSection title="物产资料" />;
}
