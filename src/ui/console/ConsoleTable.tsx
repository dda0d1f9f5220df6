import { Fragment, type ReactNode, useId } from 'react';
import './console.css';
import { LongList } from '#ui/list/LongList.tsx';
import { ConsoleNote } from './ConsolePanels.tsx';

export interface ConsoleColumn<Row> {
  title: string;
  cell: (row: Row) => ReactNode;
  /** Figures stand at the end of their column. */
  isFigure?: boolean;
  /** It says whose row it is, as the buttons of all rows read alike. */
  isHeader?: boolean;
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
  const tableId = useId();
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
              const headerId = `${tableId} ${rowKey(row)}`.replaceAll(' ', '-');
              return (
                <Fragment key={rowKey(row)}>
                  <tr aria-labelledby={columns.some(({ isHeader }) => isHeader) ? headerId : undefined}>
                    {columns.map(({ title, cell, isFigure, isHeader }) => (
                      <td
                        key={title}
                        {...(isHeader && { id: headerId, role: 'rowheader' })}
                        data-title={title}
                        data-figure={isFigure}
                      >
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
