import { ConsoleFrame } from '#ui/console/ConsoleFrame.tsx';

export function ProductAdmissionPage() {
  return <ConsoleFrame title="产品审核" />;
}
