import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function RelationsSection() {
  return <ConsoleSection title="协作关系审核" />;
}
