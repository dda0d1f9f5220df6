/*
 * Checks that `useIsShown` turns false once its screen is hidden behind a suspended one, without
 * waiting for the unmount.
 */
import { render } from '@testing-library/react';
import { lazy, Suspense } from 'react';
import { expect, it } from 'vitest';
import { useIsShown } from './useIsShown.ts';

it("a screen counts as left while the next one's file is still on its way", () => {
  let isShown = { current: false };
  function Screen() {
    isShown = useIsShown();
    return null;
  }
  // Never settles, so `Next` stays suspended for the whole test.
  const Next = lazy(() => new Promise<never>(() => {}));

  // The wrapper keeps the same Suspense boundary across the rerender.
  const { rerender } = render(<Screen />, { wrapper: Suspense });
  expect(isShown.current).toBe(true);
  rerender(<Next />);
  expect(isShown.current).toBe(false);
});
