import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function ClusterSection() {
  return <ConsoleSection title="蜂巢与地域" />;
}
