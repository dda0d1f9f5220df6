import type { LngLat } from '#data/regions/types.ts';
import { type Box, distance, dotAt, isFree } from './boxes.ts';
import { fanOut, type Leader, leaderOf } from './fanOut.ts';
import type { MapLabel } from './regionLabels.ts';

/** Keeps labels from being written over each other. All measures are pixels on the screen. */

export interface PlacedLabel {
  label: MapLabel;
  /** From the anchor. */
  offset: [x: number, y: number];
  /** Leads from a lit label that stands aside to its place. */
  leader: Leader | null;
  /** No room at this zoom. */
  isCrowdedOut: boolean;
  /** How far around its text a lit label takes a tap. */
  reach: number;
}

/** Who chooses a spot first. */
const PRECEDENCE: Record<MapLabel['kind'], number> = { active: 0, china: 0, lit: 1, plain: 2 };
const GAP = 3;
const TOUCH_SIZE = 44;

/** Reckoned, since measuring would force a layout: a Chinese character is a square, a Latin letter about half of one. */
function widthOf({ text, size }: MapLabel): number {
  return [...text].reduce((width, character) => width + size * (character < '\u0100' ? 0.6 : 1.08), 0);
}

/** On the anchor, else the smallest step above or below it that is free. */
function freeSpot(onAnchor: Box, taken: readonly Box[]): Box | undefined {
  const steps = [0, -0.5, 0.5, -1, 1].map((lines) => lines * (onAnchor.height + 2 * GAP));
  return steps.map((step) => ({ ...onAnchor, y: onAnchor.y + step })).find((spot) => isFree(spot, taken, GAP));
}

export function placeLabels(
  labels: readonly MapLabel[],
  project: (anchor: LngLat) => { x: number; y: number },
): PlacedLabel[] {
  function onAnchor(label: MapLabel): Box {
    const { x, y } = project(label.anchor);
    return { x, y, width: widthOf(label), height: label.size };
  }

  // At the city level a small place may lie wholly under its neighbours' labels even at the closest zoom, and its
  // own label is the only way to tap it. So there a lit place is never crowded out.
  const active = new Map(labels.filter(({ kind }) => kind === 'active').map((label) => [label, onAnchor(label)]));
  const spots = fanOut(active);
  const litPlaces = [...active.values()].map(dotAt);
  for (const label of labels.toSorted((a, b) => PRECEDENCE[a.kind] - PRECEDENCE[b.kind])) {
    const spot = spots.get(label) ?? freeSpot(onAnchor(label), [...spots.values(), ...litPlaces]);
    if (spot) spots.set(label, spot);
  }

  /** A finger's size, but no more than half the way to the next label that can be tapped. */
  function reachOf(spot: Box): number {
    const neighbours = [...spots].filter(([{ cityCode }, other]) => cityCode && other !== spot);
    return Math.min((TOUCH_SIZE - spot.height) / 2, ...neighbours.map(([, other]) => distance(spot, other) / 2));
  }

  return labels.map((label) => {
    const spot = spots.get(label);
    const home = onAnchor(label);
    return {
      label,
      offset: spot ? [spot.x - home.x, spot.y - home.y] : [0, 0],
      leader: spot && active.has(label) ? leaderOf(spot, home) : null,
      isCrowdedOut: !spot,
      reach: spot && label.region ? reachOf(spot) : 0,
    };
  });
}
