/*
 * Runs the consent hook and its checkbox together against the local API and looks at what an order
 * form would see. `openForm` renders both and returns the controller, on which the tests read
 * `canSubmit` and `payload` as they change. Faults stand in for single answers of the server.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import type { Fault } from '#local-api/faults.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { OrderAgreementConsent } from './OrderAgreementConsent.tsx';
import { type OrderAgreementController, useOrderAgreementConsent } from './useOrderAgreementConsent.ts';

function openForm(fault?: Fault) {
  const { api } = startLocalApi();
  // Used up by one request, so that a second reading gets the regular answer.
  if (fault) api.faults.add({ ...fault, once: true });
  const form = {} as OrderAgreementController;
  function Form() {
    // Each render writes into the same object, so `form` in a test holds the latest values without
    // being fetched again.
    return <OrderAgreementConsent controller={Object.assign(form, useOrderAgreementConsent())} />;
  }
  renderScreen(<Form />);
  return form;
}

const answering = (path: string, body: unknown) => ({ path, fail: { status: 200, body } });

test('nothing can be ordered before the contract is known and accepted', async () => {
  const form = openForm();
  // Right after the first render, while the contract is still being read.
  expect(form.canSubmit).toBe(false);
  const checkbox = await screen.findByRole('checkbox');
  // The checkbox is there by now, but the contract still has to be accepted.
  expect(form.canSubmit).toBe(false);
  await userEvent.click(checkbox);
  expect(form).toMatchObject({
    canSubmit: true,
    payload: { agreementVersion: '2026.1', documentHash: expect.stringMatching(/^\w{64}$/) },
  });
});

test('without the gate an order needs no contract', async () => {
  // The gate is sent as the text "true" here, and the order still goes through without a contract.
  const form = openForm(
    answering('/agreements/runtime', { success: true, data: { gates: { orderContract: 'true' } } }),
  );
  await expect.poll(() => form.canSubmit).toBe(true);
  expect(form.payload).toBeNull();
});

test.each([
  ['a refused gate', answering('/agreements/runtime', { success: false, message: '维护中' }), '维护中'],
  ['no contract', answering('/agreements/templates/**', { success: true, data: {} }), '订单合同暂时无法读取'],
])('%s holds the order back until it is read again', async (_, fault, message) => {
  const form = openForm(fault);
  expect(await screen.findByRole('alert')).toHaveTextContent(message);
  expect(form.canSubmit).toBe(false);
  await userEvent.click(screen.getByRole('button', { name: '重新读取' }));
  // Polled because the checkbox may be missing while the contract is read again.
  await expect.poll(() => screen.queryByRole('checkbox')).toBeEnabled();
});
