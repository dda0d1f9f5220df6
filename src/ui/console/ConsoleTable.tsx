import { Fragment, type ReactNode } from 'react';
import './console.css';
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
  /** In pixels. Such a table scrolls sideways where it doesn't fit; any other turns its rows into cards. */
  minWidth?: number;
}

export function ConsoleTable<Row>({
  label,
  columns,
  rows,
  rowKey,
  emptyText,
  detail,
  minWidth,
}: ConsoleTableProps<Row>) {
  return (
    <div className={`console-table ${minWidth ? '' : 'becomes-cards'}`}>
      {/* The focus lets the arrow keys scroll it. */}
      <section tabIndex={minWidth ? 0 : undefined} aria-label={minWidth ? label : undefined}>
        <table aria-label={label} style={{ minWidth }}>
          <thead>
            <tr>
              {columns.map(({ title, isFigure }) => (
                <th key={title} scope="col" data-figure={isFigure}>
                  {title}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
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
          </tbody>
        </table>
      </section>
      {rows.length === 0 && <ConsoleNote dashed>{emptyText}</ConsoleNote>}
    </div>
  );
}
