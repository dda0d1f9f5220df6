/*
 * One call pins the exact login address, with path, query and hash percent-encoded together.
 */
import { expect, it } from 'vitest';
import { loginPathWithNext } from './loginPath.ts';

it('carries the whole address of the page to the login', () => {
  expect(loginPathWithNext({ pathname: '/cart', search: '?a=1', hash: '#x' })).toBe(
    '/login?mode=login&next=%2Fcart%3Fa%3D1%23x',
  );
});
