/*
 * Tests the marks on the root element and the opening's cover, both through MobilePresentation in
 * a memory router. The cover is driven by an exit event, a press on a link and fake time, and
 * cover() reads its stage from the classes in the document. Expected times follow from the
 * overlay's 2000 ms limit, two animation frames and the 460 ms fade.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { MemoryRouter, useNavigate } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { OPENING_EXIT_EVENT } from '#content/opening/openingCampaign.ts';
import { MobilePresentation } from './MobilePresentation.tsx';

const root = document.documentElement;

/**
 * The buttons change the router's address from inside the frame, as a screen would.
 */
function Links() {
  const navigate = useNavigate();
  return ['/guest/feed', '/guest/me'].map((path) => (
    <button key={path} type="button" onClick={() => navigate(path)}>
      {path}
    </button>
  ));
}

const openFrame = (enabled = true) =>
  render(
    <MemoryRouter>
      <MobilePresentation enabled={enabled}>
        <Links />
      </MobilePresentation>
    </MemoryRouter>,
  );

test('marks the page while the mobile presentation holds, and leaves nothing behind', () => {
  const { rerender, unmount } = openFrame();
  fireEvent.click(screen.getByText('/guest/me'));
  expect({ ...root.dataset }).toMatchObject({
    mobilePresentation: 'doruz31',
    mobilePage: '/guest/me',
    mobileNative: 'false',
    mobilePlatform: 'web',
    mobileStandalone: 'false',
  });
  // The same tree with enabled off runs the effects' cleanups while the component is still
  // mounted, so the marks must go without an unmount.
  rerender(
    <MemoryRouter>
      <MobilePresentation enabled={false}>{null}</MobilePresentation>
    </MemoryRouter>,
  );
  expect(Object.keys(root.dataset).filter((name) => name.startsWith('mobile'))).toEqual([]);
  unmount();
});

test('a home-screen app on iOS learns the height of its whole screen', () => {
  // Both are needed for the height to be set: a standalone display and an iOS user agent.
  vi.stubGlobal('navigator', { standalone: true, userAgent: 'Mozilla/5.0 (iPhone)' });
  vi.stubGlobal('innerHeight', 800);
  vi.stubGlobal('screen', { height: 844 });
  const height = () => root.style.getPropertyValue('--m31-opening-screen-height');
  const { unmount } = openFrame();
  expect(height()).toBe('844px');
  // The larger height wins: first the screen's 844 over 800, then the window's 900 over 844. The
  // new value is read only at the resize event.
  vi.stubGlobal('innerHeight', 900);
  fireEvent(window, new Event('resize'));
  expect(height()).toBe('900px');
  unmount();
  expect(height()).toBe('');
});

/** The picture that the opening leaves over the next page: not there, shown, or fading. */
function cover() {
  const layer = document.querySelector('.m31-opening-exit');
  if (!layer) return 'gone';
  return layer.classList.contains('is-fading') ? 'fading' : 'shown';
}

/**
 * The async form lets promise and mutation callbacks run between timers, and act applies the state
 * they set.
 */
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

/**
 * The router starts at '/', the same address as in from, so the cover waits for a link to be
 * pressed.
 */
const leaveOpening = (campaign: object | null = null) =>
  fireEvent(window, new CustomEvent(OPENING_EXIT_EVENT, { detail: { from: '/', campaign } }));

beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

test('the opening stays until the feed is drawn, then fades and goes', async () => {
  openFrame();
  leaveOpening();
  // This is longer than the 2000 ms limit, yet nothing fades: the limit starts only when the
  // address changes.
  await pass(3000);
  expect(cover()).toBe('shown');

  fireEvent.click(screen.getByText('/guest/feed'));
  await pass(1000);
  expect(cover()).toBe('shown');

  const topBar = document.createElement('header');
  topBar.className = 'feed-topbar';
  document.body.append(topBar);
  // Two frames of 16 ms fit into these 40.
  await pass(40);
  expect(cover()).toBe('fading');
  // The 460 ms of the fade aren't over yet; the next 40 ms complete them.
  await pass(440);
  expect(cover()).toBe('fading');
  await pass(40);
  expect(cover()).toBe('gone');
  topBar.remove();
});

// Any page but the feed counts as drawn at once and needs just the two frames. The feed gets no
// top bar here, so its 2000 ms run out first: 2000 + 40.
test.each([
  ['/guest/me', 40],
  ['/guest/feed', 2040],
])('at %s it waits no longer than %i ms', async (path, wait) => {
  openFrame();
  leaveOpening();
  fireEvent.click(screen.getByText(path));
  await pass(wait - 40);
  expect(cover()).toBe('shown');
  await pass(40);
  expect(cover()).toBe('fading');
});

test('a campaign is carried over with its label, and nothing of it can be pressed', () => {
  // The cover appears even with the mobile presentation off.
  openFrame(false);
  leaveOpening({ imageUrl: 'https://pictures.example/fair.webp' });
  const layer = document.querySelector('.m31-opening-exit');
  expect(layer).toHaveAttribute('inert');
  // The anchored pattern also proves that the artwork adds no text of its own.
  expect(layer).toHaveTextContent(/^广告跳过$/);
  expect(layer?.querySelector('.m31-ad-image')).toHaveAttribute('src', 'https://pictures.example/fair.webp');
});
