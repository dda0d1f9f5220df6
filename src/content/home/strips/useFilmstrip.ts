import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { cardAt, centreCard, centredIndex } from '#content/home/homeScrolling.ts';

/** Keeps a track and its selection together: the card in the middle is the selected one. */
export function useFilmstrip(count: number, selectedIndex: number, onSelect: (index: number) => void) {
  const track = useRef<HTMLDivElement>(null);
  /** A selection that scrolling made must not pull the track from under the hand. */
  const ownSelection = useRef<number | null>(null);
  /** Where the track is gliding to, so that quick presses add up. */
  const aim = useRef<number | null>(null);

  useLayoutEffect(() => {
    if (selectedIndex !== ownSelection.current) centreCard(track.current, selectedIndex, 'instant');
    ownSelection.current = null;
  }, [selectedIndex]);

  const selectCentred = useEffectEvent((element: HTMLElement) => {
    const index = centredIndex(element);
    if (index === aim.current) aim.current = null;
    if (index === selectedIndex) return;
    ownSelection.current = index;
    onSelect(index);
  });

  const centreSelected = useEffectEvent((element: HTMLElement) => {
    aim.current = null;
    centreCard(element, selectedIndex, 'instant');
    selectCentred(element);
  });

  // A layout effect also ends while the page is hidden behind the next one's loading notice. The track has no
  // width then, and a selection made from that would take the visitor back here.
  useLayoutEffect(() => {
    const element = track.current;
    if (!element) return;
    let frame = 0;
    const followScroll = () => {
      frame ||= requestAnimationFrame(() => {
        frame = 0;
        selectCentred(element);
      });
    };
    const resizes = new ResizeObserver(() => centreSelected(element));
    resizes.observe(element);
    element.addEventListener('scroll', followScroll, { passive: true });
    return () => {
      cancelAnimationFrame(frame);
      resizes.disconnect();
      element.removeEventListener('scroll', followScroll);
    };
  }, []);

  /** Glides to the neighbouring card and gives it back. */
  function step(direction: number): HTMLElement | undefined {
    const index = Math.min(count - 1, Math.max(0, (aim.current ?? selectedIndex) + direction));
    aim.current = index === selectedIndex ? null : index;
    centreCard(track.current, index, 'auto');
    return cardAt(track.current, index);
  }

  const dropAim = () => {
    aim.current = null;
  };
  return { track, step, dropAim };
}
