import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function LegacyReviewsSection() {
  return <ConsoleSection title="历史商品审核" />;
}
