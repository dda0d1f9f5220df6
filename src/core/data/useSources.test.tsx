/*
 * Draws `useSources` with tables of mocked loads and checks that its sources load, fail and reload
 * apart from one another, and that data handed to `show` outlast an older load.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { WordedError } from '#core/WordedError.ts';
import { useSources } from './useSources.ts';

test('each source fails on its own, and a failed reload keeps the data and is named', async () => {
  const orders = vi.fn().mockResolvedValueOnce(['order']).mockRejectedValue(new WordedError('超时'));
  const tickets = vi.fn().mockRejectedValueOnce(new WordedError('无权')).mockResolvedValue([]);
  const money = vi.fn();
  const table = {
    orders: { label: '订单', load: orders },
    tickets: { label: '工单', load: tickets },
    money: { label: '对账', load: money },
  };
  // 'money' stays "loading", but `isLoading` counts the wanted sources alone, so the wait below
  // can end.
  const { result } = renderHook(() => useSources(table, (key) => key !== 'money'));
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current.failures).toEqual([{ label: '工单', message: '无权' }]);

  await act(result.current.reload);
  expect(result.current.failures).toEqual([{ label: '订单', message: '超时' }]);
  expect(result.current.orders.data).toEqual(['order']);
  expect(money).not.toHaveBeenCalled();
});

test('what a write has answered with is not undone by a load from before it', async () => {
  const slow = Promise.withResolvers<string>();
  const { result } = renderHook(() => useSources({ stay: { label: '民宿', load: () => slow.promise } }));
  // `show` counts as turn 2, so the answer to the first load, turn 1, comes too late to replace
  // it.
  act(() => result.current.stay.show('new'));
  await act(async () => slow.resolve('old'));
  expect(result.current.stay.data).toBe('new');
});
