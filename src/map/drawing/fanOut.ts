import { type Box, dotAt, isFree } from './boxes.ts';

/** The line from a label to its place, measured from the middle of the label; the angle is in radians. */
export interface Leader {
  angle: number;
  start: number;
  end: number;
}

/** Between two labels, so that each has room for a fingertip. */
const LABEL_GAP = 10;
/** Between a label that stands aside and the places, so that its leader shows. */
const PLACE_GAP = 7;
const TEXT_MARGIN = 3;
const STEP = 4;
const TURNS = Array.from({ length: 36 }, (_, step) => ((step - 18) * Math.PI) / 18);
/** How much longer a leader may get to turn one radian less from the way out, and to pass by one label. */
const TURN_COST = 30;
const CROSSING_COST = 40;

const lengthBetween = (a: Box, b: Box) => Math.hypot(a.x - b.x, a.y - b.y);

/** How many labels the line between two spots runs through. */
function crossings(from: Box, to: Box, taken: readonly Box[]): number {
  const steps = Math.ceil(lengthBetween(from, to) / STEP);
  const line = Array.from({ length: steps }, (_, step) =>
    dotAt({ x: from.x + ((to.x - from.x) * step) / steps, y: from.y + ((to.y - from.y) * step) / steps }),
  );
  return taken.filter((other) => !isFree(other, line, 1)).length;
}

/** The direction that leads away from the other places, the nearest counting most. */
function wayOut(from: Box, places: readonly Box[]): number {
  const push = (axis: 'x' | 'y') =>
    places.reduce((sum, other) => sum + (from[axis] - other[axis]) / (lengthBetween(from, other) ** 2 || 1), 0);
  return Math.atan2(push('y'), push('x'));
}

/** The best free spot on ever wider rings: near, on the place's own side of the crowd, and with a clear line to it. */
function spotAside(home: Box, taken: readonly Box[], places: readonly Box[]): Box {
  const outwards = wayOut(home, places);
  let best = { spot: home, cost: Number.POSITIVE_INFINITY };
  for (let radius = STEP; radius < best.cost; radius += STEP) {
    for (const turn of TURNS) {
      const detour = radius + TURN_COST * Math.abs(turn);
      if (detour >= best.cost) continue;
      const angle = outwards + turn;
      const spot = { ...home, x: home.x + radius * Math.cos(angle), y: home.y + radius * Math.sin(angle) };
      if (!isFree(spot, taken, LABEL_GAP) || !isFree(spot, places, PLACE_GAP)) continue;
      const cost = detour + CROSSING_COST * crossings(home, spot, taken);
      if (cost < best.cost) best = { spot, cost };
    }
  }
  return best.spot;
}

/** Finds every label a spot: on its place where that hides no other, else further out. */
export function fanOut<Label>(homes: ReadonlyMap<Label, Box>): Map<Label, Box> {
  const spots = new Map<Label, Box>();
  const places = [...homes.values()].map(dotAt);
  for (const [index, [label, home]] of [...homes].entries()) {
    const hidesNone = isFree(home, places.toSpliced(index, 1), TEXT_MARGIN);
    if (hidesNone && isFree(home, [...spots.values()], LABEL_GAP)) spots.set(label, home);
  }
  for (const [label, home] of homes) {
    if (!spots.has(label)) spots.set(label, spotAside(home, [...spots.values()], places));
  }
  return spots;
}

/** Null for a label that stands on its place. */
export function leaderOf(spot: Box, home: Box): Leader | null {
  const angle = Math.atan2(home.y - spot.y, home.x - spot.x);
  const toEdge = Math.min(spot.width / Math.abs(Math.cos(angle)), spot.height / Math.abs(Math.sin(angle))) / 2;
  const [start, end] = [toEdge + TEXT_MARGIN, lengthBetween(spot, home)];
  return start < end ? { angle, start, end } : null;
}
