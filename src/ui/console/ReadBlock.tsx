import { RotateCw } from 'lucide-react';
import type { ReactNode } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { ConsoleButton } from './ConsoleControls.tsx';
import { ConsoleLoading, ConsoleNotice } from './ConsoleNotice.tsx';
import { freshData } from './freshData.ts';

interface ReadBlockProps<T> {
  source: ServerData<T>;
  /** What is read here. */
  label: string;
  /** Data from before a failed reload give way to the failure: where nothing may be decided on old figures. */
  onlyFresh?: boolean;
  loadingText?: string;
  children: (data: T) => ReactNode;
}

/** What one read brought. Where it brought nothing it says so; after a failed reload, above the data from before. */
export function ReadBlock<T>({ source, label, onlyFresh, loadingText, children }: ReadBlockProps<T>) {
  const data = onlyFresh ? freshData(source) : source.data;
  const isShown = data !== undefined;
  if (!isShown && !source.message) return <ConsoleLoading text={loadingText} />;
  const retry = (
    <ConsoleButton icon={RotateCw} onClick={source.reload}>
      重新读取
    </ConsoleButton>
  );
  return (
    <>
      {source.message && (
        <div className="read-failure">
          <ConsoleNotice tone={isShown ? 'gold' : 'red'} action={retry}>
            {isShown
              ? `${label}未能刷新，以下是上次读取的内容：${source.message}`
              : `${label}未能读取：${source.message}`}
          </ConsoleNotice>
        </div>
      )}
      {isShown && children(data)}
    </>
  );
}
