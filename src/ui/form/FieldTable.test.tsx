/*
 * Checks the table of fields through a small form that keeps its values in state, as a page would.
 * Each test types into fields found by their labels, then compares what the field shows with what
 * the form has stored, since the two may differ while somebody is typing.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { type Field, FieldTable } from './FieldTable.tsx';
import { leadToField } from './findings.ts';

/**
 * The numbers are texts, as the fields report them, and facts is nested so that paths with a dot
 * are tried too.
 */
const START = { name: '', facts: { facilities: ['火塘'], rooms: '2' }, from: '2026-01-31', price: '20' };
const FIELDS: Field<typeof START>[] = [
  { path: 'name', label: '名称', required: true },
  { path: 'facts.facilities', label: '配套', kind: 'lines' },
  { path: 'facts.rooms', label: '房间', kind: 'number', min: 1 },
  { path: 'price', label: '价格', kind: 'number', min: 0, step: 0.01 },
  { path: 'from', label: '日期', kind: 'date' },
];

/**
 * The outputs print the stored values. The finding is fixed, so it stays whatever is typed.
 */
function Form() {
  const [values, setValues] = useState(START);
  const findings = [{ path: 'name', message: '请填写名称' }];
  return (
    <details>
      <FieldTable fields={FIELDS} values={values} onChange={setValues} findings={findings} />
      <output>{JSON.stringify(values.facts)}</output>
      <output>{`${values.price} ${values.from}`}</output>
    </details>
  );
}

test('a list shows as typed until it is left, and is kept clean beside its neighbours', async () => {
  render(<Form />);
  // The blank line and the spaces stay in view, but the stored list already leaves them out.
  await userEvent.type(screen.getByLabelText('配套'), '{Enter}{Enter} 露台 ');
  expect(screen.getByLabelText('配套')).toHaveValue('火塘\n\n 露台 ');
  expect(screen.getByText('{"facilities":["火塘","露台"],"rooms":"2"}')).toBeInTheDocument();
  await userEvent.tab();
  expect(screen.getByLabelText('配套')).toHaveValue('火塘\n露台');
});

// The details element starts closed, so the field can be visible only if leadToField has opened
// it.
test('a finding leads into a folded section, to a field whose star blocks nothing', () => {
  render(<Form />);
  leadToField('name');
  const name = screen.getByLabelText('名称');
  expect(name).toBeVisible();
  expect(name).toHaveFocus();
  expect(name).toHaveAccessibleDescription('请填写名称');
  expect(name).not.toHaveAttribute('required');
});

test('a number field holds nothing but numbers, as they are typed', async () => {
  render(<Form />);
  const [rooms, price] = [screen.getByLabelText('房间'), screen.getByLabelText('价格')];
  await userEvent.type(rooms, '间');
  expect(rooms).toHaveValue('2');
  // The caret stands before the 2. The refused x must leave it there, so that 5 makes 52; at the
  // end it would make 25.
  await userEvent.type(rooms, 'x5', { initialSelectionStart: 0, initialSelectionEnd: 0 });
  expect(rooms).toHaveValue('52');
  // Both digits are selected and stay so after the x, so 3 replaces them.
  await userEvent.type(rooms, 'x3', { initialSelectionStart: 0, initialSelectionEnd: 2 });
  expect(rooms).toHaveValue('3');
  await userEvent.clear(rooms);
  // Empty counts as 0: down gives -1, which the minimum lifts to 1, and up then gives 2.
  await userEvent.type(rooms, '{ArrowDown}{ArrowUp}');
  expect(screen.getByText('{"facilities":["火塘"],"rooms":"2"}')).toBeInTheDocument();

  await userEvent.clear(price);
  await userEvent.type(price, '19.');
  expect(price).toHaveValue('19.');
  expect(screen.getByText('19 2026-01-31')).toBeInTheDocument();
  // The field takes 19.95 and refuses the 6 as a third decimal; one step of 0.01 makes 19.96.
  await userEvent.type(price, '956{ArrowUp}');
  expect(screen.getByText('19.96 2026-01-31')).toBeInTheDocument();

  await userEvent.clear(price);
  // Full-width digits and stop are read as 20, and leaving the field shows the stored text instead
  // of the typed one.
  await userEvent.type(price, '２０。');
  await userEvent.tab();
  expect(price).toHaveValue('20');
});

test('an input method writes in a number field until a word is chosen', () => {
  render(<Form />);
  const rooms = screen.getByLabelText('房间');
  fireEvent.compositionStart(rooms);
  // While composing, even letters stay in view and nothing is reported.
  fireEvent.change(rooms, { target: { value: '2jian' } });
  expect(rooms).toHaveValue('2jian');
  fireEvent.change(rooms, { target: { value: '2间' } });
  // The chosen word makes no number, so the field returns to the stored 2.
  fireEvent.compositionEnd(rooms);
  expect(rooms).toHaveValue('2');
});

test('a date is never written into the attribute, as Firefox would clear what is half typed', () => {
  render(<Form />);
  const date = screen.getByLabelText('日期');
  expect(date).toHaveValue('2026-01-31');
  // A half-typed date reports the empty text, which must not disturb the next change.
  fireEvent.change(date, { target: { value: '' } });
  fireEvent.change(date, { target: { value: '2026-02-28' } });
  expect(screen.getByText('20 2026-02-28')).toBeInTheDocument();
  expect(date).not.toHaveAttribute('value');
});
