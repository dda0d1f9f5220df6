import type { ReactNode } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { Pills } from '#ui/console/CommercePrimitives.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';

export type Given = readonly [prefix: string, value: string | undefined, tone?: string];

/** Their labels are the prefix and the value; those without a value are left out. */
export const GivenPills = ({ pills }: { pills: readonly Given[] }) => (
  <Pills pills={pills.map(([prefix, value, tone]) => [value ? prefix + value : '', tone])} />
);

export function JsonBlock({ value }: { value: unknown }) {
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: The focus lets the arrow keys scroll it.
    <pre className="ai-json" tabIndex={0}>
      {JSON.stringify(value ?? null, null, 2)}
    </pre>
  );
}

interface AiReadProps<T> {
  source: ServerData<T>;
  label: string;
  loadingText: string;
  children: (data: T) => ReactNode;
}

/** Stays in place, dimmed, while it is read again: the button that was pressed is far down this page. */
export function AiRead<T>(block: AiReadProps<T>) {
  const { source } = block;
  return (
    <div className="console-data" aria-busy={source.status === 'ready' && source.isReloading}>
      <ReadBlock {...block} />
    </div>
  );
}
