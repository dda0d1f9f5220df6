export interface Point {
  x: number;
  y: number;
}

/** The picture is moved by x and y, then scaled about its centre. */
export interface Zoom extends Point {
  scale: number;
  /** Where the fingers and the picture were when the gesture began. Two fingers pinch, one pans. */
  gesture?: { fingers: readonly Point[]; from: Omit<Zoom, 'gesture'> };
}

export const UNZOOMED: Zoom = { scale: 1, x: 0, y: 0 };

const clampZoom = (scale: number) => Math.min(4, Math.max(1, scale));

const touchDistance = ([a, b]: readonly Point[]) => (a && b ? Math.hypot(a.x - b.x, a.y - b.y) : 0);

const touchMidpoint = ([a, b]: readonly Point[]): Point =>
  a && b ? { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 } : { x: 0, y: 0 };

export function fingersDown({ gesture: _, ...from }: Zoom, fingers: readonly Point[]): Zoom {
  return fingers.length > 1 || from.scale > 1 ? { ...from, gesture: { fingers, from } } : from;
}

export function fingersMoved(zoom: Zoom, fingers: readonly Point[]): Zoom {
  if (!zoom.gesture) return zoom;
  const { from, fingers: before } = zoom.gesture;
  const isPinch = before.length > 1;
  const [start, now] = isPinch ? [touchMidpoint(before), touchMidpoint(fingers)] : [before[0], fingers[0]];
  if (!start || !now || isPinch !== fingers.length > 1) return zoom;
  return {
    ...zoom,
    scale: isPinch ? clampZoom((from.scale * touchDistance(fingers)) / Math.max(touchDistance(before), 1)) : from.scale,
    x: from.x + now.x - start.x,
    y: from.y + now.y - start.y,
  };
}

/** `fingers` are those that stay. */
export function fingersUp(zoom: Zoom, fingers: readonly Point[]): Zoom {
  if (zoom.scale <= 1.01) return UNZOOMED;
  return fingers.length === 1 ? fingersDown(zoom, fingers) : { ...zoom, gesture: undefined };
}
