import { type EffectCallback, useEffect, useEffectEvent } from 'react';
import { create } from 'zustand';

/**
 * A page that opens on the feed leaves the network to the first picture: all else that it would fetch waits until
 * that stands. On any other page nothing waits.
 */

const LONGEST_WAIT_MS = 3000;
/** Whoever does one of these wants more than the first picture. */
const SIGNS_OF_USE = ['pointerdown', 'keydown', 'wheel'];

const useWait = create(() => ({ isWaiting: false }));

export function waitForFirstPicture(): void {
  useWait.setState({ isWaiting: true });
  setTimeout(endFirstPictureWait, LONGEST_WAIT_MS);
  for (const sign of SIGNS_OF_USE) window.addEventListener(sign, endFirstPictureWait, { once: true, passive: true });
}

/** The picture stands, or there will be none. */
export const endFirstPictureWait = (): void => useWait.setState({ isWaiting: false });

export const useIsPastFirstPicture = (): boolean => useWait(({ isWaiting }) => !isWaiting);

/** An effect that runs once, when nothing waits any more. */
export function useAfterFirstPicture(effect: EffectCallback): void {
  const isPast = useIsPastFirstPicture();
  const run = useEffectEvent(effect);
  useEffect(() => (isPast ? run() : undefined), [isPast]);
}
