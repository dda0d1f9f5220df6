/*
 * Checks the optimiser without a real canvas, by passing in an encoder whose picture size, weight
 * and WebP support each case sets. The first table follows the size, format and number of
 * attempts; the second goes through the refusals.
 */
import { expect, test } from 'vitest';
import { type ImageEncoder, ProductImageOptimizer } from './productImageOptimizer.ts';

const fileOf = (type = 'image/jpeg', size = 1) => new File([new Uint8Array(size)], 'a.jpg', { type });

/** A browser whose encodings weigh `kilobytes` at full quality; without a WebP encoder it answers with a PNG. */
function browser({ size = [6000, 4000], kilobytes = 100, knowsWebp = true }) {
  const [width = 0, height = 0] = size;
  // Shared with the test, which reads from it the last quality tried and how many attempts there
  // were.
  const tried: number[] = [];
  const encode = async (type: string, quality: number) => {
    tried.push(quality);
    // The PNG weighs 3,000,000 bytes, above the 2 MiB limit, so the case would fail if the
    // optimiser kept it.
    if (type === 'image/webp' && !knowsWebp) return new Blob([new Uint8Array(3e6)], { type: 'image/png' });
    return new Blob([new Uint8Array(Math.round(kilobytes * 1024 * quality))], { type });
  };
  const encoder: ImageEncoder = async () => ({ width, height, drawAt: () => encode });
  return { encoder, tried };
}

// Expected are width, height, format, last quality and attempts. In the second case 250 KB weighs
// 220, 200 and then 180 KB, the first within 190. In the third, 1200 by 300 is exactly 4:1 and
// passes; even 1680 KB at 0.56 misses the target but stays under 2 MiB.
test.each([
  ['a cover', true, {}, [2000, 1333, 'webp', 0.88, 1]],
  ['another picture, until it is light enough', false, { kilobytes: 250 }, [1600, 1067, 'webp', 0.72, 3]],
  ['one that never gets light', true, { size: [1200, 300], kilobytes: 3000 }, [1200, 300, 'webp', 0.56, 5]],
  ['any, in a browser without WebP', true, { knowsWebp: false }, [2000, 1333, 'jpeg', 0.76, 2]],
])('optimises %s', async (_, isCover, traits, expected) => {
  const { encoder, tried } = browser(traits);
  const { width, height, url } = await ProductImageOptimizer(fileOf(), isCover, encoder);
  expect([width, height, /image\/(\w+)/.exec(url)?.[1], tried.at(-1), tried.length]).toEqual(expected);
});

// The last two sit just past their limits: 4001 to 1000 is over 4:1, and 4000 KB at 0.56 still
// weighs 2240 KB.
test.each([
  [/仅支持 JPG/, fileOf('image/gif'), browser({}).encoder],
  [/不能超过 10MB/, fileOf('image/png', 10 * 1024 * 1024 + 1), browser({}).encoder],
  [/无法读取图片/, fileOf(), () => Promise.reject(new Error('broken'))],
  [/整页长图/, fileOf(), browser({ size: [1000, 4001] }).encoder],
  [/仍超过 2MB/, fileOf(), browser({ kilobytes: 4000 }).encoder],
])('refuses with %s', (message, file, encoder) =>
  expect(ProductImageOptimizer(file, false, encoder)).rejects.toThrow(message),
);
