/*
 * Tests how the boundary and the lazy loaders recover when a screen's file can't be fetched: by
 * fetching it again, by reloading the page, or, for an overlay, at the next focus of the window. A
 * mocked loader fails a set number of times, a stubbed fetch plays the site's index page, and a
 * script element in the head names the running build.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Suspense } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, onTestFinished, test, vi } from 'vitest';
import { lazyOverlay, lazyScreen } from '#core/lazyScreen.tsx';
import { ScreenErrorBoundary } from './ScreenErrorBoundary.tsx';

const OFFLINE = new TypeError('Failed to fetch');

/** A file that fails as often as told, on a site that serves the named build, or doesn't answer at all. */
function openScreen({ failures, build }: { failures: number; build: string | null }) {
  const reload = vi.fn();
  vi.stubGlobal('location', { ...window.location, reload });
  // With no build named the request itself fails, as it does offline.
  vi.stubGlobal('fetch', async () => {
    if (!build) throw OFFLINE;
    return new Response(`<script src="/assets/index-${build}.js"></script>`);
  });
  // React reports errors caught by a boundary on the console; these are expected.
  vi.spyOn(console, 'error').mockReturnValue();
  const running = document.head.appendChild(document.createElement('script'));
  running.setAttribute('src', '/assets/index-old.js');
  onTestFinished(() => running.remove());

  const load = vi.fn(async () => ({ Orders: () => <p>订单</p> }));
  // The rejections are used up one by one before the loader delivers: with 1 the second try
  // succeeds, with 9 every try in these tests fails.
  for (let count = 0; count < failures; count++) load.mockRejectedValueOnce(OFFLINE);
  const Orders = lazyScreen(load, 'Orders');
  render(
    <MemoryRouter>
      <ScreenErrorBoundary>
        <Suspense>
          <Orders />
        </Suspense>
      </ScreenErrorBoundary>
    </MemoryRouter>,
  );
  return { reload };
}

// Offline and with an unchanged build alike, one press must bring the screen without reloading.
test.each([null, 'old'])(
  'a screen whose file fails is fetched again on demand, not by a reload (%s)',
  async (build) => {
    const { reload } = openScreen({ failures: 1, build });
    await userEvent.click(await screen.findByText('重新加载'));
    expect(await screen.findByText('订单')).toBeInTheDocument();
    expect(reload).not.toHaveBeenCalled();
  },
);

// With another build on the site the page reloads without a press. With the same build it takes
// one, and the repeated failure then leads to the reload.
test.each([
  ['a new build has no such file', 'new', 0],
  ['the browser remembers the failure', 'old', 1],
])('the page reloads when %s', async (_, build, presses) => {
  const { reload } = openScreen({ failures: 9, build });
  if (presses > 0) await userEvent.click(await screen.findByText('重新加载'));
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
});

test('an overlay whose file fails comes when the user does', async () => {
  const load = vi.fn(async () => ({ Alert: () => <p>新订单</p> })).mockRejectedValueOnce(OFFLINE);
  const Alert = lazyOverlay(load, 'Alert');
  render(<Alert />);
  await vi.waitFor(() => expect(load).toHaveBeenCalledOnce());
  // There is no boundary around it, so the failure must neither throw nor leave a notice.
  expect(screen.queryByText('新订单')).not.toBeInTheDocument();
  fireEvent.focus(window);
  expect(await screen.findByText('新订单')).toBeInTheDocument();
});
