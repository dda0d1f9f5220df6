import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function AfterSalesSection() {
  return <ConsoleSection title="订单、售后与工单" />;
}
