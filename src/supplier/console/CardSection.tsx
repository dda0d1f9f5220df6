import { Fragment, type ReactNode } from 'react';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleGrid } from '#ui/console/ConsoleCard.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';

/** Stands where something could not be read; the page's warning offers the retry. */
export const UnreadNote = () => <ConsoleNote dashed>这部分数据暂时无法读取。</ConsoleNote>;

interface CardSectionProps<T> {
  title: string;
  subtitle: string;
  emptyText: string;
  /** Missing where they could not be read. */
  records: readonly T[] | undefined;
  children: (record: T) => ReactNode;
}

export function CardSection<T extends { id: string }>({ records, emptyText, children, ...head }: CardSectionProps<T>) {
  return (
    <ConsoleSection {...head}>
      {records ? (
        <ConsoleGrid minWidth={340} emptyText={emptyText}>
          {records.map((record) => (
            <Fragment key={record.id}>{children(record)}</Fragment>
          ))}
        </ConsoleGrid>
      ) : (
        <UnreadNote />
      )}
    </ConsoleSection>
  );
}
