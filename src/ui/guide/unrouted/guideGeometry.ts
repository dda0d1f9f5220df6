/*
 * Works out where a coach mark goes, in viewport pixels. `findGuideTarget` picks the element a
 * step speaks of; from its box `placeGuideArt` lays out the picture and `guideHitArea` the tap
 * area. Nothing is remembered between calls, so the caller measures again whenever the page may
 * have moved.
 */
import type { GuideStep } from './guideSteps.ts';

interface Size {
  width: number;
  height: number;
}

/** In pixels of the viewport. */
export interface Box extends Size {
  left: number;
  top: number;
}

/** What the pictures are drawn for. */
const FRAME: Size = { width: 390, height: 844 };
const LARGEST_SCALE = 1.28;
const SMALLEST_TAP = 80;

/** How far the tap area, which spans the whole width, reaches above and below its target. */
const REACH: Record<GuideStep['hitArea'], readonly [above: number, below: number]> = {
  bottom: [190, Infinity],
  top: [Infinity, 180],
  focus: [150, 170],
  author: [220, 170],
  'profile-tabs': [210, 105],
};

/**
 * If the bounds cross, `high` wins: the tap area would rather fall short of `SMALLEST_TAP` than
 * run past the screen.
 */
const clamp = (value: number, low: number, high: number) => Math.min(Math.max(value, low), high);

export const viewportSize = (): Size => ({
  width: window.innerWidth || document.documentElement.clientWidth,
  height: window.innerHeight || document.documentElement.clientHeight,
});

/**
 * An element without width or height counts as out of view, as does one that merely touches an
 * edge.
 */
const isInView = ({ left, top, width, height }: Box, view: Size) =>
  width > 0 && height > 0 && left + width > 0 && top + height > 0 && left < view.width && top < view.height;

/** Of several marked elements in view the active one, else the first. */
export function findGuideTarget({ target }: GuideStep, view: Size): Box | undefined {
  const marked = [...document.querySelectorAll<HTMLElement>(`[data-onboarding-target="${target}"]`)];
  const visible = marked.filter((element) => isInView(element.getBoundingClientRect(), view));
  return (visible.find((element) => element.dataset.active === 'true') ?? visible[0])?.getBoundingClientRect();
}

export function placeGuideArt({ anchor: [x, y] }: GuideStep, target: Box, view: Size): Box {
  // The smaller ratio keeps the whole frame no larger than the view, and one scale for both axes
  // keeps the picture undistorted.
  const scale = Math.min(view.width / FRAME.width, view.height / FRAME.height, LARGEST_SCALE);
  return {
    left: Math.round(target.left + target.width / 2 - x * scale),
    top: Math.round(target.top + target.height / 2 - y * scale),
    width: Math.round(FRAME.width * scale),
    height: Math.round(FRAME.height * scale),
  };
}

export function guideHitArea({ hitArea }: GuideStep, target: Box, view: Size): Box {
  const [above, below] = REACH[hitArea];
  const top = clamp(target.top - above, 0, view.height);
  // An infinite reach ends at the screen's edge: with a target at 800 on an 844 high view,
  // "bottom" gives 610 to 844.
  const bottom = clamp(target.top + target.height + below, top + SMALLEST_TAP, view.height);
  return { left: 0, top: Math.round(top), width: view.width, height: Math.round(bottom - top) };
}
