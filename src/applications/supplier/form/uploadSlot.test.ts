/*
 * Covers the refusals of a pick, including sizes right at and just over a limit, and how picked
 * pages join or replace the ones already there.
 */
import { expect, it } from 'vitest';
import { MEBIBYTE } from '#ui/files/fileLimits.ts';
import { pickRefusal, withPickedPages } from './uploadSlot.ts';

/**
 * Holds just the two properties that the checks read, so no real file of several megabytes has to
 * be built.
 */
const picture = (mebibytes = 1, type = 'image/jpeg') => ({ type, size: mebibytes * MEBIBYTE }) as File;
const pdf = (mebibytes: number) => picture(mebibytes, 'application/pdf');
const pages = (count: number, start = 'data:') => Array.from({ length: count }, (_, page) => `${start}${page}`);

it.each<[string[], File[], string | undefined]>([
  [pages(6), [picture()], '每个证照位置最多上传 6 页'],
  [pages(4), [picture(), picture(), picture()], '该证照位置还可上传 2 页'],
  [pages(6, '/stored/'), [pdf(10), picture(5), picture(5)], undefined],
  [[], [picture(), picture(1, 'image/heic')], '仅支持 JPG、PNG、WebP 或 PDF'],
  [[], [picture(6), pdf(11)], '单个 PDF 不能超过 10MB'],
  [[], [picture(5.1)], '单张图片不能超过 5MB'],
  [[], [pdf(10), pdf(10), picture()], '本次所选材料总大小不能超过 20MB'],
])('pick %#', (held, files, refusal) => {
  expect(pickRefusal(held, files)).toBe(refusal);
});

// In the second case `/a` stays because not all pages are stored ones, and `data:1`, picked again,
// appears once.
it('a pick replaces stored pages as a whole, and joins any others once', () => {
  expect(withPickedPages(['/a', '/b'], ['data:1'])).toEqual(['data:1']);
  expect(withPickedPages(['/a', 'data:1'], ['data:1', 'data:2'])).toEqual(['/a', 'data:1', 'data:2']);
});
