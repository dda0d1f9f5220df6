import { RotateCw } from 'lucide-react';
import { useState } from 'react';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import './admin.css';

interface SectionHeadingProps {
  title: string;
  note?: string;
  onRefresh: () => Promise<unknown>;
}

/** What a section is for, and the way to read it anew. */
export function SectionHeading({ title, note, onRefresh }: SectionHeadingProps) {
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
      <ConsoleButton icon={RotateCw} busy={isRefreshing} onClick={refresh}>
        刷新
      </ConsoleButton>
    </header>
  );
}
