/*
 * Checks that userRoleCodes prefers the roles list, drops blank entries and falls back to the
 * single role.
 */
import { expect, it } from 'vitest';
import { userRoleCodes } from './roles.ts';

it('roles are read from old and new records', () => {
  expect(userRoleCodes({ roles: ['artist_host', ' '], role: 'user' })).toEqual(['ARTIST_HOST']);
  expect(userRoleCodes({ role: 'supplier' })).toEqual(['SUPPLIER']);
  expect(userRoleCodes(null)).toEqual([]);
});
