/*
 * Draws the head of a section, with its title, optional note and buttons, and owns the busy state
 * of the refresh button. The caller supplies the read as a promise, and the button stays busy
 * until that promise resolves.
 */
import { RotateCw } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import './admin.css';

interface SectionHeadingProps {
  title: string;
  note?: string;
  /**
   * Has to resolve even when the read fails, because the busy state is cleared only after it.
   */
  onRefresh: () => Promise<unknown>;
  refreshLabel?: string;
  refreshDisabled?: boolean;
  /** Further buttons. */
  children?: ReactNode;
}

/** What a section is for, and the way to read it anew. */
export function SectionHeading({
  title,
  note,
  onRefresh,
  refreshLabel = '刷新',
  refreshDisabled,
  children,
}: SectionHeadingProps) {
  const [isRefreshing, setRefreshing] = useState(false);

  async function refresh() {
    setRefreshing(true);
    await onRefresh();
    setRefreshing(false);
  }

  return (
    <header className="admin-heading">
      <div>
        <h2>{title}</h2>
        {note && <p className="hq-muted">{note}</p>}
      </div>
      <ConsoleRow>
        {children}
        <ConsoleButton icon={RotateCw} busy={isRefreshing} disabled={refreshDisabled} onClick={refresh}>
          {refreshLabel}
        </ConsoleButton>
      </ConsoleRow>
    </header>
  );
}
