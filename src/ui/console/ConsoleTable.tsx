import { Fragment, type ReactNode } from 'react';
import './console.css';
import { LongList } from '#ui/list/LongList.tsx';
import { ConsoleNote } from './ConsolePanels.tsx';

export interface ConsoleColumn<Row> {
  title: string;
  cell: (row: Row) => ReactNode;
  /** Figures stand at the end of their column. */
  isFigure?: boolean;
}

interface ConsoleTableProps<Row> {
  /** What the table lists, for those who can't see it. */
  label: string;
  columns: readonly ConsoleColumn<Row>[];
  rows: readonly Row[];
  rowKey: (row: Row) => string;
  emptyText: string;
  /** Shown across the whole table under its row; nothing leaves the row closed. */
  detail?: (row: Row) => ReactNode;
}

/** In a narrow frame its rows turn into cards. */
export function ConsoleTable<Row>({ label, columns, rows, rowKey, emptyText, detail }: ConsoleTableProps<Row>) {
  return (
    <div className="console-table becomes-cards">
      <section>
        <table aria-label={label}>
          <thead>
            <tr>
              {columns.map(({ title, isFigure }) => (
                <th key={title} scope="col" data-figure={isFigure}>
                  {title}
                </th>
              ))}
            </tr>
          </thead>
          <LongList as="tbody">
            {rows.map((row) => {
              const opened = detail?.(row);
              return (
                <Fragment key={rowKey(row)}>
                  <tr>
                    {columns.map(({ title, cell, isFigure }) => (
                      <td key={title} data-title={title} data-figure={isFigure}>
                        {cell(row)}
                      </td>
                    ))}
                  </tr>
                  {opened && (
                    <tr>
                      <td colSpan={columns.length} className="console-table-detail">
                        {opened}
                      </td>
                    </tr>
                  )}
                </Fragment>
              );
            })}
          </LongList>
        </table>
      </section>
      {rows.length === 0 && <ConsoleNote dashed>{emptyText}</ConsoleNote>}
    </div>
  );
}
