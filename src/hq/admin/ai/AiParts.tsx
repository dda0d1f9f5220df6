import type { ReactNode } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { ReadBlock } from '#hq/kit/ReadBlock.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';

/** Its label is the prefix and the value. */
export type Pill = readonly [prefix: string, value: string | undefined, tone?: string];

/** Those without a value are left out. */
export function Pills({ pills }: { pills: readonly Pill[] }) {
  const shown = new Map(pills.filter(([, value]) => value).map(([prefix, value, tone]) => [prefix + value, tone]));
  return (
    <span className="ai-pills">
      {[...shown].map(([label, tone]) => (
        <TonePill key={label} label={label} tone={tone} />
      ))}
    </span>
  );
}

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
