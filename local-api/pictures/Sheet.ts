import { GRAIN } from './grain.ts';
import { HOURS, type Hour, type Light } from './hours.ts';

export type Point = [x: number, y: number];

/** Mixes two "#rrggbb" colours; 0 gives the first. */
export function mix(first: string, second: string, share: number): string {
  const channel = (color: string, at: number) => Number.parseInt(color.slice(at, at + 2), 16);
  const mixed = [1, 3, 5].map((at) => Math.round(channel(first, at) * (1 - share) + channel(second, at) * share));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

const round = (value: number) => String(Math.round(value * 10) / 10);
export const at = (...points: Point[]) => points.map(([x, y]) => `${round(x)} ${round(y)}`).join(' ');

interface Stop {
  color: string;
  opacity?: number;
}

/** The paper that a scene is painted on: its measures, its light, its chance, and the shared strokes. */
export class Sheet {
  readonly width: number;
  readonly height: number;
  readonly light: Light;
  /** Where a moving picture stands in its loop, from 0 to 1; every motion returns to its start. */
  readonly phase: number;
  #seed: number;
  readonly #definitions: string[] = [];

  constructor({ id, width, height, hour, phase = 0 }: SheetOptions) {
    this.width = width;
    this.height = height;
    this.light = HOURS[hour];
    this.phase = phase;
    this.#seed = [...id].reduce((hash, letter) => Math.imul(hash ^ letter.charCodeAt(0), 16777619), 2166136261);
  }

  /** The next number of this picture's own chance, from 0 to 1. */
  random = (): number => {
    this.#seed = (this.#seed + 0x6d2b79f5) | 0;
    let value = Math.imul(this.#seed ^ (this.#seed >>> 15), 1 | this.#seed);
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value;
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296;
  };

  between = (low: number, high: number) => low + this.random() * (high - low);
  pick = <T>(...choices: [T, ...T[]]): T => choices[Math.floor(this.random() * choices.length)] ?? choices[0];

  /** A swing from -1 to 1 that closes with the loop. */
  sway = (start = 0, turns = 1) => Math.sin(2 * Math.PI * (this.phase * turns + start));

  #define(element: (id: string) => string): string {
    const id = `d${this.#definitions.length}`;
    this.#definitions.push(element(id));
    return `url(#${id})`;
  }

  #stops = (stops: (Stop | string)[]) =>
    stops
      .map((stop, index) => {
        const { color, opacity = 1 } = typeof stop === 'string' ? { color: stop } : stop;
        return `<stop offset="${round(index / (stops.length - 1))}" stop-color="${color}" stop-opacity="${opacity}"/>`;
      })
      .join('');

  /** A wash from top to bottom of what it fills. */
  wash = (...stops: (Stop | string)[]) =>
    this.#define((id) => `<linearGradient id="${id}" x2="0" y2="1">${this.#stops(stops)}</linearGradient>`);

  halo = (...stops: (Stop | string)[]) =>
    this.#define((id) => `<radialGradient id="${id}">${this.#stops(stops)}</radialGradient>`);

  /** Clips what is drawn to a shape. */
  inside = (shape: string, content: string) =>
    `<g clip-path="${this.#define((id) => `<clipPath id="${id}">${shape}</clipPath>`)}">${content}</g>`;

  render(content: string): string {
    const { width, height } = this;
    const paper = this.#define(
      (id) => `<pattern id="${id}" width="96" height="96" patternUnits="userSpaceOnUse">
<image href="${GRAIN}" width="96" height="96"/></pattern>`,
    );
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<defs>${this.#definitions.join('')}</defs>${content}<path fill="${paper}" d="M0 0h${width}v${height}H0z"/></svg>`;
  }
}

export interface SheetOptions {
  /** Equal ids give equal pictures. */
  id: string;
  width: number;
  height: number;
  hour: Hour;
  phase?: number;
}
