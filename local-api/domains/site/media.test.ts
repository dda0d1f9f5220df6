/*
 * Requests clips from an API built once for these tests, checking the status and length of the
 * answers.
 */
import { expect, it } from 'vitest';
import { createLocalApi } from '../../app.ts';
import { filmOf } from '../../pictures/addresses.ts';
import { FILMS } from '../../seed/works/films.ts';

const api = createLocalApi();
const ask = (id: string, range: string) => api.request(filmOf(id), { headers: { Range: range } });

it('has a clip for every film', async () => {
  // An empty Range names no bytes, so a clip that exists is answered whole with 200.
  const answers = await Promise.all(FILMS.map(async ({ id }) => ({ id, status: (await ask(id, '')).status })));
  expect(answers.filter(({ status }) => status !== 200)).toEqual([]);
});

it.each([
  ['film-xunlu', 'bytes=2-5', 206, 4],
  ['film-xunlu', 'bytes=-3', 206, 3],
  ['film-xunlu', 'bytes=99999999-', 416, expect.anything()],
  ['film-unknown', 'bytes=0-', 404, expect.anything()],
])('answers %s, %s with %i', async (id, range, status, length) => {
  // For bytes=2-5 both ends count, so 5 - 2 + 1 = 4 bytes come back.
  const answer = await ask(id, range);
  expect([answer.status, (await answer.arrayBuffer()).byteLength]).toEqual([status, length]);
});
