import { act, cleanup, render } from '@testing-library/react';
import { BrowserRouter, type Location, type NavigateFunction, useLocation, useNavigate } from 'react-router';
import { describe, expect, it, vi } from 'vitest';
import {
  buildReturnState,
  goBackToReturnTarget,
  isRealNameVerified,
  locationPath,
  pathInsideClient,
  requireRealNameVerification,
} from './navigation.ts';

/** The client opened at an address, with what a screen gets of its router. */
function open(path: string, state?: object) {
  window.history.replaceState(state ? { usr: state } : null, '', path);
  let screen: { navigate: NavigateFunction; location: Location } | undefined;
  function Screen() {
    screen = { navigate: useNavigate(), location: useLocation() };
    return null;
  }
  render(<Screen />, { wrapper: BrowserRouter });
  const current = () => {
    if (!screen) throw new Error('Not rendered.');
    return screen;
  };
  return {
    current,
    path: () => locationPath(current().location),
    go: (...to: [path: string, options?: object]) => act(() => current().navigate(...to)),
    goBack: (fallback?: string) => act(() => goBackToReturnTarget(current().navigate, current().location, fallback)),
  };
}

describe('leaving a screen', () => {
  it('leads to where it was opened from, as that screen was', () => {
    const client = open('/guest/map?region=a#list', { filter: '苗' });
    client.go('/habitats/1', { state: buildReturnState(client.current().location, { day: '2026-05-01' }) });
    expect(client.current().location.state).toEqual({
      returnTo: '/guest/map?region=a#list',
      returnState: { filter: '苗' },
      day: '2026-05-01',
    });
    const entries = window.history.length;
    client.goBack();
    expect(client.path()).toBe('/guest/map?region=a#list');
    expect(client.current().location.state).toEqual({ filter: '苗' });
    expect(window.history.length).toBe(entries);
  });

  it.each([
    ['nothing', undefined],
    ['blanks', '  '],
    ['the screen itself', '/habitats/1?day=2'],
    ['another site', '//evil.example'],
    ['a script', 'javascript:alert(1)'],
  ])('opened from a link with %s to return to leads to the fallback', (_, returnTo) => {
    const client = open('/habitats/1?day=2', { returnTo });
    client.goBack('/habitats');
    expect(client.path()).toBe('/habitats');
    cleanup();
    const other = open('/habitats/1?day=2', { returnTo });
    other.goBack();
    expect(other.path()).toBe('/guest/me');
  });

  it('without a target is one step back', async () => {
    const client = open('/habitats');
    client.go('/habitats/1');
    const left = new Promise((resolve) => window.addEventListener('popstate', resolve, { once: true }));
    client.goBack('/elsewhere');
    await act(() => left);
    expect(client.path()).toBe('/habitats');
  });
});

it.each([
  ['/guest/feed?a=1#b', true],
  ['guest/feed', false],
  ['/\\evil.example', false],
  ['/\t/evil.example', false],
  ['/.//evil.example', false],
  ['//', false],
  ['//client.invalid/guest', false],
  [null, false],
])('%j is inside the client: %j', (path, isInside) => {
  expect(pathInsideClient(path)).toBe(isInside ? path : null);
});

it.each([
  [{ isRealNameVerified: true, identityVerificationStatus: 'UNVERIFIED' }, true],
  [{ isRealNameVerified: false, identityVerificationStatus: 'verified' }, true],
  [{ isRealNameVerified: false }, false],
  [null, false],
])('the real name of %j is verified: %j', (user, isVerified) => {
  expect(isRealNameVerified(user)).toBe(isVerified);
});

it('an unverified user is told why, and led to where the verification starts', () => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  const navigate = vi.fn();
  expect(requireRealNameVerification(navigate, '申请主理人')).toBe(false);
  expect(alert).toHaveBeenCalledWith('申请主理人前，请先完成三方实名认证。即将前往“设置”。');
  expect(navigate).toHaveBeenCalledWith('/guest/settings', { replace: true });
});
