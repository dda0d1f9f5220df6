import type { MultiPolygon } from 'geojson';
import { merge } from 'topojson-client';
import { topology } from 'topojson-server';
import type { RegionBounds, RegionShape } from '../../src/data/regions/types.ts';

export type Point = [longitude: number, latitude: number];
/** A stretch of border, or a whole ring whose last position repeats its first. */
export type Line = Point[];
/** Polygons, each of them an outline and its holes. */
export type Land = Line[][];

const distance = (a: Point, b: Point) => Math.hypot(a[0] - b[0], a[1] - b[1]);

const isRing = (line: Line) => String(line[0]) === String(line.at(-1));

const close = (line: Line): Line => (isRing(line) && line.length > 1 ? line : [...line, ...line.slice(0, 1)]);

/** The distance of a point from the straight stretch between two others. */
function offset(point: Point, from: Point, to: Point): number {
  const [x, y] = [to[0] - from[0], to[1] - from[1]];
  const along = ((point[0] - from[0]) * x + (point[1] - from[1]) * y) / (x * x + y * y || 1);
  const share = Math.min(1, Math.max(0, along));
  return distance(point, [from[0] + share * x, from[1] + share * y]);
}

function farthest(line: Line, from: Point, to: Point): { index: number; away: number } {
  const offsets = line.map((point) => offset(point, from, to));
  const away = Math.max(...offsets);
  return { index: offsets.indexOf(away), away };
}

/** Leaves out what lies nearer than `step` to the position before it. */
export function thin(line: Line, step: number): Line {
  let previous: Point = [Number.POSITIVE_INFINITY, 0];
  const kept = line.slice(0, -1).filter((point) => {
    const isKept = distance(point, previous) >= step;
    if (isKept) previous = point;
    return isKept;
  });
  const end = line.slice(-1);
  const endsTooNear = !isRing(line) && kept.length > 1 && end.some((point) => distance(point, previous) < step);
  return [...(endsTooNear ? kept.slice(0, -1) : kept), ...end];
}

/** Leaves out what lies within `tolerance` of the straight line between its neighbours. */
export function simplify(line: Line, tolerance: number): Line {
  const [from, to] = [line[0], line.at(-1)];
  if (!from || !to) return line;
  const { index, away } = farthest(line, from, to);
  if (away <= tolerance) return [from, to];
  return [...simplify(line.slice(0, index + 1), tolerance), ...simplify(line.slice(index), tolerance).slice(1)];
}

/** What stays of an islet: the triangle that spans the most of it. */
function triangle(ring: Line): Line {
  const [first] = ring;
  const second = first && ring[farthest(ring, first, first).index];
  const third = second && ring[farthest(ring, first, second).index];
  return third ? [first, second, third, first] : ring;
}

/**
 * Draws lands with fewer positions. Each stretch of border is redrawn once for all the lands that share it, so that no
 * gaps open between neighbours. The result gives the outline of one land, or of several as one.
 */
export function redraw(lands: ReadonlyMap<string, Land>, reduce: (line: Line) => Line): (...names: string[]) => Land {
  const shapes = [...lands].map(([name, coordinates]): [string, MultiPolygon] => [
    name,
    { type: 'MultiPolygon', coordinates },
  ]);
  const drawing = topology(Object.fromEntries(shapes));
  drawing.arcs = drawing.arcs.map((arc) => {
    const line = arc.map(toPoint);
    const reduced = reduce(line);
    return isRing(line) && reduced.length < 4 ? triangle(line) : reduced;
  });
  return (...names) => {
    const parts = names.flatMap((name) => {
      const part = drawing.objects[name];
      return part?.type === 'MultiPolygon' ? [{ type: part.type, arcs: part.arcs }] : [];
    });
    // Merging leaves a ring open where the source retraces a step, and a hole that is flattened to a line would
    // still be drawn as one.
    return toLand(merge(drawing, parts).coordinates).map((polygon) =>
      polygon.map(close).filter((ring, index) => index === 0 || area(ring) > 1e-5),
    );
  };
}

/** Several lands as one, without the borders between them. */
export function unite(lands: Land[]): Land {
  const numbered = new Map(lands.map((land, index) => [String(index), land]));
  return redraw(numbered, (line) => line)(...numbered.keys());
}

const toPoint = ([longitude = 0, latitude = 0]: number[]): Point => [longitude, latitude];

export const toLand = (coordinates: number[][][][]): Land =>
  coordinates.map((polygon) => polygon.map((ring) => ring.map(toPoint)));

export const mapPoints = (land: Land, change: (point: Point) => Point): Land =>
  land.map((polygon) => polygon.map((ring) => ring.map(change)));

/** Reads a ring written as "lng,lat lng,lat …", with or without its closing position. */
export function readRing(text: string): Line {
  return close(text.split(' ').map((position) => toPoint(position.split(',').map(Number))));
}

export function area(ring: Line): number {
  const doubled = ring.reduce((sum, [x, y], index) => {
    const [nextX, nextY] = ring[(index + 1) % ring.length] ?? [x, y];
    return sum + x * nextY - nextX * y;
  }, 0);
  return Math.abs(doubled) / 2;
}

export const round = (degrees: number, decimals = 4) => Number(degrees.toFixed(decimals));

export function shapeOf(land: Land, isPolygon = land.length === 1): RegionShape {
  const coordinates = mapPoints(land, ([longitude, latitude]) => [round(longitude), round(latitude)]);
  const [polygon] = coordinates;
  return polygon && isPolygon ? { type: 'Polygon', coordinates: polygon } : { type: 'MultiPolygon', coordinates };
}

export function boundsOf(land: Land): RegionBounds {
  const points = land.flat(2);
  const longitudes = points.map(([longitude]) => round(longitude));
  const latitudes = points.map(([, latitude]) => round(latitude));
  return [Math.min(...longitudes), Math.min(...latitudes), Math.max(...longitudes), Math.max(...latitudes)];
}
