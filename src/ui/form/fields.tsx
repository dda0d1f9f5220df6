import { type ComponentPropsWithoutRef, type ReactNode, useId, useState } from 'react';
import { splitNonEmptyLines } from '#core/texts.ts';
import '#ui/page/paper.css';
import './form.css';

/** The fields of long forms. They take the look of the page they stand on, paper or console. */

export interface FieldFrame {
  label: string;
  /** A filter names itself through its first option; its label is then only read out. */
  hidesLabel?: boolean;
  help?: ReactNode;
  /** What is wrong with the answer. */
  error?: string;
  /** The star only informs: the form's own checks decide, never the browser's. */
  required?: boolean;
  /** The name by which a finding leads here. */
  path?: string;
  /** Takes the whole row of a `FieldGrid`. */
  wide?: boolean;
}

/** What ties a control to its label and to what is said about it. */
interface ControlProps {
  id: string;
  'aria-describedby': string;
  'aria-invalid'?: true;
  'aria-required'?: true;
}

const frameOf = ({ path, error, wide }: FieldFrame) => ({
  className: wide ? 'form-field is-wide' : 'form-field',
  'data-field': path,
  'data-field-error': error ? true : undefined,
});

const Star = ({ required }: Pick<FieldFrame, 'required'>) => required && <em aria-hidden> *</em>;

function Notes({ id, error, help }: { id: string } & Pick<FieldFrame, 'error' | 'help'>) {
  return (
    <div id={id} className="form-notes">
      {error && <small role="alert">{error}</small>}
      {help && <small>{help}</small>}
    </div>
  );
}

export function LabeledField({ children, ...frame }: FieldFrame & { children: (control: ControlProps) => ReactNode }) {
  const id = useId();
  const { label, hidesLabel, error, help, required } = frame;
  return (
    <div {...frameOf(frame)}>
      <div className={hidesLabel ? 'form-caption is-read-out' : 'form-caption'}>
        <label htmlFor={id}>{label}</label>
        <Star required={required} />
      </div>
      {children({
        id,
        'aria-describedby': `${id}-notes`,
        'aria-invalid': error ? true : undefined,
        'aria-required': required || undefined,
      })}
      <Notes id={`${id}-notes`} error={error} help={help} />
    </div>
  );
}

/** Parts the frame's properties from the control's. */
export function split<Props extends FieldFrame>({
  label,
  hidesLabel,
  help,
  error,
  required,
  path,
  wide,
  ...rest
}: Props) {
  return [{ label, hidesLabel, help, error, required, path, wide }, rest] as const;
}

interface Answered<Value> {
  value: Value;
  onChange?: (value: Value) => void;
  disabled?: boolean;
}

export type InputTraits = Pick<
  ComponentPropsWithoutRef<'input'>,
  'placeholder' | 'maxLength' | 'min' | 'max' | 'step' | 'inputMode' | 'autoComplete' | 'readOnly' | 'list'
>;

type TextFieldProps = FieldFrame &
  Answered<string> &
  InputTraits & { type?: 'text' | 'search' | 'tel' | 'email' | 'password'; onBlur?: () => void };

/** Numbers and dates have fields of their own. */
export function TextField(props: TextFieldProps) {
  const [frame, { onChange, ...input }] = split(props);
  return (
    <LabeledField {...frame}>
      {(control) => <input {...control} {...input} onChange={(event) => onChange?.(event.target.value)} />}
    </LabeledField>
  );
}

type AreaTraits = Pick<InputTraits, 'placeholder' | 'maxLength' | 'readOnly'> & { rows?: number };

export function TextAreaField(
  props: FieldFrame & Answered<string> & AreaTraits & { autoFocus?: boolean; onBlur?: () => void },
) {
  const [frame, { onChange, rows = 4, ...area }] = split(props);
  return (
    <LabeledField {...frame} wide={frame.wide ?? true}>
      {(control) => (
        <textarea {...control} {...area} rows={rows} onChange={(event) => onChange?.(event.target.value)} />
      )}
    </LabeledField>
  );
}

/**
 * An area over a value that is cleaned at every change. Until it is left it shows the text as typed: otherwise no
 * blank and no new line could be typed at its end.
 */
export function CleanedTextField({ value, onChange, ...field }: FieldFrame & Answered<string> & AreaTraits) {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <TextAreaField
      {...field}
      value={typed ?? value}
      onChange={(text) => {
        setTyped(text);
        onChange?.(text);
      }}
      onBlur={() => setTyped(null)}
    />
  );
}

/** A list, one entry to the line. */
export function LinesField({ value, onChange, ...field }: FieldFrame & Answered<readonly string[]> & AreaTraits) {
  return (
    <CleanedTextField {...field} value={value.join('\n')} onChange={(text) => onChange?.(splitNonEmptyLines(text))} />
  );
}

export interface FieldOption {
  value: string;
  label: string;
  disabled?: boolean;
  /** Said under the label in a choice group. */
  help?: string;
}

export const optionsOf = (labels: Record<string, string>): FieldOption[] =>
  Object.entries(labels).map(([value, label]) => ({ value, label }));

interface Options {
  options: readonly FieldOption[];
}

export function SelectField(props: FieldFrame & Answered<string> & Options) {
  const [frame, { value, onChange, options, disabled }] = split(props);
  return (
    <LabeledField {...frame}>
      {(control) => (
        <select {...control} value={value} disabled={disabled} onChange={(event) => onChange?.(event.target.value)}>
          {/* Otherwise the first option would pass for the answer. */}
          {!options.some((option) => option.value === value) && <option value={value}>{value || '请选择'}</option>}
          {options.map((option) => (
            <option key={option.value} value={option.value} disabled={option.disabled}>
              {option.label}
            </option>
          ))}
        </select>
      )}
    </LabeledField>
  );
}

export function CheckField(props: FieldFrame & Answered<boolean>) {
  const [frame, { value, onChange, disabled }] = split(props);
  const id = useId();
  return (
    <div {...frameOf({ ...frame, wide: frame.wide ?? true })}>
      <label className="form-check">
        <input
          type="checkbox"
          checked={value}
          disabled={disabled}
          aria-describedby={id}
          aria-invalid={frame.error ? true : undefined}
          onChange={(event) => onChange?.(event.target.checked)}
        />
        <span>
          {frame.label}
          <Star required={frame.required} />
        </span>
      </label>
      <Notes id={id} error={frame.error} help={frame.help} />
    </div>
  );
}

interface ChoiceGroupProps extends FieldFrame, Options {
  type: 'radio' | 'checkbox';
  disabled?: boolean;
  isChosen: (value: string) => boolean;
  onPress: (value: string) => void;
}

function ChoiceGroup({ type, options, disabled, isChosen, onPress, ...frame }: ChoiceGroupProps) {
  const id = useId();
  return (
    <fieldset {...frameOf({ ...frame, wide: frame.wide ?? true })} disabled={disabled} aria-describedby={id}>
      <legend className={frame.hidesLabel ? 'form-caption is-read-out' : 'form-caption'}>
        {frame.label}
        <Star required={frame.required} />
      </legend>
      <div className="form-choices">
        {options.map(({ value, label, help, disabled }) => (
          <label key={value} className="form-check">
            <input
              type={type}
              name={id}
              checked={isChosen(value)}
              disabled={disabled}
              onChange={() => onPress(value)}
            />
            <span>
              {label}
              {help && <small>{help}</small>}
            </span>
          </label>
        ))}
      </div>
      <Notes id={id} error={frame.error} help={frame.help} />
    </fieldset>
  );
}

/** One of a few, all in view. Choosing what is chosen already changes nothing. */
export function ChoiceField({ value, onChange, ...group }: FieldFrame & Answered<string> & Options) {
  return <ChoiceGroup {...group} type="radio" isChosen={(own) => own === value} onPress={(own) => onChange?.(own)} />;
}

/** Any of a few, in the order in which they were ticked. */
export function ChoicesField({ value, onChange, ...group }: FieldFrame & Answered<readonly string[]> & Options) {
  const toggle = (own: string) =>
    onChange?.(value.includes(own) ? value.filter((one) => one !== own) : [...value, own]);
  return <ChoiceGroup {...group} type="checkbox" isChosen={(own) => value.includes(own)} onPress={toggle} />;
}

/** Fields side by side, as many as fit. */
export function FieldGrid({ children }: { children?: ReactNode }) {
  return <div className="form-grid">{children}</div>;
}
