import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function TradeSection() {
  return <ConsoleSection title="支付与交易设置" />;
}
