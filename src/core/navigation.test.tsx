/*
 * Runs the navigation helpers under a `BrowserRouter` on the test window's own history, so
 * entries, their state and steps back take part. `open` sets the current entry, renders a screen
 * that notes each location, and returns functions that navigate inside `act`. A step back ends
 * with a later `popstate` and is awaited through `expectStepBack`; pushes and replacements can be
 * checked at once. The last two tests call their functions without a router.
 */
import { act, cleanup, render } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { BrowserRouter, type Location, type NavigateFunction, useLocation, useNavigate } from 'react-router';
import { describe, expect, it, vi } from 'vitest';
import {
  buildReturnState,
  goBackToReturnTarget,
  historyIndex,
  locationPath,
  noteEntry,
  pathInsideClient,
  returnToPage,
} from './navigation.ts';
import { requireRealNameVerification } from './requireRealNameVerification.ts';

/** The client opened at an address, with what a screen gets of its router. */
function open(path: string, state?: object) {
  // The router keeps its state under `usr`. As no `idx` is given, it counts from 0 here, and
  // `noteEntry` drops the addresses of earlier tests.
  window.history.replaceState(state ? { usr: state } : null, '', path);
  let screen: { navigate: NavigateFunction; location: Location } | undefined;
  function Screen() {
    const location = useLocation();
    screen = { navigate: useNavigate(), location };
    useLayoutEffect(() => noteEntry(location), [location]);
    return null;
  }
  render(<Screen />, { wrapper: BrowserRouter });
  // Read anew at each call, as every drawing replaces `screen`.
  const current = () => {
    if (!screen) throw new Error('Not rendered.');
    return screen;
  };
  return {
    current,
    path: () => locationPath(current().location),
    go: (...to: [path: string, options?: object]) => act(() => current().navigate(...to)),
    goBack: (fallback?: string) => act(() => goBackToReturnTarget(current().navigate, current().location, fallback)),
    returnTo: (...to: [path: string, options?: object]) => act(() => returnToPage(current().navigate, ...to)),
  };
}

async function expectStepBack(step: () => void) {
  // Listens before the step, so the event can't be missed; `act` then covers the drawing that
  // follows.
  const left = new Promise((resolve) => window.addEventListener('popstate', resolve, { once: true }));
  step();
  await act(() => left);
}

describe('leaving a screen', () => {
  it('leads to where it was opened from, as that screen was', async () => {
    const client = open('/guest/map?region=a#list', { filter: '苗' });
    client.go('/habitats/1', { state: buildReturnState(client.current().location, { day: '2026-05-01' }) });
    expect(client.current().location.state).toEqual({
      returnTo: '/guest/map?region=a#list',
      returnState: { filter: '苗' },
      day: '2026-05-01',
    });
    await expectStepBack(client.goBack);
    expect(client.path()).toBe('/guest/map?region=a#list');
    expect(client.current().location.state).toEqual({ filter: '苗' });
    // A push would show the same path, but at index 2.
    expect(historyIndex()).toBe(0);
  });

  it('goes on where the browser refuses a note about the history', async () => {
    const client = open('/guest/map');
    // Set only after `open`, which itself replaces the entry. The push still works, and the way
    // back is found in the addresses held in memory.
    vi.spyOn(window.history, 'replaceState').mockImplementation(() => {
      throw new DOMException('Too many calls', 'SecurityError');
    });
    client.go('/habitats/1');
    await expectStepBack(() => client.returnTo('/guest/map'));
    expect(client.path()).toBe('/guest/map');
  });

  it.each([
    ['nothing', undefined],
    ['blanks', '  '],
    ['the screen itself', '/habitats/1?day=2'],
    ['another site', '//evil.example'],
    ['a script', 'javascript:alert(1)'],
  ])('opened from a link with %s to return to leads to the fallback', (_, returnTo) => {
    // At index 0 nothing lies below, so a refused target leaves only the fallback.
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
    await expectStepBack(() => client.goBack('/elsewhere'));
    expect(client.path()).toBe('/habitats');
  });

  it('from a chain of pages leads to where that began', async () => {
    const client = open('/guest/orders');
    const state = buildReturnState(client.current().location);
    // Both entries carry the same target, so the way back from index 2 is two steps; one would end
    // at `/support`.
    for (const path of ['/support', '/privacy']) client.go(path, { state });
    await expectStepBack(client.goBack);
    expect([client.path(), historyIndex()]).toEqual(['/guest/orders', 0]);
  });

  it('for a page by name steps back to it, with what it is to show, and opens it only where it is not below', async () => {
    const client = open('/guest/tour/1?principalId=7', { day: 2 });
    for (const path of ['/guest/quote/1', '/login?mode=login']) client.go(path);
    // The path names no query, so the entry with `principalId=7` matches, two steps below. The new
    // state is merged into that entry's own on arrival.
    await expectStepBack(() => client.returnTo('/guest/tour/1', { state: { tier: 'FREE' } }));
    expect(client.path()).toBe('/guest/tour/1?principalId=7');
    expect(client.current().location.state).toEqual({ day: 2, tier: 'FREE' });

    client.go('/guest/quote/1');
    // Here the query is named and 8 is not 7, so the page is pushed at index 2.
    client.returnTo('/guest/tour/1?principalId=8', { state: { tier: 'FREE' } });
    expect([client.path(), historyIndex()]).toEqual(['/guest/tour/1?principalId=8', 2]);
  });
});

// `/.//evil.example` passes the pattern and is refused only once its dots are resolved.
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

it('an unverified user is told why, and led to where the verification starts', () => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  const navigate = vi.fn();
  expect(requireRealNameVerification(navigate, '申请主理人')).toBe(false);
  expect(alert).toHaveBeenCalledWith('申请主理人前，请先完成三方实名认证。即将前往“设置”。');
  // With `replace`, the settings take the place of the current entry.
  expect(navigate).toHaveBeenCalledWith('/guest/settings?panel=security', { replace: true });
});
