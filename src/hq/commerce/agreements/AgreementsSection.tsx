import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function AgreementsSection() {
  return <ConsoleSection title="主体与协议" />;
}
