import { type MouseEvent, type PointerEvent, useRef, useState } from 'react';

/** +1 is the next, -1 the one before. */
type OnStep = (step: 1 | -1) => void;

const DRAG_FROM_PX = 8;
const DRAG_LIMIT_PX = 160;
const STEP_PX = 40;

export function swipeDirection(dx: number, dy: number, threshold = STEP_PX): 1 | -1 | 0 {
  if (Math.abs(dx) < threshold || Math.abs(dx) <= Math.abs(dy)) return 0;
  return dx < 0 ? 1 : -1;
}

/** Spread `bindings` on a surface with `touch-action: pan-y`; `offset` is how far it is being dragged. */
export function useSwipeStep(onStep: OnStep) {
  const [offset, setOffset] = useState(0);
  const start = useRef<{ pointerId: number; x: number; y: number }>(null);
  const wasDragged = useRef(false);

  function distanceOf({ pointerId, clientX, clientY }: PointerEvent) {
    return start.current?.pointerId === pointerId
      ? { dx: clientX - start.current.x, dy: clientY - start.current.y }
      : null;
  }

  function release(event: PointerEvent) {
    if (!distanceOf(event)) return;
    start.current = null;
    setOffset(0);
  }

  const bindings = {
    onPointerDown(event: PointerEvent) {
      if (event.button !== 0 || (event.target as Element).closest('[data-no-drag],input,select')) return;
      start.current = { pointerId: event.pointerId, x: event.clientX, y: event.clientY };
      wasDragged.current = false;
    },
    onPointerMove(event: PointerEvent) {
      const { dx, dy } = distanceOf(event) ?? { dx: 0, dy: 0 };
      if (Math.abs(dx) <= DRAG_FROM_PX || Math.abs(dx) <= Math.abs(dy)) return;
      wasDragged.current = true;
      event.currentTarget.setPointerCapture(event.pointerId);
      setOffset(Math.max(-DRAG_LIMIT_PX, Math.min(DRAG_LIMIT_PX, dx)));
    },
    onPointerUp(event: PointerEvent) {
      const distance = distanceOf(event);
      release(event);
      const step = distance && swipeDirection(distance.dx, distance.dy);
      if (step) onStep(step);
    },
    onPointerCancel: release,
    onLostPointerCapture(event: PointerEvent) {
      // A finger is first captured by the picture under it, which loses it to the surface in the middle of the drag.
      if (event.target === event.currentTarget) release(event);
    },
    onDragStart: (event: MouseEvent) => event.preventDefault(),
    onClickCapture(event: MouseEvent) {
      if (!wasDragged.current) return;
      wasDragged.current = false;
      event.preventDefault();
      event.stopPropagation();
    },
  };
  return { offset, bindings };
}

const GESTURE_PAUSE_MS = 180;
const PX_BY_DELTA_MODE = [1, 16, 800];

/** A wheel listener, to be added as not passive: a sideways gesture steps once, however long it lasts. */
export function horizontalWheelPager(onStep: OnStep): (event: WheelEvent) => void {
  let gesture = { lastAt: Number.NEGATIVE_INFINITY, distance: 0, hasStepped: false };
  return (event) => {
    if (event.ctrlKey || Math.abs(event.deltaX) <= Math.abs(event.deltaY)) return;
    event.preventDefault();
    if (event.timeStamp - gesture.lastAt > GESTURE_PAUSE_MS) gesture = { lastAt: 0, distance: 0, hasStepped: false };
    gesture.lastAt = event.timeStamp;
    gesture.distance += event.deltaX * (PX_BY_DELTA_MODE[event.deltaMode] ?? 1);
    if (gesture.hasStepped || Math.abs(gesture.distance) < STEP_PX) return;
    gesture.hasStepped = true;
    onStep(gesture.distance > 0 ? 1 : -1);
  };
}
