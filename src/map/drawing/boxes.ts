/** Pixels on the screen; `x` and `y` are the middle. */
export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const dotAt = ({ x, y }: { x: number; y: number }): Box => ({ x, y, width: 0, height: 0 });

/** From edge to edge; negative where they overlap. */
export const distance = (a: Box, b: Box) =>
  Math.max(Math.abs(a.x - b.x) - (a.width + b.width) / 2, Math.abs(a.y - b.y) - (a.height + b.height) / 2);

export const isFree = (spot: Box, taken: readonly Box[], gap: number) =>
  !taken.some((other) => distance(spot, other) < gap);
