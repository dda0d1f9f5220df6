import type { KeyboardEvent } from 'react';

/** What the filmstrip and the people's rail share. Both are the offset parent of their cards. */

const centreOf = (card: HTMLElement) => card.offsetLeft + card.offsetWidth / 2;

const cardsOf = (track: HTMLElement) => [...track.querySelectorAll('a')];

export const cardAt = (track: HTMLElement | null, index: number): HTMLElement | undefined =>
  track ? cardsOf(track)[index] : undefined;

/** "auto" leaves it to the style sheet, which glides unless less motion is asked for. */
export function centreCard(track: HTMLElement | null, index: number, behavior: 'auto' | 'instant'): void {
  const card = cardAt(track, index);
  if (track && card) track.scrollTo({ left: centreOf(card) - track.clientWidth / 2, behavior });
}

/** Of two cards that are equally near the middle, the earlier one. */
export function centredIndex(track: HTMLElement): number {
  const middle = track.scrollLeft + track.clientWidth / 2;
  const distances = cardsOf(track).map((card) => Math.abs(centreOf(card) - middle));
  return distances.indexOf(Math.min(...distances));
}

const ARROW_STEPS: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1 };

/** Takes a plain press of a side arrow; with a modifier it stays the browser's way back and forth. */
export function onSideArrow(step: (direction: number) => void) {
  return (event: KeyboardEvent) => {
    const direction = ARROW_STEPS[event.key];
    if (!direction || event.altKey || event.metaKey || event.ctrlKey) return;
    event.preventDefault();
    step(direction);
  };
}
