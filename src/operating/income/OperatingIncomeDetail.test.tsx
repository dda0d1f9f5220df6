/*
 * Renders the income page against a local API and checks its three states: loading, failed and
 * ready. The cases cover a retry after a failure, the way to the login without a session, and the
 * fallbacks for records with few fields.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { OperatingIncomeDetail } from './OperatingIncomeDetail.tsx';

it('shows no amount until the income has been read', async () => {
  const { api, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.host.phone, DEMO_PASSWORD);
  // `once` limits the fault to the first request, so the retry below gets real data.
  api.faults.add({ path: '/me/operating-income', fail: { status: 503 }, once: true });
  const { container } = renderScreen(<OperatingIncomeDetail />);
  // Checked before anything is awaited, so this is the loading state: an early ¥0 would pass for a
  // real balance.
  expect(container).not.toHaveTextContent('¥');
  expect(await screen.findByRole('alert')).toHaveTextContent('服务暂时不可用');
  expect(container).not.toHaveTextContent(/¥|还没有新的经营收益/);

  fireEvent.click(screen.getByRole('button', { name: '重新加载' }));
  expect((await screen.findAllByRole('listitem'))[0]).toHaveTextContent(/^民宿¥[1-9]/);
});

it('leads a visitor without a session to the login and back', async () => {
  startLocalApi();
  renderScreen(<OperatingIncomeDetail />, { at: '/guest/operating-income', route: '/guest/operating-income' });
  expect(await screen.findByRole('link', { name: '登录' })).toHaveAttribute(
    'href',
    '/login?mode=login&next=%2Fguest%2Foperating-income',
  );
});

// `displayAmount` 0 must win over `netAmount` 50, so the row shows ¥0. The text '1234' becomes
// ¥1,234, and a `ledgerCount` of 0 gives way to the 2 listed records.
it('reads sparse records, where a present 0 is an amount', async () => {
  startLocalApi().answerWith('/me/operating-income', () => ({
    summary: { availableAmount: 1234.5, ledgerCount: 0 },
    recentLedgers: [
      { id: 'a', displayAmount: 0, netAmount: 50, note: '补差', status: 'FROZEN', createdAt: '2026-05-04T12:00' },
      { id: 'b', amount: '1234', settlement: { order: { orderNo: 'Q1' } } },
    ],
  }));
  renderScreen(<OperatingIncomeDetail />);
  expect(await screen.findByText('¥1,234.50')).toBeVisible();
  expect(screen.getByText('2 条经营收益记录')).toBeVisible();
  expect(screen.getAllByRole('listitem').map((row) => row.textContent)).toEqual([
    '经营收益补差¥0FROZEN · 2026/5/4 · 无订单号',
    '经营收益Q1¥1,234-- · -- · Q1',
  ]);
});
