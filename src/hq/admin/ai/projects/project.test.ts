/*
 * Checks two rules through the result of readProject alone: which source supplies the knowledge
 * pack, and how a job's drift and fallback are derived.
 */
import { expect, test } from 'vitest';
import { readProject } from './project.ts';

const from = (id: string) => ({ knowledgePack: { id } });

// In the second row the pack has no payload, so the review output wins, and it still beats the
// source snapshot.
test.each([
  [{ assetPacks: [{ packKey: 'knowledgePack', payload: { id: 'pack' } }], reviewOutput: from('review') }, 'pack'],
  [{ assetPacks: [{ packKey: 'knowledgePack' }], reviewOutput: from('review'), sourceSnapshot: from('s') }, 'review'],
  [{ sourceSnapshot: from('source') }, 'source'],
  [{}, undefined],
])('the knowledge comes from the first source that has any: %#', (sent, id) => {
  expect(readProject(sent).knowledgePack?.id).toBe(id);
});

test('only a truth guard has a drift, and a fallback without a reason names the default matrix', () => {
  const job = { guardSnapshot: { aestheticDrift: { note: '偏艳' } }, fallbackReason: '无矩阵' };
  // The first job gives a reason without fallbackUsed, so its fallback stays empty.
  const jobs = [
    { ...job, jobType: 'COPY' },
    { ...job, jobType: 'TRUTH_GUARD', fallbackUsed: true, fallbackReason: '' },
  ];
  expect(readProject({ jobs }).jobs).toMatchObject([
    { drift: null, fallback: '' },
    { drift: { note: '偏艳' }, fallback: 'DEFAULT_FOLK_MATRIX' },
  ]);
});
