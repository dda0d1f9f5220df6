/*
 * Exercises the back-key choice, the pull gesture and the check for a new build in jsdom, by
 * firing DOM events and reading what is drawn or how often a reload was asked for. Helpers replace
 * the globals that the components read: the location, the pointer query and fetch. The order
 * matters, as a component reads the pointer while it renders and a gesture looks at held input
 * when it starts. Time is real here, so the waits must outlast the delays in the components.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { entryAddressOf } from '#core/deployedBuild.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { OverlayPanel } from '#ui/theme/layout.tsx';
import { backKeyAction } from './NativeBackHandler.tsx';
import { isPullRefreshPath, PullToRefresh } from './PullToRefresh.tsx';
import { ShellFreshnessCheck } from './ShellFreshnessCheck.tsx';

/** jsdom can't reload; the page's location is replaced by one that counts. */
function watchReloads() {
  // The spread copies the address as it is now, so later navigation would not show in the copy.
  const reload = vi.fn();
  vi.stubGlobal('location', { ...window.location, reload });
  return reload;
}

// The paths are compared closely: a trailing slash turns the map's "minimize" into "back". On the
// feed it is the search that decides, as a chosen province is something to go back from. The last
// row has no historyIndex and falls to "home".
test.each([
  [{ pathname: '/guest/feed', keyboardFocused: true }, 'dismissKeyboard'],
  [{ pathname: '/guest/map', historyIndex: 3 }, 'minimize'],
  [{ pathname: '/guest/map/', historyIndex: 3 }, 'back'],
  [{ pathname: '/guest/feed', search: '?mobile=1&intro=done', historyIndex: 3 }, 'minimize'],
  [{ pathname: '/guest/feed', search: '?provinceCode=53&cityCode=5329', historyIndex: 3 }, 'back'],
  [{ pathname: '/guest/me', search: '?section=favorites', historyIndex: 1 }, 'back'],
  [{ pathname: '/profile/1' }, 'home'],
])('back with %o', (situation, action) => {
  expect(backKeyAction(situation)).toBe(action);
});

// The filter keeps the order, so one comparison proves both what is let in and what is left out.
// "/guest" passes by its bare prefix, while "/profile" fails because the pattern wants a slash
// after it.
test('the map and the consoles are not pulled', () => {
  const pulled = ['/', '/login', '/guest', '/guest/feed', '/profile/1', '/creators/1'];
  expect([...pulled, '/guest/map', '/shop', '/profile', '/web/supplier'].filter(isPullRefreshPath)).toEqual(pulled);
});

function renderPull() {
  // Must come before the render: PullToRefresh asks for a coarse pointer while rendering and draws
  // nothing without one.
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  render(<PullToRefresh />, {
    wrapper: ({ children }) => <MemoryRouter initialEntries={['/guest/feed']}>{children}</MemoryRouter>,
  });
  // Fired on the body, the events bubble to the listeners on window. The result is that of
  // dispatchEvent: false once a listener has called preventDefault.
  const touch = (type: 'touchStart' | 'touchMove', x: number, y: number, fingers = 1) =>
    fireEvent[type](document.body, { touches: Array(fingers).fill({ clientX: x, clientY: y }) });
  return { touch, release: () => fireEvent.touchEnd(document.body, { touches: [] }) };
}

// The two pulls lie on either side of the threshold of 84. 180 px down gives 180 * 0.45 = 81,
// which springs back on release; 190 px gives 85.5, which reloads.
test('a pull shows how far it is and reloads only past the threshold, once no write is on its way', async () => {
  const reload = watchReloads();
  const { touch, release } = renderPull();

  touch('touchStart', 100, 100);
  touch('touchMove', 100, 280);
  expect(screen.getByText('下拉刷新')).toBeInTheDocument();
  release();
  expect(screen.queryByText('下拉刷新')).not.toBeInTheDocument();

  // Keeps the write open for as long as the test wants, so that the reload has something to wait
  // for.
  const answer = Promise.withResolvers<Response>();
  vi.stubGlobal('fetch', () => answer.promise);
  const write = apiClient.post('/auth/request-code', { phone: '13900000099', purpose: 'register' });
  touch('touchStart', 100, 100);
  touch('touchMove', 100, 290);
  expect(screen.getByText('松手即可刷新')).toBeInTheDocument();
  release();
  expect(screen.getByText('正在刷新页面...')).toBeInTheDocument();
  // Longer than the 180 ms that a release waits before it asks for the writes; by now nothing but
  // the open write holds the reload back.
  await new Promise((resolve) => setTimeout(resolve, 250));
  expect(reload).not.toHaveBeenCalled();
  answer.resolve(Response.json({ success: true }));
  await write;
  // The reload comes some microtasks after the write's own answer, so it is polled for.
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
});

// Sideways, the finger moves 200 px across and 150 px down, and the larger distance across rules
// the pull out. With two fingers no start is recorded, so the move has nothing to measure from.
test.each([
  ['sideways', 1, 300],
  ['with two fingers', 2, 100],
])('a drag %s pulls nothing', (_, fingers, x) => {
  const { touch } = renderPull();
  touch('touchStart', 100, 100, fingers);
  touch('touchMove', x, 250, fingers);
  expect(screen.queryByText('下拉刷新')).not.toBeInTheDocument();
});

test.each([
  ['a dialog', <dialog key="dialog" open data-testid="layer" />],
  ['a sheet', <OverlayPanel key="sheet" children={<p data-testid="layer" />} />],
])('a drag in %s above the page pulls nothing', (_, layer) => {
  const { touch } = renderPull();
  render(layer);
  // The start decides where the gesture belongs. The move may then land on the body: 200 px would
  // give 90, enough for a reload, had the start not been refused.
  fireEvent.touchStart(screen.getByTestId('layer'), { touches: [{ clientX: 100, clientY: 100 }] });
  touch('touchMove', 100, 300);
  expect(screen.queryByText(/刷新/)).not.toBeInTheDocument();
});

// The input event is what marks the field as written in; a value alone would not count as held. It
// has to come before the touch starts, since that is when the pull learns whether it may reload.
test('a half-filled form is neither pulled away by the page nor by the browser', () => {
  const { touch } = renderPull();
  render(<input />);
  fireEvent.input(screen.getByRole('textbox'), { target: { value: '外婆' } });
  touch('touchStart', 100, 100);
  // False means that the browser's default was prevented, though no indicator is drawn.
  expect(touch('touchMove', 100, 400)).toBe(false);
  expect(screen.queryByText(/刷新/)).not.toBeInTheDocument();
});

// The strip itself is at its top, so a look at the nearest scroll container alone would let this
// pull through. The page around it stands at 150 when the finger lands, which refuses the gesture
// for good, even after the page has reached 0.
test('a drag that scrolls the page back to its top pulls nothing, not even from a strip that scrolls by itself', () => {
  const { touch } = renderPull();
  render(<div data-testid="strip" style={{ overflow: 'auto' }} />);
  const strip = screen.getByTestId('strip');
  // jsdom lays nothing out and reports a clientHeight of 0; a scrollHeight of 1 makes the strip
  // count as scrollable.
  vi.spyOn(strip, 'scrollHeight', 'get').mockReturnValue(1);
  document.documentElement.scrollTop = 150;
  fireEvent.touchStart(strip, { touches: [{ clientX: 100, clientY: 100 }] });
  touch('touchMove', 100, 200);
  document.documentElement.scrollTop = 0;
  touch('touchMove', 100, 400);
  expect(screen.queryByText(/刷新/)).not.toBeInTheDocument();
});

/** It keeps more than its fields show. */
function HalfWritten() {
  const [, type] = useTyped('film', '');
  useEffect(() => type('外婆'), [type]);
  return null;
}

/**
 * An inline script comes first and the entry's tag is in capitals, so the reader must skip the one
 * and ignore the case of the other.
 */
const page = (entry: string) =>
  `<html><script>boot()</script><SCRIPT type="module" crossorigin SRC="${entry}"></SCRIPT>`;

test.each([
  [page('/assets/index-B2.js'), '/assets/index-B2.js'],
  [page('/src/entry/main.ts'), ''],
  ['<h1>502</h1>', ''],
])('the entry unit named in %s', (text, entry) => {
  expect(entryAddressOf(text)).toBe(entry);
});

// One reload is expected for a new build with nothing held and storage at hand. The other rows
// each take away one condition: the storage, the new address, or a page free of typed input.
test.each([
  ['/assets/index-new.js', 1, null],
  ['/assets/index-new.js', 0, null, 'refused'],
  ['/assets/index-old.js', 0, null],
  ['/assets/index-new.js', 0, <HalfWritten key="form" />],
  ['/assets/index-new.js', 0, <input key="field" />],
])('a page that names %s reloads %i times (case %#)', async (entry, reloads, shown, storage = 'kept') => {
  if (storage === 'refused') vi.stubGlobal('sessionStorage', undefined);
  render(shown);
  const reload = watchReloads();
  const fetchPage = vi.fn(async () => new Response(page(entry)));
  vi.stubGlobal('fetch', fetchPage);
  // Plays the entry script of the running page; a deployed page that names the same address is no
  // new build.
  const running = document.head.appendChild(document.createElement('script'));
  running.setAttribute('src', '/assets/index-old.js');
  render(<ShellFreshnessCheck />);
  // Typed while the fetch is under way: the check looks for held input after the answer, so it
  // still finds this.
  for (const field of screen.queryAllByRole('textbox')) fireEvent.input(field, { target: { value: '138' } });
  fireEvent.focus(window);
  await new Promise((resolve) => setTimeout(resolve, 20));
  // The return to the window falls within 3000 ms of the check on mount and fetches nothing more.
  expect(fetchPage).toHaveBeenCalledOnce();
  // After the reload a cache has served the old page again.
  render(<ShellFreshnessCheck />);
  // A second mount has its own lastStart and asks again at once. The count must still be one, as
  // this build was already reloaded into.
  await new Promise((resolve) => setTimeout(resolve, 20));
  running.remove();
  expect(reload).toHaveBeenCalledTimes(reloads);
});
