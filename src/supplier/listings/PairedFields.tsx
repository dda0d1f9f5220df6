import type { ComponentProps } from 'react';
import { FieldTable } from '#ui/form/FieldTable.tsx';
import './templateEditors.css';

/** A table of fields in two columns, which leaves room for their long examples. */
export function PairedFields<Values>(table: ComponentProps<typeof FieldTable<Values>>) {
  return (
    <div className="listing-pairs">
      <FieldTable {...table} />
    </div>
  );
}
