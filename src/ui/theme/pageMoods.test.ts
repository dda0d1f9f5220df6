/*
 * Checks how a mood is found by its key, and the exact CSS that one colour triplet and two base
 * colours produce. The gradient texts are compared in full, so a changed strength or place shows
 * here.
 */
import { describe, expect, it } from 'vitest';
import { buildAtmosphere, HOME_MOOD_BACKGROUND, PAGE_MOODS, pageMood } from './pageMoods.ts';

describe('pageMood', () => {
  it('finds a mood in any writing, and shows the home mood on public displays', () => {
    expect(pageMood(' travel ')).toBe(PAGE_MOODS.TRAVEL);
    expect(pageMood('travel', { publicDisplay: true })).toBe(PAGE_MOODS.HOME);
    expect(PAGE_MOODS.HOME).toEqual({
      ...PAGE_MOODS.GOODS,
      background: HOME_MOOD_BACKGROUND,
      repeatBackground: HOME_MOOD_BACKGROUND,
    });
  });

  // An unknown key stays without a mood on a public display, too; undefined is read as an empty
  // key.
  it.each(['', 'UNKNOWN', 'constructor', undefined])('has none for %j', (key) => {
    expect(pageMood(key)).toBeNull();
    expect(pageMood(key, { publicDisplay: true })).toBeNull();
  });
});

it('lays seven glows of one colour over a base that fades to near-black', () => {
  const { background, header, footer } = buildAtmosphere('36,101,72', '#030604', '#020403');
  // Commas also part the stops and the colour values, so only those before a gradient's name split
  // the layers.
  const layers = background.split(/, (?=radial-gradient|linear-gradient)/);
  expect(layers).toHaveLength(8);
  expect(layers[0]).toBe(
    'radial-gradient(ellipse 1040px 480px at 12% -36px, rgba(36,101,72,0.29) 0%, rgba(36,101,72,0.25) 32%, ' +
      'rgba(36,101,72,0.15) 58%, rgba(36,101,72,0.055) 80%, transparent 100%) 0 0 / 100% 620px no-repeat',
  );
  // The base is last because CSS paints the first layer on top.
  expect(layers[7]).toBe('linear-gradient(180deg, #030604 0, #020403 520px, #020202 1040px, #020202 100%)');
  expect(header).toContain('rgba(36,101,72,0.18) 0%');
  expect(footer).toContain('rgba(36,101,72,0.08) 0%');
});
