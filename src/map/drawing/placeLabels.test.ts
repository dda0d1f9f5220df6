/*
 * Checks label placement with anchors given directly in screen pixels: who yields to whom, how far
 * a tap reaches, and whether the real city tables leave every place tappable.
 */
import { describe, expect, it } from 'vitest';
import { MAP_CITY_LABEL_TABLE } from '#data/regions/mapCityLabelTable.ts';
import { placeLabels } from './placeLabels.ts';
import type { MapLabel } from './regionLabels.ts';

const plain = (x: number, y: number): MapLabel => ({ kind: 'plain', text: '西城', size: 12, anchor: [x, y] });
const lit = (x: number, y: number): MapLabel => ({
  ...plain(x, y),
  kind: 'lit',
  cityCode: '110101',
  region: { provinceCode: '110000', cityCode: '110101', label: '北京 · 东城' },
});

const place = (...labels: MapLabel[]) => placeLabels(labels, ([x, y]) => ({ x, y }));

describe('placing labels', () => {
  it('leaves the anchor to the lit one, moves the next ones aside and leaves out what has no room', () => {
    // A step is 12 + 2 × 3 = 18 pixels. The lit label chooses first although it comes fourth; half
    // a step would still overlap it, so the next two go to -18 and 18, and the third finds all
    // five spots taken.
    const placed = place(plain(0, 0), plain(2, 0), plain(4, 0), lit(0, 0), plain(40, 0));
    expect(placed.map(({ offset, isCrowdedOut }) => (isCrowdedOut ? 'out' : offset[1]))).toEqual([
      -18,
      18,
      'out',
      0,
      0,
    ]);
  });

  it('makes a lit label as large as a finger, unless that would take taps from its neighbour', () => {
    // Labels 20 apart and 12 high leave 8 between them, half of which is 4. The distant one gets
    // (44 - 12) / 2 = 16.
    expect(place(lit(0, 0), lit(0, 20), lit(200, 0)).map(({ reach }) => reach)).toEqual([4, 4, 16]);
  });

  it.each([4.7, 6.8])('gives every place of a province that is all lit a fingertip of its own at zoom %d', (zoom) => {
    // Pixels per degree, about 37 at zoom 4.7, for a world 512 pixels wide at zoom 0.
    const scale = (512 * 2 ** zoom) / 360;
    for (const { load } of Object.values(MAP_CITY_LABEL_TABLE)) {
      const units = load().PROVINCE_CITY_LABEL_ATLAS?.labels ?? expect.unreachable();
      const labels = units.map(
        ({ shortLabel, coordinates: [east, north] }): MapLabel => ({
          ...lit(east * scale, -north * scale),
          kind: 'active',
          text: shortLabel,
        }),
      );
      for (const { label, offset, leader, isCrowdedOut, reach } of place(...labels)) {
        expect(isCrowdedOut, label.text).toBe(false);
        expect(label.size + 2 * reach, label.text).toBeGreaterThanOrEqual(22);
        // Within a phone's screen, and tied to its place.
        expect(Math.hypot(...offset), label.text).toBeLessThan(170);
        // A leader ends at the anchor, so it is as long as the offset; without one the label must
        // stand on its place.
        expect(leader?.end ?? 0, label.text).toBeCloseTo(Math.hypot(...offset));
      }
    }
  });
});
