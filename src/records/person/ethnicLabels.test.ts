/*
 * Pins how group and community labels are cleaned and joined without repeating the group.
 */
import { expect, it } from 'vitest';
import { formatEthnicLabel, isKnownEthnicGroup } from './ethnicLabels.ts';

// A leading dot alone names no community, so "·白族" stays whole.
it.each([
  ['大理・喜洲 •• 白族', null, '大理·喜洲·白族'],
  ['白族', '喜洲·白族', '喜洲·白族'],
  ['白族', '白族', '白族'],
  ['·白族', null, '·白族'],
  ['\u3000', '喜洲', '喜洲'],
  [' ', null, null],
])('the group %j with the community %j reads %j', (ethnicityLabel, ethnicCommunityLabel, expected) => {
  expect(formatEthnicLabel({ ethnicityLabel, ethnicCommunityLabel })).toBe(expected);
});

it('knows an ethnic group only by its full name', () => {
  expect([' 基诺族 ', '基诺', '喜洲·白族'].map(isKnownEthnicGroup)).toEqual([true, false, false]);
});
