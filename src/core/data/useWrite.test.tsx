import { act, renderHook } from '@testing-library/react';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import type { Fault } from '#local-api/faults.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { useOrderFate } from './orderFate.ts';
import { UNKNOWN_ORDER_MESSAGE, useWrite } from './useWrite.ts';

function startShop(fault?: Omit<Fault, 'path'>) {
  const { api, requests } = startLocalApi();
  api.post('/api/buy', (c) => c.json({ data: { orderId: 'o1' } }));
  if (fault) api.faults.add({ path: '/buy', once: true, ...fault });
  return requests;
}

function renderForm(options: Parameters<typeof useWrite>[1] = {}) {
  const form = renderHook(() => useWrite((note?: string) => apiClient.post('/buy', { note }), options));
  const press = () => act(() => form.result.current.submit());
  return { ...form, press, current: () => form.result.current };
}

describe('a write', () => {
  it('is sent once, however often it is pressed, and can be sent again afterwards', async () => {
    const requests = startShop();
    const onSuccess = vi.fn();
    const { current, press } = renderForm({ onSuccess });
    const answers = await act(() => Promise.all([current().submit(), current().submit()]));
    expect(answers).toEqual([expect.objectContaining({ data: { orderId: 'o1' } }), null]);
    expect([requests.length, onSuccess.mock.calls.length, current().isPending]).toEqual([1, 1, false]);
    await press();
    expect(requests).toHaveLength(2);
  });

  it.each<[name: string, fault: Omit<Fault, 'path'>, message: string]>([
    ['refused in an answer', { fail: { status: 200, body: { success: false, error: '库存不足' } } }, '库存不足'],
    ['refused without words', { fail: { status: 200, body: { success: false } } }, '提交失败'],
    ['refused by status', { fail: { status: 409, body: { message: '已经提交过' } } }, '已经提交过'],
    ['answered by something else', { answer: 'malformed' }, '网络请求故障'],
  ])('%s is a failure and not repeated', async (_, fault, message) => {
    const requests = startShop(fault);
    const onSuccess = vi.fn();
    const { current, press } = renderForm({ onSuccess, failure: '提交失败' });
    expect(await press()).toBeNull();
    expect(current().failure).toMatchObject({ message, isFateUnknown: false });
    expect([requests.length, onSuccess.mock.calls.length]).toEqual([1, 0]);
    await press();
    expect(current().failure).toBeNull();
  });

  it('succeeds also when its screen was left', async () => {
    startShop({ delay: 5 });
    const onSuccess = vi.fn();
    const { current, unmount } = renderForm({ onSuccess });
    const answer = current().submit();
    unmount();
    await answer;
    expect(onSuccess).toHaveBeenCalledOnce();
  });
});

describe('an order', () => {
  beforeEach(() => useOrderFate.getState().ordersSeen());

  it.each<[name: string, fault: Omit<Fault, 'path'>]>([
    ['a broken connection', { answer: 'lost' }],
    ['a gateway that gave up', { fail: { status: 504 } }],
    ['a page in place of an answer', { answer: 'malformed' }],
  ])('after %s is sent by no form until the person has looked', async (_, fault) => {
    const requests = startShop(fault);
    const first = renderForm({ isOrder: true });
    await first.press();
    expect(first.current().failure).toMatchObject({ message: UNKNOWN_ORDER_MESSAGE, isFateUnknown: true });
    const second = renderForm({ isOrder: true });
    await second.press();
    expect(second.current().failure).toMatchObject({ isFateUnknown: true });
    expect(requests).toHaveLength(1);

    act(() => useOrderFate.getState().ordersSeen());
    expect(first.current().failure).toBeNull();
    expect(await second.press()).toMatchObject({ data: { orderId: 'o1' } });
  });

  it('that was refused may be sent again at once', async () => {
    startShop({ fail: { status: 400, body: { message: '库存不足' } } });
    const { current, press } = renderForm({ isOrder: true });
    await press();
    expect(current().failure).toMatchObject({ message: '库存不足', isFateUnknown: false });
    expect(await press()).not.toBeNull();
  });

  it('that was placed is not placed again while the next screen is on its way', async () => {
    const requests = startShop();
    const { current, press } = renderForm({ isOrder: true });
    await press();
    expect(await press()).toBeNull();
    expect([requests.length, current().isPending]).toEqual([1, true]);
    act(() => current().reset());
    expect(await press()).not.toBeNull();
  });

  it('whose page was closed before the answer is of unknown fate too', async () => {
    startShop({ delay: 5 });
    const { current } = renderForm({ isOrder: true });
    const answer = current().submit();
    expect(sessionStorage.getItem('brisel:order-fate-unknown')).toBe('1');
    await act(() => answer);
    expect(sessionStorage.getItem('brisel:order-fate-unknown')).toBeNull();
  });
});
