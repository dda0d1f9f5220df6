import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { type Field, FieldTable } from './FieldTable.tsx';
import { leadToField } from './findings.ts';

const START = { name: '', facts: { facilities: ['火塘'], rooms: '2' } };
const FIELDS: Field<typeof START>[] = [
  { path: 'name', label: '名称', required: true },
  { path: 'facts.facilities', label: '配套', kind: 'lines' },
];

function Form() {
  const [values, setValues] = useState(START);
  const findings = [{ path: 'name', message: '请填写名称' }];
  return (
    <details>
      <FieldTable fields={FIELDS} values={values} onChange={setValues} findings={findings} />
      <output>{JSON.stringify(values.facts)}</output>
    </details>
  );
}

test('a list shows as typed until it is left, and is kept clean beside its neighbours', async () => {
  render(<Form />);
  await userEvent.type(screen.getByLabelText('配套'), '{Enter}{Enter} 露台 ');
  expect(screen.getByLabelText('配套')).toHaveValue('火塘\n\n 露台 ');
  expect(screen.getByText('{"facilities":["火塘","露台"],"rooms":"2"}')).toBeInTheDocument();
  await userEvent.tab();
  expect(screen.getByLabelText('配套')).toHaveValue('火塘\n露台');
});

test('a finding leads into a folded section, to a field whose star blocks nothing', () => {
  render(<Form />);
  leadToField('name');
  const name = screen.getByLabelText('名称');
  expect(name).toBeVisible();
  expect(name).toHaveFocus();
  expect(name).toHaveAccessibleDescription('请填写名称');
  expect(name).not.toHaveAttribute('required');
});
