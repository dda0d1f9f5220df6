import { listOf, textOf } from '#core/serverValues.ts';
import { DateField } from './DateField.tsx';
import {
  CheckField,
  ChoiceField,
  ChoicesField,
  type FieldFrame,
  FieldGrid,
  type FieldOption,
  type InputTraits,
  LinesField,
  SelectField,
  TextAreaField,
  TextField,
} from './fields.tsx';
import { errorAt, type Finding } from './findings.ts';
import { NumberField } from './NumberField.tsx';
import { type Path, valueAt, withValueAt } from './paths.ts';

/** A row in the table of a form's fields. */
export interface Field<Values> extends Omit<FieldFrame, 'path' | 'error'>, InputTraits {
  path: Path<Values>;
  /** "lines" and "choices" hold a list of texts, "check" a boolean, all others a text. The default is "text". */
  kind?: InputKind | 'area' | 'lines' | 'select' | 'choice' | 'choices' | 'check';
  options?: readonly FieldOption[];
  rows?: number;
  /** Shown only while this holds; its value stays. */
  when?: (values: Values) => boolean;
}

type InputKind = 'text' | 'number' | 'date' | 'time' | 'datetime-local' | 'tel' | 'email';

interface FieldTableProps<Values> {
  fields: readonly Field<Values>[];
  values: Values;
  /** Gets a change to apply to the latest values, as the setter of `useState` does, and the field that made it. */
  onChange: (change: (values: Values) => Values, path: Path<Values>) => void;
  findings?: readonly Finding[];
  disabled?: boolean;
}

export function FieldTable<Values>({ fields, values, onChange, findings = [], disabled }: FieldTableProps<Values>) {
  return (
    <FieldGrid>
      {fields.map(({ when, kind = 'text', options = [], rows, ...row }) => {
        if (when && !when(values)) return null;
        const { path } = row;
        const stored = valueAt(values, path);
        const text = textOf(stored);
        const texts = listOf(stored).map(textOf);
        const field = {
          ...row,
          disabled,
          error: errorAt(findings, path),
          onChange: (value: unknown) => onChange((latest) => withValueAt(latest, path, value), path),
        };
        if (kind === 'area') return <TextAreaField key={path} {...field} rows={rows} value={text} />;
        if (kind === 'lines') return <LinesField key={path} {...field} rows={rows} value={texts} />;
        if (kind === 'select') return <SelectField key={path} {...field} options={options} value={text} />;
        if (kind === 'choice') return <ChoiceField key={path} {...field} options={options} value={text} />;
        if (kind === 'choices') return <ChoicesField key={path} {...field} options={options} value={texts} />;
        if (kind === 'check') return <CheckField key={path} {...field} value={stored === true} />;
        if (kind === 'number') return <NumberField key={path} {...field} value={text} />;
        if (kind === 'text' || kind === 'tel' || kind === 'email')
          return <TextField key={path} {...field} type={kind} value={text} />;
        return <DateField key={path} {...field} type={kind} value={text} />;
      })}
    </FieldGrid>
  );
}
