import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { supplierOrdersOf } from '#local-api/records/orders/supplierOrders.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { SupplierOrderAlert } from './SupplierOrderAlert.tsx';

const paidOrder = (orderNo: string, createdAt: string) => ({
  orderNo,
  createdAt,
  status: 'TO_SHIP',
  orderType: 'STANDARD_PRODUCT',
});

test('a supplier is told of each waiting order once, the newest first', async () => {
  const { api, requests, signIn } = startLocalApi();
  const { id, phone } = DEMO_ACCOUNTS.supplier;
  const orders = [paidOrder('A', '2026-05-01'), paidOrder('B', '2026-05-02')];
  supplierOrdersOf(api.world).set(id, orders);
  await signIn(phone, DEMO_PASSWORD);
  const { unmount } = render(<SupplierOrderAlert />);

  expect(await screen.findByRole('dialog')).toHaveTextContent('订单号：B 另有 1 笔新订单等待处理');
  await userEvent.click(screen.getByRole('button', { name: '稍后处理' }));
  expect(screen.getByRole('dialog')).toHaveTextContent('订单号：A');
  await userEvent.click(screen.getByRole('button', { name: '稍后处理' }));
  expect(screen.queryByRole('dialog')).not.toBeInTheDocument();

  unmount();
  requests.length = 0;
  render(<SupplierOrderAlert />);
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  orders.push(paidOrder('C', '2026-04-01'));
  await vi.waitFor(() => {
    fireEvent.focus(window);
    expect(screen.getByRole('dialog')).toHaveTextContent(/订单号：C稍后处理/);
  });
});
