import type { LngLat } from '#data/regions/types.ts';
import type { MapLabel } from './regionLabels.ts';

/** Keeps labels from being written over each other. All measures are pixels on the screen. */

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface PlacedLabel {
  label: MapLabel;
  /** From the anchor. */
  offset: [x: number, y: number];
  /** No room at this zoom. */
  isCrowdedOut: boolean;
  /** How far around its text a lit label takes a tap. */
  reach: number;
}

/** Who chooses a spot first. */
const PRECEDENCE: Record<MapLabel['kind'], number> = { china: 0, lit: 1, active: 1, plain: 2 };
const GAP = 3;
const TOUCH_SIZE = 44;

/** Reckoned, since measuring would force a layout: a Chinese character is a square, a Latin letter about half of one. */
function widthOf({ text, size }: MapLabel): number {
  return [...text].reduce((width, character) => width + size * (character < '\u0100' ? 0.6 : 1.08), 0);
}

/** Negative where they overlap. */
const distance = (a: Box, b: Box) =>
  Math.max(Math.abs(a.x - b.x) - (a.width + b.width) / 2, Math.abs(a.y - b.y) - (a.height + b.height) / 2);

/** On the anchor, else the smallest step above or below it that is free. */
function freeSpot(onAnchor: Box, taken: readonly Box[]): Box | undefined {
  const steps = [0, -0.5, 0.5, -1, 1].map((lines) => lines * (onAnchor.height + 2 * GAP));
  return steps
    .map((step) => ({ ...onAnchor, y: onAnchor.y + step }))
    .find((spot) => taken.every((other) => distance(spot, other) >= GAP));
}

export function placeLabels(
  labels: readonly MapLabel[],
  project: (anchor: LngLat) => { x: number; y: number },
): PlacedLabel[] {
  const spots = new Map<MapLabel, Box>();
  for (const label of labels.toSorted((a, b) => PRECEDENCE[a.kind] - PRECEDENCE[b.kind])) {
    const { x, y } = project(label.anchor);
    const spot = freeSpot({ x, y, width: widthOf(label), height: label.size }, [...spots.values()]);
    if (spot) spots.set(label, spot);
  }

  /** A finger's size, but no more than half the way to the next label that can be tapped. */
  function reachOf(spot: Box): number {
    const neighbours = [...spots].filter(([{ cityCode }, other]) => cityCode && other !== spot);
    return Math.min((TOUCH_SIZE - spot.height) / 2, ...neighbours.map(([, other]) => distance(spot, other) / 2));
  }

  return labels.map((label) => {
    const spot = spots.get(label);
    return {
      label,
      offset: [0, spot ? spot.y - project(label.anchor).y : 0],
      isCrowdedOut: !spot,
      reach: spot && label.region ? reachOf(spot) : 0,
    };
  });
}
