import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';

export function AiAgentMatrixPanel() {
  return <ConsoleSection title="运行矩阵" />;
}
