/*
 * Checks when `startUnit` puts up a page of its own: after a load that fails, and during one that
 * takes three seconds or longer.
 */
import { screen } from '@testing-library/dom';
import userEvent from '@testing-library/user-event';
import { createRoot } from 'react-dom/client';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { startUnit } from './startUnit.ts';

let root: HTMLElement;
beforeEach(() => {
  root = document.createElement('div');
  document.body.replaceChildren(root);
});
afterEach(() => {
  // Also after a test that failed halfway, so that the next one doesn't inherit a frozen clock.
  vi.useRealTimers();
});

it('says so when the application cannot be loaded, and offers a fresh start', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const reload = vi.fn();
  await startUnit(root, () => Promise.reject(new TypeError('Failed to fetch')), reload);

  expect(screen.getByRole('heading', { name: '暂时没能打开' })).toHaveFocus();
  await userEvent.click(screen.getByRole('button', { name: '重新加载' }));
  expect(reload).toHaveBeenCalledOnce();
});

it('tells a person who waits long, until the application has drawn itself', async () => {
  vi.useFakeTimers();
  let arrive = () => {};
  const application = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  const started = startUnit(root, () => application);
  // A quick start shows no notice at all, which would only flicker.
  expect(root).toBeEmptyDOMElement();

  vi.advanceTimersByTime(3000);
  expect(screen.getByRole('heading', { name: '正在加载…' })).toBeInTheDocument();

  arrive();
  await started;
  // The end of loading doesn't remove the notice; only the unit's first drawing into the root
  // does.
  expect(screen.getByRole('heading', { name: '正在加载…' })).toBeInTheDocument();
  vi.useRealTimers();
  createRoot(root).render('the application');
  // Anchored at both ends, so that any remainder of the notice fails it.
  await vi.waitFor(() => expect(root).toHaveTextContent(/^the application$/));
});
