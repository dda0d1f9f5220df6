import { type EffectCallback, useEffect, useEffectEvent } from 'react';
import { create } from 'zustand';

/**
 * The screen on which the page opens has the network to itself: all else that the client would fetch waits until that
 * screen has what it asked for, and its pictures in view stand.
 */

const LONGEST_WAIT_MS = 5000;
/** Whoever does one of these wants more than the first picture. */
const SIGNS_OF_USE = ['pointerdown', 'keydown', 'wheel'];

const useWait = create(() => ({ isWaiting: false }));
/** How many parts of the opened screen are still loading. */
let loadingParts = 0;

const endWait = (): void => useWait.setState({ isWaiting: false });

export function waitForFirstPicture(): void {
  useWait.setState({ isWaiting: true });
  setTimeout(endWait, LONGEST_WAIT_MS);
  for (const sign of SIGNS_OF_USE) window.addEventListener(sign, endWait, { once: true, passive: true });
}

export const useIsPastFirstPicture = (): boolean => useWait(({ isWaiting }) => !isWaiting);

/** An effect that runs once, when nothing waits any more. */
export function useAfterFirstPicture(effect: EffectCallback): void {
  const isPast = useIsPastFirstPicture();
  const run = useEffectEvent(effect);
  useEffect(() => {
    if (isPast) return run();
    // A screen that loads nothing holds nobody up.
    setTimeout(endWaitOncePicturesStand);
  }, [isPast]);
}

/** For whatever loads a part of a screen: the first picture doesn't stand while this is true. */
export function useHoldsFirstPicture(isLoading: boolean): void {
  useEffect(() => {
    if (!isLoading) return;
    loadingParts += 1;
    return () => {
      loadingParts -= 1;
      // What was loaded is on the page by now, and may have begun to load parts of its own.
      setTimeout(endWaitOncePicturesStand);
    };
  }, [isLoading]);
}

async function endWaitOncePicturesStand(): Promise<void> {
  if (loadingParts > 0 || !useWait.getState().isWaiting) return;
  await Promise.allSettled(picturesInView().map((picture) => picture.decode()));
  if (loadingParts === 0) requestAnimationFrame(() => setTimeout(endWait));
}

function picturesInView(): HTMLImageElement[] {
  return [...document.querySelectorAll<HTMLImageElement | HTMLVideoElement>('img, video[poster]')]
    .filter((element) => {
      const { top, bottom } = element.getBoundingClientRect();
      return bottom > 0 && top < window.innerHeight;
    })
    .map((element) =>
      element instanceof HTMLImageElement ? element : Object.assign(new Image(), { src: element.poster }),
    );
}
