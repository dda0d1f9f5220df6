/*
 * Checks how people in a search answer are sorted into identity groups and described. Role codes
 * match despite blanks and lower case, while labels must match exactly, so "tavrin" finds no
 * group.
 */
import { expect, it } from 'vitest';
import { personSubtitle, readPeople } from './discovery.ts';

it.each([
  [{ roles: [' artist_host '], roleLabels: ['主理人', 'Quenlo者', '歌师'] }, '', ['Quenlo · Tavrin · 主理人']],
  [{ roles: ['MANAGER'], locationLabel: '', territoryName: '大理' }, 'PRINCIPAL', ['主理人 · 大理']],
  [{ roles: ['ARTIST'], locationLabel: '周城', territoryName: '大理' }, '', ['Quenlo · 周城']],
  [{ roles: ['ARTIST'] }, 'HOST', []],
  [{ roles: 'HOST', roleLabels: ['tavrin'] }, '', []],
])('lists %j, searching for "%s", as %j', (person, identityGroup, lines) => {
  // The null beside each person holds no identity and must drop out without spoiling the rest.
  expect(readPeople({ profiles: [person, null] }, identityGroup).map(personSubtitle)).toEqual(lines);
});

it('an unreadable answer is not "nobody found"', () => {
  expect(() => readPeople({ profiles: 'none' }, '')).toThrow();
});
