/*
 * Drives `lazyPart` with loaders that reject, once with a second try that succeeds and once for a
 * part that starts out of view.
 */
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { lazyPart } from './lazyPart.tsx';

test('a part whose file fails says so in its place, and can be fetched again', async () => {
  const load = vi
    .fn(async () => ({ Editor: () => <p>编辑区</p> }))
    .mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const Editor = lazyPart(load, 'Editor');
  render(<Editor />);
  // The click sets loading again, which reruns the effect; the mock rejects just its first call,
  // so this second fetch delivers the part.
  await userEvent.click(await screen.findByText('重试'));
  expect(await screen.findByText('编辑区')).toBeInTheDocument();
});

test('a part that works unseen tells of its failure only once it is in view', async () => {
  const load = () => Promise.reject<{ Bench: (props: { isShown: boolean }) => null }>(new TypeError('Failed to fetch'));
  const Bench = lazyPart(load, 'Bench', ({ isShown }) => isShown);
  // The async `act` lets the rejection settle while the part is unseen, so the notice can be asked
  // for without waiting after the rerender.
  const { container, rerender } = await act(async () => render(<Bench isShown={false} />));
  expect(container).toBeEmptyDOMElement();
  rerender(<Bench isShown />);
  expect(screen.getByText('重试')).toBeInTheDocument();
});
