import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function SupplierQualificationReview() {
  return <ConsoleSection title="供应商资质" />;
}
