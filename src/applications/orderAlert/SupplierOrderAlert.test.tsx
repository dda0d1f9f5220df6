/*
 * Runs the supplier's alert against the local API, from the loaded list to the dialog and the
 * strip. The first test takes one supplier through the dialog, the page of orders and a narrow
 * window, adding orders to the API's records along the way. The second checks that the alert does
 * not take the focus from a field in use.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { ordersOf } from '#local-api/records/orders/orders.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { SupplierOrderAlert } from './SupplierOrderAlert.tsx';

test('a supplier is told of each waiting order once, the newest first', async () => {
  const { api, requests, signIn } = startLocalApi();
  const orders = ordersOf(api.world);
  const waiting = orders.get('order-zharan');
  if (!waiting) throw new Error('The waiting order has left the seed.');
  // Each order is a copy of the waiting one from the seed, so it passes the same filter and
  // differs only in id, number and date.
  const addOrder = (id: string, createdAt: string) => orders.set(id, { ...waiting, id, orderNo: id, createdAt });
  orders.clear();
  addOrder('A', '2026-05-01');
  addOrder('B', '2026-05-02');
  await signIn(DEMO_ACCOUNTS.supplier.phone, DEMO_PASSWORD);
  const { unmount, path } = renderScreen(<SupplierOrderAlert />);

  // B is a day newer than A, so it is shown first and A is the one other order.
  expect(await screen.findByRole('dialog')).toHaveTextContent(/订单号：B顾客：.+另有 1 笔新订单等待处理/);
  await userEvent.click(screen.getByText('稍后处理'));
  expect(screen.getByRole('dialog')).toHaveTextContent('订单号：A');
  await userEvent.click(screen.getByRole('button', { name: '立即处理订单' }));
  expect(screen.queryByRole('dialog')).not.toBeInTheDocument();
  expect(path()).toBe('/web/supplier/legacy?tab=orders&from=new-order-alert');

  // Only what has come since the list was opened is new there, and covers nothing.
  addOrder('0', '2026-04-01');
  // Both dates lie before those of A and B. They still count as new, since the notice compares
  // keys with the noted list and not dates.
  addOrder('D', '2026-04-02');
  await vi.waitFor(() => {
    // The poll comes every 10 seconds, far longer than waitFor tries by default, so each try fires
    // a focus event to have the list read again.
    fireEvent.focus(window);
    expect(screen.getByText('有 2 笔新订单等待处理')).toBeVisible();
  });
  expect(screen.queryByRole('dialog')).not.toBeInTheDocument();
  // The page is already open. The click starts a new visit, which notes both orders as listed and
  // removes the strip.
  await userEvent.click(screen.getByRole('button', { name: '立即处理订单' }));
  expect(screen.queryByText(/新订单等待处理/)).not.toBeInTheDocument();
  orders.clear();

  unmount();
  // Emptied so that a length of 1 below means the request of the new mount.
  requests.length = 0;
  vi.spyOn(window, 'innerWidth', 'get').mockReturnValue(899);
  renderScreen(<SupplierOrderAlert />);
  // The first, empty list has to be asked for before C is added, so that C arrives with a later
  // reading.
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  addOrder('C', '2026-04-01');
  await vi.waitFor(() => {
    fireEvent.focus(window);
    expect(screen.getByRole('dialog')).toHaveTextContent('订单号：C');
  });
  // C waits alone, so no others are counted, and the compact layout leaves out the button that
  // leads to the orders.
  expect(screen.getByRole('dialog')).not.toHaveTextContent(/另有|立即处理订单/);
});

test('a supplier who is writing keeps the focus, and sees the dialog once the field is left', async () => {
  const { signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.supplier.phone, DEMO_PASSWORD);
  renderScreen(
    <>
      <input aria-label="发货说明" />
      <SupplierOrderAlert />
    </>,
  );
  const field = screen.getByLabelText('发货说明');
  field.focus();
  expect(await screen.findByText('已收到付款，等待您确认')).toBeVisible();
  // The keyboard types into whatever has the focus, so the text arrives in the field only if the
  // notice has not taken it.
  await userEvent.keyboard('明天发出');
  expect(field).toHaveValue('明天发出');
  // The notice is visible by now but has no dialog role until the field is left.
  expect(screen.queryByRole('dialog')).toBeNull();
  act(() => field.blur());
  expect(await screen.findByRole('dialog')).toHaveTextContent('订单号：');
});
