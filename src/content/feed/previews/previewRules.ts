/** Which card of the feed plays, what its neighbours prepare and which seconds are shown. */

export interface CardFocus {
  /** 0 to 1: how much of the card is in sight. */
  visibility: number;
  /** 0 to 1: how near it is to the middle of the screen. */
  progress: number;
  score: number;
}

export const OUT_OF_SIGHT: CardFocus = { visibility: 0, progress: 0, score: Number.NEGATIVE_INFINITY };

const clamp = (value: number) => Math.min(1, Math.max(0, value));

/** `top` and `height` are the frame's, in the window. Runs for every card in every scrolled frame. */
export function measureFocus(
  top: number,
  height: number,
  windowHeight: number,
  reportedVisibility?: number,
): CardFocus {
  const distance = Math.abs(top + height / 2 - windowHeight / 2);
  const radius = Math.max(0.72 * windowHeight, 1.35 * height);
  // Also when the observer's last report says otherwise: that is a frame old.
  if (radius === 0 || distance > radius + height) return OUT_OF_SIGHT;
  const visiblePart = height > 0 ? (Math.min(top + height, windowHeight) - Math.max(top, 0)) / height : 0;
  const visibility = clamp(reportedVisibility ?? visiblePart);
  const closeness = Math.max(0, 1 - distance / radius);
  return {
    visibility,
    progress: closeness ** 2 * (3 - 2 * closeness),
    score: 2.2 * visibility - distance / (windowHeight || 1),
  };
}

/** The card that should be active now; the one that is keeps its place until another is clearly nearer. */
export function chooseActiveCard(cards: readonly CardFocus[], activeIndex: number): number {
  const active = cards[activeIndex];
  let chosen = -1;
  cards.forEach(({ visibility, score }, index) => {
    if (visibility >= 0.24 && score > (cards[chosen]?.score ?? Number.NEGATIVE_INFINITY)) chosen = index;
  });
  const candidate = cards[chosen];
  if (!candidate) return Math.max(0, activeIndex);
  if (!active || chosen === activeIndex) return chosen;

  const lead = candidate.progress - active.progress;
  if (lead >= 0.12) return chosen;
  const holdsItsPlace = active.visibility >= 0.46 && active.score + 0.1 >= candidate.score && lead < 0.08;
  const isCandidateTooFar = candidate.visibility < 0.38 && active.visibility >= 0.3;
  return holdsItsPlace || isCandidateTooFar ? activeIndex : chosen;
}

// Scrolling. A step is the pixels of one frame.

export const STILL_STEP = 2;
const FLYING_STEP = 24;

/**
 * Loading a video can cost a frame, so a flick is left to run: nothing loads while the cards are "flying",
 * a video that is loaded already may play while they are "gliding" to a halt, and the rest load once all is "calm".
 */
export type Pace = 'flying' | 'gliding' | 'calm';

export function paceAfter(before: Pace, step: number): Pace {
  if (step > FLYING_STEP) return 'flying';
  return before !== 'calm' && step > STILL_STEP ? 'gliding' : 'calm';
}

// Windows around the active card. An offset counts cards from it, downwards.

export type ScrollDirection = 'down' | 'up';

export const isInPreloadWindow = (offset: number) => Math.abs(offset) <= 5;

export const isInPosterWindow = (offset: number, direction: ScrollDirection) =>
  direction === 'down' ? offset >= -3 && offset <= 12 : offset >= -10 && offset <= 5;

export function isPosterUrgent(offset: number, direction: ScrollDirection): boolean {
  const ahead = direction === 'down' ? offset : -offset;
  return Math.abs(offset) <= 3 || (ahead >= 1 && ahead <= 6);
}

export const isOutOfReach = (offset: number, direction: ScrollDirection) =>
  Math.abs(offset) > 10 && !isInPosterWindow(offset, direction);

// The seconds that a preview shows

export const previewStart = (duration: number) => (duration > 0.85 ? 0.75 : 0);

/** Null for a clip so short that it plays to its own end. */
export const previewEnd = (duration: number): number | null =>
  duration > 1.1 ? Math.min(previewStart(duration) + 8, duration - 0.1) : null;
