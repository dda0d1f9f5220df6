import { RefreshCw } from 'lucide-react';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { useDashboard } from './dashboard.ts';

/** It stays usable while a pass runs: a read that hangs is overtaken by the next. */
export function ReloadButton({ children }: { children: string }) {
  const { reload, isReading } = useDashboard();
  return (
    <ConsoleButton icon={isReading ? undefined : RefreshCw} onClick={reload}>
      {isReading && <span className="console-spinner" />}
      {children}
    </ConsoleButton>
  );
}
