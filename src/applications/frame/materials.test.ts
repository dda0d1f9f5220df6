/*
 * Checks that the size limit counts what a form already holds along with the new pick.
 */
import { expect, it } from 'vitest';
import { MEBIBYTE } from '#ui/files/fileLimits.ts';
import { readPickedFiles } from './materials.ts';

const filmOf = (mebibytes: number) =>
  Object.defineProperty(new File(['film'], 'a.mp4', { type: 'video/mp4' }), 'size', { value: mebibytes * MEBIBYTE });

it('takes no more than one request can carry, with what the whole form holds', async () => {
  // Four letters carry three bytes, so this holds 30 MiB: 15 + 16 more make 61 and fail, 15 + 14
  // make 59 and pass.
  const thirtyMebibytes = `data:video/mp4;base64,${'A'.repeat(40 * MEBIBYTE)}`;
  const form = { reason: '会唱', certMaterials: ['/stored.png'], videoMaterials: [thirtyMebibytes] };
  await expect(readPickedFiles([filmOf(15), filmOf(16)], form)).rejects.toThrow('全部材料合计不能超过 60MB');
  expect(await readPickedFiles([filmOf(15), filmOf(14)], form)).toHaveLength(2);
});
