import { Children, type ReactNode } from 'react';
import { CollapsiblePanel } from '#hq/commerce/CollapsiblePanel.tsx';
import { freshCatalogues } from '#hq/commerce/counts.ts';
import { dashboardLoaders, useDashboard } from '#hq/commerce/dashboard.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { freshData } from '#ui/console/freshData.ts';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { splitCatalogues } from './splitCatalogues.ts';

type Read = keyof typeof dashboardLoaders;

function useUnread(reads: readonly Read[]): Read[] {
  const dashboard = useDashboard();
  return reads.filter((read) => freshData<unknown>(dashboard[read]) === undefined);
}

/** The catalogues, and `count`, which tells no sum of a list that was not read. */
export function useCatalogues() {
  const catalogues = freshCatalogues(useDashboard());
  const count = (sum: number, ...reads: (keyof typeof catalogues)[]) =>
    reads.every((read) => catalogues[read]) ? sum : '--';
  return { ...splitCatalogues(catalogues), count };
}

interface CardsProps {
  /** Those that the cards come from. */
  reads: readonly Read[];
  minWidth?: number;
  emptyText?: string;
  firstRows?: number;
  children: ReactNode;
}

function Cards({ reads, minWidth = 380, children, ...grid }: CardsProps) {
  const dashboard = useDashboard();
  const unread = useUnread(reads);
  return (
    <>
      {unread.map((read) => (
        <ReadBlock<unknown> key={read} source={dashboard[read]} label={dashboardLoaders[read].label} onlyFresh>
          {() => null}
        </ReadBlock>
      ))}
      {(unread.length === 0 || Children.count(children) > 0) && (
        <ConsoleGrid {...grid} minWidth={minWidth}>
          {children}
        </ConsoleGrid>
      )}
    </>
  );
}

interface BlockProps extends CardsProps {
  title: string;
  subtitle: string;
}

/** What waits of one kind. It starts folded only when it is known to be empty. */
export function ReviewBlock({ title, subtitle, ...cards }: BlockProps) {
  const isRead = useUnread(cards.reads).length === 0;
  const count = Children.count(cards.children);
  return (
    <ConsoleSection
      title={title}
      subtitle={subtitle}
      summaryLabel={isRead ? `待审 ${count} 条` : ''}
      collapsible
      defaultOpen={count > 0 || !isRead}
    >
      <Cards {...cards} />
    </ConsoleSection>
  );
}

/** The listings of one state. Without an `emptyText` it is there only while it has cards, or a failure to tell. */
export function CatalogPanel({
  title,
  subtitle,
  unit = '条',
  folded = false,
  ...cards
}: BlockProps & { unit?: string; folded?: boolean }) {
  const isRead = useUnread(cards.reads).length === 0;
  const count = Children.count(cards.children);
  if (count === 0 && !cards.emptyText && (isRead || folded)) return null;
  return (
    <CollapsiblePanel title={title} subtitle={subtitle} badge={isRead ? `${count} ${unit}` : ''} defaultOpen={!folded}>
      <Cards {...cards} />
    </CollapsiblePanel>
  );
}
